/*
 * Two one-shots throw out the tongue, one at a target and one at the ground ahead. Neither moves
 * the tongue bone: they ease fields of the pose and leave wishes in the frog's state, which
 * `poseTongue` later turns into the bone's matrix. The wishes for flip, stretch and eyes are
 * raised by maximum, so `forgetWishes` has to clear them between frames or they would stay at
 * their peak.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import { durationOf } from '../../kit/behaviour.ts'
import { frogOf, sinkEyes, type FrogState } from './state.ts'
import { tongueTip } from './tongue.ts'

interface Flick {
  /** Seconds: now, and when the tongue starts. */
  t: number
  begins: number
  /** How wide the mouth opens, and how far the tongue stretches, 0 to 1. */
  jaw: number
  reach: number
}

function flickTongue(
  pose: QuadPose,
  { wants }: FrogState,
  weight: number,
  { t, begins, jaw, reach }: Flick,
): void {
  // Negative before the tongue starts. The jaw's window opens at -0.04, so in an attack the mouth
  // begins to open at 0.24 s and the tongue at 0.28 s.
  const since = t - begins
  easeField(pose, 'jaw', jaw, plateau(since, -0.04, 0.02, 0.2, 0.28) * weight)
  easeField(pose, 'jawOmega', 45, weight)
  wants.flip = Math.max(wants.flip, plateau(since, 0, 0.07, 0.13, 0.22) * weight)
  // The stretch begins after the flip and ends before it, so the tongue is short again by the time
  // it has folded back.
  wants.stretch = Math.max(wants.stretch, reach * plateau(since, 0.03, 0.08, 0.11, 0.2) * weight)
}

interface Attack extends QuadOneShot {
  target: Vector3 | null
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  struck: boolean
}

/** Seconds at which the tongue starts, and until it strikes. */
const STARTS_S = 0.28
/**
 * Has to fall where `flickTongue` holds the full stretch, 0.08 to 0.11 s after the start, so that
 * the event at 0.37 s finds the tongue far out.
 */
const STRIKES_S = 0.09

export const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.1,
  needsStand: true,
  start(record, { engine }) {
    const { target } = record.opts
    record.dur = 0.9
    // A copy, so that the aim stays put if the caller goes on to change its vector.
    record.target = target ? new Vector3().copy(target) : null
    record.run = smoothstep(0.3, 0.8, engine.speed / engine.cfg.sq)
    record.struck = false
  },
  update(record, _dt, { engine }) {
    const { t, dur, target } = record
    // The flag lets the hit through once, and `>=` still catches it when a long frame steps over
    // 0.37 s.
    if (!record.struck && t >= STARTS_S + STRIKES_S) {
      record.struck = true
      const direction = target
        ? new Vector3().subVectors(target, engine.headPose.position).normalize()
        : engine.forward(engine.heading, new Vector3())
      engine.emit('attackHit', { position: tongueTip(engine), direction, style: 'tongue' })
    }
    return t >= dur
  },
  apply(pose, weight, { t, target, run }, { engine }) {
    const frog = frogOf(engine)
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
      frog.wants.aim.copy(target)
      frog.wants.aims = true
    }
    // At a full run the body makes no lunge of its own; jaw, tongue and eyes act as before.
    const lunged = plateau(t, 0.12, 0.3, 0.42, 0.75) * weight * (1 - run)
    easeField(pose, 'fwd', 0.012 / engine.cfg.unit, lunged)
    easeField(pose, 'dropF', -0.25, lunged)
    easeField(pose, 'pitch', -0.06, lunged)
    flickTongue(pose, frog, weight, { t, begins: STARTS_S, jaw: 0.42, reach: 1 })
    sinkEyes(frog, 0.5 * plateau(t, 0.2, 0.28, 0.4, 0.55) * weight)
  },
}

const MEAL_S = 2.6

/** Flicks its tongue at the ground, and swallows with its eyes. */
export const eat: QuadOneShotDefinition = {
  fade: 0.3,
  start(record) {
    record.dur = durationOf(record.opts, MEAL_S)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t: since, opts }, { engine }) {
    const frog = frogOf(engine)
    const { cfg, headPose, heading, terrainH } = engine
    // Looped, the meal restarts every 2.6 s: 3 s in, `t` is 0.4 and the tongue is out again. Every
    // window below closes by 2.5 s, so the wrap makes no jump.
    const t = opts.loop ? since % MEAL_S : since
    const lunged = plateau(t, 0.05, 0.3, 0.55, 0.9) * weight
    easeField(pose, 'fwd', 0.01 / cfg.unit, lunged)
    easeField(pose, 'dropF', 0.3, lunged)
    easeField(pose, 'headPitch', 0.12, lunged)
    flickTongue(pose, frog, weight, { t, begins: 0.35, jaw: 0.45, reach: 0.7 })
    const { aim } = frog.wants
    // Fills the state's own vector in place; its height is then replaced by that of the ground
    // there.
    engine.bodyToWorld(0, 0, 0.1 * cfg.s, heading, headPose.position, aim)
    aim.y = terrainH(aim.x, aim.z)
    frog.wants.aims = true

    // Two gulps, both after the tongue is back at 0.57 s.
    const swallows = Math.max(plateau(t, 0.9, 1.05, 1.25, 1.45), plateau(t, 1.6, 1.75, 1.95, 2.15))
    sinkEyes(frog, swallows * weight)
    easeField(pose, 'jaw', 0.05, 0.5 * plateau(t, 0.7, 0.8, 2.2, 2.4) * weight)
    frog.wants.pump = lerp(1, 1.8, plateau(t, 0.8, 1, 2.2, 2.5) * weight)
    easeField(pose, 'lookW', 0, weight)
  },
}
