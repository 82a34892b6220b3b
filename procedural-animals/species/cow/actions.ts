/*
 * Defines what the cow can be told to do and gathers it under the names by which it is played. A
 * one-shot sets its length in start, says in update when it is over, and bends the pose in apply
 * by the weight it is given. Tongue, shaking head, cud and tail go another way: the actions only
 * write to the state that cowState returns for the engine, and behaviour.ts turns that into
 * motion. Postures build on the shared quadruped ones and add to their result.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import type { LieRecord } from '../../core/motion/quadruped/actions/lie.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type {
  QuadAction,
  QuadOneShot,
  QuadOneShotDefinition,
  QuadPosture,
  QuadPostureDefinition,
} from '../../core/motion/quadruped/hooks.ts'
import { lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, risingEarly } from '../../kit/behaviour.ts'
import { lieDown } from '../../kit/lying.ts'
import { attack } from './attack.ts'
import { cowState } from './behaviour.ts'

interface Sided extends QuadOneShot {
  side: number
}

const isOver = ({ t, dur }: QuadOneShot) => t >= dur

/** The tongue comes out and sweeps over the muzzle. */
const lick: QuadOneShotDefinition<Sided> = {
  fade: 0.25,
  start(record, { engine }) {
    record.dur = 2.4
    record.side = engine.rand() < 0.5 ? 1 : -1
  },
  update: isOver,
  // The ramps are nested: the tongue is coming out before it rises and turns aside, and it has
  // turned back before it is fully in again, at 2.25 s.
  apply(pose, weight, { t, side }, { engine }) {
    const { tongue } = cowState(engine)
    const out = plateau(t, 0.15, 0.45, 1.85, 2.25) * weight
    easeField(pose, 'jaw', 0.14, out)
    easeField(pose, 'jawOmega', 18, weight)
    easeField(pose, 'headPitch', -0.08, out)
    tongue.out.target += 0.85 * out
    tongue.up.target += 1.05 * plateau(t, 0.35, 0.65, 1.7, 2.05) * weight
    // With side 1 this goes from 1 at 0.95 s through 0 at 1.15 s to -1 at 1.35 s, one sweep across
    // the muzzle.
    const across = lerp(side, -side, smoothstep(0.95, 1.35, t))
    tongue.aside.target += 0.32 * across * plateau(t, 0.45, 0.7, 1.6, 1.9) * weight
    tongue.curl.target += 0.25 * out
  },
}

const shake: QuadOneShotDefinition<Sided> = {
  fade: 0.15,
  start(record, { engine }) {
    record.dur = 1.3
    record.side = engine.rand() < 0.5 ? 1 : -1
  },
  update: isOver,
  apply(pose, weight, { t, side }, { engine }) {
    const { shake: head } = cowState(engine)
    const shakes = plateau(t, 0, 0.15, 0.8, 1.25) * weight
    // About four swings in 1.3 s; the side decides which way the first one goes.
    const swing = Math.sin(TAU * 3.1 * t) * side
    // These go to bones after posing rather than to the pose. movePosed clears them after use, so
    // they have to be added anew in each frame.
    head.roll += 0.42 * swing * shakes
    head.yaw += 0.16 * swing * shakes
    pose.headPitch += 0.08 * shakes
    easeField(pose, 'earFlat', 0.35 + 0.35 * swing, shakes)
    easeField(pose, 'earTwitch', 0, shakes)
    easeField(pose, 'eyelid', 0.5, shakes)
  },
}

/** The cow's behaviour chews as long as it is told to. */
const chew: QuadOneShotDefinition = {
  fade: 0.3,
  start(record, { engine }) {
    const { cud } = cowState(engine)
    record.dur = durationOf(record.opts, 12)
    cud.forced = record.dur
    cud.on = true
    // A timer about to run out would otherwise switch the chewing off and restart its count
    // moments after it began.
    cud.nextChange = Math.max(cud.nextChange, 1)
    cud.swallowing = 0
  },
  update: isOver,
  end({ reason }, { engine }) {
    const { cud } = cowState(engine)
    cud.forced = 0
    // When it runs its full time the cud stays on, and the behaviour goes on chewing until
    // nextChange. Cut short, the cow stops at once, with at most 12 s left on the timer.
    if (reason === 'done') return
    cud.on = false
    cud.nextChange = Math.min(cud.nextChange, 12)
  },
  apply() {},
}

