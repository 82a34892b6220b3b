import { easeField, easeLegs } from '../../core/motion/ease-pose.ts'
import { plateau } from '../../core/motion/easing.ts'
import type { QuadHooks, QuadLayer, QuadPosture } from '../../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { howlAtTimes } from './howling.ts'
import { wolfOf, type WolfState } from './state.ts'
import { steerToTarget } from './steering.ts'

function update(pose: QuadPose, dt: number, layer: QuadLayer): void {
  const { engine, postures } = layer
  const wolf = wolfOf(engine)
  steerToTarget(engine, wolf)
  const hackles = showMood(pose, layer)
  wolf.actions.fold = undefined
  for (const posture of postures) holdPosture(pose, posture, engine, wolf)
  if (engine.input.look && hackles < 0.01) easeField(pose, 'earFlat', -0.18, clamp(pose.lookW, 0, 1))
  howlAtTimes(pose, dt, layer, wolf)
  pose.furRaise = Math.max(pose.furRaise, hackles)
}

/** It snarls as it attacks and cringes when hurt; returns how far its hackles rise. */
function showMood(pose: QuadPose, { oneshots }: QuadLayer): number {
  let hackles = 0
  for (const { name, t, w } of oneshots) {
    const weight = smoothstep(0, 1, w)
    if (name === 'attack') {
      hackles = Math.max(hackles, weight * (0.5 + 0.5 * smoothstep(0, 0.2, t)))
      easeField(pose, 'tailLift', 0.75, weight)
      easeField(pose, 'tailStiff', 1.8, weight)
      const snarl = plateau(t, 0, 0.12, 0.22, 0.3) * weight
      pose.jaw = Math.max(pose.jaw, 0.3 * snarl)
      easeField(pose, 'headRaise', -0.035, snarl)
    } else if (name === 'hit') {
      const hurt = weight * (1 - 0.6 * smoothstep(0.45, 0.75, t))
      easeField(pose, 'tailLift', -0.8, hurt)
      easeField(pose, 'tailStiff', 1.6, hurt)
      easeField(pose, 'tailIdle', 0, hurt)
    }
  }
  return hackles
}

function holdPosture(pose: QuadPose, posture: QuadPosture, engine: QuadrupedEngine, wolf: WolfState): void {
  const { name, t, w, side, tune } = posture
  const weight = smoothstep(0, 1, w)
  if (name === 'death') {
    const still = weight * smoothstep(0.3, 1, t)
    easeField(pose, 'earFlat', 1.15, still)
    easeField(pose, 'earTwitch', 0, still)
    easeField(pose, 'headRoll', 0.8 * side, still)
    pose.headPos.y += 0.05 * engine.cfg.s * still
  } else if (name === 'lie') {
    const settled = weight * smoothstep(0.6, 1.8, t)
    easeField(pose, 'roll', 0.1 * side, settled)
    easeLegs(pose, 'side', 0, 0.5, settled)
  } else if (name === 'sleep' && (tune as { style?: string }).style !== 'lateral') {
    curlUp(pose, side, weight * smoothstep(1.2, 3.2, t), engine)
    drawInForepaws(engine, wolf, weight * smoothstep(2.6, 4.4, t))
  }
}

/** Nose beside the shoulder, tail around the feet. */
function curlUp(pose: QuadPose, side: number, weight: number, { cfg, fr, terrainH }: QuadrupedEngine): void {
  easeField(pose, 'roll', 0.45 * side, weight)
  easeField(pose, 'bend', 2.2 * side, weight)
  easeLegs(pose, 'side', 0, 0.35, weight)
  easeLegs(pose, 'spread', 0, 0, weight)
  easeField(pose, 'headYaw', 2.3 * side, weight)
  const ahead = tmpVec(0, 0, 1).applyQuaternion(fr.qCh)
  ahead.y = 0
  ahead.normalize()
  const place = tmpVec()
    .copy(fr.shC)
    .addScaledVector(ahead, 0.05 * cfg.k)
  place.x += ahead.z * 0.2 * cfg.k * side
  place.z -= ahead.x * 0.2 * cfg.k * side
  place.y = terrainH(place.x, place.z) + 0.1 * cfg.k
  pose.headPos.lerp(place, weight)
  easeField(pose, 'tailCurl', -0.5 * side, weight)
  easeField(pose, 'tailSide', 3.4 * side, weight)
  easeField(pose, 'tailStiff', 0.7, weight)
}

function drawInForepaws({ cfg, legs }: QuadrupedEngine, { actions, fold }: WolfState, weight: number): void {
  const { def } = legs[0]
  if (weight <= 0.001 || !def.front) return
  fold.z = (0.5 * def.Lr + def.Lmc - 0.25 * weight * cfg.k) / def.len
  actions.fold = { front: fold }
  cfg.actions = actions
}

export const hooks: QuadHooks = { update }
