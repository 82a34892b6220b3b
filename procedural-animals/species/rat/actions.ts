/*
 * Defines what the rat does as single acts and gathers them in the table `actions`. In each,
 * `start` fills the record, `update` returns true once the act is over, and `apply` eases the pose
 * toward its aims by weight. Rearing, grooming and eating all get their weights for body and paws
 * from `rise`, and give way when the animal has to move. A scurry and a hit also leave a note in
 * the rat's own state, which its behaviour works off frame by frame.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf } from '../../kit/behaviour.ts'
import { attack, box } from './boxing.ts'
import { atMouth, rearUp, rise, movePaw, type Rearing } from './rearing.ts'
import { ratOf } from './state.ts'

/** It is to move, and wasn't told to stay. */
const mustMove = ({ opts }: QuadOneShot, { wantSpeed }: QuadrupedEngine): boolean =>
  wantSpeed > 0.05 && !opts.hold

/** Whether the point it looks at is so far away and so high above its head, in metres at size 1. */
export function looksUp(
  { input: { look }, pos, headPose, cfg }: QuadrupedEngine,
  away: number,
  above: number,
): boolean {
  if (!look) return false
  const distance = Math.hypot(look.x - pos.x, look.z - pos.z)
  // The distance is measured flat from the body, but the height from the head. Rearing raises the
  // head and so shrinks that height, which is why the act is kept up on lower limits than it is
  // begun with.
  return distance > away * cfg.s && look.y - headPose.position.y > above * cfg.s
}

interface Rear extends Rearing {
  look: Vector3
}

/** Stands up to look and sniff. */
const rear: QuadOneShotDefinition<Rear> = {
  fade: 0.3,
  // Without a loop or a set duration it stands for 2.8 to 5.3 seconds. Without a target it looks
  // ahead, up to 0.9 radians to either side. The target is copied, so the gaze stays put if the
  // caller's vector changes later.
  start(record, { engine }) {
    const { opts } = record
    const { rand, heading, pos, cfg } = engine
    record.dur = opts.loop || opts.duration ? durationOf(opts, 0) : 2.8 + 2.5 * rand()
    const toward = heading + 1.8 * (rand() - 0.5)
    record.look = new Vector3()
    if (opts.target) record.look.copy(opts.target)
    else {
      engine.bodyToWorld(0, 0, 3 * cfg.s, toward, pos, record.look)
      record.look.y = pos.y + 0.4 * cfg.s
    }
  },
  update(record, _dt, { engine }) {
    // Once the point is no longer high enough, a finite end is set one second on: lost at 5
    // seconds, it ends at 6. As `dur` is then no longer Infinity, the test fails from there on and
    // the end isn't put off each frame.
    const follows = record.opts.follow && record.dur === Infinity && record.t > 0.8
    if (follows && !looksUp(engine, 1, 0.03)) record.dur = record.t + 1
    return record.t >= record.dur || mustMove(record, engine)
  },
  apply(pose, weight, record, { engine }) {
    const { up, body, paws } = rise(record, engine, weight)
    rearUp(pose, engine, body, 1)
    for (let leg = 0; leg < 2; leg++) {
      easeField(pose.legs[leg], 'tuck', 1, paws)
      easeField(pose.legs[leg], 'extend', 0.2, paws)
    }
    easeField(pose, 'headRaise', 0.006 / engine.cfg.unit, body)
    easeField(pose, 'headPitch', -0.12, body)
    // A point given from outside takes precedence; its own is used only when there is none.
    if (!engine.input.look) {
      pose.look = record.look
      easeField(pose, 'lookW', 1, body)
    }
    easeField(pose, 'earFlat', -0.15, up)
    easeField(pose, 'breathRate', 1.6, up)
  },
}

interface Groom extends Rearing {
  side: number
}

/**
 * One round of grooming. The flank and face phases are both over by 4.5 seconds, so a loop starts
 * its next round with neither of them on.
 */
const GROOM_S = 4.6

