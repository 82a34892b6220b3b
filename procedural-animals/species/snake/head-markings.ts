/*
 * Measures how far a point of the head lies from the stripes and bars painted there. The strokes
 * are placed by the eye and the head's base and size, so they follow a larger head or eye.
 * Building a marking fixes its points once; the coat then calls the returned function point by
 * point, with coordinates in the order that marking expects.
 */
import { taperedPolylineDistance } from '../../core/coat-kit.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { Vec3 } from '../../core/vec.ts'
import type { SnakePlan } from './body-plan.ts'
import { snakeEye } from './eyes.ts'
import type { SnakeParams } from './variation.ts'

/** The signed distance to a marking, in the plane from which one sees it. */
type Marking = (a: number, b: number) => number

type Stroke = readonly [a: number, b: number, radius: number]

function marking(scale: number, ...strokes: Stroke[]): Marking {
  // Points arrive in metres, already fitted to the head, so just the radii are scaled: 0.0011 at a
  // scale of 1.2 becomes 0.00132. The third coordinate is 0 here and below, which keeps the
  // distance flat.
  const points = strokes.map(([a, b]): Vec3 => [a, b, 0])
  const radii = strokes.map(([, , radius]) => radius * scale)
  return (a, b) => taperedPolylineDistance([a, b, 0], points, radii)
}

/** The left eye from the side, and the head it sits in. */
function measureFace({ J }: RigRecord, params: SnakeParams, { head, headScale }: SnakePlan) {
  const spec = snakeEye(params)
  // Side 1 is the left, where `x` is positive; the corn coat folds the right side onto it with an
  // absolute value.
  const [x, y, z] = eyeFrame(spec, J.v0, 1).c
  return { r: spec.r, x, y, z, neck: J.v0[2], scale: headScale, ...head }
}

/** Seen from above (to one side, forward) and from the side (forward, up). */
export function cornMarkings(rig: RigRecord, params: SnakeParams, plan: SnakePlan) {
  const { r, x, y, z, neck, scale, length, width, height } = measureFace(rig, params, plan)
  return {
    spearpoint: marking(
      scale,
      [0, z + 0.003 * scale, 0.0006],
      [0.06 * width, neck + 0.4 * length, 0.0011],
      [0.11 * width, neck, 0.0013],
      [0.14 * width, neck - 0.35 * length, 0.0014],
      [0.1 * width, neck - 0.75 * length, 0.001],
    ),
    eyeBar: marking(scale, [0, z + 0.1 * r, 0.0012], [0.85 * x, z + 0.4 * r, 0.0009]),
    cheekStripe: marking(
      scale,
      [z - r, y - 0.3 * r, 0.0009],
      [neck + 0.2 * length, 0.45 * height, 0.0012],
      [neck + 0.02 * length, 0.36 * height, 0.0009],
    ),
  }
}

/** All seen from the side (forward, up). */
export function rattlesnakeMarkings(rig: RigRecord, params: SnakeParams, plan: SnakePlan) {
  // None of these strokes uses `x` or the width, so they apply to both sides alike, and the caller
  // must keep them off the middle of the head.
  const { r, y, z, neck, scale, length, height } = measureFace(rig, params, plan)
  return {
    eyeBand: marking(
      scale,
      [z + 0.4 * r, y, 0.0022],
      [neck + 0.3 * length, 0.5 * height, 0.0022],
      [neck + 0.05 * length, 0.42 * height, 0.0016],
    ),
    frontStripe: marking(
      scale,
      [z + 1.7 * r, y + 1.1 * r, 0.0011],
      [neck + 0.78 * length, 0.62 * height, 0.0018],
      [neck + 0.66 * length, 0.4 * height, 0.0015],
    ),
    rearStripe: marking(
      scale,
      [z - 0.5 * r, y - 1.5 * r, 0.0011],
      [neck + 0.3 * length, 0.34 * height, 0.002],
      [neck + 0.02 * length, 0.26 * height, 0.0016],
    ),
  }
}
