/*
 * Tilts the head's rotation in place until the head and bill stay above the terrain. A head with
 * skin is tested point by point after a cheap height check, while one without uses a few probes on
 * bill, mouth and chin. Both end in liftPoint, which turns the head about its joint just far
 * enough for one point, so later points are judged against the rotation that earlier ones left.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { softHinge } from '../easing.ts'
import { AXIS_X, ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import type { BirdEngine } from './state.ts'
import type { HeadSupport } from './support.ts'

/** Turns head and bill up where they would enter the ground, which lies at `ground` under the head. */
export function clearHead(
  engine: BirdEngine,
  head: Vector3,
  rotation: Quaternion,
  ground: number,
  jawOpen: number,
): void {
  const { s } = engine.cfg
  const { head: set, skin } = engine.support
  if (!set || !skin) {
    // Raising one point can lower another, so the points are gone through twice.
    for (let pass = 0; pass < 2; pass++) clearProbes(engine, head, rotation)
    return
  }
  const radius = 1.15 * set.radius
  // Two early exits: first against the ground under the head with a generous margin, then against
  // the highest of five terrain samples.
  if (head.y - radius >= ground + 0.5 * radius + 0.01 * s) return
  if (head.y - radius >= groundAround(engine, head, radius, ground) + 0.01 * s) return
  const { bones, sk } = engine
  for (const bone of set.bones) {
    // The other bones do not follow the trial rotation, so setting them once is enough.
    if (bone !== bones.head && bone !== bones.jaw) skin.setBone(bone, sk.bones[bone].matrixWorld)
  }
  for (let pass = 0; pass < 2; pass++) clearSkin(engine, set, head, rotation, jawOpen)
}

function groundAround({ terrainH }: BirdEngine, { x, z }: Vector3, r: number, ground: number): number {
  return Math.max(ground, terrainH(x + r, z), terrainH(x - r, z), terrainH(x, z + r), terrainH(x, z - r))
}

const matrix = new Matrix4()
const turned = new Quaternion()

function setHeadSkin(engine: BirdEngine, head: Vector3, rotation: Quaternion, jawOpen: number): void {
  const { bones, bindQ, support, cfg } = engine
  const { jawHinge, occiput } = cfg.J
  // `rotation` is measured from the bind pose, so the bone's own bind rotation has to be applied
  // first.
  turned.copy(rotation).multiply(bindQ[bones.head])
  support.skin!.setBone(bones.head, matrix.compose(head, turned, ONE3 as Vector3))
  if (!cfg.hasJaw) return
  // The jaw's hinge is carried round with the head, by its bind offset from the occiput.
  const hinge = tmpVec().copy(jawHinge).sub(occiput).applyQuaternion(rotation).add(head)
  turned
    .copy(rotation)
    .multiply(tmpQuatAxisAngle(AXIS_X as Vector3, jawOpen))
    .multiply(bindQ[bones.jaw])
  support.skin!.setBone(bones.jaw, matrix.compose(hinge, turned, ONE3 as Vector3))
}

function clearSkin(
  engine: BirdEngine,
  set: HeadSupport,
  head: Vector3,
  rotation: Quaternion,
  jawOpen: number,
): void {
  const { s } = engine.cfg
  const skin = engine.support.skin!
  const normal = engine.terrainN(head.x, head.z, tmpVec())
  const ground = engine.terrainH(head.x, head.z)
  const margin = 0.003 * s + 0.004 * s + 0.12 * 1.15 * set.radius
  const point = tmpVec()
  setHeadSkin(engine, head, rotation, jawOpen)
  for (let at = 0; at < set.n; at++) {
    skin.skinPoint(set, at, point)
    // The ground near the head is taken as a plane, which spares a terrain lookup per point. Where
    // normal.x / normal.y is -0.5, a point 0.02 along x finds it 0.01 higher. Only points within
    // the margin go on to the real terrain.
    const slope = (normal.x * (point.x - head.x) + normal.z * (point.z - head.z)) / normal.y
    if (point.y > ground - slope + margin) continue
    // A point that follows the head only in part needs a larger turn. The floor of 0.3 limits the
    // enlargement to about 3.3 times.
    const weight = Math.max(0.3, set.headWeight[at])
    if (liftPoint(engine, head, rotation, point, 0.001 * s, weight)) {
      // The remaining points must be skinned with the new rotation.
      setHeadSkin(engine, head, rotation, jawOpen)
    }
  }
}

/** Of a head without skin: the bill's tip, the mouth, and the chin with its sides. */
function clearProbes(engine: BirdEngine, head: Vector3, rotation: Quaternion): void {
  const { billLocal, mouthLocal, chinLocal, headR, s } = engine.cfg
  const probe = (local: Vector3, aside = 0) => {
    const point = tmpVec().copy(local)
    point.x += aside
    liftPoint(engine, head, rotation, point.applyQuaternion(rotation).add(head), 0.0015 * s, 1)
  }
  probe(billLocal)
  probe(mouthLocal)
  probe(chinLocal)
  probe(chinLocal, 0.8 * headR)
  probe(chinLocal, -0.8 * headR)
}

/** Turns the head about its joint until the point is clear of the ground. False when it is. */
function liftPoint(
  { cfg, terrainH }: BirdEngine,
  head: Vector3,
  rotation: Quaternion,
  point: Vector3,
  clearance: number,
  weight: number,
): boolean {
  const depth = softHinge(terrainH(point.x, point.z) + clearance - point.y, 0.003 * cfg.s) / weight
  if (depth <= 0) return false
  const arm = tmpVec().copy(point).sub(head)
  const length = arm.length()
  if (length < 1e-9) return false
  // From the present elevation to the one needed: a level arm of 0.1 that is 0.02 too deep turns
  // by about 0.2 rad.
  const angle = Math.asin(clamp((arm.y + depth) / length, -1, 1)) - Math.asin(clamp(arm.y / length, -1, 1))
  if (angle <= 1e-7) return false
  // Horizontal and square to the arm, so turning about it raises the point straight up its own
  // side.
  const axis = tmpVec(-arm.z, 0, arm.x)
  // A point under the joint gives no direction: the head then nods.
  const nod = tmpVec(-1, 0, 0).applyQuaternion(rotation).setY(0)
  axis.addScaledVector(nod, 4 * Math.max(0, 0.25 * length - axis.length()))
  if (axis.lengthSq() < 1e-12) return false
  // Premultiplied because the axis is in world space. The cap of 1.2 rad bounds a single
  // correction.
  rotation.premultiply(tmpQuat().setFromAxisAngle(axis.normalize(), Math.min(angle, 1.2)))
  return true
}
