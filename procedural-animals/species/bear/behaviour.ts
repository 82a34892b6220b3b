/*
 * Bends a bear's pose to its build on each update, and picks what it does when left alone.
 * `update` changes the given pose in place: first for death and for eating, then for the head's
 * sway and gaze. Only after that does it end low acts and consider new ones. The eased gaze and
 * the countdowns live in the state that `bearOf` finds for the engine, so they last from one
 * update to the next.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { approach, plateau, sampleCurve } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadOneShot, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { isBusy, isIdleActDue, playIdly } from '../../kit/behaviour.ts'
import { actions } from './actions.ts'
import { bearOf } from './state.ts'
import type { BearParams } from './variation.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures, oneshots } = layer
  for (const posture of postures) if (posture.name === 'death') lieDead(pose, engine, posture)
  for (const { name, w } of oneshots) {
    if ((name === 'eat' || name === 'drink') && pose.headW > 0) pose.headPos.y += 0.02 * engine.cfg.s * w
  }
  swayHead(pose, engine)
  lookWithHead(pose, engine, dt)
  endLowActs(layer)
  standUpToLook(layer, dt)
  idleAbout(layer, dt)
}

/** Its thick legs lie on each other, so its feet stay off the ground. */
function lieDead(pose: QuadPose, engine: QuadrupedEngine, { t, w }: QuadPosture): void {
  const { cfg, fr } = engine
  // A cub's head is larger.
  const headHeight = 0.09 + 0.06 * (engine.params as BearParams).juv
  // With a full weight, an adult's head ends 0.09 * `cfg.s` higher and a cub's, at `juv` 1, 0.15.
  // It rises only from 0.3 of `t` on.
  if (pose.headW > 0) pose.headPos.y += headHeight * cfg.s * smoothstep(0.3, 1, t) * w
  const upperSide = pose.roll < 0 ? -1 : 1
  for (let leg = 0; leg < 4; leg++) {
    const { side: weight, spread, target } = pose.legs[leg]
    if (weight < 0.001) continue
    const { s: side, cx, len, front } = cfg.legs[leg]
    // Only the legs of the upper side shift along the body, so that the two of a pair don't lie
    // exactly on each other.
    const apart = side === upperSide ? 0.12 * len * spread : 0
    const ahead = front ? cfg.zS + 0.18 * len : cfg.zH - 0.02 * len
    target.set(1.2 * side * cx, (front ? cfg.yS : cfg.yH) - len * lerp(0.85, 0.95, spread), ahead + apart)
    target.applyQuaternion(fr.qB).add(fr.origin)
    const lowest = engine.terrainH(target.x, target.z) + 0.09 * cfg.s
    // The foot drops 85% of the way to its lowest height: from 0.4 above it, 0.06 remains. A
    // target that is already lower is lifted to that height.
    target.y = Math.max(lowest, lerp(target.y, lowest, 0.85))
    easeField(pose.legs[leg], 'reach', 1, weight)
  }
}

/** Its heavy head swings with each stride. */
function swayHead(pose: QuadPose, { speed, cfg, phase }: QuadrupedEngine): void {
  const walks = plateau(speed / cfg.sq, 0.1, 0.5, 2.4, 3.2) * pose.gaitW
  if (walks <= 0.001) return
  // The quarter turn puts the extremes at phase 0 (-1) and 0.5 (+1). Yaw and both rolls share this
  // value, so they swing together.
  const sway = Math.sin(TAU * (phase - 0.25))
  easeField(pose, 'headYaw', pose.headYaw + 0.2 * sway, walks)
  pose.roll += 0.06 * sway * walks
  pose.headRoll += 0.05 * sway * walks
}

/**
 * Shared by all bears and reused in each call, so read it at once and keep no reference to it.
 */
const carried: [number, number, number] = [0, 0, 0]

