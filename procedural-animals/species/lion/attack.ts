import { Vector3 } from 'three'
import { easeField, easeLegField } from '../../core/motion/ease-pose.ts'
import { GRAVITY, plateau } from '../../core/motion/easing.ts'
import { levelDistance, speedUp } from '../../core/motion/quadruped/actions/jump.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { bearingTo, directionTo, mouthPoint } from '../../kit/behaviour.ts'
import { lionOf } from './state.ts'

interface Hunt extends QuadOneShot {
  phase: 'stalk' | 'charge' | 'air' | 'grab'
  /** When the phase began. */
  since: number
  target: Vector3 | null
  /** How much it attacks out of a run, 0 to 1. */
  run: number
  /** Metres per second. */
  stalkSpeed: number
  chargeSpeed: number
  landSpeed: number
  /** Seconds that its leap takes. */
  flight: number
  hit: boolean
}

/** Metres at size 1. */
const LEAP_HEIGHT = 0.32
const LONGEST_FLIGHT_S = 3

/** It stalks, charges, leaps and seizes with claws and teeth. */
export const attack: QuadOneShotDefinition<Hunt> = {
  fade: 0.25,
  airborne: true,
  start(record, { engine }) {
    const { cfg, speed } = engine
    const { target } = record.opts
    record.run = smoothstep(1.5, 4, speed / cfg.sk)
    record.target = target ? new Vector3().copy(target) : null
    record.stalkSpeed = 0.45 * cfg.sq
    record.chargeSpeed = Math.max(speed, 8.5 * cfg.sq)
    record.landSpeed = 0
    record.flight = 0.5
    record.hit = false
    enter(record, record.run > 0.5 ? 'charge' : 'stalk')
  },
  update(record, _dt, { engine }) {
    const { phase, target, stalkSpeed, chargeSpeed, landSpeed } = record
    const t = record.t - record.since
    if (target && (phase === 'stalk' || phase === 'charge')) engine.wantHeading = bearingTo(engine, target)
    switch (phase) {
      case 'stalk':
        engine.wantSpeed = stalkSpeed * (1 - 0.5 * smoothstep(1.2, 1.7, t))
        if (t >= 1.7) enter(record, 'charge')
        return false
      case 'charge':
        engine.wantSpeed = chargeSpeed
        if (isInReach(record, engine, t)) leap(record, engine)
        return false
      case 'air':
        if (t > LONGEST_FLIGHT_S) engine.touchDown()
        return false
      case 'grab':
        engine.speedOverride = t < 0.8 ? landSpeed * Math.exp(-t / 0.14) : null
        if (!record.hit && t > 0.25) {
          record.hit = true
          engine.emit('attackHit', {
            position: mouthPoint(engine),
            direction: directionTo(engine, target),
            style: 'pounce',
          })
        }
        return t >= 1.2
    }
  },
  onLand(record, { engine }) {
    if (record.phase !== 'air') return
    enter(record, 'grab')
    record.landSpeed = engine.speed
    lionOf(engine).brakes = true
  },
  apply(pose, weight, record, { engine }) {
    const { phase, target, run } = record
    const t = record.t - record.since
    if (target) {
      pose.look = target
      easeField(pose, 'lookW', 1, weight)
    }
    easeField(pose, 'earTwitch', 0, weight)
    if (phase === 'stalk') crouch(pose, smoothstep(0, 0.6, t) * weight, target)
    else if (phase === 'charge') {
      const runs = weight * smoothstep(0, 0.4, t + run)
      easeField(pose, 'headRaise', -0.06, runs)
      easeField(pose, 'earFlat', 0.45, runs)
      easeField(pose, 'tailLift', 0.25, runs)
      crouch(pose, (1 - smoothstep(0, 0.5, t)) * (1 - run) * weight, target)
    } else if (phase === 'air') fly(pose, weight, record, engine, t)
    else seize(pose, weight, engine, t)
  },
}

function enter(record: Hunt, phase: Hunt['phase']): void {
  record.phase = phase
  record.since = record.t
}

function isInReach({ target, chargeSpeed }: Hunt, engine: QuadrupedEngine, t: number): boolean {
  const { speed, cfg } = engine
  if (!target) return (t >= 1.1 && speed > 0.9 * chargeSpeed) || t > 1.7
  return (t > 0.35 && levelDistance(engine, target) < 0.55 * speed + 0.8 * cfg.legLen) || t > 3
}

function leap(record: Hunt, engine: QuadrupedEngine): void {
  const up = speedUp(LEAP_HEIGHT * engine.cfg.s)
  record.flight = (2 * up) / GRAVITY
  enter(record, 'air')
  engine.takeOff(up, engine.speed)
}

