import { smoothstep } from '../../scalar.ts'
import type { SnakeEngine } from './state.ts'

/** What actions ask of the body in this frame. Lists count from the head; metres and radians, positive to the left. */
export interface SnakePose {
  /** How much higher each joint lies. */
  lift: Float64Array
  /** How far each segment turns. */
  dyaw: Float64Array
  /** How far the body rolls at each joint, left side up. */
  roll: Float64Array
  /** Factor on the speed. */
  speedScale: number
  headYaw: number
  /** Positive: nose up. */
  headPitch: number
  headRoll: number
  /** How fast the head follows, per second. */
  headOmega: number
  /** How far the head keeps to the way, 0 to 1. */
  stabW: number
  /** How far the jaw opens, and how fast. */
  gape: number
  gapeOmega: number
  /** It flicks only above 0.5. */
  tongue: number
  /** Factor on the pace of its flicks. */
  tongueRate: number
  /** 0 to 1: how far it hangs out. */
  tongueOut: number
  /** How far the head turns to what it looks at, 0 to 1. */
  lookW: number
  /** How far the body rises over itself where it crosses, 0 to 1. */
  stackW: number
}

const NEUTRAL: Readonly<Omit<SnakePose, 'lift' | 'dyaw' | 'roll'>> = {
  speedScale: 1,
  headYaw: 0,
  headPitch: 0,
  headRoll: 0,
  headOmega: 9,
  stabW: 1,
  gape: 0,
  gapeOmega: 14,
  tongue: 1,
  tongueRate: 1,
  tongueOut: 0,
  lookW: 1,
  stackW: 1,
}

export const newSnakePose = (segments: number): SnakePose => ({
  lift: new Float64Array(segments + 1),
  dyaw: new Float64Array(segments),
  roll: new Float64Array(segments + 1),
  ...NEUTRAL,
})

export function resetSnakePose({ P, joints }: SnakeEngine): void {
  Object.assign(P, NEUTRAL)
  P.lift.fill(0)
  P.dyaw.fill(0)
  P.roll.fill(0)
  for (const joint of joints) joint.held = 0
}

/** Lifts the head by `rise` and bends the neck; `reach` metres of it take part. */
export function raiseNeck(
  { P, joints, segments }: SnakeEngine,
  rise: number,
  bend: number,
  reach: number,
  weight: number,
): void {
  const length = Math.max(reach, 2.3 * Math.abs(rise))
  for (let at = 0; at < joints.length && joints[at].along <= length; at++) {
    const { along } = joints[at]
    const share = (1 - along / length) ** 1.7
    P.lift[at] += weight * rise * share
    joints[at].held += weight * share
    if (at === segments.length) break
    const middle = along + segments[at].length / 2
    P.dyaw[at] += weight * bend * (1 - smoothstep(0, 1, middle / length))
  }
}