/** Unless it has reared, it looks from under its brows, and lifts its head only for what is high up. */
function lookWithHead(pose: QuadPose, engine: QuadrupedEngine, dt: number): void {
  const { cfg, input, headPose, speed, lookYaw } = engine
  const bear = bearOf(engine)
  const lowered = 0.25 * smoothstep(0.3, 0, bear.reared)
  // Read first, then cleared: rearing has to be reported anew before each update, or the lowered
  // brow returns.
  bear.reared = 0
  const target = input.look ?? pose.look
  let up = 0
  if (target && pose.lookW > 0.01) {
    const looks = clamp(pose.lookW, 0, 1)
    pose.headPitch += lowered * looks
    const { x, y, z } = headPose.position
    const toTarget = -Math.atan2(target.y - y, Math.hypot(target.x - x, target.z - z))
    const [, , pitch] = sampleCurve(cfg.headCarry, speed / cfg.sq, carried)
    // Pitch grows downward. With a carried pitch of 0.2, a target at -0.5 within reach and 0.25 of
    // lowering, 0.2 + 0.5 - 0.25 lifts the head by 0.45. A target at or below the lowered gaze
    // gives 0.
    up = clamp(pitch - Math.max(toTarget, -cfg.head.pitchUp) - lowered, 0, 0.5) * looks
  }
  bear.looksUp = approach(bear.looksUp, up, dt, 1 / 3)
  pose.headRaise += (0.25 * bear.looksUp) / cfg.unit

  // To look aside it moves its whole head there.
  if (Math.abs(lookYaw.x) <= 0.0001) return
  // The weight is about to become 1, so the offset is first scaled by its old weight. Otherwise a
  // faint offset would suddenly count in full.
  pose.headLocal.multiplyScalar(pose.headLocalW)
  pose.headLocal.x += (0.18 * clamp(lookYaw.x, -1.2, 1.2)) / cfg.unit
  pose.headLocalW = 1
}

const isLow = ({ name }: QuadOneShot): boolean => name === 'eat' || name === 'drink' || name === 'dig'

/** It doesn't stay at its food while it does something else. */
function endLowActs(layer: QuadLayer): void {
  let elsewhere = false
  for (const record of layer.oneshots) {
    const { name, stopping } = record
    // Acts that are already stopping don't count, and neither a hit nor a sniff takes it from its
    // food.
    if (!stopping && !isLow(record) && name !== 'hit' && name !== 'sniff') elsewhere = true
  }
  if (!elsewhere) return
  for (const record of layer.oneshots) if (isLow(record)) layer.end(record, 'done')
}

/** For something far off that it was told to look at. */
function standUpToLook(layer: QuadLayer, dt: number): void {
  const { engine, idle } = layer
  const { input, rand, pos, cfg } = engine
  const bear = bearOf(engine)
  bear.nextLook -= dt
  if (!input.look || idle.w <= 0.9 || bear.nextLook > 0 || isBusy(layer)) return
  // Set before distance and chance are tested, so a refusal also costs 6 to 12 seconds. Otherwise
  // the 70% chance would be drawn again on each update and soon succeed.
  bear.nextLook = 6 + 6 * rand()
  const away = Math.hypot(input.look.x - pos.x, input.look.z - pos.z)
  if (away > 12 * cfg.s && rand() < 0.7) {
    playIdly(layer, 'standup', { target: input.look, duration: 3.5 + 2 * rand() })
  }
}

function idleAbout(layer: QuadLayer, dt: number): void {
  const bear = bearOf(layer.engine)
  if (!isIdleActDue(layer, bear, dt, 4)) return
  const { rand } = layer.engine
  bear.nextAct = 9 + 12 * rand()
  const choice = rand()
  // Of the draws, 35% sniff, 25% stand up and 20% dig. The remaining 20% do nothing, but the new
  // wait counts all the same.
  if (choice < 0.35) playIdly(layer, 'sniff')
  else if (choice < 0.6) playIdly(layer, 'standup')
  else if (choice < 0.8) playIdly(layer, 'dig', { duration: 3 + 3 * rand() })
}

export const hooks: QuadHooks = { update, actions }
