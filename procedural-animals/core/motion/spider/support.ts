import { Quaternion, Vector3 } from 'three'
import { abdomenBase } from './abdomen.ts'
import { toWorld } from './chain.ts'
import type { SpiderEngine } from './state.ts'

const point = new Vector3()
const base = new Vector3()
const turn = new Quaternion()

/** How deep the body or its hips would be in the ground, before it is lifted; 0 when they aren't. */
export function surfaceInGround(engine: SpiderEngine): number {
  const { body, terrainH, cfg, lifted } = engine
  const margin = 0.0001 * cfg.size
  let deepest = 0
  for (const place of body.surface.prosoma) {
    toWorld(engine, place, point)
    deepest = Math.max(deepest, terrainH(point.x, point.z) + margin - point.y)
  }
  abdomenBase(engine, base)
  turn.multiplyQuaternions(engine.turn, engine.abdomenTurn)
  for (const place of body.surface.abdomen) {
    point.copy(place).applyQuaternion(turn).add(base)
    deepest = Math.max(deepest, terrainH(point.x, point.z) + margin - point.y)
  }
  for (const { joints, def } of engine.legs) {
    for (let joint = 1; joint <= 2; joint++) {
      const { x, y, z } = joints[joint]
      deepest = Math.max(deepest, terrainH(x, z) + 2.2 * def.clawHeight - (y - lifted))
    }
  }
  return deepest
}

/** Of the legs' joints from the femur's on: how many claws' heights they keep above the ground. */
const KEEPS = [2.2, 5, 5, 5, 5, 1.6]
const depths = new Float64Array(8 * KEEPS.length)

/** How deep curled legs are in the ground without `lift`, smoothed over all that touch it. */
export function legsInGround({ legs, terrainH, cfg }: SpiderEngine, weight: number, lift: number): number {
  const softness = 0.00006 * cfg.size
  let deepest = -Infinity
  for (let leg = 0; leg < 8; leg++) {
    const { joints, def } = legs[leg]
    for (let at = 0; at < KEEPS.length; at++) {
      const { x, y, z } = joints[at + 2]
      const depth = terrainH(x, z) + KEEPS[at] * def.clawHeight - (y - lift)
      depths[leg * KEEPS.length + at] = depth
      deepest = Math.max(deepest, depth)
    }
  }
  if (deepest < -8 * softness) return 0
  let sum = 0
  for (const depth of depths) sum += Math.exp((depth - deepest) / softness)
  const smooth = deepest + softness * Math.log(sum)
  return weight * (smooth > 8 * softness ? smooth : softness * Math.log1p(Math.exp(smooth / softness)))
}
