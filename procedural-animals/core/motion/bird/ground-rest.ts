import { Matrix4, Vector3 } from 'three'

import { smoothstep } from '../../scalar.ts'
import { ONE3, tmpQuat, tmpVec } from '../scratch.ts'
import { placeTrunk, type TrunkPose } from './body.ts'
import type { BirdConfig } from './config.ts'
import type { BirdEngine } from './state.ts'
import type { BodySupport } from './support.ts'

/** Height between the hips of a sitting bird. */
export function heightSitting({ pivotY, s, belly, legs }: BirdConfig, support: BodySupport | null): number {
  const toGround = support
    ? pivotY - support.minY + 0.002 * s
    : 1.05 * belly.hh + pivotY - belly.c.y + 0.003 * s
  const foldedLeg = 0.012 * s + 0.55 * 0.8 * (legs[0].L1 + legs[0].L2) + 0.003 * s
  return Math.max(toGround, foldedLeg)
}

/** Lifts a body that sits, lies or has just landed out of the ground, and lays a fallen one on it. */
export function restOnGround(engine: BirdEngine, trunk: TrunkPose): void {
  const { P, body, hY, support } = engine
  const landed = engine.touchTime >= 0 && engine.time - engine.touchTime < 0.8
  if (P.groundW < 0.01 && P.drop < 0.3 && !landed && engine.restPen <= 0) {
    engine.restPen = 0
    return
  }
  const depth = support.body ? skinDepth(engine, support.body) : bellyDepth(engine)
  engine.restPen = Math.max(0, depth)
  // Lowered farther than to sit, it lies on whichever side is down, which may be flatter than its belly.
  const lies = P.groundW * smoothstep(0.9, 1.1, P.drop)
  const lift = depth > 0 ? depth : depth * lies
  if (lift === 0) return
  body.y += lift
  placeTrunk(engine, trunk)
  if (lift < 0) return
  hY.x += lift
  hY.v = Math.max(0, hY.v)
}

const bodyFrame = new Matrix4()
const carried = new Matrix4()
const bone = new Matrix4()
const DEEPEST = 4
/** Of the deepest points: x, y, z and their depth. */
const deepest = new Float64Array(4 * DEEPEST)

/** The body's place in this pose. */
export const bodyMatrix = ({ body, qB }: BirdEngine, out: Matrix4): Matrix4 =>
  out.compose(body, qB, ONE3 as Vector3)

/** How deep the drawn body lies in the ground; below 0 it is above. */
function skinDepth(engine: BirdEngine, set: BodySupport): number {
  const { body, bones, sk, support, cfg, terrainH } = engine
  const skin = support.skin!
  // All but the trunk still lie as in the last pose: the body takes them along.
  bodyMatrix(engine, bodyFrame)
  if (support.posed) carried.copy(support.frame).invert().premultiply(bodyFrame)
  for (const at of set.bones) {
    const isTrunk = at === bones.pelvis || at === bones.chest
    const { matrixWorld } = sk.bones[at]
    skin.setBone(at, isTrunk || !support.posed ? matrixWorld : bone.multiplyMatrices(carried, matrixWorld))
  }

  const normal = engine.terrainN(body.x, body.z, tmpVec())
  const ground = terrainH(body.x, body.z)
  deepest.fill(-Infinity)
  const point = tmpVec()
  for (let at = 0; at < set.n; at++) {
    skin.skinPoint(set, at, point)
    const slope = (normal.x * (point.x - body.x) + normal.z * (point.z - body.z)) / normal.y
    keepDeepest(point, ground - slope - point.y)
  }
  let depth = -Infinity
  for (let at = 0; at < deepest.length; at += 4) {
    if (deepest[at + 3] === -Infinity) continue
    const here = terrainH(deepest[at], deepest[at + 2]) + 8e-4 * cfg.s
    depth = Math.max(depth, here - deepest[at + 1])
  }
  return depth
}

function keepDeepest({ x, y, z }: Vector3, depth: number): void {
  let shallowest = 0
  for (let at = 4; at < deepest.length; at += 4) {
    if (deepest[at + 3] < deepest[shallowest + 3]) shallowest = at
  }
  if (depth <= deepest[shallowest + 3]) return
  deepest[shallowest] = x
  deepest[shallowest + 1] = y
  deepest[shallowest + 2] = z
  deepest[shallowest + 3] = depth
}

/** The same for a body without skin: the belly is an egg. */
function bellyDepth({ cfg, body, qB, terrainH }: BirdEngine): number {
  const { belly, pivot, pivotY, s } = cfg
  const down = tmpVec(0, -1, 0).applyQuaternion(tmpQuat().copy(qB).invert())
  const extent = Math.hypot(belly.hh * down.y, belly.hw * down.x, 1.3 * belly.hh * down.z)
  let depth = -Infinity
  for (let end = -1; end <= 1; end++) {
    const point = tmpVec(0, belly.c.y - pivotY, belly.c.z - pivot.z + end * 0.9 * belly.hh)
    point.applyQuaternion(qB).add(body)
    const lowest = point.y - extent * (end ? 0.8 : 1)
    depth = Math.max(depth, terrainH(point.x, point.z) + 0.002 * s - lowest)
  }
  return depth
}
