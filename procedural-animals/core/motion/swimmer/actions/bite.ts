import { smoothstep, TAU } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { plateau } from '../../easing.ts'
import type { SwimmerPose } from '../pose.ts'
import type { BiteTuning } from '../table.ts'

/** Seconds of one shake of the head. */
export const SHAKE = 0.34

/** A mouth that shoots out and snaps; `snap` from 0 to 1. */
export function snapMouth(pose: SwimmerPose, w: number, snap: number, gape: number): void {
  easeField(pose, 'gape', gape * snap, w)
  easeField(pose, 'gapeFast', 1, w)
  easeField(pose, 'protrude', snap, w)
}

/** A shark lifts its head, bites, and shakes what it holds. `t` runs from the bite's start. */
export function sharkBite(
  pose: SwimmerPose,
  w: number,
  t: number,
  { headLift = 0, shake = 0, eye }: BiteTuning,
  side: number,
): void {
  easeField(pose, 'headLift', headLift, w * plateau(t, -0.04, 0.1, 0.26, 0.42))
  easeField(pose, 'gape', 1.1 * plateau(t, 0, 0.12, 0.22, 0.3), w)
  easeField(pose, 'gapeFast', 1, w)
  easeField(pose, 'protrude', plateau(t, 0.06, 0.16, 0.3, 0.42), w)
  const guarded = w * plateau(t, 0.06, 0.12, 0.36 + SHAKE * shake, 0.51 + SHAKE * shake)
  if (eye === 'roll') easeField(pose, 'eyeRoll', 1, guarded)
  if (eye === 'nictitate') easeField(pose, 'nictitate', 1, guarded)
  if (shake <= 0) return

  const shaking = t - 0.3
  const strength =
    smoothstep(0, 0.12, shaking) * (1 - smoothstep(SHAKE * shake - 0.1, SHAKE * shake + 0.05, shaking))
  const aside = Math.sin((TAU * Math.max(0, shaking)) / SHAKE) * strength * side
  easeField(pose, 'headShake', 0.3 * aside, w)
  easeField(pose, 'bend', -0.25 * aside, w)
  easeField(pose, 'bendK', 2, w)
  pose.gape += 0.12 * strength * w
  pose.protrude += 0.5 * strength * w
}
