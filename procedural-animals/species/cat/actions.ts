/*
 * Defines the cat's own actions and postures and gathers them into one table by name. A start
 * fixes what holds for a whole run, such as its length, update tells from the time whether the run
 * is over, and apply bends a shared pose towards target values by weights that grow and fade with
 * time. Where a general quadruped move is the basis, it is applied first and the cat's details are
 * laid over it. A hit and a slow blink also set timers in the cat's state, which its behaviour
 * counts on.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import type { SitRecord } from '../../core/motion/quadruped/actions/sit.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut, weightOf } from '../../kit/behaviour.ts'
import { lieDown } from '../../kit/lying.ts'
import { attack } from './pouncing.ts'
import { catOf } from './state.ts'

/**
 * Has to be spread first in a definition: a start written after it, as in groom, replaces this one
 * and must then set dur itself.
 */
const lasting = (seconds: number): Pick<QuadOneShotDefinition, 'start' | 'update'> => ({
  start(record) {
    record.dur = durationOf(record.opts, seconds)
  },
  update: ({ t, dur }) => t >= dur,
})

/**
 * Also the last time given to the plateaus of stance and fur, so that both have faded when update
 * ends the action.
 */
const FRIGHT_S = 2.6
/** Seconds for which it bears a grudge. */
const RESENTS_S = 6

/** It flinches, then stands tall on stiff legs, with raised fur, and hisses. */
const hit: QuadOneShotDefinition<HitRecord> = {
  fade: 0.12,
  start(record, layer) {
    QUADRUPED_ACTIONS.hit.start(record, layer)
    record.dur = FRIGHT_S
    // Sets the countdown and does not add to it, so a second blow brings it back to 6 s. It
    // outlasts the 2.6 s of the action, and the cat stays cross after its stance has gone.
    catOf(layer.engine).resents = RESENTS_S
  },
  update: ({ t }) => t >= FRIGHT_S,
  apply(pose, weight, record, layer, dt) {
    const { t } = record
    const { unit } = layer.engine.cfg
    QUADRUPED_ACTIONS.hit.apply(pose, weight, record, layer, dt)
    const tall = plateau(t, 0.18, 0.55, 2, FRIGHT_S) * weight
    easeField(pose, 'flex', 0.82, tall)
    easeField(pose, 'dropF', -0.12, tall)
    easeField(pose, 'dropH', -0.16, tall)
    easeField(pose, 'fwd', -0.012 / unit, tall)
    easeField(pose, 'headRaise', -0.015 / unit, tall)
    easeField(pose, 'headPitch', 0.05, tall)
    easeField(pose, 'lookW', 0.6, tall)
    easeField(pose, 'tailLift', 0.85, tall)
    easeField(pose, 'tailStiff', 2, tall)
    easeField(pose, 'tailIdle', 0, tall)
    easeField(pose, 'tailGround', 0, tall)
    easeField(pose, 'earFlat', 0.55, tall)
    easeField(pose, 'earTwitch', 0, tall)
    const hisses = plateau(t, 0.45, 0.6, 1.3, 1.55) * weight
    easeField(pose, 'jaw', 0.42, hisses)
    easeField(pose, 'jawOmega', 30, hisses)
    easeField(pose, 'eyelid', 0.15, tall)
    // The greater value stays, so fur that is already raised higher does not sink.
    pose.furRaise = Math.max(pose.furRaise, plateau(t, 0.15, 0.4, 2.1, FRIGHT_S) * weight)
    easeField(pose, 'legGait', 0, 0.6 * tall)
  },
}

const lying = lieDown({ fadeIn: 1.3, fadeOut: 1 })

