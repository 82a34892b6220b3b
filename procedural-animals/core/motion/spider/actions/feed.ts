/*
 * Two ways of feeding that differ in pose and usual length. Both take their start and end from
 * lasting, and both build up their pose over the first half second or so, on top of the layer's
 * weight.
 */
import { smoothstep } from '../../../scalar.ts'
import type { OneShotRecord } from '../../actions.ts'
import { easeField } from '../../ease-pose.ts'
import type { SpiderOneShotDefinition } from '../action-plan.ts'
import { easePair } from '../pose.ts'

/**
 * A given duration wins over loop; a loop without one never ends by its own time, and with neither
 * the default seconds hold. A duration of 0 is kept, and ends it at once.
 */
const lasting = (seconds: number) => ({
  start(record: OneShotRecord) {
    const { duration, loop } = record.opts
    record.dur = duration ?? (loop ? Infinity : seconds)
  },
  update: ({ t, dur }: OneShotRecord) => t >= dur,
})

/** Holds its prey with the front legs and kneads it with palps and jaws. */
export const eat: SpiderOneShotDefinition = {
  ...lasting(4),
  apply(pose, w, { t }) {
    const eats = smoothstep(0, 0.5, t) * w
    easeField(pose, 'crouch', 0.3, eats)
    easeField(pose, 'pitch', -0.06, eats)
    easeField(pose, 'palpWork', 1, eats)
    easeField(pose, 'chelWork', 1, eats)
    easeField(pose, 'fangOpen', 0.35, eats)
    easeField(pose, 'palpReach', 0.3, eats)
    easePair(pose.hold, 1, 0.7, eats)
  },
}

/** Lowers its mouth to a drop. */
export const drink: SpiderOneShotDefinition = {
  ...lasting(3),
  apply(pose, w, { t }) {
    const drinks = smoothstep(0, 0.6, t) * w
    easeField(pose, 'crouch', 0.35, drinks)
    easeField(pose, 'pitch', -0.2, drinks)
    easeField(pose, 'palpRaise', -0.2, drinks)
    easeField(pose, 'palpReach', 0.5, drinks)
    easeField(pose, 'chelWork', 0.25, drinks)
    easeField(pose, 'chelOpen', 0.2, drinks)
    easeField(pose, 'abdPitch', 0.05, drinks)
  },
}
