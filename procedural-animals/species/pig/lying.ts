/*
 * Postures for a pig on the ground: lying awake, sleeping, wallowing and dying. They build on one
 * another: the shared quadruped sleep is applied first, `lieOnSide` lays the pig flat over it,
 * `lieAwake` wakes that pose, and `wallow` adds rocking and kicks. Death starts from the shared
 * fall instead. Each layer changes the pose the former one left, so the base must run first.
 */
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadLayer, QuadPosture, QuadPostureDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import { smoothstep, TAU } from '../../core/scalar.ts'

type Lying = QuadPostureDefinition<LieRecord & QuadPosture> & { kind: 'posture' }

/** Flat on its side. */
function lieOnSide(
  pose: QuadPose,
  weight: number,
  record: LieRecord & QuadPosture,
  layer: QuadLayer,
  dt: number,
): void {
  QUADRUPED_POSTURES.sleep.apply(pose, weight, record, layer, dt)
  const { cfg } = layer.engine
  const { t, side, target } = record
  // Nothing until `t` is 1, all from 3 on: at 2 and full weight it is 0.5, and a hind leg spreads
  // by at least 0.275.
  const deep = smoothstep(1, 3, t) * weight
  easeField(pose, 'bend', -0.08 * side, deep)
  pose.headPos.y += 0.085 * cfg.s * deep
  easeField(pose, 'headPitch', -0.1, deep)
  if (target > 0) {
    // The snout would dig in as the front goes down.
    const sinking = plateau(t, 0.3, 1, 1.9, 2.9) * weight
    pose.headRaise += (0.08 / cfg.unit) * sinking
    pose.headPitch -= 0.3 * sinking
  }
  for (let leg = 0; leg < 4; leg++) {
    const front = leg < 2
    // The larger value wins, so legs that the base pose has spread wider aren't drawn in.
    pose.legs[leg].spread = Math.max(pose.legs[leg].spread, deep * (front ? 0.15 : 0.55))
    if (front) easeLegField(pose, leg, 'side', 0.3, deep)
  }
  pose.lift += 0.03 * cfg.s * deep
}

/** The same with open eyes. */
function lieAwake(...[pose, weight, record, layer, dt]: Parameters<typeof lieOnSide>): void {
  lieOnSide(pose, weight, record, layer, dt)
  const deep = smoothstep(1, 3, record.t) * weight
  easeField(pose, 'eyelid', 0.1, deep)
  easeField(pose, 'breathRate', 0.8, deep)
  easeField(pose, 'earTwitch', 0.8, deep)
  easeField(pose, 'tailIdle', 0.5, deep)
  easeField(pose, 'headLimp', 0.1, deep)
}

export const lie: Lying = { kind: 'posture', fadeIn: 1.6, fadeOut: 1.4, apply: lieAwake }
export const sleep: Lying = { kind: 'posture', fadeIn: 1.6, fadeOut: 1.5, apply: lieOnSide }

/** Rocks on its side in the mud, and kicks. */
export const wallow: Lying = {
  kind: 'posture',
  fadeIn: 1.6,
  fadeOut: 1.5,
  apply(pose, weight, record, layer, dt) {
    lieAwake(pose, weight, record, layer, dt)
    const { t, side } = record
    // Starts from zero at 1.8, so the roll sets in without a jump, then swings between 0 and 1
    // about every 4.5 of `t`, with its first peak near 4.1. It doesn't go negative: the pig rocks
    // to one side of its rest and back.
    const rocks = (0.5 - 0.5 * Math.cos(0.22 * TAU * Math.max(0, t - 1.8))) * smoothstep(1.8, 3, t) * weight
    pose.roll += 0.35 * side * rocks
    pose.headRoll += 0.2 * side * rocks
    for (let leg = 0; leg < 4; leg++) {
      pose.legs[leg].spread += 0.25 * rocks
      // Kicks come at twice the rocking rate. The leg's index shifts the phase by a radian, so the
      // legs don't kick together, and the negative half of the wave is cut off to leave a pause.
      pose.legs[leg].fold += 0.3 * Math.max(0, Math.sin(0.44 * TAU * t + leg)) * rocks
    }
  },
}

const { death: fall } = QUADRUPED_POSTURES

export const death: QuadPostureDefinition & { kind: 'posture' } = {
  ...fall,
  kind: 'posture',
  apply(pose, weight, record, layer, dt) {
    fall.apply(pose, weight, record, layer, dt)
    const { t } = record
    pose.headPos.y += 0.085 * layer.engine.cfg.s * smoothstep(0.35, 1, t) * weight
    // The legs settle later than the head is raised, which begins at 0.35.
    const still = smoothstep(0.8, 1.6, t) * weight
    for (let leg = 0; leg < 4; leg++) {
      if (leg < 2) easeLegField(pose, leg, 'spread', 0.15, still)
      easeLegField(pose, leg, 'side', 0.3, still)
    }
  },
}
