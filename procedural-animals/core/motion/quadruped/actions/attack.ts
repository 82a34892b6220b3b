import { Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../../scalar.ts'
import { easeField, easeLegField, easeLegs } from '../../ease-pose.ts'
import { GRAVITY, plateau } from '../../easing.ts'
import { tmpVec } from '../../scratch.ts'
import type { QuadLayer, QuadOneShot, QuadOneShotDefinition } from '../hooks.ts'
import { type QuadPose, reachFoot } from '../pose.ts'
import type { QuadrupedEngine } from '../state.ts'
import type { QuadActionTunings } from '../table.ts'
import { levelDistance, LONGEST_FLIGHT_S, speedUp } from './jump.ts'

export interface AttackRecord extends QuadOneShot {
  tune: NonNullable<QuadActionTunings['attack']>
  style: string
  kick: string
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  /** When it strikes, and whether it has. */
  hitAt: number
  hit: boolean
  target: Vector3 | null
  /** A pounce: whether it has leapt, how long the leap takes, when it landed, and the body's pitch in the air. */
  jumped: boolean
  T: number
  landT: number | null
  pitchAir: number
}

/** Seconds to the strike and to the end. A pounce strikes as it lands. */
const TIMES: Readonly<Record<string, readonly [strike: number, end: number]>> = {
  'bite-lunge': [0.5, 0.95],
  pounce: [Infinity, Infinity],
  charge: [0.55, 1.1],
  headbutt: [0.55, 1.1],
  'kick rear': [1.05, 1.8],
  'kick double': [0.5, 1.2],
}
const LEAP_S = 0.6
const POUNCED_S = 0.7

export const attack: QuadOneShotDefinition<AttackRecord> = {
  start(rec, { engine }) {
    const { tune, opts } = rec
    rec.run = smoothstep(1.5, 4, engine.speed / engine.cfg.sk)
    rec.style = tune.style ?? 'bite-lunge'
    if (rec.style === 'pounce' && rec.run > 0.5) rec.style = 'bite-lunge'
    rec.kick = opts.kick ?? tune.kick ?? 'double'
    const times = TIMES[rec.style === 'kick' ? `kick ${rec.kick}` : rec.style] ?? [Infinity, 1]
    rec.hitAt = times[0]
    rec.dur = times[1]
    rec.hit = rec.jumped = false
    rec.target = opts.target ? new Vector3().copy(opts.target) : null
    rec.T = 0.5
    rec.landT = null
    rec.pitchAir = 0
  },

  update(rec, _dt, layer) {
    const { t, landT } = rec
    if (rec.style === 'pounce') {
      if (!rec.jumped && t >= LEAP_S) leap(rec, layer.engine)
      if (landT !== null) return t - landT >= POUNCED_S
      if (t - LEAP_S > LONGEST_FLIGHT_S) layer.engine.touchDown()
      return false
    }
    if (!rec.hit && t >= rec.hitAt) strike(rec, layer)
    return t >= rec.dur
  },

  onLand(rec, layer) {
    if (!rec.jumped || rec.landT !== null) return
    rec.landT = rec.t
    layer.engine.speed /= 4
    strike(rec, layer)
  },

  apply(pose, weight, rec, { engine }) {
    const { t, target, style } = rec
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
    }
    easeField(pose, 'earFlat', 1, weight * smoothstep(0, 0.15, t))
    easeField(pose, 'earTwitch', 0, weight)
    if (style === 'bite-lunge') lunge(pose, weight, rec, engine)
    else if (style === 'pounce') pounce(pose, weight, rec, engine)
    else if (style === 'charge' || style === 'headbutt') butt(pose, weight, rec)
    else if (style === 'kick' && rec.kick === 'rear') rear(pose, weight, rec)
    else if (style === 'kick') kickBack(pose, weight, rec, engine)
  },
}

function leap(rec: AttackRecord, engine: QuadrupedEngine): void {
  const { cfg, speed } = engine
  const { k, legLen } = cfg
  const up = speedUp(0.3 * k)
  const distance = rec.target
    ? clamp(levelDistance(engine, rec.target) - 0.35 * legLen, 0.4 * k, 3.5 * k)
    : 1.6 * k
  rec.jumped = true
  rec.T = (2 * up) / GRAVITY
  engine.takeOff(up, Math.max(speed, distance / rec.T))
}

