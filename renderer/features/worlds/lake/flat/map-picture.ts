import { LAKE_H, LAKE_W } from '#shared/world/lake/map.ts'

/** Of the mountains around the valley, in map units. */
const MARGIN = 220

/** The part of the map that the valley's picture holds, in map units, and its pixels for each of them. */
export const MAP_PICTURE = {
  x: -MARGIN,
  y: -MARGIN,
  width: LAKE_W + 2 * MARGIN,
  height: LAKE_H + 2 * MARGIN,
  scale: 0.5,
}

/** Lets `paint` count in map units. */
export function onTheMap(context: CanvasRenderingContext2D, paint: () => void): void {
  const { x, y, scale } = MAP_PICTURE
  context.save()
  context.scale(scale, scale)
  context.translate(-x, -y)
  paint()
  context.restore()
}
