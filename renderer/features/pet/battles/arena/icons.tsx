/*
 * Picks a small picture for each status and for a rising or falling value. A status uses an icon
 * of the common set if one is assigned, and otherwise an outline drawn here, in the colour of the
 * surrounding text.
 */
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import type { StatusId } from '#shared/battle/rules.ts'

const SHARED_ICONS: Partial<Record<StatusId, IconName>> = {
  sleep: 'moon',
  paralysis: 'bolt',
  silence: 'volumeOff',
  fear: 'eye',
}

/** Outlines in a box of 24 × 24. */
const STATUS_ICON_PATHS: Partial<Record<StatusId, string>> = {
  burn: 'M12 2.5c.7 4 6.5 6.6 6.5 12.4a6.5 6.5 0 0 1-13 0c0-2.4 1.1-4.1 2.6-5.5.3 1.5.9 2.4 1.9 2.8-.4-3.5.1-6.9 2-9.7z',
  poison: 'M12 3c3.2 4.2 7 7.6 7 11.6a7 7 0 0 1-14 0C5 10.6 8.8 7.2 12 3zM8.6 14.8a3.5 3.5 0 0 0 3 3.3',
  freeze:
    'M12 2.5v19M3.8 7.2l16.4 9.6M3.8 16.8l16.4-9.6M9.6 4.2L12 6.5l2.4-2.3M9.6 19.8l2.4-2.3 2.4 2.3M3.6 10.4l3.2-.9-.8-3.2M20.4 13.6l-3.2.9.8 3.2M3.6 13.6l3.2.9-.8 3.2M20.4 10.4l-3.2-.9.8-3.2',
  confusion:
    'M12 12.6a1.4 1.4 0 1 1 1.4-1.6c.2 2.6-2 4.2-4.1 3.6C6.6 13.8 6 10.6 7.4 8.4c2-3.1 6.6-3 8.8-.2 2.5 3.2 1.6 8.2-2 10.3-3.9 2.2-9 .6-11-3.3',
}

/**
 * The stroke is measured in the box of 24 and shrinks with the picture: 1.9 at size 14 comes to
 * about 1.1 pixels. Hidden from screen readers, so the meaning must stand in text beside it.
 */
export const Outline = ({ d, size, width }: { d: string; size: number; width: number }) => (
  <svg
    className="icon"
    aria-hidden
    width={size}
    height={size}
    viewBox="0 0 24 24"
    fill="none"
    stroke="currentColor"
    strokeWidth={width}
    strokeLinecap="round"
    strokeLinejoin="round"
  >
    <path d={d} />
  </svg>
)

export function StatusIcon({ id, size = 14 }: { id: StatusId; size?: number }) {
  const shared = SHARED_ICONS[id]
  if (shared) return <Icon name={shared} size={size} />
  // An id found in neither table gives an empty outline that still takes up its space.
  return <Outline d={STATUS_ICON_PATHS[id] ?? ''} size={size} width={1.9} />
}

export const TrendArrow = ({ up, size = 11 }: { up: boolean; size?: number }) => (
  <Outline d={up ? 'M12 20V4M5 11l7-7 7 7' : 'M12 4v16M5 13l7 7 7-7'} size={size} width={3.2} />
)
