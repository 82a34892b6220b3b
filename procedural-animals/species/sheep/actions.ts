/*
 * Defines the actions a sheep can perform and gathers them in one table keyed by name. In alert,
 * bleat and stamp, `start` settles duration and random choices in the record, `update` fires timed
 * events and returns true once the time is up, and `apply` eases pose fields towards their
 * targets. Pronk runs the shared jump first and then changes its result. An alert sheep can in
 * turn start a stamp.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { GRAVITY, plateau } from '../../core/motion/easing.ts'
import { speedUp, type JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { playIdly, pointAround } from '../../kit/behaviour.ts'
import { headShake, liftForefoot } from '../../kit/habits.ts'
import { lieDown, sleepHeadAside } from '../../kit/lying.ts'
import { attack } from './attack.ts'
import { stampDown } from './stamp.ts'
import { isRam, type SheepParams } from './variation.ts'

interface Alert extends QuadOneShot {
  look: Vector3
  /** Whether it stamps at what it sees. */
  stamps: boolean
}

/** Lifts its head and stares. */
const alert: QuadOneShotDefinition<Alert> = {
  fade: 0.3,
  start(record, { engine }) {
    const { rand, cfg, params } = engine
    const { duration, target } = record.opts
    record.dur = duration ?? 3.2 + 1.5 * rand()
    record.look = pointAround(engine, 1.4, 12 * cfg.s, 0.6 * cfg.s, new Vector3())
    // A given target replaces the drawn point. Its coordinates are copied, so the gaze doesn't
    // follow if the target moves later.
    if (target) record.look.copy(target)
    record.stamps = !isRam(params as SheepParams) && rand() < 0.35
  },
  update(record, _dt, layer) {
    // A quick stamp lasts 0.62 + 2 * 0.35 = 1.32 seconds, so it fits into the last 1.4 of the
    // stare. The flag is cleared first, so that it is asked for only once.
    if (record.stamps && record.t > record.dur - 1.4) {
      record.stamps = false
      playIdly(layer, 'stamp', { quick: true })
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t, look }, { engine }) {
    const { unit } = engine.cfg
    const raised = weight * smoothstep(0, 0.35, t)
    pose.look = look
    easeField(pose, 'lookW', 1, raised)
    easeField(pose, 'headPitch', -0.3, raised)
    easeField(pose, 'headRaise', 0.05 / unit, raised)
    easeField(pose, 'neckReach', -0.01 / unit, raised)
    easeField(pose, 'earFlat', -0.25, raised)
    easeField(pose, 'earTwitch', 0.1, raised)
    easeField(pose, 'earSwivel', 0, raised)
    easeField(pose, 'breathAmp', 0.2, raised)
    easeField(pose, 'eyelid', -0.3, raised)
    easeField(pose, 'tailLift', -0.2, raised)
    easeField(pose, 'tailIdle', 0, raised)
  },
}

interface Bleat extends QuadOneShot {
  said: boolean
}

const bleat: QuadOneShotDefinition<Bleat> = {
  fade: 0.22,
  start(record, { engine }) {
    record.dur = record.opts.duration ?? 1.3 + 0.7 * engine.rand()
    record.said = false
  },
  update(record, _dt, { engine }) {
    // Waits until the head is up, which takes 0.3 seconds, and `said` keeps the event from
    // repeating on later frames.
    if (!record.said && record.t > 0.35) {
      record.said = true
      engine.emit('vocalize', { kind: 'bleat' })
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t, dur }, { engine }) {
    const { unit } = engine.cfg
    const raised = weight * smoothstep(0, 0.3, t)
    // The mouth closes before the action ends: at a duration of 1.3 the voice fades between 0.9
    // and 1.18 seconds.
    const voice = weight * plateau(t, 0.3, 0.45, dur - 0.4, dur - 0.12)
    easeField(pose, 'lookW', 0.3, raised)
    easeField(pose, 'headPitch', -0.4, raised)
    easeField(pose, 'headRaise', 0.03 / unit, raised)
    easeField(pose, 'neckReach', 0.02 / unit, raised)
    // The jaw trembles nine times a second between 0.28 and 0.4.
    easeField(pose, 'jaw', 0.34 + 0.06 * Math.sin(TAU * 9 * t), voice)
    easeField(pose, 'jawOmega', 30, weight)
    easeField(pose, 'earFlat', 0.25, raised)
    easeField(pose, 'breathAmp', 2.2, voice)
  },
}

interface Stamp extends QuadOneShot {
  /** Of the legs: 0 is the left front leg, 1 the right one. */
  leg: number
  count: number
  stamped: number
}

/** Seconds of a stamp, and before the first and after the last; the share after which the hoof strikes. */
const STAMP_S = 0.62
/**
 * Two stamps take 2 * 0.62 + 2 * 0.35 = 1.94 seconds.
 */
const STAMP_MARGIN_S = 0.35
const RISES = 0.34