/** Lies with its front paws tucked under its chest. */
const loaf: typeof lying = {
  ...lying,
  apply(pose, weight, record, layer, dt) {
    lying.apply(pose, weight, record, layer, dt)
    const { engine } = layer
    const { cfg, heading, pos } = engine
    const tucked = smoothstep(0.2, 0.9, weight)
    for (let leg = 0; leg < 4; leg++) {
      const { s, cx, len, front } = cfg.legs[leg]
      const { target } = pose.legs[leg]
      if (front) engine.bodyToWorld(0.75 * cx * s, 0, cfg.zS - 0.09 * len, heading, pos, target)
      else engine.bodyToWorld(1.1 * cx * s, 0, cfg.zH + 0.28 * len, heading, pos, target)
      // The height comes from the terrain under the placed point, so on a slope each paw rests at
      // its own level.
      target.y = engine.terrainH(target.x, target.z) + 0.01 * cfg.s
      easeField(pose.legs[leg], 'reach', front ? 1 : 0.35, tucked)
      if (front) easeField(pose.legs[leg], 'fold', 0, tucked)
    }
    const { t, side } = record
    const settled = smoothstep(0.6, 1.8, t) * weight
    easeField(pose, 'tailSide', 0, settled)
    easeField(pose, 'tailCurl', 3.2 * side, settled)
    easeField(pose, 'tailStiff', 0.6, settled)
    easeField(pose, 'tailGround', 0.9, settled)
    easeField(pose, 'headRaise', -0.01 / cfg.unit, settled)
    easeField(pose, 'headPitch', 0.12, settled)
    easeField(pose, 'breathRate', 0.7, settled)
    easeField(pose, 'eyelid', 0.45, smoothstep(2, 4, t) * weight)
  },
}

interface Groom extends QuadOneShot {
  /** The paw that it licks: 1 left, −1 right. */
  side: number
  /**
   * A record made by hand, so that apply can borrow the sitting pose without that posture being on
   * the layer.
   */
  seat: SitRecord
}

/** Sits down, and by turns licks a front paw and wipes its face with it. */
const groom: QuadOneShotDefinition<Groom> = {
  ...lasting(6.5),
  fade: 0.4,
  start(record, { engine }) {
    const { opts } = record
    record.dur = durationOf(opts, 6.5)
    record.side = opts.side ?? (engine.rand() < 0.5 ? 1 : -1)
    record.seat = { side: -record.side, tune: { ...engine.cfg.actions.sit } }
  },
  apply(pose, weight, record, layer, dt) {
    const { t, dur, side, seat } = record
    const seated = smoothstep(0, 1, t) * fadeOut(t, dur, 0.9) * weight
    // A cat that sits already has the posture on its layer; here it would be applied a second
    // time.
    if (!weightOf(layer.postures, 'sit')) QUADRUPED_POSTURES.sit.apply(pose, seated, seat, layer, dt)
    const washes = smoothstep(0.8, 1.4, t) * fadeOut(t, dur, 1.2, 0.6) * weight
    if (washes <= 0) return

    // One round is 1.3 s of licking and 1.3 s of wiping. Before 1.4 s the remainder is negative,
    // which still counts as licking. At 3.35 s it is 1.95, so stroke is sin(π / 2) = 1, the height
    // of the wipe.
    const cycle = (t - 1.4) % 2.6
    const stroke = cycle < 1.3 ? 0 : Math.sin((Math.PI * (cycle - 1.3)) / 1.3)
    const { engine } = layer
    const paw = pose.legs[side > 0 ? 0 : 1]
    // Must run before reach is raised, as it shares the paw with whatever holds it already: at a
    // reach of 0 the target goes wholly to the face, at a reach of 1 and full washing only
    // halfway.
    paw.target.lerp(pawAtFace(engine, side, stroke), washes / Math.max(0.001, paw.reach + washes))
    easeField(paw, 'reach', 1, 0.85 * washes)
    easeField(pose, 'lookW', 0, washes)
    if (cycle < 1.3) {
      const lick = Math.sin(TAU * 3.2 * t)
      easeField(pose, 'headPitch', 0.7 + 0.1 * lick, washes)
      easeField(pose, 'headYaw', 0.25 * side, washes)
      easeField(pose, 'jaw', 0.05 + 0.1 * Math.max(0, lick), washes)
      easeField(pose, 'jawOmega', 30, washes)
      easeField(pose, 'eyelid', 0.55, washes)
    } else {
      easeField(pose, 'headPitch', 0.35, washes)
      easeField(pose, 'headYaw', 0.45 * side * stroke, washes)
      easeField(pose, 'headRoll', 0.28 * side * stroke, washes)
      easeField(pose, 'earFlat', 0.4 * stroke, washes)
      easeField(pose, 'eyelid', 0.8, washes)
    }
    easeField(pose, 'headRaise', -0.004 / engine.cfg.unit, washes)
  },
}

