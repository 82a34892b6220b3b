/*
 * Moves the nose, whiskers and ears in each frame. One sniffing phase drives both nose and
 * whiskers, so they keep a common rhythm; the ears turn on their own. Whiskers near the ground are
 * first swept back, then lifted, and shortened only as a last resort. The springs and phases live
 * in the rat's state, and other code sets the wanted rates and strengths they follow.
 */
import { Vector3 } from 'three'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuatAxisAngle, tmpVec } from '../../core/motion/scratch.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, turnBone, twitchSnout } from '../../kit/behaviour.ts'
import {
  bendWhiskers,
  fanWhiskers,
  groundMargin,
  placeWhiskers,
  stepAbove0,
  whiskerClearance,
  whiskerPose,
  type WhiskerPose,
} from '../../kit/whisker-sweep.ts'
import { ratOf } from './state.ts'

export function poseSniffing(engine: QuadrupedEngine, dt: number): void {
  const { sniff, whisk } = ratOf(engine)
  const awake = 1 - clamp(engine.P.eyelid, 0, 1)
  sniff.rate = approach(sniff.rate, sniff.wantedRate, dt, 1 / 8)
  sniff.strength = approach(sniff.strength, sniff.wantedStrength, dt, 1 / 8)
  whisk.strength = approach(whisk.strength, whisk.wantedStrength, dt, 1 / 8)
  // Adds up the phase step by step, so a change of rate alters the pace without a jump. At rate 7
  // a frame of 1/60 s adds about 0.73 radians.
  sniff.phase += dt * TAU * sniff.rate
  // Rises from 0 to 1 and falls back once in each cycle.
  const breath = 0.5 - 0.5 * Math.cos(sniff.phase)
  twitchSnout(engine, breath * sniff.strength * awake, { drawnIn: 0.0005, pitch: 0.1 })
  poseWhiskers(engine, breath, whisk.strength * awake, dt)
  poseEars(engine, awake, dt)
}

/**
 * Scratch for the scale, filled anew for each side to spare an allocation.
 */
const shortened = new Vector3()

/** They sweep as it sniffs, and bend where they touch the ground. */
function poseWhiskers(engine: QuadrupedEngine, breath: number, strength: number, dt: number): void {
  const { cfg, terrainH } = engine
  const { whisk, sniff } = ratOf(engine)
  for (const whiskers of whisk.sides) {
    const { side, fan, back, lift, points, length } = whiskers
    const pose = whiskerPose(engine, side)
    const { root } = pose
    // The two sides don't quite move alike.
    const stroke = strength * breath * (side === 1 ? 1 : 1 - 0.2 * Math.sin(0.13 * sniff.phase))
    // Taking off 0.35 lets the stroke swing both ways about the fan: at strength 0.6 from -0.21 to
    // 0.39 radians.
    fanWhiskers(pose, side, fan.step(whisk.fan, 22, dt) + stroke - 0.35 * strength)

    const margin = groundMargin(engine, whiskers, pose, { least: 0.003, perSpeed: 0.12, most: 0.02 }, dt)
    const nearGround = root.y - terrainH(root.x, root.z) < 0.07 * cfg.s + 2 * margin
    let sweep = 0
    let inGround = nearGround ? whiskerClearance(engine, whiskers, pose, 0, margin) : 0
    // Tries sweeps in steps until the whiskers clear the ground or the limit is reached, at most
    // seven times. A negative clearance means they are still in it.
    while (inGround < 0 && sweep < SWEEP_MOST) {
      sweep = Math.min(SWEEP_MOST, sweep + SWEEP_STEP)
      inGround = whiskerClearance(engine, whiskers, pose, sweep, margin)
    }
    stepAbove0(back, sweep, 40, dt)
    // Lifts for whatever depth the sweep couldn't clear, and by 0 when it did. The clamp also
    // keeps asin within its domain.
    stepAbove0(lift, 1.3 * Math.asin(clamp(-inGround / (0.035 * cfg.s), 0, 1)), 40, dt)
    bendWhiskers(pose, whiskers)

    // Uses the pose after bending, so it must follow bendWhiskers. The smaller margin leaves
    // shortening for what bending hasn't solved.
    const free = nearGround ? freeLength(engine, points, pose, 0.6 * margin) : 1
    // At once where they would stick in the ground.
    if (length.step(free, 40, dt) > free) {
      length.x = free
      // Drops any outward speed, or the spring would push back into the ground in the next frame.
      // Growing back is still eased.
      length.v = Math.min(0, length.v)
    }
    length.x = clamp(length.x, 0.15, 1)
    placeWhiskers(engine, side, pose, shortened.setScalar(length.x))
  }
}

const SWEEP_STEP = 0.2
const SWEEP_MOST = 1.4

/** The share of their length that stays above the ground. */
function freeLength(
  { terrainH }: QuadrupedEngine,
  points: readonly Vector3[],
  { root, rotation }: WhiskerPose,
  margin: number,
): number {
  let free = 1
  for (const point of points) {
    const { x, y, z } = tmpVec().copy(point).applyQuaternion(rotation).add(root)
    const ground = terrainH(x, z) + margin
    // With the root at 0.03, a point at -0.01 and ground at 0.002, 0.028 / 0.04 keeps 0.7 of the
    // length. Points level with the root or above it are passed over, as shortening wouldn't raise
    // them.
    if (y < ground && y < root.y - 1e-5) free = Math.min(free, Math.max(0, root.y - ground) / (root.y - y))
  }
  return clamp(free, 0.15, 1)
}

const LISTENING = { wait: [1, 3], rests: 0.4, range: 0.6 } as const

function poseEars(engine: QuadrupedEngine, awake: number, dt: number): void {
  const { rand, P, speed, cfg, bone } = engine
  const { ears } = ratOf(engine)
  // A product, so sleep, speed, flattened ears or a roll can each still the ears alone. At a speed
  // of 0.6 cfg.sq half the swivel is left.
  const listens =
    awake *
    (1 - smoothstep(0.2, 1, speed / cfg.sq)) *
    (1 - clamp(P.earFlat, 0, 1)) *
    (1 - smoothstep(0.25, 0.7, Math.abs(P.roll)))
  for (let at = 0; at < 2; at++) {
    const ear = at ? bone.earR : bone.earL
    if (!ear) continue
    const swivel = ears[at]
    swivel.listen(rand, at ? -1 : 1, LISTENING, dt)
    // Scales the target and not the listening itself, so the ear eases back to rest while its
    // timing runs on.
    const angle = swivel.step(swivel.target * listens, 14, dt)
    if (Math.abs(angle) >= 0.0001) turnBone(ear, tmpQuatAxisAngle(boneAxis(ear, 1), angle))
  }
}
