import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, lerp } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { snakePlan, type SnakePlan } from './body-plan.ts'
import type { PatternRoom } from './pattern.ts'
import { SEGMENTS } from './skeleton.ts'
import type { SnakeParams } from './variation.ts'

/** A vertex of the skin, in metres; x to the left, y above the ground. */
export interface SkinPlace {
  x: number
  y: number
  z: number
  /** The skin faces down at −1. */
  up: number
  /** From the head's base along the body; negative on the head. */
  along: number
  /** The same in a straight line. */
  behindHead: number
  /** Half the body's width there. */
  halfWidth: number
  /** Radians around the body from the back, positive to the left. */
  angle: number
  belly: boolean
  /** Whether it is of the head's own mesh. */
  head: boolean
  /** Chance from −0.5 to 0.5, changing from scale to scale and along the body. */
  fine: number
  coarse: number
}

export interface SnakeSurface {
  plan: SnakePlan
  room: PatternRoom
  place: (vertex: number, head: boolean) => SkinPlace
}

export function snakeSurface({
  rig: { J },
  params,
  pos,
  nrm,
  weights,
}: CoatContext<SnakeParams>): SnakeSurface {
  const plan = snakePlan(params)
  const { axialS, axialLengths } = weights
  const toNeck = axialLengths[1]
  const toJoint = axialLengths.slice(1).map((length) => length - toNeck)
  const heights = toJoint.map((_, at) => J[`v${at}`][1])
  const end = toJoint[SEGMENTS]

  const spineHeight = (along: number) => {
    let at = 0
    while (at < SEGMENTS - 1 && toJoint[at + 1] < along) at++
    return lerp(heights[at], heights[at + 1], (along - toJoint[at]) / (toJoint[at + 1] - toJoint[at]))
  }
  return {
    plan,
    room: { headLength: plan.head.length, vent: end * (1 - plan.tail), end },
    place(vertex, head) {
      const [x, y, z] = pos.subarray(3 * vertex, 3 * vertex + 3)
      const up = nrm[3 * vertex + 1]
      const along = axialS[vertex] - toNeck
      const onBody = Math.max(0, along)
      const halfWidth = plan.halfWidth(clamp(onBody / end, 0, 1))
      return {
        x,
        y,
        z,
        up,
        along,
        behindHead: J.v0[2] - z,
        halfWidth,
        angle: Math.atan2(x, y - spineHeight(onBody)),
        belly: y < 0.1 * halfWidth && up < -0.75 && along > -0.2 * plan.head.length,
        head,
        fine: fbmNoise3(60 * x, 60 * y, 60 * z, 3) - 0.5,
        coarse: fbmNoise3(9 * x, 9 * y, 9 * z, 3) - 0.5,
      }
    },
  }
}
