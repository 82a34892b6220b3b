/*
 * A death posture made of a writhing wave that dies out, a curl that stays and a roll of two
 * stretches of the body. The record's `phase` shifts all three, and `side` chooses which way the
 * body rolls.
 */
import { lerp, smoothstep, TAU } from '../../../scalar.ts'
import type { SnakePostureDefinition } from '../action-plan.ts'

/** Writhes, curls and comes to rest with parts of its belly up. */
export const death: SnakePostureDefinition = {
  fadeIn: 0.2,
  fadeOut: 1,
  apply(P, weight, { t, side, phase = 0 }, { engine }) {
    const { segments, joints, body } = engine
    // Swells within 0.12 s, then fades: after 1.1 s about 0.07 of the 0.55 is left.
    const writhe = 0.55 * smoothstep(0, 0.12, t) * Math.exp(-t / 0.55)
    const curl = 0.8 * 0.32 * smoothstep(0.2, 1.4, t)
    const rolledOver = smoothstep(0.35, 1.3, t)
    for (let at = 0; at < segments.length; at++) {
      const along = joints[at].along + segments[at].length / 2
      const share = along / body.length
      // No bend right at the head, and only a quarter of it at the tail's tip.
      const bends = smoothstep(0, 0.08, share) * (1 - 0.75 * smoothstep(0.78, 1, share))
      const waves = along / body.totalLength
      const writhing = writhe * Math.sin(TAU * (waves / 0.36 - 1.7 * t) + phase)
      P.dyaw[at] += weight * bends * (writhing + curl * Math.sin((TAU * waves) / 0.55 + 1.7 * phase))
    }
    const first = 0.4 + 0.1 * Math.sin(phase)
    const second = 0.76 + 0.06 * Math.cos(1.3 * phase)
    for (let at = 0; at < joints.length; at++) {
      const share = joints[at].along / body.length
      // One stretch centred at 30 to 50% of the body rolls by up to 2.8 radians, another at 70 to
      // 82% by about 1.05.
      const roll = 2.8 * hump((share - first) / 0.15) + 1.05 * hump((share - second) / 0.09)
      P.roll[at] += weight * side * rolledOver * roll
      // With all joints held alike, `bend` fits the body to its path evenly.
      joints[at].held += weight
    }
    P.speedScale = 0
    P.gape += weight * 0.2 * smoothstep(0.4, 1.2, t)
    P.gapeOmega = 6
    P.tongueOut += weight * 0.45 * smoothstep(0.8, 1.6, t)
    P.tongue = 0
    P.headRoll += weight * side * 0.6 * rolledOver
    P.headOmega = lerp(P.headOmega, 5, weight)
    P.lookW = 0
    P.stabW = 0
    P.stackW *= 1 - weight
  },
}

const hump = (x: number) => Math.exp(-x * x)
