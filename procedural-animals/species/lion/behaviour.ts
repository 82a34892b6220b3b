import { easeField } from '../../core/motion/ease-pose.ts'
import { angleDelta, plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadOneShot, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { AXIS_X, tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { actions } from './actions.ts'
import { poseFace } from './face.ts'
import { flickTail, isActing, restByItself } from './resting.ts'
import { lionOf } from './state.ts'
import type { LionParams } from './variation.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures, oneshots } = layer
  const { input } = engine
  const hunting = attackPhase(oneshots)
  const lion = lionOf(engine)
  if (lion.brakes && hunting !== 'grab') {
    lion.brakes = false
    engine.speedOverride = null
  }
  for (const posture of postures) {
    if (posture.name === 'death' || posture.name === 'sleep') lieOnSide(pose, engine, posture)
    if (posture.target <= 0) freeLegs(pose, posture)
  }
  leanIntoTurns(pose, engine)
  nodWalking(pose, engine)
  for (const { name, t, w } of oneshots) if (name === 'drink' && w > 0) lap(pose, engine, t, w)
  flickTail(layer, hunting === 'stalk', dt)
  if (hunting === 'stalk') pose.tailIdle = Math.max(pose.tailIdle, 1)
  if (input.roar) {
    input.roar = false
    if (!isActing(layer)) void layer.play('roar')
  }
  restByItself(layer, dt)
}

function attackPhase(oneshots: readonly QuadOneShot[]): string | undefined {
  for (const { name, stopping, phase } of oneshots) if (name === 'attack' && !stopping) return phase
  return undefined
}

/** On its side the head rests on the mane, and the tail curls along the ground. */
function lieOnSide(pose: QuadPose, engine: QuadrupedEngine, { name, t, w }: QuadPosture): void {
  const { cfg, fr } = engine
  const { mane, juv } = engine.params as LionParams
  const dead = name === 'death'
  const weight = smoothstep(0, 1, w)
  const down = weight * (dead ? smoothstep(0.3, 0.9, t) : smoothstep(0.8, 2, t))
  const headHeight = (0.2 + 0.15 * mane) * (juv ? 1.35 : 1) * cfg.s
  pose.headPos.y += Math.max(0, headHeight - (dead ? 0.092 : 0.085) * cfg.k) * down
  pose.headRoll *= 1 - 0.4 * down
  if (dead) {
    easeField(pose, 'jaw', 0.02, down)
    pose.headRoll *= 1 - 0.15 * down
  }
  const across = tmpVec().copy(AXIS_X).applyQuaternion(fr.qPel).y
  const onSide = down * smoothstep(0.35, 0.75, Math.abs(across))
  pose.tailSide *= 1 - onSide
  easeField(pose, 'tailCurl', across < 0 ? 1.6 : -1.6, onSide)
  easeField(pose, 'tailGround', dead ? 1 : 0.5, onSide)
  easeField(pose, 'tailIdle', 0, onSide)
  const settled = dead ? smoothstep(0.3, 0.8, t) : smoothstep(0.8, 2.2, t)
  pose.lift += ((Math.max(0, 0.13 * mane - 0.01) + 0.016) / cfg.unit) * settled * weight
}

/** They push it up again as it rises. */
function freeLegs(pose: QuadPose, { w }: QuadPosture): void {
  const held = smoothstep(0.4, 0.8, w)
  for (const leg of pose.legs) {
    leg.side *= held
    leg.spread *= held
  }
}

/** At speed the head stays level and turns less than the body. */
function leanIntoTurns(pose: QuadPose, engine: QuadrupedEngine): void {
  const { input, yawRate, heading, wantHeading, speed, cfg, bank } = engine
  if (input.follow) return
  const turn = clamp(0.22 * yawRate + 0.5 * angleDelta(heading, wantHeading), -0.5, 0.5)
  pose.headYaw -= 0.8 * turn * smoothstep(2.5, 7, speed / cfg.sq) * pose.gaitW
  pose.headRoll += 0.8 * bank.x * pose.gaitW
}

/** Twice in a stride the head sinks. */
function nodWalking(pose: QuadPose, { speed, cfg, phase }: QuadrupedEngine): void {
  const walks = plateau(speed / cfg.sq, 0.15, 0.6, 1.8, 2.6) * pose.gaitW
  if (walks <= 0.01) return
  const nod = 0.5 + 0.5 * Math.cos(2 * TAU * (phase - 0.33))
  pose.headRaise -= 0.014 * nod * walks
  pose.headPitch += 0.04 * nod * walks
}

/** It drinks with its head over its mane. */
function lap(pose: QuadPose, { params, cfg }: QuadrupedEngine, t: number, w: number): void {
  const weight = smoothstep(0, 1, w)
  pose.headPos.y += (0.06 * (params as LionParams).mane + 0.045) * cfg.s * weight * pose.headW
  const laps = Math.max(0, Math.sin(TAU * 1.8 * t))
  easeField(pose, 'jaw', 0.06 + 0.12 * laps * laps, weight)
  easeField(pose, 'earFlat', 0.15, weight)
}

function pose(engine: QuadrupedEngine, dt: number): void {
  if (engine.lod < 2) poseFace(engine, dt)
}

export const hooks: QuadHooks = { update, pose, actions }