function strike(rec: AttackRecord, { engine }: QuadLayer): void {
  const { headPose, legs, cfg, heading, pos } = engine
  const { style, kick, target } = rec
  const kicksBack = style === 'kick' && kick !== 'rear'
  rec.hit = true

  const direction = engine.forward(heading, new Vector3())
  if (target) {
    // Not from the head: it may have shot past the target.
    const toTarget = tmpVec(target.x - pos.x, 0, target.z - pos.z)
    if (toTarget.lengthSq() > 1e-12) direction.copy(toTarget).normalize()
  }
  if (kicksBack) direction.negate()
  const position = new Vector3()
  if (kicksBack) position.lerpVectors(legs[2].ft.c, legs[3].ft.c, 0.5)
  else if (style === 'kick') position.copy(legs[0].ft.c)
  else position.copy(cfg.mouthLocal).applyQuaternion(headPose.quaternion).add(headPose.position)
  engine.emit('attackHit', { position, direction, style })
}

/** Winds up, throws itself forward with open jaws and strikes with its paws. */
function lunge(pose: QuadPose, weight: number, rec: AttackRecord, engine: QuadrupedEngine): void {
  const { t, run, tune } = rec
  const standing = 1 - run
  const windUp = plateau(t, 0, 0.3, 0.32, 0.45) * standing
  const thrust = plateau(t, 0.3, 0.48, 0.6, 0.95)
  easeField(pose, 'dropF', 0.35, windUp * weight)
  easeField(pose, 'dropH', 0.3, windUp * weight)
  easeField(pose, 'fwd', -0.06, windUp * weight)
  easeField(pose, 'fwd', 0.22 * (1 - 0.5 * run), thrust * weight)
  easeField(pose, 'neckReach', 0.1, thrust * weight)
  easeField(pose, 'headRaise', -0.03, thrust * weight)
  easeField(pose, 'jaw', 0.65, plateau(t, 0.25, 0.42, 0.46, 0.52) * weight)
  easeField(pose, 'jawOmega', 30, weight)
  if (windUp + thrust > 0) easeField(pose, 'gaitW', 1 - 0.7 * standing, weight)
  if (tune.paws === false) {
    easeField(pose, 'neckReach', 0.17, thrust * weight)
    easeField(pose, 'headRaise', -0.07, thrust * weight)
    easeField(pose, 'headPitch', 0.18, thrust * weight)
    easeField(pose, 'dropF', 0.18, thrust * weight * standing)
    easeField(pose, 'fwd', -0.05, weight * standing * plateau(t, 0.55, 0.7, 0.75, 0.95))
  } else if (standing > 0.2) swipe(pose, 0.8 * standing * thrust * weight, rec.target, engine, 0.55, 0.35)
}

function pounce(pose: QuadPose, weight: number, rec: AttackRecord, engine: QuadrupedEngine): void {
  const { t, landT, jumped, T } = rec
  if (!jumped) {
    const crouch = smoothstep(0, 0.35, t) * weight
    easeField(pose, 'dropF', 0.55, crouch)
    easeField(pose, 'dropH', 0.4, crouch)
    easeField(pose, 'headRaise', -0.04, crouch)
    easeField(pose, 'tailLift', -0.2, crouch)
    easeField(pose, 'side', 0.02 * Math.sin(28 * t) * smoothstep(0.25, 0.4, t), weight)
  } else if (landT === null) {
    const flown = clamp((t - LEAP_S) / T, 0, 1)
    const inAir = smoothstep(0, 0.12, t - LEAP_S) * weight
    easeField(pose, 'gaitW', 0, inAir)
    easeField(pose, 'legGait', 0, inAir)
    for (let leg = 2; leg < 4; leg++) {
      easeLegField(pose, leg, 'tuck', 1, inAir)
      pose.legs[leg].extend = 1 - smoothstep(0, 0.4, flown)
    }
    swipe(pose, inAir, rec.target, engine, 0.6, lerp(0.35, 0.05, flown))
    rec.pitchAir = lerp(0.2, -0.15, flown)
    easeField(pose, 'pitch', rec.pitchAir, weight)
    easeField(pose, 'jaw', 0.5, weight * smoothstep(0.3, 0.8, flown))
  } else {
    const landed = (t - landT) / POUNCED_S
    const pinned = (1 - smoothstep(0.3, 1, landed)) * weight
    easeField(pose, 'pitch', rec.pitchAir * (1 - smoothstep(0, 0.4, landed)), weight)
    swipe(pose, pinned, rec.target, engine, 0.55, 0)
    easeField(pose, 'dropF', 0.5, pinned)
    easeField(pose, 'dropH', 0.2, pinned)
    easeField(pose, 'jaw', 0.55 * (1 - smoothstep(0, 0.15, landed)), weight)
    easeField(pose, 'jawOmega', 30, weight)
    easeField(pose, 'headRaise', -0.06, pinned)
    easeField(pose, 'neckReach', 0.06, pinned)
  }
}

