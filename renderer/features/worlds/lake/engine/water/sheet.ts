import { Shape, ShapeGeometry, Vector2 } from 'three'
import type { Polygon } from '#shared/world/geometry.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'

// A shape's y is the scene's -z: turned flat, it then faces up.
const outline = (polygon: Polygon) =>
  new Shape(polygon.map(({ x, y }) => new Vector2(toWorldX(x), -toWorldZ(y))))

/** A part of the map, flat at height 0. */
export function sheet(polygon: Polygon, holes: readonly Polygon[] = []): ShapeGeometry {
  const shape = outline(polygon)
  shape.holes.push(...holes.map(outline))
  return new ShapeGeometry(shape).rotateX(-Math.PI / 2)
}
