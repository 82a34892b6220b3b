import { clamp } from '#shared/numbers.ts'
import { MARGIN } from '../geometry.ts'
import { OVERLAY_MAX_SIZE, OVERLAY_MIN_SIZE } from '../settings.ts'
import type { BoxSize } from '../windows/box-size.ts'

const SNAP_PX = 10
/** Sizes go in twentieths. */
const SIZE_STEPS = 20

/** Lines that show where a dragged piece has snapped. */
export interface Guides {
  x: number | null
  y: number | null
}
export const NO_GUIDES: Guides = { x: null, y: null }

/** Along one axis: where a piece of this length stands when dragged to `wanted`, and the line it snaps to. */
export function snapAlong(
  wanted: number,
  length: number,
  room: number,
): { at: number; guide: number | null } {
  const last = room - MARGIN - length
  const at = clamp(wanted, MARGIN, last)
  const stops = [
    { at: (room - length) / 2, guide: room / 2 },
    { at: MARGIN, guide: MARGIN },
    { at: last, guide: room - MARGIN },
  ]
  return stops.find((stop) => Math.abs(at - stop.at) < SNAP_PX) ?? { at, guide: null }
}

const onStep = (size: number) =>
  Math.round(clamp(size, OVERLAY_MIN_SIZE, OVERLAY_MAX_SIZE) * SIZE_STEPS) / SIZE_STEPS

export const sizeAfterWheel = (size: number, deltaY: number): number =>
  onStep(size - Math.sign(deltaY) / SIZE_STEPS)

/** The size after the grip was pulled outward by `dx` and `dy`; `plain` is the piece at size 1. */
export const sizeAfterGrip = (start: number, plain: BoxSize, dx: number, dy: number): number =>
  onStep(start + Math.max(dx / plain.w, dy / plain.h))

const GAP = 14
/** The bar lies above this. */
const BELOW_BAR = 80

/** Beside the piece, on the side with room, and inside the monitor. */
export function inspectorPlace(
  area: { width: number; height: number },
  box: { left: number; right: number; top: number },
  { w, h }: BoxSize,
): { left: number; top: number } {
  const room = area.width - box.right
  const left = room >= w + GAP || room >= box.left ? box.right + GAP : box.left - GAP - w
  const top = clamp(box.top, BELOW_BAR, area.height - h - 16)
  return { left: clamp(left, MARGIN, area.width - w - MARGIN), top: Math.max(MARGIN, top) }
}
