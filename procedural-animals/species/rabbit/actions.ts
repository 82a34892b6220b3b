/*
 * Defines what a rabbit can be told to do, as a table of one-shots and postures for the quadruped
 * engine. A one-shot's start fills in a record, its update sends events and reports when it is
 * over, and its apply blends pose fields toward target values by the weight it is given. Legs 0
 * and 1 are the front pair, 2 and 3 the hind pair. The behaviour starts idle acts from this table
 * by name, and a blow taken here sets the timer from which it later starts a thump.
 */
import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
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
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { smoothstep, TAU } from '../../core/scalar.ts'
import {
  directionTo,
  durationOf,
  fadeOut,
  holdLegs,
  mouthPoint,
  pointAround,
  shoulderRise,
} from '../../kit/behaviour.ts'
import { fleeing } from '../../kit/fleeing.ts'
import { hopAction } from './hop.ts'
import { rabbitOf } from './state.ts'

const hop = hopAction({
  height: 0.08,
  distance: 0.35,
  crouchS: 0.12,
  crouchHind: 0,
  arcFront: 0.02,
  arcHind: 0.02,
  reachFront: 0.03,
  followFront: 0.8,
  followHind: 0.55,
  pitch: 1,
})

const jump = hopAction({
  height: 0.4,
  distance: 0.7,
  crouchS: 0.2,
  crouchHind: 0.2,
  arcFront: 0.03,
  arcHind: 0.03,
  reachFront: 0.03,
  followFront: 0.93,
  followHind: 0.8,
  pitch: 1.3,
})

/** A leap for joy. */
const binky = hopAction({
  height: 0.22,
  distance: 0.12,
  crouchS: 0.14,
  crouchHind: 0.1,
  arcFront: 0.03,
  arcHind: 0.03,
  reachFront: 0.01,
  followFront: 0.9,
  followHind: 0.75,
  pitch: 0.4,
  twists: true,
})

/**
 * `dropF` counts downward, so the lift is negated.
 */
function raiseFront(pose: QuadPose, weight: number, lift: number, pitch: number): void {
  easeField(pose, 'dropF', -lift, weight)
  easeField(pose, 'pitch', pitch, weight)
}

function tuckPaws(pose: QuadPose, extend: number, weight: number): void {
  for (let leg = 0; leg < 2; leg++) {
    // `tuck` is blended by weight, but `extend` is overwritten outright, even at a small weight.
    easeLegField(pose, leg, 'tuck', 1, weight)
    pose.legs[leg].extend = extend
  }
}

/** Metres ahead of the middle of its shoulders, and to the side of each front paw. */
function beforeChest({ fr }: QuadrupedEngine, ahead: number, aside: number, up: number): Vector3 {
  // `ahead` and `aside` follow the frame of the shoulders, while `up` is along the world's y axis,
  // however far the body is pitched.
  const place = tmpVec().copy(fr.shC).addScaledVector(fr.F, ahead).addScaledVector(fr.Lf, aside)
  place.y += up
  return place
}

/** Sits up and washes its face with both paws. */
const groom: QuadOneShotDefinition = {
  fade: 0.35,
  start(record) {
    record.dur = durationOf(record.opts, 4.2)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t }, { engine }) {
    const { s, unit } = engine.cfg
    const up = weight * smoothstep(0, 0.5, t)
    holdLegs(pose, weight)
    raiseFront(pose, up, 0.35, 0.02)
    easeField(pose, 'dropH', -0.02, up)
    // Runs from 0 to 1 and back 1.1 times a second, and is first at 1 after about 0.45 s. Head and
    // paws share it, so that they rub against each other in step.
    const stroke = 0.5 - 0.5 * Math.cos(TAU * 1.1 * t)
    easeField(pose, 'headPitch', 0.9 + 0.3 * stroke, up)
    easeField(pose, 'headRaise', -0.03 / unit, up)
    easeField(pose, 'neckReach', 0.025 / unit, up)
    easeField(pose, 'lookW', 0, up)
    easeField(pose, 'earFlat', 0.15, up)
    // The paws reach for the face a little after the body starts to rise, and let go as it sinks
    // because `up` is a factor.
    const washing = up * smoothstep(0.25, 0.7, t)
    for (let leg = 0; leg < 2; leg++) {
      const aside = (leg ? -0.012 : 0.012) * s
      const paw = beforeChest(engine, (0.085 - 0.008 * stroke) * s, aside, (-0.026 + 0.012 * stroke) * s)
      reachFoot(pose.legs[leg], paw, washing)
    }
    // It licks at twice the rate of the strokes, and hardly at all when a stroke is at its height:
    // 0.12 at t = 0.11, but only 0.02 at t = 0.57.
    easeField(pose, 'jaw', 0.14 * Math.max(0, Math.sin(TAU * 2.2 * t)) * (1 - stroke), up)
    easeField(pose, 'jawOmega', 25, up)
  },
}

