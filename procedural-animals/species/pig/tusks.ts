/*
 * Lays a chain of eight straight, tapering pieces along a cubic Bézier curve that starts inside
 * the mouth. Neighbouring pieces share their end point and radius, so the chain has no gaps.
 */
import { lerp } from '../../core/scalar.ts'
import { vAdd, vLerp, vScale, type Vec3 } from '../../core/vec.ts'
import { HEAD } from './head.ts'

const SEGMENTS = 8

interface TuskSegment {
  from: Vec3
  to: Vec3
  radii: readonly [from: number, to: number]
}

/** The left tusk, which leaves the corner of the mouth and curls up and back. `size`: 1 is full-grown. */
export function tuskSegments(size: number): TuskSegment[] {
  const inMouth = HEAD.point(0.03, -0.078, 0.128)
  const corner = HEAD.point(0.066, -0.066, 0.132)
  const bend = HEAD.point(0.077, -0.052 + 0.014 * size, 0.13 - 0.008 * size)
  const tip = HEAD.point(0.082, -0.05 + 0.04 * size, 0.127 - 0.04 * size)
  const root = vLerp(inMouth, corner, 0.55)
  const at = (t: number): Vec3 => {
    const s = 1 - t
    return [
      vScale(root, s ** 3),
      vScale(corner, 3 * s * s * t),
      vScale(bend, 3 * s * t * t),
      vScale(tip, t ** 3),
    ].reduce(vAdd)
  }
  // At size 1 the radius falls from 0.007 at the root to 0.0012 at the tip; the tip's doesn't
  // depend on size.
  const radius = (t: number) => lerp(0.0012, 0.0045 + 0.0025 * size, 1 - t ** 1.3)
  return Array.from({ length: SEGMENTS }, (_, i) => {
    const [start, end] = [i / SEGMENTS, (i + 1) / SEGMENTS]
    return { from: at(start), to: at(end), radii: [radius(start), radius(end)] }
  })
}
