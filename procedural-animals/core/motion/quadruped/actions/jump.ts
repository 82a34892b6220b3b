import { clamp, lerp, smoothstep } from '../../../scalar.ts'
import { easeField, easeLegs } from '../../ease-pose.ts'
import { GRAVITY } from '../../easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../hooks.ts'
import type { QuadPose } from '../pose.ts'
import type { QuadrupedEngine } from '../state.ts'
import type { QuadActionTunings } from '../table.ts'

export interface JumpRecord extends QuadOneShot {
  tune: NonNullable<QuadActionTunings['jump']>
  phase: 'crouch' | 'push' | 'air' | 'land'
  /** How much it jumps out of a run, 0 to 1. */
  run: number
  /** Seconds of crouching and of pushing off. */
  tc: number
  tp: number
  /** Speeds at the start, and up and ahead at take-off. */
  v0: number
  vy: number
  vh: number
  /** When it left the ground, and came back. */
  tAir: number
  tLand: number
  /** The body's pitch in the air, which the landing levels out, and how far the legs were stretched. */
  pitchAir: number
  extendAir: number
}

/** Speed upward that leads to this height. */
export const speedUp = (height: number): number => Math.sqrt(2 * GRAVITY * height)

export const levelDistance = (
  { pos }: QuadrupedEngine,
  { x, z }: { readonly x: number; readonly z: number },
): number => Math.hypot(x - pos.x, z - pos.z)

/** Brings an animal down that no ground has stopped. */
export const LONGEST_FLIGHT_S = 4

export const jump: QuadOneShotDefinition<JumpRecord> = {
  start(rec, { engine }) {
    const { cfg, speed } = engine
    const { tune, opts } = rec
    const run = smoothstep(1.5, 5, speed / cfg.sk)
    let distance = (tune.distance ?? 2.5 * cfg.unit) * cfg.s
    rec.vy = speedUp((tune.height ?? 0.6 * cfg.unit) * cfg.s * lerp(1, 0.7, run))
    let flight = (2 * rec.vy) / GRAVITY
    if (opts.target) {
      distance = clamp(levelDistance(engine, opts.target), 0.3 * cfg.k, 2 * distance)
      if (speed * flight > distance) {
        flight = Math.max(Math.sqrt(0.35) * flight, distance / speed)
        rec.vy = (GRAVITY / 2) * flight
      }
    }
    rec.run = run
    rec.vh = Math.max(speed, distance / flight)
    rec.v0 = speed
    rec.tc = lerp(0.3, 0.1, run) * cfg.sk
    rec.tp = lerp(0.14, 0.08, run) * cfg.sk
    rec.phase = 'crouch'
    rec.dur = Infinity
  },

  update(rec, _dt, { engine }) {
    const { t, tc, tp, v0, vy, vh } = rec
    if (rec.phase === 'crouch' && t >= tc) rec.phase = 'push'
    if (rec.phase === 'push') {
      const pushed = (t - tc) / tp
      engine.speedOverride = lerp(v0, vh, smoothstep(0, 1, pushed))
      if (pushed >= 1) {
        engine.speedOverride = null
        rec.phase = 'air'
        rec.tAir = t
        engine.takeOff(vy, vh)
      }
    } else if (rec.phase === 'air' && t - rec.tAir > LONGEST_FLIGHT_S) engine.touchDown()
    return rec.phase === 'land' && t - rec.tLand >= LANDING_S
  },

  onLand(rec) {
    rec.phase = 'land'
    rec.tLand = rec.t
  },

  // Its phases fade by themselves: a weight of its own would leave the legs hanging at take-off.
  apply(pose, _weight, rec) {
    if (rec.phase === 'air') stretch(pose, rec)
    else if (rec.phase === 'land') land(pose, rec)
    else crouch(pose, rec)
  },
}

const LANDING_S = 0.45

function crouch(pose: QuadPose, { t, tc, tp, run, phase }: JumpRecord): void {
  const weight = smoothstep(0, tc, t) * (1 - 0.6 * run)
  const pushing = phase === 'push' ? smoothstep(0, 1, (t - tc) / tp) : 0
  easeField(pose, 'dropF', lerp(0.35, -0.1, pushing), weight)
  easeField(pose, 'dropH', lerp(0.45, -0.12, pushing), weight)
  easeField(pose, 'pitch', lerp(-0.05, 0.12, pushing), weight)
  easeField(pose, 'bodyOmega', lerp(1, 2.2, pushing), weight)
  if (phase === 'push') {
    const standing = weight * (1 - smoothstep(0, 0.3, run))
    easeField(pose, 'legGait', 0, standing)
    easeField(pose, 'holdFeet', 1, standing)
  }
  easeField(pose, 'earFlat', 0.3, weight)
}

/** Draws its legs up, then reaches for the ground. */
function stretch(pose: QuadPose, rec: JumpRecord): void {
  const { t, tAir, vy, run } = rec
  const flown = clamp(((t - tAir) * GRAVITY) / (2 * vy), 0, 1)
  const weight = smoothstep(0, 0.12, t - tAir)
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'legGait', 0, Math.max(weight, (1 - 0.6 * run) * (1 - smoothstep(0, 0.3, run))))
  easeLegs(pose, 'tuck', 1, 1, weight)
  rec.extendAir = 1 - 0.9 * smoothstep(0, 0.25, flown) + 0.7 * smoothstep(0.65, 1, flown)
  for (const leg of pose.legs) leg.extend = rec.extendAir
  const arc = lerp(0.22, -0.18, smoothstep(0.1, 0.95, flown)) * (1 - 0.5 * run)
  rec.pitchAir = lerp(0.12 * (1 - 0.6 * run), arc, smoothstep(0, 0.2, flown))
  pose.pitch = rec.pitchAir
  pose.tailLift = 0.25
  pose.headPitch = lerp(-0.1, 0.15, flown)
}

function land(pose: QuadPose, { t, tLand, tune, pitchAir, extendAir }: JumpRecord): void {
  const { land: [chest, pelvis] = [0.3, 0.25] } = tune
  const landed = (t - tLand) / LANDING_S
  const dip = Math.sin(Math.PI * Math.min(1, 1.6 * landed)) * (1 - landed)
  easeField(pose, 'dropF', chest, dip)
  easeField(pose, 'dropH', pelvis, dip)
  const inAir = 1 - smoothstep(0, 0.35, landed)
  easeLegs(pose, 'tuck', 1, 1, inAir)
  // Uphill the ground comes before the legs are ready.
  const extend = lerp(extendAir, 0.8, smoothstep(0, 0.2, landed))
  for (const leg of pose.legs) leg.extend = lerp(leg.extend, extend, inAir)
  easeField(pose, 'legGait', 0, inAir)
  easeField(pose, 'gaitW', 0, inAir)
  pose.pitch = pitchAir * (1 - smoothstep(0, 0.6, landed))
}
