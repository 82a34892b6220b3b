import { clamp } from '#shared/numbers.ts'

/** A stream is magnified about its upper left corner and then moved by shares of its tile's size. */
export interface StreamZoom {
  /** Scale. */
  s: number
  x: number
  y: number
}

export const ZOOM_IDENTITY: StreamZoom = { s: 1, x: 0, y: 0 }
export const MAX_STREAM_ZOOM = 6

/** Keeps the whole tile covered. */
export function clampZoom({ s, x, y }: StreamZoom): StreamZoom {
  return s <= 1.001 ? ZOOM_IDENTITY : { s, x: clamp(x, 1 - s, 0), y: clamp(y, 1 - s, 0) }
}

/** Magnifies by a turn of the wheel; the point under the pointer, given in shares of the tile, stays there. */
export function wheelZoom(zoom: StreamZoom, deltaY: number, pointerX: number, pointerY: number): StreamZoom {
  const s = clamp(zoom.s * Math.exp(-0.0015 * deltaY), 1, MAX_STREAM_ZOOM)
  const ratio = s / zoom.s
  if (ratio === 1) return zoom
  return clampZoom({
    s,
    x: pointerX - (pointerX - zoom.x) * ratio,
    y: pointerY - (pointerY - zoom.y) * ratio,
  })
}
