import { Vector3 } from 'three'
import { clamp } from '../../scalar.ts'

/** The resting neck as one curve, which the engine bends. */
export interface NeckCurve {
  /** Directions toward the head at its base and at the occiput. */
  neckT0: Vector3
  neckT1: Vector3
  /** The straight way between them, in metres. */
  neckChord0: number
  /** The curve's length. */
  neckArc: number
  /** How far it follows its end directions, in shares of the straight way. */
  neckK0: number
}

const SEGMENTS = 64
const HANDLES = 60

/** The curve that passes nearest to the neck's joints, from `neckBase` to the occiput. */
export function fitNeckCurve(joints: readonly Vector3[]): NeckCurve {
  const segments = joints.length - 1
  const base = joints[0]
  const head = joints[segments]
  const chord = base.distanceTo(head)
  const neckT0 = endTangent(base, joints[1], joints[2])
  const neckT1 = endTangent(head, joints[segments - 1], joints[segments - 2]).negate()
  const points = Array.from({ length: SEGMENTS + 1 }, () => new Vector3())
  const lengths = new Float64Array(SEGMENTS + 1)
  const onCurve = new Vector3()
  let best = { error: Infinity, neckArc: 0, neckK0: 0 }
  for (let a = 1; a <= HANDLES; a++) {
    const neckK0 = a / 50
    const neckArc = sampleBezier(base, neckT0, head, neckT1, chord * neckK0, points, lengths)
    let error = 0
    for (let joint = 1; joint < segments; joint++) {
      pointAtArcLength(points, lengths, (neckArc * joint) / segments, onCurve)
      error += onCurve.distanceToSquared(joints[joint])
    }
    if (error < best.error) best = { error, neckArc, neckK0 }
  }
  return { neckT0, neckT1, neckChord0: chord, neckArc: best.neckArc, neckK0: best.neckK0 }
}

/** The direction in which a line of joints leaves its end, from the next two. */
function endTangent(end: Vector3, next: Vector3, afterNext: Vector3 | undefined): Vector3 {
  if (!afterNext) return next.clone().sub(end).normalize()
  return next.clone().multiplyScalar(4).addScaledVector(end, -3).sub(afterNext).normalize()
}

/**
 * Writes points along a cubic curve and how far along it each lies; the curve's length is the result. It leaves `p0`
 * and reaches `p3` in the given directions, which it follows for `handle` metres.
 */
export function sampleBezier(
  p0: Vector3,
  t0: Vector3,
  p3: Vector3,
  t1: Vector3,
  handle: number,
  points: readonly Vector3[],
  lengths: Float64Array,
): number {
  const last = points.length - 1
  lengths[0] = 0
  for (let i = 0; i <= last; i++) {
    const t = i / last
    const u = 1 - t
    const b1 = 3 * u * u * t
    const b2 = 3 * u * t * t
    points[i]
      .copy(p0)
      .multiplyScalar(u * u * u + b1)
      .addScaledVector(p3, t * t * t + b2)
      .addScaledVector(t0, b1 * handle)
      .addScaledVector(t1, -b2 * handle)
    if (i) lengths[i] = lengths[i - 1] + points[i].distanceTo(points[i - 1])
  }
  return lengths[last]
}

/** The point `length` along a sampled curve. */
export function pointAtArcLength(
  points: readonly Vector3[],
  lengths: Float64Array,
  length: number,
  out: Vector3,
): Vector3 {
  let i = 1
  while (i < points.length - 1 && lengths[i] < length) i++
  const share = (length - lengths[i - 1]) / Math.max(1e-9, lengths[i] - lengths[i - 1])
  return out.lerpVectors(points[i - 1], points[i], clamp(share, 0, 1))
}