/** Below its mouth, clear of its chest; a stroke takes it up and over the cheek. */
function pawAtFace(engine: QuadrupedEngine, side: number, stroke: number) {
  const { headPose, heading, cfg } = engine
  const { s } = cfg
  // Works on scratch vectors and returns one, so the caller should use the result at once and not
  // keep it. A full stroke raises the place from 0.068 to 0.054 below the head, times cfg.s.
  const place = tmpVec().copy(headPose.position)
  place.addScaledVector(engine.forward(heading, tmpVec()), (0.09 - 0.006 * stroke) * s)
  place.addScaledVector(engine.left(heading, tmpVec()), (0.006 + 0.012 * stroke) * side * s)
  place.y += (0.014 * stroke - 0.068) * s
  return place
}

/** Treads with its front paws by turns. */
const knead: QuadOneShotDefinition = {
  ...lasting(4),
  fade: 0.3,
  needsStand: true,
  apply(pose, weight, { t, dur }, { engine }) {
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'dropF', 0.25, weight)
    easeField(pose, 'eyelid', 0.6, weight)
    easeField(pose, 'tailLift', 0.4, weight)
    const treads = weight * smoothstep(0.2, 0.5, t) * fadeOut(t, dur, 0.4)
    const { legs, heading, cfg } = engine
    for (let leg = 0; leg < 2; leg++) {
      // Half a turn between the legs makes them alternate, and the cut at 0 keeps each paw down
      // for half the time. At t = 1/6 s leg 0 is at its highest while leg 1 stands.
      const raised = Math.max(0, Math.sin(TAU * 1.5 * t + leg * Math.PI)) * cfg.s
      const place = engine
        .forward(heading, tmpVec())
        .multiplyScalar(0.006 * raised)
        .add(legs[leg].plant)
      place.y += 0.018 * raised
      reachFoot(pose.legs[leg], place, treads)
    }
  },
}

/** Creeps, low and at half its speed. */
const stalk: QuadOneShotDefinition = {
  ...lasting(5),
  fade: 0.5,
  apply(pose, weight, { opts }, { engine }) {
    const { unit } = engine.cfg
    easeField(pose, 'dropF', 0.42, weight)
    easeField(pose, 'dropH', 0.46, weight)
    easeField(pose, 'headRaise', -0.0135 / unit, weight)
    easeField(pose, 'neckReach', 0.01 / unit, weight)
    easeField(pose, 'headPitch', -0.08, weight)
    easeField(pose, 'speedScale', 0.5, weight)
    if (!opts.target) return
    pose.look = opts.target
    easeField(pose, 'lookW', 1, weight)
  },
}

/** Its behaviour closes the eyes. */
const slowblink: QuadOneShotDefinition = {
  fade: 0.2,
  start(record, { engine }) {
    record.dur = 2.3
    // Zero starts the count that blinkSlowly runs. It ends just after 2.2 s, within the 2.3 s of
    // this action, and moves the lids, so apply has nothing to do.
    catOf(engine).blink = 0
  },
  update: ({ t, dur }) => t >= dur,
  apply() {},
}

const death: QuadAction = { ...QUADRUPED_POSTURES.death, kind: 'posture', fadeOut: 1.2 }

/**
 * The keys matter elsewhere: the behaviour compares running names with 'hit', 'stalk', 'attack',
 * 'loaf' and 'death'.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  attack,
  hit,
  loaf,
  groom,
  knead,
  stalk,
  slowblink,
  death,
}
