/*
 * Puts polygons and discs on a canvas; what becomes of a traced polygon is the caller's choice.
 */
import type { Point, Polygon } from '#shared/world/geometry.ts'

export function tracePolygon(context: CanvasRenderingContext2D, polygon: Polygon): void {
  context.beginPath()
  // On an empty path the first `lineTo` acts as a `moveTo`.
  for (const { x, y } of polygon) context.lineTo(x, y)
  context.closePath()
}

export function fillDisc(
  context: CanvasRenderingContext2D,
  { x, y }: Point,
  radius: number,
  colour: string,
): void {
  context.beginPath()
  context.arc(x, y, radius, 0, 2 * Math.PI)
  context.fillStyle = colour
  context.fill()
}
