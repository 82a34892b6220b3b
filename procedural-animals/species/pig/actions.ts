/*
 * Defines the one-shot moves a pig can play and gathers them, with its postures and its attack, in
 * one table keyed by name. Each move keeps its run in a record: start fills it, update tells from
 * the elapsed time when it is over, and apply blends it into the pose by weight. Root, hit and
 * jump borrow from the shared quadruped moves and adjust the result. Sniff, root and hit also
 * write to the pig's own state, which the behaviour code reads and lets fade.
 */
import { easeField } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { FeedRecord } from '../../core/motion/quadruped/actions/feed.ts'
import type { HitRecord } from '../../core/motion/quadruped/actions/hit.ts'
import type { JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import { QUADRUPED_ACTIONS } from '../../core/motion/quadruped/actions.ts'
import type { QuadAction, QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { durationOf, fadeOut } from '../../kit/behaviour.ts'
import { attack } from './attack.ts'
import { death, lie, sleep, wallow } from './lying.ts'
import { pigOf, turnAmount } from './state.ts'

const say = ({ emit, headPose }: QuadrupedEngine, kind: string) =>
  emit('vocalize', { kind, position: headPose.position.clone() })

interface Grunt extends QuadOneShot {
  grunts: number
  /**
   * Index of the next grunt still to be voiced, so that no slot sounds twice.
   */
  said: number
}

const GRUNT_S = 0.32

/** Up to three in a row, whatever else it does. */
const grunt: QuadOneShotDefinition<Grunt> = {
  fade: 0.08,
  overlay: true,
  start(record, { engine }) {
    record.grunts = 1 + Math.floor(3 * engine.rand())
    // A draw of 0.7 gives 1 + floor(2.1) = 3 grunts, which last 3 × 0.32 + 0.1 = 1.06 s.
    record.dur = GRUNT_S * record.grunts + 0.1
    record.said = 0
  },
  update(record, _dt, { engine }) {
    const at = Math.floor(record.t / GRUNT_S)
    // If a long frame skips a slot, that grunt stays silent, as `said` moves on past it. The upper
    // bound keeps the closing 0.1 s from sounding as one more grunt.
    if (at >= record.said && at < record.grunts) {
      record.said = at + 1
      say(engine, 'grunt')
    }
    return record.t >= record.dur
  },
  apply(pose, weight, { t, grunts }) {
    // The mouth moves in the first 60% of each slot: it is widest at a share of 0.3 and shut again
    // from 0.6 on.
    const share = (t / GRUNT_S) % 1
    const voice = t < GRUNT_S * grunts ? Math.sin(Math.PI * clamp(share / 0.6, 0, 1)) * weight : 0
    // Taking the larger value leaves the jaw alone where another move already holds it wider.
    pose.jaw = Math.max(pose.jaw, 0.07 * voice)
    pose.jawOmega = Math.max(pose.jawOmega, 30)
    pose.breathAmp += 1.2 * voice
  },
}

interface Sniff extends QuadOneShot {
  way: number
  /** How much it has just been turning. */
  turning: number
}

/** Holds its snout into the wind. */
const sniff: QuadOneShotDefinition<Sniff> = {
  fade: 0.35,
  start(record, { engine }) {
    record.dur = durationOf(record.opts, 2.2 + 1.5 * engine.rand())
    record.way = engine.rand() < 0.5 ? -1 : 1
    record.turning = 0
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, record, { engine }) {
    const { t, dur, way } = record
    const { unit } = engine.cfg
    const held = smoothstep(0, 0.5, t) * fadeOut(t, dur, 0.5) * weight
    easeField(pose, 'headRaise', 0.06 / unit, held)
    easeField(pose, 'headPitch', -0.3, held)
    easeField(pose, 'neckReach', 0.02 / unit, held)
    // Rises at once with a turn, then decays to about 14% within a second, so the sideways sway
    // comes back gently after the turn instead of snapping in.
    record.turning = Math.max(record.turning * Math.exp(-2 * engine.frameDt), turnAmount(engine))
    pose.headYaw += 0.25 * way * Math.sin(1.3 * t) * held * (1 - record.turning)
    easeField(pose, 'lookW', 0.2, held)
    const pig = pigOf(engine)
    pig.sniff = Math.max(pig.sniff, held)
  },
}

/** Digs for food until it is to go somewhere. */
const root: QuadOneShotDefinition<FeedRecord> = {
  start(record, { engine }) {
    record.tune = engine.cfg.actions.eat ?? {}
    // Without a given duration it goes on until the pig wants to walk or gets something to follow.
    record.dur = record.opts.duration ?? Infinity
    record.fade = 0.8
  },
  update: ({ t, dur }, _dt, { engine }) =>
    t >= dur || engine.wantSpeed > 0.05 || engine.input.follow !== null,
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.eat.apply(pose, weight, record, layer, dt)
    const pig = pigOf(layer.engine)
    pig.sniff = Math.max(pig.sniff, weight)
  },
}

/** It squeals, and is frightened for a while. */
const hit: QuadOneShotDefinition<HitRecord> = {
  ...QUADRUPED_ACTIONS.hit,
  start(record, layer) {
    QUADRUPED_ACTIONS.hit.start(record, layer)
    // A pig that is dead after the hit neither takes fright nor squeals.
    if (layer.dead()) return
    // In seconds: the behaviour update counts it down, and a living pig's tail uncurls while any
    // is left.
    pigOf(layer.engine).fear = 5
    say(layer.engine, 'squeal')
  },
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.hit.apply(pose, weight, record, layer, dt)
    if (layer.dead()) return
    const squeals = plateau(record.t, 0.02, 0.12, 0.45, 0.7) * weight
    easeField(pose, 'jaw', 0.35, squeals)
    easeField(pose, 'jawOmega', 30, weight)
    easeField(pose, 'headPitch', -0.2, squeals)
  },
}

