/*
 * Turns the body's acceleration and turning into a sprung swing of the abdomen, then corrects its
 * pitch against the terrain. The result goes into the engine's abdomenTurn and pedicelTurn, from
 * which abdomenBase finds the joint in the world. Turn, unturn and root must already be this
 * frame's, for heights are measured through them.
 */
import { Euler, Vector3 } from 'three'
import { clamp, smoothstep } from '../../scalar.ts'
import { toWorld } from './chain.ts'
import type { SpiderEngine } from './state.ts'

const pull = new Vector3()
const angles = new Euler()

/** It hangs a little, lags behind the body's turns and starts, and keeps off the ground. */
export function poseAbdomen(engine: SpiderEngine, moves: number, dt: number): void {
  const { accel, unturn, cfg, P, springs, yawRate, abdomenTurn, pedicelTurn } = engine
  const { lag, droop, stiffness } = cfg.abdomen
  pull.copy(accel).applyQuaternion(unturn)
  const hangs = -droop * (1 - moves) + P.abdPitch
  const swings = clamp(pull.y * 0.002, -0.1, 0.1) - clamp(pull.z * lag * 0.02, -0.2, 0.2)
  const aside = clamp(-pull.x * lag * 0.02, -0.25, 0.25) - 0.4 * lag * yawRate
  const pitch = springs.abdomenPitch.step(hangs + swings, stiffness, dt)
  const yaw = springs.abdomenYaw.step(clamp(aside, -0.3, 0.3), 0.8 * stiffness, dt)
  abdomenTurn.setFromEuler(angles.set(keepOffGround(engine, pitch), yaw, 0, 'YXZ'))
  // The stalk takes half the turn, so the bend is shared between its two ends.
  pedicelTurn.identity().slerp(abdomenTurn, 0.5)
}

/** The pitch with which it clears the ground, or sinks to it. */
function keepOffGround(engine: SpiderEngine, pitch: number): number {
  const { P, body } = engine
  const { lowest, abdomen } = body.surface
  // The dead let go: from 0.25 the correction fades, and from 0.6 there is none.
  const weight = 1 - smoothstep(0.25, 0.6, P.dead)
  if (!weight) return pitch
  let cleared = pitch
  const height = aboveGround(engine, lowest, pitch)
  const radius = Math.hypot(lowest.y, lowest.z)
  // Height over radius is about the angle still missing, and a tenth is added: 1 below the ground
  // at radius 10 adds 0.11. Resting the abdomen works the other way, by 0.35 at most.
  if (height < 0) cleared += Math.min(0.6, (-1.1 * height) / radius)
  else if (P.abdDown > 0.01) cleared -= P.abdDown * clamp(height / radius, 0, 0.35)

  let rise = 0
  for (const place of abdomen) {
    // More pitch lifts only what lies behind the joint, at negative z; places ahead of it would
    // sink.
    if (place === lowest || place.z > 0) continue
    const above = aboveGround(engine, place, cleared)
    if (above >= 0) continue
    const reach = Math.max(1e-6, Math.hypot(place.y, place.z))
    // The neediest place decides, since one turn lifts them all.
    rise = Math.max(rise, Math.min(0.6, (-1.1 * above) / reach))
  }
  return pitch + (cleared + rise - pitch) * weight
}

const point = new Vector3()

/** How high a place on the abdomen, pitched so, is above the ground. */
function aboveGround(engine: SpiderEngine, { x, y, z }: Vector3, pitch: number): number {
  const { body, terrainH, cfg } = engine
  const { pedB } = body.joints
  const sin = Math.sin(pitch)
  const cos = Math.cos(pitch)
  toWorld(engine, point.set(pedB.x + x, pedB.y + y * cos - z * sin, pedB.z + y * sin + z * cos), point)
  return point.y - terrainH(point.x, point.z) - 0.00025 * cfg.size
}

const way = new Vector3()

/** Where the abdomen hangs on its stalk, in the world. */
export function abdomenBase(engine: SpiderEngine, out: Vector3): Vector3 {
  const { pedA, pedB } = engine.body.joints
  way.subVectors(pedB, pedA).applyQuaternion(engine.pedicelTurn).applyQuaternion(engine.turn)
  return toWorld(engine, pedA, out).add(way)
}
