import { projectToSurface, taperedPolylineDistance } from '../../core/coat-kit.ts'
import type { Primitive } from '../../core/rig/sdf.ts'
import type { Vec3 } from '../../core/vec.ts'
import { HEAD } from './head.ts'

/** Points in millimetres on the head, with half the line's width there. */
export type Line = readonly (readonly [point: Vec3, halfWidth: number])[]

/** Measures the metres to a line that lies on the skin, negative inside it. */
export function lineOnSkin(skull: readonly Primitive[], line: Line): (point: Vec3) => number {
  const points = line.map(([point]) => projectToSurface(skull, HEAD.point(...point)))
  const halfWidths = line.map(([, halfWidth]) => halfWidth / 1000)
  return (point) => taperedPolylineDistance(point, points, halfWidths)
}
