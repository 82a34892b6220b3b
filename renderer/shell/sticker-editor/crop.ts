import { clamp } from '#shared/numbers.ts'

/** A part of a picture, in the picture's own pixels. */
export interface Crop {
  x: number
  y: number
  w: number
  h: number
}
export interface Size {
  width: number
  height: number
}
/** `move` takes the whole box; the others are its corners. */
export const CORNERS = ['tl', 'tr', 'bl', 'br'] as const
export type Grip = 'move' | (typeof CORNERS)[number]

const STICKER_MIN_CROP = 24

/** The largest square in the middle of a part. */
export function centredSquare({ x, y, w, h }: Crop): Crop {
  const side = Math.min(w, h)
  return { x: x + (w - side) / 2, y: y + (h - side) / 2, w: side, h: side }
}

export const wholeOf = ({ width, height }: Size): Crop => ({ x: 0, y: 0, w: width, h: height })

/** Where a box ends up that was taken at `grip` and dragged by `dx` and `dy`. */
export function dragCrop(
  start: Crop,
  grip: Grip,
  dx: number,
  dy: number,
  { width, height }: Size,
  square = false,
): Crop {
  if (grip === 'move') {
    return {
      ...start,
      x: clamp(start.x + dx, 0, width - start.w),
      y: clamp(start.y + dy, 0, height - start.h),
    }
  }
  const [top, left] = [grip.startsWith('t'), grip.endsWith('l')]
  // A small picture has no room for the smallest box.
  const [x, w] = dragSide(start.x, start.w, dx, width, left, Math.min(STICKER_MIN_CROP, width))
  const [y, h] = dragSide(start.y, start.h, dy, height, top, Math.min(STICKER_MIN_CROP, height))
  if (!square) return { x, y, w, h }
  const side = Math.min(w, h)
  return { x: left ? x + w - side : x, y: top ? y + h - side : y, w: side, h: side }
}

/** Start and length of one side; the end that isn't held stays. */
function dragSide(
  start: number,
  length: number,
  by: number,
  limit: number,
  atStart: boolean,
  min: number,
): [number, number] {
  if (!atStart) return [start, clamp(length + by, min, limit - start)]
  const moved = clamp(start + by, 0, start + length - min)
  return [moved, start + length - moved]
}