/** Both paws go to the target, or `ahead` leg lengths before the shoulders, and `up` above that. */
function swipe(
  pose: QuadPose,
  weight: number,
  target: Vector3 | null,
  engine: QuadrupedEngine,
  ahead: number,
  up: number,
): void {
  const { cfg, heading, pos } = engine
  for (let leg = 0; leg < 2; leg++) {
    const { s, cx, len } = cfg.legs[leg]
    const place = target
      ? engine.bodyToWorld(1.2 * cx * s, 0, 0, heading, target, tmpVec())
      : engine.bodyToWorld(1.2 * cx * s, 0, cfg.zS + ahead * len, heading, pos, tmpVec())
    place.y = Math.max(place.y, engine.terrainH(place.x, place.z)) + up * len
    reachFoot(pose.legs[leg], place, weight)
  }
}

/** Lowers its head and thrusts. */
function butt(pose: QuadPose, weight: number, { t, run }: AttackRecord): void {
  const lowered = plateau(t, 0, 0.35, 0.7, 1.1) * weight
  const thrust = plateau(t, 0.35, 0.55, 0.6, 1)
  easeField(pose, 'headPitch', 0.7, lowered)
  easeField(pose, 'headRaise', -0.12, lowered)
  easeField(pose, 'dropF', 0.2, lowered * (1 - run))
  easeField(pose, 'fwd', 0.3, thrust * weight)
  easeField(pose, 'neckReach', 0.08, thrust * weight)
  easeField(pose, 'fwd', -0.08, lowered * (1 - thrust) * (1 - run))
}

/** Rears up and strikes with its front feet. */
function rear(pose: QuadPose, weight: number, { t }: AttackRecord): void {
  const reared = plateau(t, 0.1, 0.7, 1.2, 1.75) * weight
  const struck = plateau(t, 0.7, 1.05, 1.15, 1.65)
  easeField(pose, 'dropF', -1.4, reared)
  easeField(pose, 'dropH', 0.25, reared)
  easeField(pose, 'legGait', 0, reared)
  easeField(pose, 'gaitW', 0, reared)
  easeLegs(pose, 'tuck', 1, 0, reared)
  for (let leg = 0; leg < 2; leg++) pose.legs[leg].extend = lerp(0.1, 1, struck)
  easeField(pose, 'headRaise', 0.1, reared)
}

/** Leans on its front feet and kicks with both hind feet. */
function kickBack(pose: QuadPose, weight: number, { t, tune }: AttackRecord, engine: QuadrupedEngine): void {
  const { cfg, heading, pos } = engine
  const { kickReach: [behind, above] = [1, 0.45] } = tune
  const loaded = plateau(t, 0.15, 0.4, 0.6, 1.1) * weight
  const kicked = plateau(t, 0.35, 0.5, 0.6, 0.9) * weight
  easeField(pose, 'dropF', 0.15, loaded)
  easeField(pose, 'dropH', -0.25, loaded)
  easeField(pose, 'headPitch', 0.4, loaded)
  for (let leg = 2; leg < 4; leg++) {
    const { s, cx, len } = cfg.legs[leg]
    const place = engine.bodyToWorld(cx * s, 0, cfg.zH - behind * len, heading, pos, tmpVec())
    place.y = engine.terrainH(place.x, place.z) + above * len
    reachFoot(pose.legs[leg], place, kicked)
  }
  easeField(pose, 'legGait', 0.4, loaded)
}
