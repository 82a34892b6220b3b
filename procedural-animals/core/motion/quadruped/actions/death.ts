import { clamp, lerp, smoothstep } from '../../../scalar.ts'
import { easeField, easeLegs } from '../../ease-pose.ts'
import type { QuadPosture, QuadPostureDefinition } from '../hooks.ts'
import { layHead } from '../pose.ts'

/** When the body hits the ground. */
const FALLEN_S = 0.85

/** It buckles, falls on its side and lies still. Out of a run, its legs go on for a moment. */
export const death: QuadPostureDefinition<Pick<QuadPosture, 't' | 'side'>> = {
  fadeIn: 0.25,
  fadeOut: 1.6,
  apply(pose, weight, { t, side }, { engine }) {
    const { air, speed, cfg } = engine
    const buckled = smoothstep(0, 0.35, t)
    const way = clamp((t - 0.3) / 0.55, 0, 1)
    const fallen = way * way
    const after = t - FALLEN_S
    const bounce = way < 1 ? 0 : 0.06 * Math.exp(-6 * after) * Math.sin(18 * after)
    const running = air.active ? 0 : smoothstep(0.08, 0.45, speed / cfg.sk) * (1 - smoothstep(0.3, 0.7, t))
    const still = weight * (1 - running)
    easeField(pose, 'gaitW', 0, still)
    easeField(pose, 'legGait', 0, still)
    easeField(pose, 'bodyOmega', 1.6, weight)
    easeField(pose, 'dropF', lerp(0.55 * buckled * (1 - running), 1, fallen), weight)
    easeField(pose, 'dropH', lerp(0.45 * buckled * (1 - running), 1, fallen), weight)
    easeField(pose, 'roll', side * (1.42 * fallen - bounce), weight)
    easeField(pose, 'groundW', fallen, weight)
    const fold = 0.6 * buckled * (1 - fallen)
    const spread = smoothstep(0.8, 1.6, t)
    easeLegs(pose, 'fold', fold, fold, weight)
    easeLegs(pose, 'side', fallen, fallen, weight)
    easeLegs(pose, 'spread', spread, spread, weight)

    const limp = smoothstep(0.35, 1, t) * weight
    layHead(pose, engine, 0.8, 0, 0.092, limp)
    easeField(pose, 'headRoll', 1.3 * side, limp)
    easeField(pose, 'headPitch', 0.15, limp)
    easeField(pose, 'headLimp', 0.5, limp)
    easeField(pose, 'jaw', 0.1, limp)
    easeField(pose, 'headOmega', 1.8, weight)
    easeField(pose, 'eyelid', 0.55, smoothstep(0.2, 1.2, t) * weight)

    easeField(pose, 'tailGround', 1, weight)
    easeField(pose, 'tailIdle', 0, weight)
    // Toward the side on which it lies: toward the other, the tail would stand in the air.
    easeField(pose, 'tailSide', -0.6 * side, weight)
    easeField(pose, 'tailStiff', 0.5, weight)
    easeField(pose, 'breathAmp', 0, weight)
    easeField(pose, 'breathRate', 0, weight)
    easeField(pose, 'earFlat', 0.4, weight)
    easeField(pose, 'earTwitch', 0, weight)
    easeField(pose, 'lookW', 0, weight)
  },
}
