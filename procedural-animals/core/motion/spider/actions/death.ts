/*
 * Plays dying as stages in time: body and legs draw in first, then the legs curl, and from one to
 * two seconds the body rolls. These stages also have their own ranges of the weight, so as w falls
 * the roll is undone first, by 0.6, and the curl next, by 0.3.
 */
import { clamp, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import type { SpiderPostureDefinition } from '../action-plan.ts'

/** Sinks down, curls its legs and rolls over onto its back or its side. */
export const death: SpiderPostureDefinition = {
  fadeIn: 0.2,
  fadeOut: 3,
  apply(pose, w, { t, side, flipAngle = Math.PI, target }) {
    easeField(pose, 'gaitW', 0, w)
    easeField(pose, 'dead', 1, w)
    easeField(pose, 'drawIn', smoothstep(0.05, 0.6, t), smoothstep(0, 0.35, w))
    easeField(pose, 'curl2', smoothstep(0.3, 1.3, t), smoothstep(0.3, 0.8, w))
    easeField(pose, 'crouch', smoothstep(0, 0.35, t), smoothstep(0, 0.45, w))
    // Starts from zero at 2 seconds, so the roll passes into rocking without a jump, and dies away
    // within about a second.
    const rocks = t > 2 ? 0.05 * Math.exp(-5 * (t - 2)) * Math.sin(14 * (t - 2)) : 0
    easeField(pose, 'flip', clamp(smoothstep(1, 2, t) - rocks, 0, 1.05), smoothstep(0.6, 1, w))
    pose.flipSide = side
    pose.flipAngle = flipAngle
    if (target < 0.5) pose.reviving = 1
    easeField(pose, 'palpFold', 1, w)
    easeField(pose, 'fangOpen', 0.3, w)
    easeField(pose, 'breathAmp', 0, w)
    easeField(pose, 'breathRate', 0, w)
    easeField(pose, 'twitch', 0, w)
    easeField(pose, 'lookW', 0, w)
    easeField(pose, 'abdDown', 0, w)
  },
}
