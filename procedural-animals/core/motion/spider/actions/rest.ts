/*
 * Three resting poses of growing depth. Sit and lie depend on the weight alone, while sleep lays a
 * second, slower stage over the settled pose. All three set abdDown, by which the abdomen is let
 * down toward the ground.
 */
import { smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import type { SpiderPostureDefinition } from '../action-plan.ts'
import { easePair, type SpiderPose } from '../pose.ts'
import type { SpiderActionTunings } from '../table.ts'

/** The abdomen rests on the ground. */
export const sit: SpiderPostureDefinition = {
  fadeIn: 0.7,
  fadeOut: 0.6,
  apply(pose, w) {
    easeField(pose, 'gaitW', 0, w)
    easeField(pose, 'crouch', 0.5, w)
    easeField(pose, 'legIn', 0.25, w)
    easeField(pose, 'abdDown', 1, w)
    easeField(pose, 'palpDown', 0.4, w)
    easeField(pose, 'pitch', 0.14, w)
  },
}

export const lie: SpiderPostureDefinition = { fadeIn: 0.9, fadeOut: 0.8, apply: settle }

function settle(pose: SpiderPose, w: number): void {
  easeField(pose, 'gaitW', 0, w)
  easeField(pose, 'crouch', 0.8, w)
  easeField(pose, 'legIn', 0.5, w)
  easeField(pose, 'abdDown', 1, w)
  easeField(pose, 'palpDown', 0.8, w)
  easeField(pose, 'breathRate', 0.8, w)
}

/** Lies with its legs drawn in. */
export const sleep: SpiderPostureDefinition = {
  fadeIn: 1.1,
  fadeOut: 1,
  apply(pose, w, { t, tune }) {
    const { tuck = 0.8 } = tune as NonNullable<SpiderActionTunings['sleep']>
    // Must come first: the deeper values below ease on from what it has written.
    settle(pose, w)
    // Sleep deepens between 0.4 and 2 seconds, the time at which it counts as reached.
    const asleep = smoothstep(0.4, 2, t) * w
    easeField(pose, 'crouch', 0.92, asleep)
    // Goes on from settle's 0.5, so a tuck of 0 draws the legs in no farther; 0.8 gives 0.78.
    easeField(pose, 'legIn', 0.5 + 0.35 * tuck, asleep)
    easeField(pose, 'palpFold', 1, asleep)
    easeField(pose, 'drawIn', tuck, asleep)
    easeField(pose, 'pullIn', tuck, asleep)
    easeField(pose, 'breathRate', 0.45, asleep)
    easeField(pose, 'breathAmp', 1.3, asleep)
    easeField(pose, 'twitch', 0.1, asleep)
    easeField(pose, 'lookW', 0, asleep)
    easePair(pose.hold, 1, 0.3 * tuck, asleep)
  },
}