/** Licks its paws, washes its face, then licks a flank. */
const groom: QuadOneShotDefinition<Groom> = {
  fade: 0.35,
  start(record, { engine }) {
    record.dur = durationOf(record.opts, GROOM_S)
    record.side = engine.rand() < 0.5 ? -1 : 1
  },
  update: (record, _dt, { engine }) => record.t >= record.dur || mustMove(record, engine),
  apply(pose, weight, record, { engine }) {
    const { t, opts, side } = record
    const at = opts.loop ? t % GROOM_S : t
    const { body, paws } = rise(record, engine, weight)
    const flank = plateau(at, 2.9, 3.3, 4, 4.5)
    const face = plateau(at, 1.2, 1.6, 4.2, 4.5)
    rearUp(pose, engine, body, lerp(0.72, 0.35, flank))
    // Quick strokes at the paws, slower ones over the face.
    const slower = Math.max(0, Math.min(at, 1.6) - 1.2) + Math.max(0, at - 1.6)
    // `slower` comes to the time since 1.2 seconds, so the strokes go at 5.5 a second before that
    // and at 2.6 after. Taking it off the running phase, instead of switching the rate, avoids a
    // jump: 6.6 turns at 1.2 seconds, 9.2 at 2.2.
    const stroke = TAU * (5.5 * at - 2.9 * slower)
    // `ahead` and `licks` share out the body's weight between them, so washing in front fades as
    // the turn to the flank comes in, and the two aims for `headPitch` don't compete.
    const ahead = body * (1 - flank)
    easeField(pose, 'headPitch', 0.55 + 0.16 * Math.sin(stroke), ahead)
    easeField(pose, 'headRaise', -0.004 / engine.cfg.unit, ahead)
    easeField(pose, 'eyelid', 0.55, ahead)
    easeField(pose, 'earFlat', 0.3 * face, ahead)
    easeField(pose, 'lookW', 0, body)
    const licks = flank * body
    easeField(pose, 'headYaw', side, licks)
    easeField(pose, 'headPitch', 0.8, licks)
    easeField(pose, 'bend', 0.3 * side, licks)
    // Half the stroke's pace, and only the positive half of the wave opens the jaw, so it shuts
    // between licks.
    easeField(pose, 'jaw', 0.12 * Math.max(0, Math.sin(stroke / 2)), licks)
    easeField(pose, 'jawOmega', 25, body)
    for (let leg = 0; leg < 2; leg++) {
      // While it licks them the paws move together; over the face they go half a turn apart.
      const phase = stroke + leg * Math.PI * face
      const reach = lerp(0.003, 0.008, face)
      const paw = atMouth(
        engine,
        0.004 + 0.3 * reach * Math.cos(phase) - 0.01 * face,
        0.004 - reach * Math.sin(phase) - 0.008 * face,
        (leg ? -1 : 1) * lerp(0.004, 0.008, face),
      )
      // Uses `t`, not the wrapped `at`, so in a loop the paws are raised once and not anew each
      // round. At the flank they keep 0.3 of their hold.
      movePaw(pose, leg, paw, paws, smoothstep(0.15, 0.55, t) * (1 - 0.7 * flank))
    }
  },
}

/** Sits up, turns its food in its paws and looks around between bites. */
const eat: QuadOneShotDefinition<Rearing> = {
  fade: 0.4,
  start(record) {
    record.dur = durationOf(record.opts, 6)
  },
  update: (record, _dt, { engine }) => record.t >= record.dur || mustMove(record, engine),
  apply(pose, weight, record, { engine }) {
    const { t } = record
    const { up, body, paws } = rise(record, engine, weight, { seconds: 0.5 })
    // Every 2.7 seconds it looks up, from about 1.9 to 2.65. The chewing stops, the head comes up
    // and the gaze is let go for that time.
    const looks = plateau(t % 2.7, 1.9, 2.1, 2.45, 2.65)
    rearUp(pose, engine, body, 0.72)
    easeField(pose, 'headPitch', lerp(0.45, 0.05, looks), body)
    easeField(pose, 'lookW', 0, body * (1 - looks))
    easeField(pose, 'jaw', 0.16 * Math.max(0, Math.sin(TAU * 6 * t)) * (1 - looks), body)
    easeField(pose, 'jawOmega', 40, up)
    easeField(pose, 'earFlat', 0.1, up)
    const turns = Math.sin(TAU * 0.4 * t)
    for (let leg = 0; leg < 2; leg++) {
      const side = leg ? -1 : 1
      // `side` turns the sign of the slow swing, so the paws shift opposite ways, once to and fro
      // in 2.5 seconds.
      const paw = atMouth(engine, 0.006, 0.006 + 0.008 * looks + 0.0015 * turns * side, 0.0045 * side)
      movePaw(pose, leg, paw, paws, smoothstep(0.25, 0.7, t))
    }
  },
}

/** Dashes off and freezes, which the behaviour steers. */
const scurry: QuadOneShotDefinition = {
  fade: 0.15,
  start(record, { engine }) {
    const { from, heading, distance, speed } = record.opts
    const { pos, rand, cfg } = engine
    const onward = engine.heading + 0.6 * (rand() - 0.5)
    // Away from `from` if that is given, else within 0.3 radians of the present heading. A heading
    // in the options overrides both.
    const away = from ? Math.atan2(pos.x - from.x, pos.z - from.z) : onward
    // It has no end of its own: `update` stops it when the behaviour has cleared `scurry` from the
    // rat's state.
    record.dur = Infinity
    // Here the option means how fast it runs, not the action's pace.
    record.speed = 1
    ratOf(engine).scurry = {
      t: 0,
      heading: heading ?? away,
      distance: (distance ?? 0.4 + rand()) * cfg.s,
      ran: 0,
      speed: speed ?? 1.5,
      stopsAt: null,
    }
  },
  update: (_record, _dt, { engine }) => !ratOf(engine).scurry,
  apply(pose, weight) {
    easeField(pose, 'earFlat', 0.5, weight)
  },
}

/** A blow throws it less far than others, and it freezes. */
const hit: QuadOneShotDefinition<HitRecord> = {
  ...QUADRUPED_ACTIONS.hit,
  // The options are replaced by a copy, so the caller's object keeps its strength, and before the
  // shared start, which is handed the record. A strength of 0.5 becomes 0.3; none given becomes
  // 0.6.
  start(record, layer) {
    record.opts = { ...record.opts, strength: 0.6 * (record.opts.strength ?? 1) }
    QUADRUPED_ACTIONS.hit.start(record, layer)
    ratOf(layer.engine).freeze = 1.2
  },
}

/**
 * The behaviour plays these and asks for their weights by these keys as plain strings, so a
 * renamed key has to be changed there too.
 */
export const actions: Readonly<Record<string, QuadAction>> = { rear, groom, eat, scurry, box, attack, hit }
