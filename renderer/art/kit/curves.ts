import { path, polylinePath, type Point } from './paths.ts'

/** From 0 to 1 along a line. */
export type Curve = (t: number) => Point

/** The point at `t` of the Bézier curve with these control points. */
export function cubicPoint(p0: Point, p1: Point, p2: Point, p3: Point, t: number): Point {
  const u = 1 - t
  const along = (axis: 0 | 1) =>
    u * u * u * p0[axis] + 3 * u * u * t * p1[axis] + 3 * u * t * t * p2[axis] + t * t * t * p3[axis]
  return [along(0), along(1)]
}

const pointsAlong = (steps: number, at: (t: number) => Point) =>
  Array.from({ length: steps + 1 }, (_, step) => at(step / steps))

/** The closed outline of a ribbon that follows a curve, as wide as `width` says at each place. Its root is round. */
export function ribbonPath(curve: Curve, width: (t: number) => number, steps = 28): string {
  const edge = (side: number) =>
    pointsAlong(steps, (t) => {
      const [[x0, y0], [x1, y1], [x, y]] = [Math.max(0, t - 0.01), Math.min(1, t + 0.01), t].map(curve)
      const reach = (side * width(t)) / 2 / (Math.hypot(x1 - x0, y1 - y0) || 1)
      return [x - reach * (y1 - y0), y + reach * (x1 - x0)]
    })
  const root = width(0) / 2
  const outline = [...edge(1), ...edge(-1).toReversed()]
  return path`${polylinePath(outline)}A${root} ${root} 0 0 1 ${outline[0][0]} ${outline[0][1]}Z`
}

/** A stretch of a curve as an open line. */
export const sampledPath = (curve: Curve, from = 0, to = 1, steps = 20) =>
  polylinePath(pointsAlong(steps, (t) => curve(from + (to - from) * t)))
