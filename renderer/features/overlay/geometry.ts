import { clamp } from '#shared/numbers.ts'
import type { OverlayPieceId, OverlaySettings, VideoPiece } from './settings.ts'
import type { OverlayDisplay, Rect } from '#shared/host/bridge.ts'

/** What stays free at the edges of the monitor. */
export const MARGIN = 12
/** Around the content of a piece, on both sides together. */
const PADDING = 12

export const TILE_WIDTH = { cams: 200, screens: 360 }

/** The chosen monitor, or the main one. */
export const overlayDisplay = (
  displays: readonly OverlayDisplay[],
  id: string | null,
): OverlayDisplay | undefined =>
  displays.find((display) => display.id === id) ?? displays.find(({ primary }) => primary) ?? displays[0]

/** Where the upper left corner of a piece of this size stands. */
export function anchorToPoint(
  { x, y, width, height }: Rect,
  w: number,
  h: number,
  ax: number,
  ay: number,
): { x: number; y: number } {
  return {
    x: x + MARGIN + ax * Math.max(0, width - 2 * MARGIN - w),
    y: y + MARGIN + ay * Math.max(0, height - 2 * MARGIN - h),
  }
}

/** The anchors of a piece that stands at this point, counted from the area's own corner. */
export function positionAnchors({ width, height }: Rect, w: number, h: number, x: number, y: number) {
  const anchor = (at: number, free: number) => (free <= 0 ? 0.5 : clamp((at - MARGIN) / free, 0, 1))
  return { ax: anchor(x, width - 2 * MARGIN - w), ay: anchor(y, height - 2 * MARGIN - h) }
}

function videoBox(width: number, { size, mode, dir }: VideoPiece, several: boolean) {
  const w = width * size
  const h = (w * 9) / 16
  const count = several && mode === 'each' ? 2 : 1
  const along = (side: number) => count * side + (count - 1) * 8 * size + PADDING
  return dir === 'row' ? { w: along(w), h: h + PADDING } : { w: w + PADDING, h: along(h) }
}

/** How much room a piece takes with what it usually shows. */
export function overlayPieceBox(id: OverlayPieceId, settings: OverlaySettings): { w: number; h: number } {
  switch (id) {
    case 'voice': {
      const { only, names, size } = settings.voice
      const rows = only === 'speaking' ? 1 : 4
      return { w: (names ? 170 : 34) * size + PADDING, h: rows * 36 * size + PADDING }
    }
    case 'reacts':
      return { w: 260 * settings.reacts.size, h: 300 * settings.reacts.size }
    case 'cams':
      return videoBox(TILE_WIDTH.cams, settings.cams, true)
    case 'screens':
      return videoBox(TILE_WIDTH.screens, settings.screens, false)
  }
}
