/*
 * Builds posture definitions for lying and sleeping by wrapping an existing posture's `apply`. The
 * plain one hands on a changed weight; the sleeping one runs that first, then eases head, ears,
 * breath and eyelids over the result, by the record's time and side.
 */
import { easeField } from '../core/motion/ease-pose.ts'
import type { LieRecord } from '../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_POSTURES } from '../core/motion/quadruped/actions.ts'
import type { QuadPosture, QuadPostureDefinition } from '../core/motion/quadruped/hooks.ts'
import { smoothstep } from '../core/scalar.ts'
import { risingEarly } from './behaviour.ts'

type Lying = QuadPostureDefinition<LieRecord & QuadPosture> & { kind: 'posture' }

/** Seconds. */
interface Fades {
  fadeIn: number
  fadeOut: number
}

/** Lies down, or sleeps where that is the posture, and lets go early as it rises. */
export const lieDown = (fades: Fades, posture = QUADRUPED_POSTURES.lie): Lying => ({
  ...fades,
  kind: 'posture',
  apply(pose, weight, record, layer, dt) {
    // Only this call gets the changed weight; `sleepHeadAside` eases its own fields by the raw
    // one.
    posture.apply(pose, risingEarly(weight, record), record, layer, dt)
  },
})

/** Radians. */
interface HeadAside {
  headYaw: number
  headPitch: number
  bend: number
  earFlat: number
}

/** Sleeps as it lies, with its head turned back along its flank. */
export function sleepHeadAside({ headYaw, headPitch, bend, earFlat, ...fades }: Fades & HeadAside): Lying {
  const lying = lieDown(fades)
  return {
    ...lying,
    apply(pose, weight, record, layer, dt) {
      lying.apply(pose, weight, record, layer, dt)
      const { t, side } = record
      // Zero until `t` is 1.2; at full weight it is 0.5 at 2.2 and 1 from 3.2 on.
      const deep = smoothstep(0, 1, weight) * smoothstep(1.2, 3.2, t)
      easeField(pose, 'headYaw', headYaw * side, deep)
      easeField(pose, 'headPitch', headPitch, deep)
      easeField(pose, 'headRaise', -0.07 / layer.engine.cfg.unit, deep)
      easeField(pose, 'bend', bend * side, deep)
      easeField(pose, 'earFlat', earFlat, deep)
      easeField(pose, 'earTwitch', 0.2, deep)
      easeField(pose, 'breathRate', 0.6, deep)
      easeField(pose, 'lookW', 0, deep)
      easeField(pose, 'tailIdle', 0.2, deep)
      // The lids start at 1.8, once the head is already turning, and finish together with it at
      // 3.2.
      easeField(pose, 'eyelid', 1, smoothstep(1.8, 3.2, t) * weight)
    },
  }
}