interface Periscope extends QuadOneShot {
  look: Vector3
}

/** Stands up on its hind legs to look around. */
const periscope: QuadOneShotDefinition<Periscope> = {
  fade: 0.45,
  start(record, { engine }) {
    const { opts } = record
    const { s } = engine.cfg
    record.dur = durationOf(opts, 3.2)
    // The record needs a vector of its own: the point must stay the same for the whole act,
    // whatever the caller does with its target.
    record.look = new Vector3()
    if (opts.target) record.look.copy(opts.target)
    else pointAround(engine, 1.6, 8 * s, 0.35 * s, record.look)
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, dur, look }, { engine }) {
    const { k, unit } = engine.cfg
    const alert = weight * smoothstep(0, 0.6, t)
    // The body sinks before the act is over, while `alert` still holds the head and ears up.
    const up = alert * fadeOut(t, dur, 0.8, 0.15)
    holdLegs(pose, weight)
    raiseFront(pose, up, 2.3, 0.1)
    easeField(pose, 'dropH', -0.8, up)
    // The paws come down last.
    const risen = smoothstep(0.004 * k, 0.03 * k, shoulderRise(engine))
    // Tucking follows the measured height of the shoulders, not just the wish to stand. With `up`
    // back at 0 but the shoulders still high, `risen` is 1 and the paws stay tucked; they reach
    // for the ground only as the shoulders near it.
    tuckPaws(pose, 0.35, Math.min(alert, weight * risen + up))
    easeField(pose, 'headRaise', 0.012 / unit, alert)
    easeField(pose, 'headPitch', -0.15, alert)
    // A look that the input asks for wins over the one chosen at the start.
    if (!engine.input.look) {
      pose.look = look
      easeField(pose, 'lookW', 1, alert)
    }
    easeField(pose, 'earFlat', 0, alert)
    easeField(pose, 'breathRate', 1.5, alert)
  },
}

interface Thump extends QuadOneShot {
  /** Beats that have been heard. */
  beats: number
}

/** Seconds at which the hind feet are highest; they strike a little later. */
const THUMPS_S = [0.45, 0.95]
const STRIKE_S = 0.12

/** Warns the others. */
const thump: QuadOneShotDefinition<Thump> = {
  fade: 0.2,
  start(record) {
    record.dur = 1.45
    record.beats = 0
  },
  update(record, _dt, { engine }) {
    // `beats` makes each beat sound once and picks the next one. They are heard at 0.57 and 1.07
    // s, and one update sends no more than one beat, as a pair of events for the two hind feet.
    if (record.beats < THUMPS_S.length && record.t >= THUMPS_S[record.beats] + STRIKE_S) {
      record.beats++
      for (const { def, plant } of engine.legs.slice(2)) {
        engine.emit('footstep', {
          foot: def.key,
          position: plant.clone(),
          speed: 0,
          strength: 1,
          thump: true,
        })
      }
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t }, { engine }) {
    const { s, unit } = engine.cfg
    holdLegs(pose, weight)
    easeField(pose, 'dropF', -0.2, weight)
    easeField(pose, 'tailLift', 0.9, weight)
    easeField(pose, 'headRaise', 0.008 / unit, weight)
    let raised = 0
    for (const beat of THUMPS_S) {
      // For the beat at 0.45 s the feet rise from 0.31 s, stay up until 0.49 s and are down at
      // 0.57 s, just when update sends the sound. Changing STRIKE_S moves both together.
      raised = Math.max(raised, plateau(t, beat - 0.14, beat, beat + 0.04, beat + STRIKE_S))
    }
    // Spans both beats, so that between them the feet are held at their plants instead of being
    // released.
    const stamping = weight * plateau(t, 0.15, 0.35, 1.1, 1.35)
    for (let leg = 2; leg < 4; leg++) {
      const place = tmpVec()
        .copy(engine.legs[leg].plant)
        .addScaledVector(engine.fr.F, -0.01 * s * raised)
      place.y += 0.022 * s * raised
      reachFoot(pose.legs[leg], place, stamping)
    }
    easeField(pose, 'pitch', 0.05 * raised, weight)
  },
}

