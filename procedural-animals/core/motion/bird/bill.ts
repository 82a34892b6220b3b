import type { Vector3 } from 'three'
import { lerp } from '../../scalar.ts'
import { tmpVec } from '../scratch.ts'
import { forward } from '../surroundings.ts'
import type { BirdPose } from './pose.ts'
import type { BirdEngine } from './state.ts'

/** Where food lies, `reach` leg lengths ahead of the feet: on the ground, on the water or on the perch. */
export function groundAhead(
  { cfg, legs, heading, perch, terrainH, water }: BirdEngine,
  reach: number,
  out: Vector3,
  onWater = false,
): Vector3 {
  out.copy(legs[0].plant).lerp(legs[1].plant, 0.5)
  out.addScaledVector(forward(heading, tmpVec()), reach * cfg.legLen)
  out.y = perch ? perch.top + 0.02 * cfg.s : terrainH(out.x, out.z)
  if (onWater && !perch) out.y = Math.max(out.y, water(out.x, out.z) ?? -Infinity)
  return out
}

/** Where the occiput is when the bill's tip is at `point`, with the head lowered and turned by these angles. */
export function headForBill(
  { cfg, heading }: BirdEngine,
  point: Vector3,
  pitch: number,
  yaw: number,
  out: Vector3,
): Vector3 {
  const { x, y, z } = cfg.billLocal
  const up = y * Math.cos(pitch) - z * Math.sin(pitch)
  const ahead = y * Math.sin(pitch) + z * Math.cos(pitch)
  const sin = Math.sin(heading + yaw)
  const cos = Math.cos(heading + yaw)
  return out.set(point.x - sin * ahead - cos * x, point.y - up, point.z - cos * ahead + sin * x)
}

/** Moves the head to a place. Actions that want it elsewhere share by their weights. */
export function reachHead(pose: BirdPose, place: Vector3, weight: number): void {
  pose.headPos.lerp(place, weight / Math.max(0.001, pose.headW + weight))
}

export interface Bow {
  /** Of the body: below 0 its front is lowered. */
  pitch: number
  drop: number
  reach: number
}

const DEEPEST: Readonly<Bow> = { pitch: -0.95, drop: 1, reach: 0.7 }

/** How far the body must bow for its bill to reach the ground; `raised` metres above it is enough. */
export function bowToGround(
  engine: BirdEngine,
  asked: Readonly<Bow>,
  billPitch: number,
  out: Bow,
  raised = 0,
  onWater = false,
): Bow {
  const { cfg } = engine
  const longest = 0.95 * Math.min(cfg.neckArc, 1.08 * cfg.neckChord0)
  const pitch = Math.min(asked.pitch, 0)
  // It bends its legs, tips forward and takes what is nearer, each no farther than the others.
  for (let bowed = 0; bowed <= 1; bowed += 1 / 32) {
    out.pitch = lerp(pitch, Math.min(pitch, DEEPEST.pitch), bowed)
    out.drop = lerp(asked.drop, Math.max(asked.drop, DEEPEST.drop), bowed)
    out.reach = lerp(asked.reach, Math.min(asked.reach, DEEPEST.reach), bowed)
    if (neckNeeded(engine, out, billPitch, raised, onWater) <= longest) break
  }
  return out
}

/** From the neck's base to the head of a bird that bows like this. */
function neckNeeded(
  engine: BirdEngine,
  { pitch, drop, reach }: Bow,
  billPitch: number,
  raised: number,
  onWater: boolean,
): number {
  const { cfg, pos, heading, terrainH } = engine
  const food = groundAhead(engine, reach, tmpVec(), onWater)
  const head = headForBill(engine, food, billPitch, 0, tmpVec())
  head.y += raised
  const { x, y, z } = cfg.neckBaseLocal
  const up = y * Math.cos(pitch) + z * Math.sin(pitch)
  const ahead = z * Math.cos(pitch) - y * Math.sin(pitch)
  const sin = Math.sin(heading)
  const cos = Math.cos(heading)
  const hips = terrainH(pos.x, pos.z) + cfg.pivotY - drop * (cfg.pivotY - engine.sitHeight)
  const base = tmpVec(pos.x + cos * x + sin * ahead, hips + up, pos.z - sin * x + cos * ahead)
  return base.distanceTo(head)
}
