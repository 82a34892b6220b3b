import type { BattleItemId } from '#shared/battle/items.ts'

const SMALL_FLASK = 'M9.5 4h5M10.5 4v5.5L6 18a1.5 1.5 0 0 0 1.3 2.2h9.4A1.5 1.5 0 0 0 18 18l-4.5-8.5V4'

const ICONS: Record<BattleItemId, { color: string; path: string }> = {
  potion_s: { color: '#ef4444', path: `${SMALL_FLASK}M8 14.5h8` },
  potion_l: {
    color: '#dc2626',
    path: 'M8.5 2.5h7M9.5 2.5V8L3.7 19.3A1.5 1.5 0 0 0 5 21.5h14a1.5 1.5 0 0 0 1.3-2.2L14.5 8V2.5M7.5 12h9M12 14.8v4M10 16.8h4',
  },
  elixir: { color: '#3b82f6', path: `${SMALL_FLASK}M12.5 12l-2 3h3l-2 3` },
  herb: {
    color: '#22c55e',
    path: 'M12 21V11M12 16c-5 0-7-3-7-7 5 0 7 3 7 7zM12 11c0-5 3-7 7-7 0 4-2 7-7 7z',
  },
  iron_shield: {
    color: '#94a3b8',
    path: 'M12 3l7.5 3v6c0 4.5-3 7.5-7.5 9-4.5-1.5-7.5-4.5-7.5-9V6zM12 8.5v7M8.5 12h7',
  },
  smoke: { color: '#a1a1aa', path: 'M7 16a4 4 0 0 1-.5-8 5.5 5.5 0 0 1 10.5-.5A4.3 4.3 0 0 1 17 16zM9 20h6' },
}

export const battleItemColor = (id: BattleItemId): string => ICONS[id].color

export function BattleItemIcon({ id, size = 26 }: { id: string; size?: number }) {
  const icon = ICONS[id as BattleItemId] as (typeof ICONS)[BattleItemId] | undefined
  return (
    <svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <path
        d={icon?.path}
        fill="none"
        stroke={icon?.color}
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  )
}