/** Runs off in zigzags, which the behaviour steers. */
const flee: QuadOneShotDefinition = {
  ...fleeing(rabbitOf, { duration: 3, straight: 0.35, speed: 3 }),
  fade: 0.2,
  // Adds only the look of fear. This and `fade` must come after the spread, or the shared
  // definition's own values would win.
  apply(pose, weight) {
    easeField(pose, 'earFlat', 0.8, weight)
    easeField(pose, 'tailLift', 0.6, weight)
  },
}

interface Attack extends QuadOneShot {
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  target: Vector3 | null
  boxed: boolean
  bit: boolean
}

/** Seconds at which the left and the right paw strike, and how long a strike takes. */
const STRIKES_S = [0.35, 0.55]
const BOXING_S = 0.24

/** Rears up to box, then bites; out of a run it only bites. */
const attack: QuadOneShotDefinition<Attack> = {
  fade: 0.15,
  needsStand: true,
  start(record, { engine }) {
    const { target } = record.opts
    record.dur = 1.55
    // Taken once, so that slowing down later doesn't make it rear up halfway through. A pace of
    // 0.8 or less gives 0, 1.65 gives 0.5, and 2.5 or more gives 1.
    record.run = smoothstep(0.8, 2.5, engine.speed / engine.cfg.sq)
    record.target = target ? new Vector3().copy(target) : null
    record.boxed = record.bit = false
  },
  update(record, _dt, { engine }) {
    const { t, target, boxed, bit } = record
    // The flags make each event fire once, however many updates follow its moment. This one falls
    // between the heights of the two strikes, at 0.47 and 0.67 s, and is placed midway between the
    // front feet.
    if (!boxed && t >= 0.5) {
      record.boxed = true
      const [left, right] = engine.legs
      const position = left.contact.clone().lerp(right.contact, 0.5)
      engine.emit('attackHit', { position, direction: directionTo(engine, target), style: 'box' })
    }
    if (!bit && t >= 1.12) {
      record.bit = true
      const direction = engine.forward(engine.heading, new Vector3())
      engine.emit('attackHit', { position: mouthPoint(engine), direction, style: 'bite' })
    }
    return t >= record.dur
  },
  apply(pose, weight, { t, run, target }, { engine }) {
    const { s, unit } = engine.cfg
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
    }
    easeField(pose, 'earFlat', 1, weight * smoothstep(0, 0.12, t))
    easeField(pose, 'earTwitch', 0, weight)
    // Up by 0.28 s and down again by 1.15 s, when the lunge for the bite is at its fullest. At
    // `run` 1 nothing of it is left, and neither are the paws' strikes, which are scaled by it.
    const reared = plateau(t, 0, 0.28, 0.8, 1.15) * weight * (1 - run)
    holdLegs(pose, reared)
    raiseFront(pose, reared, 1.5, 0.05)
    easeField(pose, 'dropH', -0.25, reared)
    tuckPaws(pose, 0.25, reared)
    for (let leg = 0; leg < 2; leg++) {
      // How far this paw's strike has gone, held within 0 and 1. The squared sine below makes it
      // start and end gently: the left paw is fully out at 0.47 s, and before 0.35 or after 0.59 s
      // it stays tucked.
      const way = Math.min(1, Math.max(0, (t - STRIKES_S[leg]) / BOXING_S))
      const paw = beforeChest(engine, 0.1 * s, (leg ? -0.012 : 0.012) * s, 0.01 * s)
      // Leans a fifth of the way toward the target, but a target lower than the paw doesn't pull
      // it down.
      if (target) paw.lerp(tmpVec(target.x, Math.max(target.y, paw.y), target.z), 0.2)
      reachFoot(pose.legs[leg], paw, Math.sin(Math.PI * way) ** 2 * reared)
    }
    const lunged = plateau(t, 0.95, 1.12, 1.2, 1.5) * weight
    easeField(pose, 'fwd', (0.03 * s) / unit, lunged)
    easeField(pose, 'neckReach', (0.012 * s) / unit, lunged)
    // The mouth is open from 1.08 s and starts to shut at 1.12 s, the moment at which update sends
    // the bite.
    easeField(pose, 'jaw', 0.5, weight * plateau(t, 0.98, 1.08, 1.12, 1.2))
    easeField(pose, 'jawOmega', 30, weight)
  },
}