function crouch(pose: QuadPose, weight: number, target: Vector3 | null): void {
  easeField(pose, 'dropF', 0.4, weight)
  easeField(pose, 'dropH', 0.38, weight)
  easeField(pose, 'headRaise', -0.1, weight)
  easeField(pose, 'headPitch', -0.08, weight)
  easeField(pose, 'neckReach', 0.03, weight)
  easeField(pose, 'earFlat', -0.15, weight)
  easeField(pose, 'tailLift', -0.25, weight)
  easeField(pose, 'tailStiff', 1.3, weight)
  if (!target) easeField(pose, 'lookW', 0, weight)
}

/** Claws first, with the hind legs stretched behind. */
function fly(
  pose: QuadPose,
  weight: number,
  { flight, run }: Hunt,
  engine: QuadrupedEngine,
  t: number,
): void {
  const flown = clamp(t / flight, 0, 1)
  const off = smoothstep(0, 0.12, t) * weight
  easeField(pose, 'headRaise', -0.06, weight)
  easeField(pose, 'tailLift', 0.25, weight)
  easeField(pose, 'gaitW', 0, off)
  easeField(pose, 'legGait', 0, off)
  for (let leg = 2; leg < 4; leg++) {
    easeLegField(pose, leg, 'tuck', 1, off)
    easeLegField(pose, leg, 'extend', 1 - smoothstep(0, 0.4, flown), off)
  }
  reachOut(pose, engine, 0.58, lerp(0.28, 0.18, flown), off)
  const poised = smoothstep(0, 0.2, t) * weight
  easeField(pose, 'pitch', lerp(0.18, -0.12, flown), poised)
  easeField(pose, 'jaw', 0.55, weight * smoothstep(0.2, 0.7, flown))
  easeField(pose, 'jawOmega', 20, weight)
  easeField(pose, 'earFlat', 0.7, weight)
  easeField(pose, 'tailLift', 0.35, lerp(weight, poised, 0.5 * (1 - run)))
  easeField(pose, 'headRaise', 0.02, poised)
  easeField(pose, 'headPitch', -0.15, poised)
}

/** Holds on with both paws, bites and drags its prey down. */
function seize(pose: QuadPose, weight: number, engine: QuadrupedEngine, t: number): void {
  const landing = 1 - smoothstep(0, 0.3, t)
  const letsGo = 1 - smoothstep(0.5, 1.2, t)
  const holds = Math.max(landing, smoothstep(0, 0.25, t)) * letsGo * weight
  const height = lerp(0.18, 0.13, smoothstep(0, 0.35, t))
  reachOut(pose, engine, lerp(0.58, 0.48, 1 - landing), height, holds)
  for (let leg = 2; leg < 4; leg++) {
    easeLegField(pose, leg, 'tuck', 1, landing * weight)
    easeLegField(pose, leg, 'extend', 0.8 * smoothstep(0, 0.3, t), landing * weight)
  }
  easeField(pose, 'legGait', 0, holds)
  easeField(pose, 'gaitW', 0, holds)
  easeField(pose, 'pitch', -0.12, holds)
  easeField(pose, 'headRaise', 0.02, weight * landing)
  easeField(pose, 'headPitch', -0.15, weight * landing)
  easeField(pose, 'tailLift', 0.35, weight * landing)
  const drags = weight * smoothstep(0, 0.35, t) * letsGo
  easeField(pose, 'dropH', 0.3, drags)
  easeField(pose, 'dropF', -0.15, drags)
  easeField(pose, 'headRaise', 0.07, drags)
  easeField(pose, 'neckReach', 0.065, drags)
  easeField(pose, 'headPitch', -0.22, drags)
  const bites = plateau(t, 0.15, 0.3, 0.6, 0.9)
  easeField(pose, 'jaw', lerp(0.6, 0.22, bites), holds)
  easeField(pose, 'jawOmega', 25, holds)
  easeField(pose, 'earFlat', 0.7, holds)
  easeField(pose, 'eyelid', 0.3 * bites, holds)
  easeField(pose, 'tailLift', 0.3, holds)
}

/** Both forepaws, leg lengths before the shoulders and above the ground. */
function reachOut(pose: QuadPose, engine: QuadrupedEngine, ahead: number, up: number, weight: number): void {
  const { cfg, heading, pos } = engine
  for (let leg = 0; leg < 2; leg++) {
    const { s, cx, len } = cfg.legs[leg]
    const place = engine.bodyToWorld(1.3 * cx * s, 0, cfg.zS + ahead * len, heading, pos, tmpVec())
    place.y = Math.max(place.y, engine.terrainH(place.x, place.z)) + up * len
    reachFoot(pose.legs[leg], place, weight)
  }
}
