/*
 * Lets a swimmer die in overlapping phases, all driven by the posture's clock and its height above
 * the bed: throes, a roll onto one side, sinking, and settling along the bottom. The clock sets
 * how the body goes limp, while the height slows the fall and levels the body out.
 */
import { clamp, smoothstep } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import type { SwimmerPostureDefinition } from '../action-plan.ts'
import type { SwimmerActionTunings } from '../table.ts'
import { aboveBed } from './rest.ts'

/** A spasm; then it turns on its side and sinks to the bottom. */
export const death: SwimmerPostureDefinition = {
  fadeIn: 0.3,
  fadeOut: 1.6,
  apply(pose, w, record, { engine }) {
    const { length } = engine.cfg
    const { t, side } = record
    const { roll = Math.PI / 2 } = record.tune as NonNullable<SwimmerActionTunings['death']>
    const height = aboveBed(engine)
    const near = 1 - smoothstep(0.03 * length, 0.3 * length, height)
    const throes = smoothstep(0, 0.4, t) * (1 - smoothstep(1, 1.8, t))
    const settled = smoothstep(0.6, 2.2, t)
    easeField(pose, 'alive', 0, w)
    pose.speed = 0
    easeField(pose, 'speedW', 1, w)
    easeField(pose, 'brake', 0.3, w)
    // Before 0.6 seconds only the throes rock it: at 0.2 they are at half strength, giving 0.45 *
    // 0.5 * sin(1.5), or about 0.22. Then `settled` brings in the lasting roll.
    pose.roll = side * (0.45 * throes * Math.sin(7.5 * t) + settled * roll)
    easeField(pose, 'rollW', 1, w)
    easeField(pose, 'rollK', 0.6, w)
    // Sinks more slowly as the bed comes near: at length 1, a height of 0.2 gives 0.24 per second.
    // The lower bound keeps a slight downward push even on the bed.
    pose.vy = -clamp(1.2 * height, 0.03 * length, 0.45 * length) * smoothstep(0.4, 1.4, t)
    easeField(pose, 'vyW', 1, w)
    easeField(pose, 'groundW', 1, w)
    pose.pitch = -0.12 * settled * (1 - near)
    pose.pitchW = w
    // Complete at 2.6 seconds, the time after which the rules call death reached.
    easeField(pose, 'conform', near * smoothstep(1.2, 2.6, t), w)

    easeField(pose, 'ampK', throes * (0.8 + 0.6 * Math.sin(13 * t)), w)
    easeField(pose, 'freqK', 0.6, w)
    easeField(pose, 'pectAmp', 0.4 * throes, w)
    easeField(pose, 'flare', 0.8 * throes + 0.2 * (1 - settled), w)
    easeField(pose, 'fold', 1, w * settled)
    easeField(pose, 'breathAmp', 0, w)
    easeField(pose, 'breathRate', 0.1, w)
    easeField(pose, 'gape', 0.55 * smoothstep(0.5, 1.6, t), w)
    easeField(pose, 'opFlare', 0.9 * smoothstep(0.3, 1.2, t), w)
    easeField(pose, 'droop', -0.06 * settled, w)
    easeField(pose, 'lookW', 0, w)
    easeField(pose, 'stress', 0, w)
  },
}
