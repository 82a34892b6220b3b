/*
 * Defines what a bear can do once on request, and gathers it in one table by name with the actions
 * of the neighbouring modules. Each definition here keeps its state in a record: `start` fills it,
 * `update` ends the action when its time is up, and `apply` eases fields of the pose toward goals
 * by a weight that has its own ramp in time. Being hit and jumping build on the shared quadruped
 * actions, which run first and are then adjusted. Later lines of an `apply` work on what earlier
 * ones left in the pose, so their order matters.
 */
import { Vector3 } from 'three'
import type { ActionOptions } from '../../core/motion/actions.ts'
import { easeField, easeLegs } from '../../core/motion/ease-pose.ts'
import { fract, GRAVITY, plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import type { JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut, pointAround } from '../../kit/behaviour.ts'
import { attack } from './attack.ts'
import { rearUp } from './rearing.ts'
import { sit, sleep } from './resting.ts'

const isOver = ({ t, dur }: QuadOneShot): boolean => t >= dur

/** Seconds. Chance decides only where the caller doesn't. */
const lasting = (opts: ActionOptions, least: number, more: number, { rand }: QuadrupedEngine): number =>
  durationOf(opts, opts.loop || opts.duration !== undefined ? least : least + more * rand())

interface StandUp extends QuadOneShot {
  look: Vector3
}

/** Rears to see farther, and sniffs the air. */
const standup: QuadOneShotDefinition<StandUp> = {
  fade: 0.6,
  needsStand: true,
  start(record, { engine }) {
    const { opts } = record
    const { s } = engine.cfg
    // Between 4 and 7 seconds when the caller sets neither a loop nor a duration, otherwise 4 is
    // the fallback.
    record.dur = lasting(opts, 4, 3, engine)
    record.look = pointAround(engine, 1.4, 25 * s, 1.5 * s, new Vector3())
    // A given target replaces the chosen point. It is copied, so the record doesn't hold on to the
    // caller's vector.
    if (opts.target) record.look.copy(opts.target)
  },
  update: isOver,
  apply(pose, weight, { t, dur, look }, { engine }) {
    const up = weight * smoothstep(0, 1.1, t) * fadeOut(t, dur, 0.9)
    rearUp(pose, up, engine)
    // A look that comes from the input has precedence over the action's own.
    if (!engine.input.look) {
      pose.look = look
      easeField(pose, 'lookW', 1, up)
    }
    // Only the positive half of the wave counts: about 1.1 seconds of sniffing, then as long a
    // pause. The factor `up` keeps it from sniffing before it has risen.
    const sniffs = Math.max(0, Math.sin(TAU * 0.45 * t)) * up
    easeField(pose, 'headPitch', pose.headPitch - 0.25, sniffs)
    easeField(pose, 'breathRate', 3, sniffs)
    easeField(pose, 'breathAmp', 0.5, sniffs)
  },
}

interface Sniff extends QuadOneShot {
  yaw: number
}

/** Holds its nose into the wind. */
const sniff: QuadOneShotDefinition<Sniff> = {
  fade: 0.4,
  start(record, { engine }) {
    record.dur = lasting(record.opts, 3, 2, engine)
    // Drawn once, from -0.4 to 0.4, so that `apply` sways about one steady direction instead of
    // jittering in each frame.
    record.yaw = 0.8 * (engine.rand() - 0.5)
  },
  update: isOver,
  apply(pose, weight, { t, yaw }, { engine }) {
    const sniffs = weight * smoothstep(0, 0.6, t)
    easeField(pose, 'headRaise', 0.1 / engine.cfg.unit, sniffs)
    easeField(pose, 'headPitch', -0.35 + 0.08 * Math.sin(2.3 * t), sniffs)
    easeField(pose, 'headYaw', yaw + 0.25 * Math.sin(0.9 * t), sniffs)
    easeField(pose, 'lookW', 0, sniffs)
    easeField(pose, 'breathRate', 3.5, sniffs)
    easeField(pose, 'breathAmp', 0.5, sniffs)
    easeField(pose, 'jaw', 0.02 + 0.02 * Math.max(0, Math.sin(17 * t)), sniffs)
  },
}

/** Strokes of each paw in a second. */
const DIG_PACE = 1.4

const dig: QuadOneShotDefinition = {
  fade: 0.5,
  start(record) {
    record.dur = durationOf(record.opts, 5)
  },
  update: isOver,
  apply(pose, weight, { t }, { engine }) {
    const digs = weight * smoothstep(0, 0.6, t)
    easeField(pose, 'gaitW', 0, digs)
    easeField(pose, 'legGait', 0, digs)
    easeField(pose, 'dropF', 0.25, digs)
    easeField(pose, 'dropH', -0.05, digs)
    easeField(pose, 'headRaise', -0.2 / engine.cfg.unit, digs)
    easeField(pose, 'headPitch', 0.9, digs)
    easeField(pose, 'lookW', 0, digs)
    // Half the pace of the paws: the head goes to one side during one stroke cycle and to the
    // other during the next.
    easeField(pose, 'headYaw', 0.15 * Math.sin(Math.PI * DIG_PACE * t), digs)
    easeField(pose, 'breathRate', 2, digs)
    // The strokes count from 0 at half a second, when the weight of the raking also begins to
    // rise, so the first paw starts at the beginning of its stroke.
    rake(pose, digs * smoothstep(0.5, 1, t), engine, DIG_PACE * Math.max(0, t - 0.5))
  },
}

/** By turns the front paws reach out and rake the ground back. */
function rake(pose: QuadPose, weight: number, engine: QuadrupedEngine, strokes: number): void {
  if (weight <= 0) return
  const { cfg, legs, heading } = engine
  for (let leg = 0; leg < 2; leg++) {
    // The legs are half a cycle apart, and a stroke fills the first 55% of its cycle; after that
    // it stays at 1 and the paw waits. At `strokes` 0.11 the left paw is at 0.2 of its stroke,
    // while the right, at 0.61 of its cycle, has finished.
    const stroke = Math.min(1, fract(strokes + 0.5 * leg) / 0.55)
    // Out from 0.02 to 0.32 by 0.35 of the stroke, and back from 0.45 on. The lift below is gone
    // at 0.55, so most of the way back is along the ground.
    const ahead = 0.02 + 0.3 * (smoothstep(0, 0.35, stroke) - smoothstep(0.45, 1, stroke))
    const raised = 0.13 * plateau(stroke, 0, 0.22, 0.28, 0.55)
    const place = tmpVec().copy(legs[leg].plant)
    place.addScaledVector(engine.forward(heading, tmpVec()), ahead * cfg.s)
    place.addScaledVector(engine.left(heading, tmpVec()), -0.03 * cfg.s * cfg.legs[leg].s)
    // The ground is looked up after the paw has been moved, so that the stroke follows a slope.
    place.y = engine.terrainH(place.x, place.z) + (raised + 0.025) * cfg.s
    reachFoot(pose.legs[leg], place, weight)
  }
}

/**
 * Also the end of the head's shaking and of the flattened ears in `apply`.
 */
const HIT_S = 1.5

/** It is too heavy to be pushed far, and shakes its head. */
const hit: QuadOneShotDefinition<HitRecord> = {
  start(record, layer) {
    const { opts } = record
    // Must come before the shared `start`, which is handed this record. A strength of 1, or none,
    // becomes 0.6. The options are replaced by a new object, so the caller's stay as they were.
    record.opts = { ...opts, strength: 0.6 * (opts.strength ?? 1) }
    QUADRUPED_ACTIONS.hit.start(record, layer)
    // Set after the shared `start`, so that this duration holds whatever that one put there.
    record.dur = HIT_S
  },
  update: isOver,
  apply(pose, weight, { t, lx, lz }, layer) {
    if (layer.dead()) return
    // Full after 0.1 seconds, then it dies away: about 37% is left at 0.35 seconds, and less than
    // 1% at the end.
    const flinch = smoothstep(0, 0.1, t) * Math.exp(-4 * Math.max(0, t - 0.1)) * weight
    easeField(pose, 'roll', 0.12 * lx, flinch)
    easeField(pose, 'bend', -0.2 * lx, flinch)
    easeField(pose, 'pitch', 0.06 * lz, flinch)
    // Whoever lies already isn't lifted.
    easeField(pose, 'dropF', Math.max(0.15, pose.dropF), flinch)
    easeField(pose, 'dropH', Math.max(0.1, pose.dropH), flinch)
    // Set outright, not eased: its weight `headLocalW` in the next line decides how much of it
    // shows.
    pose.headLocal.set(0.06 * lx, 0.02, 0.06 * lz - 0.03)
    easeField(pose, 'headLocalW', 1, flinch)
    easeField(pose, 'eyelid', 0.6, flinch)

    const shakes = weight * plateau(t, 0.25, 0.45, 1.1, HIT_S)
    // The sine is 0 at 0.25 seconds, just when the shaking fades in, so the head starts from the
    // middle. The sign of `lx` decides the side it turns to first.
    easeField(pose, 'headYaw', 0.45 * Math.sin(7.5 * (t - 0.25)) * (lx >= 0 ? -1 : 1), shakes)
    easeField(pose, 'headRaise', -0.02, shakes)
    easeField(pose, 'headPitch', 0.3, shakes)
    easeField(pose, 'lookW', 0, shakes)
    easeField(pose, 'breathAmp', 3, shakes)
    easeField(pose, 'breathRate', 2.5, shakes)
    // Two snaps of 0.2 seconds each, which don't overlap, so the larger value is simply the one
    // under way.
    const snaps = Math.max(plateau(t, 0.35, 0.42, 0.46, 0.55), plateau(t, 0.7, 0.77, 0.81, 0.9))
    easeField(pose, 'jaw', 0.3 * snaps, weight)
    easeField(pose, 'jawOmega', 28, weight)
    easeField(pose, 'earFlat', 1, weight * smoothstep(HIT_S, 0.9, t))
  },
}

/** Low and short: it never stretches before it leaps, and its hind legs trail behind. */
const jump: QuadOneShotDefinition<JumpRecord> = {
  ...QUADRUPED_ACTIONS.jump,
  needsStand: true,
  airborne: true,
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.jump.apply(pose, weight, record, layer, dt)
    const { phase, t, tAir, vy } = record
    if (phase === 'crouch' || phase === 'push') {
      // A negative drop would raise the body, so the stretch of the shared jump is cut off at 0
      // here.
      pose.dropF = Math.max(0, pose.dropF)
      pose.dropH = Math.max(0, pose.dropH)
    } else if (phase === 'air') {
      // Share of a flight that lands at the height it left: 0.5 at the top, where the upward speed
      // is used up. There `front` is 0.55 and `hind` about 0.99. A longer fall stays at 1.
      const flown = clamp(((t - tAir) * GRAVITY) / (2 * vy), 0, 1)
      const front = 0.3 + 0.5 * smoothstep(0.15, 0.85, flown)
      const hind = 1 - 0.2 * smoothstep(0.4, 1, flown)
      easeLegs(pose, 'extend', front, hind, smoothstep(0, 0.12, t - tAir))
    }
  },
}

export const actions: Readonly<Record<string, QuadAction>> = {
  standup,
  sniff,
  dig,
  sit,
  sleep,
  attack,
  hit,
  jump,
}