const stamp: QuadOneShotDefinition<Stamp> = {
  fade: 0.2,
  needsStand: true,
  start(record, { engine }) {
    const { count, quick, side } = record.opts
    // A given count wins, `quick` means one, and otherwise one or two are equally likely.
    record.count = count ?? (quick ? 1 : engine.rand() < 0.5 ? 2 : 1)
    record.dur = record.count * STAMP_S + 2 * STAMP_MARGIN_S
    // Side -1 is the right leg and 1 the left; without a side the leg is drawn.
    record.leg = side === -1 ? 1 : side === 1 || engine.rand() < 0.5 ? 0 : 1
    record.stamped = 0
  },
  update(record, _dt, { engine }) {
    const { t, count, stamped, leg, opts } = record
    // The first hoof strikes at 0.35 + 0.34 * 0.62, about 0.56 seconds, and a second one 0.62
    // later. Counting up moves the threshold on, so each stamp lands once.
    if (stamped < count && t >= STAMP_MARGIN_S + (stamped + RISES) * STAMP_S) {
      record.stamped++
      stampDown(engine, leg)
      // Only a stamp asked for with `hit` counts as an attack; others just strike the ground.
      if (opts.hit) {
        engine.emit('attackHit', {
          position: engine.legs[leg].plant.clone(),
          direction: engine.forward(engine.heading, new Vector3()),
          style: 'stamp',
        })
      }
    }
    return t >= record.dur
  },
  apply(pose, weight, { t, dur, count, leg }, { engine }) {
    const stamping = weight * plateau(t, 0.1, 0.3, dur - STAMP_MARGIN_S, dur - 0.05)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'headPitch', -0.15, stamping)
    easeField(pose, 'headRaise', 0.02 / engine.cfg.unit, stamping)
    easeField(pose, 'earFlat', -0.3, stamping)
    // Whole numbers count finished stamps and the fraction is the way through the current one.
    // Clamped at both ends, it leaves the hoof down during the margins.
    const stamps = clamp((t - STAMP_MARGIN_S) / STAMP_S, 0, count)
    const way = stamps - Math.floor(stamps)
    const falls = 1 - smoothstep(RISES, 0.42, way)
    // The leg rises over the first 0.34 of a stamp and drops by 0.42, in about 0.05 seconds. The
    // drop begins at the moment when `update` reports the strike.
    const lift = way < RISES ? Math.sin((Math.PI / 2) * (way / RISES)) : falls
    liftForefoot(pose, engine, leg, { up: 0.1 * lift + 0.002, ahead: 0.02 * lift }, stamping)
    easeField(pose, 'dropF', 0.03, stamping * lift)
  },
}

interface Pronk extends JumpRecord {
  /** Radians to either side. */
  twist: number
}

/** A lamb's leap for joy, on stiff legs. */
const pronk: QuadOneShotDefinition<Pronk> = {
  ...QUADRUPED_ACTIONS.jump,
  fade: 0.12,
  needsStand: true,
  airborne: true,
  start(record, layer) {
    // The shared start runs first, so that the speeds set below are the ones that last.
    QUADRUPED_ACTIONS.jump.start(record, layer)
    const { cfg, speed, rand } = layer.engine
    record.vy = speedUp((record.opts.height ?? 0.35) * cfg.s)
    // Even a standing lamb gets some forward speed.
    record.vh = Math.max(speed, 0.4 * cfg.sq)
    record.twist = (rand() < 0.5 ? -1 : 1) * (0.2 + 0.2 * rand())
  },
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.jump.apply(pose, weight, record, layer, dt)
    // Outside the flight the shared jump's pose stays as it is.
    if (record.phase !== 'air') return
    const { t, tAir, vy, twist } = record
    // A throw upward at `vy` lasts 2 * vy / GRAVITY, so this runs from 0 at takeoff to 1 at
    // landing, with the top at 0.5.
    const flown = clamp(((t - tAir) * GRAVITY) / (2 * vy), 0, 1)
    const arc = Math.sin(Math.PI * flown)
    // Legs stay stiff until 0.45 of the flight and are handed back to the jump's own pose by 0.7,
    // in time for landing.
    const stiff = 0.7 * (1 - smoothstep(0.45, 0.7, flown))
    for (const leg of pose.legs) {
      leg.tuck *= 1 - stiff
      leg.extend = lerp(leg.extend, 0.9, stiff)
    }
    easeField(pose, 'pitch', 0.05, 0.8)
    // Roll and bend are set outright, not eased; the arc is 0 at both ends of the flight, so they
    // still begin and end smoothly.
    pose.roll = twist * arc
    pose.bend = -0.6 * twist * arc
    easeField(pose, 'headPitch', 0.3, arc)
    pose.tailLift = 0.4
  },
}

const lie = lieDown({ fadeIn: 1.5, fadeOut: 1.4 })
const sleep = sleepHeadAside({
  fadeIn: 1.4,
  fadeOut: 1.1,
  headYaw: 0.75,
  headPitch: 0.4,
  bend: 0.3,
  earFlat: 0.4,
})
const headshake = headShake({ rate: 4.4, roll: 0.45, yaw: 0.14, pitch: -0.05 })

/**
 * Idle behaviour starts several of these by key, so a renamed key must be changed there too.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  alert,
  bleat,
  headshake,
  stamp,
  pronk,
  attack,
  lie,
  sleep,
}