interface Frolic extends QuadOneShot {
  toss: number
}

const HOP_S = 0.42

/** Two hops on the spot, with a toss of the head. */
const frolic: QuadOneShotDefinition<Frolic> = {
  fade: 0.1,
  start(record, { engine }) {
    record.dur = 1
    record.toss = engine.rand() < 0.5 ? -1 : 1
  },
  update: ({ t, dur }) => t >= dur,
  apply(pose, weight, { t, dur, toss }) {
    const hops = t / HOP_S
    // Two hops take 0.84 s. From then on hop stays at 1, past the end of both plateaus, so the
    // last 0.16 s has no crouch or spring.
    const hop = hops < 2 ? hops % 1 : 1
    const crouches = plateau(hop, 0, 0.3, 0.3, 0.5)
    const springs = plateau(hop, 0.32, 0.55, 0.6, 0.95)
    const share = clamp(t / dur, 0, 1)
    const held = (1 - smoothstep(0.85, 1, share)) * weight
    pose.dropF += (0.14 * crouches - 0.08 * springs) * held
    pose.dropH += (0.16 * crouches - 0.09 * springs) * held
    pose.pitch += 0.05 * (springs - crouches) * held
    // Swings once to each side over the two hops. The second sine brings the swing to zero at the
    // start and at the end.
    pose.headYaw += 0.35 * toss * Math.sin((TAU * t) / (2 * HOP_S)) * Math.sin(Math.PI * share) * weight
    pose.headRoll += 0.2 * toss * springs * held
    pose.roll -= 0.06 * toss * springs * held
    pose.headPitch -= 0.15 * springs * held
    easeField(pose, 'earFlat', 0.2, springs * held)
  },
}

/** Its forelegs reach out before they fold. */
const jump: QuadOneShotDefinition<JumpRecord> = {
  ...QUADRUPED_ACTIONS.jump,
  apply(pose, weight, record, layer, dt) {
    QUADRUPED_ACTIONS.jump.apply(pose, weight, record, layer, dt)
    if (record.phase !== 'air') return
    const folded = smoothstep(0, 0.4 * layer.engine.cfg.sk, record.t - record.tAir)
    // The cap can delay the fold but not add to it. With sk at 1 it is 0.5 after 0.2 s in the air,
    // and from 0.4 s on it no longer holds back a tuck of up to 1.
    for (let leg = 0; leg < 2; leg++) pose.legs[leg].tuck = Math.min(pose.legs[leg].tuck, folded)
  },
}

/**
 * The keys are also the names that the behaviour code plays and weighs as plain strings, so a
 * renamed key has to be changed there too.
 */
export const actions: Readonly<Record<string, QuadAction>> = {
  jump,
  lie,
  sleep,
  wallow,
  death,
  attack,
  hit,
  grunt,
  sniff,
  root,
  frolic,
}