/**
 * Setting the age to 0 starts a swing, which the behaviour's own swish then carries out. That is
 * why apply is empty, and why the length equals SWISH_S there.
 */
const swish: QuadOneShotDefinition = {
  fade: 0.2,
  start(record, { engine }) {
    record.dur = 2.2
    Object.assign(cowState(engine).swish, { age: 0, size: 0.9 })
  },
  update: isOver,
  apply() {},
}

interface Moo extends QuadOneShot {
  said: boolean
}

const moo: QuadOneShotDefinition<Moo> = {
  fade: 0.35,
  start(record) {
    record.dur = 2.4
    record.said = false
  },
  update(record, _dt, { engine }) {
    // By now the head is nearly up and the jaw has begun to open. The flag keeps it to one call
    // for each moo.
    if (!record.said && record.t > 0.45) {
      record.said = true
      engine.emit('vocalize', { kind: 'moo', position: engine.headPose.position.clone() })
    }
    return isOver(record)
  },
  apply(pose, weight, { t }, { engine }) {
    const { unit } = engine.cfg
    const raised = plateau(t, 0.1, 0.55, 1.8, 2.35) * weight
    easeField(pose, 'neckReach', 0.12 / unit, raised)
    easeField(pose, 'headRaise', 0.12 / unit, raised)
    easeField(pose, 'headPitch', -0.62, raised)
    easeField(pose, 'lookW', 0, raised)
    easeField(pose, 'earFlat', 0.3, raised)
    // The open jaw trembles between 0.24 and 0.32, a little over six times a second.
    easeField(pose, 'jaw', 0.28 + 0.04 * Math.sin(40 * t), raised * smoothstep(0.4, 0.6, t))
    easeField(pose, 'jawOmega', 20, weight)
  },
}

/** It tosses its head. */
const hit: QuadOneShotDefinition<HitRecord> = {
  ...QUADRUPED_ACTIONS.hit,
  apply(pose, weight, record, layer, dt) {
    // The shared reaction goes first, so that the toss is eased on top of the head pitch it
    // leaves.
    QUADRUPED_ACTIONS.hit.apply(pose, weight, record, layer, dt)
    easeField(pose, 'headPitch', -0.25, weight * plateau(record.t, 0.1, 0.3, 0.5, 0.75))
  },
}

/** Curled up, with its head laid back. */
const sleep: QuadPostureDefinition<LieRecord & QuadPosture> = {
  fadeIn: 1.3,
  fadeOut: 1.7,
  apply(pose, weight, record, layer, dt) {
    const held = risingEarly(weight, record)
    QUADRUPED_POSTURES.sleep.apply(pose, held, record, layer, dt)
    // The curling starts a second after the posture and is complete after three, when the body has
    // had time to settle. At 2 s it is half done.
    const deep = smoothstep(1, 3, record.t) * held
    easeField(pose, 'roll', 0.1 * record.side, deep)
    easeField(pose, 'bend', 0.35 * record.side, deep)
    pose.headPos.y += 0.2 * layer.engine.cfg.s * deep
    pose.headPitch -= 0.45 * deep
  },
}

/**
 * The keys are more than labels: the behaviour plays lick, moo and shake by name, and tests for
 * swish, chew, lie and sleep. Renaming one here needs the same change there.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  lick,
  chew,
  moo,
  swish,
  shake,
  attack,
  hit,
  lie: lieDown({ fadeIn: 1.3, fadeOut: 1.6 }),
  sleep: { ...sleep, kind: 'posture' },
}
