/*
 * Samples a smooth curve at even steps of point index, not of length, so closely set points get
 * shorter segments.
 */
import type { Vec3 } from '../core/vec.ts'

/** A Catmull-Rom curve through some points, in so many segments. */
export function throughPoints(points: readonly Vec3[], segments: number): Vec3[] {
  const last = points.length - 1
  return Array.from({ length: segments + 1 }, (_, i) => {
    const at = (i / segments) * last
    // Keeps the final sample in the last span: with 4 points, `at` = 3 gives `before` = 2, `t` =
    // 1.
    const before = Math.min(last - 1, Math.floor(at))
    const t = at - before
    // Past either end the end point stands in for the neighbour.
    const [a, b, c, d] = [before - 1, before, before + 1, before + 2].map(
      (point) => points[Math.min(last, Math.max(0, point))],
    )
    const coordinate = (axis: 0 | 1 | 2) =>
      0.5 *
      (2 * b[axis] +
        (c[axis] - a[axis]) * t +
        (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t ** 2 +
        (-a[axis] + 3 * b[axis] - 3 * c[axis] + d[axis]) * t ** 3)
    return [coordinate(0), coordinate(1), coordinate(2)]
  })
}