/** A blow throws it less far than others, and often it thumps a moment later. */
const hit: QuadOneShotDefinition<HitRecord> = {
  start(record, layer) {
    const { engine } = layer
    // Done before the shared start runs, so that it works with the halved strength; without a
    // given strength that is 0.5. The options are copied, which leaves the caller's object as it
    // was.
    record.opts = { ...record.opts, strength: 0.5 * (record.opts.strength ?? 1) }
    QUADRUPED_ACTIONS.hit.start(record, layer)
    // Only sets a timer of one second, in six blows out of ten. The behaviour counts it down and
    // decides whether to thump.
    if (engine.rand() < 0.6) rabbitOf(engine).thumpAfter = 1
  },
  update: (record, dt, layer) => QUADRUPED_ACTIONS.hit.update(record, dt, layer),
  apply(pose, weight, { t, lx, lz }) {
    // Rises within 0.09 s, then halves about every 0.13 s, so little is left after half a second.
    // The ears below have a curve of their own and stay flat until 0.4 s.
    const flinch = smoothstep(0, 0.09, t) * Math.exp(-5.5 * Math.max(0, t - 0.09)) * weight
    easeField(pose, 'roll', 0.16 * lx, flinch)
    easeField(pose, 'bend', -0.25 * lx, flinch)
    easeField(pose, 'pitch', 0.08 * lz, flinch)
    easeField(pose, 'dropF', 0.18, flinch)
    easeField(pose, 'dropH', 0.012, flinch)
    // Set outright, since `headLocalW` on the next line carries the blending.
    pose.headLocal.set(0.06 * lx, 0.02, 0.06 * lz - 0.03)
    easeField(pose, 'headLocalW', 1, flinch)
    easeField(pose, 'headYaw', -0.35 * lx, flinch)
    easeField(pose, 'headPitch', -0.15, flinch)
    easeField(pose, 'earFlat', 1, weight * (1 - smoothstep(0.4, 0.75, t)))
    easeField(pose, 'eyelid', 0.7, flinch)
    easeField(pose, 'tailLift', 0.6, flinch)
  },
}

type Posture<Rec = QuadPosture> = QuadPostureDefinition<Rec> & { kind: 'posture' }

const sit: Posture = {
  kind: 'posture',
  fadeIn: 0.7,
  fadeOut: 0.6,
  apply(pose, weight, _record, { engine }) {
    holdLegs(pose, weight)
    raiseFront(pose, weight, 0.9, 0.04)
    easeField(pose, 'dropH', 0.015, weight)
    for (let leg = 0; leg < 2; leg++) easeLegField(pose, leg, 'sit', 1, weight)
    easeField(pose, 'headRaise', 0.01 / engine.cfg.unit, weight)
    easeField(pose, 'headPitch', -0.08, weight)
    easeField(pose, 'earFlat', 0, weight)
  },
}

/** Lies with its head low and its ears laid back. */
const sleep: Posture<LieRecord & QuadPosture> = {
  kind: 'posture',
  fadeIn: 1.3,
  fadeOut: 1,
  apply(pose, weight, record, layer, dt) {
    // The shared lying pose has to come first: what follows blends on from its values, and would
    // otherwise be blended over by it.
    QUADRUPED_POSTURES.lie.apply(pose, weight, record, layer, dt)
    const { t } = record
    const deep = smoothstep(0.8, 2.5, t) * weight
    easeField(pose, 'headRaise', -0.012 / layer.engine.cfg.unit, deep)
    easeField(pose, 'headPitch', 0.25, deep)
    easeField(pose, 'earFlat', 0.85, deep)
    easeField(pose, 'earTwitch', 0.3, deep)
    easeField(pose, 'breathRate', 0.5, deep)
    easeField(pose, 'breathAmp', 1.3, deep)
    easeField(pose, 'lookW', 0, deep)
    easeField(pose, 'tailIdle', 0.1, deep)
    // The eyes shut later than the rest sinks, from 1.5 to 3 s instead of 0.8 to 2.5 s.
    easeField(pose, 'eyelid', 1, smoothstep(1.5, 3, t) * weight)
  },
}

const death: Posture = { ...QUADRUPED_POSTURES.death, kind: 'posture', fadeOut: 2 }

/**
 * The keys are the names by which acts are started, such as `groom`, `periscope` and `thump` in
 * the behaviour, so renaming one means changing those calls too.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  hop,
  jump,
  binky,
  groom,
  periscope,
  thump,
  flee,
  attack,
  hit,
  sit,
  sleep,
  death,
}
