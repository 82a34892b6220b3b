import { Quaternion, Vector3 } from 'three'
import { clamp, lerp } from '../../scalar.ts'
import { AXIS_X, AXIS_Z, tmpQuatAxisAngle, tmpVec, UP } from '../scratch.ts'
import type { QuadConfig } from './config.ts'
import { TRUNK_DIRECTIONS } from './skin-measures.ts'
import type { QuadrupedEngine } from './state.ts'
import type { TrunkSection } from './table.ts'

/** A trunk's place and shape in a frame: metres and radians. */
export interface TrunkPose {
  origin: Vector3
  pitch: number
  roll: number
  /** Arches the back. */
  flex: number
  /** Bends the front and hind half to the left. */
  bendF: number
  bendH: number
}

/** Lays the spine from its middle joint toward the shoulders and toward the hips. */
export function buildBody(engine: QuadrupedEngine, trunk: TrunkPose): void {
  const { fr, J, cfg, heading } = engine
  const { origin, pitch, roll, flex, bendF, bendH } = trunk
  fr.qB.copy(tmpQuatAxisAngle(UP, heading)).multiply(tmpQuatAxisAngle(AXIS_X, -pitch))
  upright.copy(UP).applyQuaternion(fr.qB)
  fr.qB.multiply(tmpQuatAxisAngle(AXIS_Z, roll))
  fr.origin.copy(origin)
  fr.root.copy(J.thoraxRear).applyQuaternion(fr.qB).add(origin)

  turn(fr.qS3.copy(fr.qB), 0.07 * flex, 0.2 * bendF, engine)
  step(fr.chestMid, fr.root, fr.qS3, J.thoraxRear, J.chestMid)
  turn(fr.qCh.copy(fr.qS3), 0.045 * flex, 0.2 * bendF, engine)
  step(fr.neckBase, fr.chestMid, fr.qCh, J.chestMid, J.neckBase)

  turn(fr.qS2.copy(fr.qB), -0.1 * flex, -0.15 * bendH, engine)
  step(fr.lumbarMid, fr.root, fr.qS2, J.thoraxRear, J.lumbarMid, 1 - fr.comp / loinLength(engine))
  turn(fr.qS1.copy(fr.qS2), -0.35 * flex, -0.2 * bendH, engine)
  step(fr.lumbo, fr.lumbarMid, fr.qS1, J.lumbarMid, J.lumbosacral)
  turn(fr.qPel.copy(fr.qS1), -0.35 * flex, -0.25 * bendH, engine)
  step(fr.tailBase, fr.lumbo, fr.qPel, J.lumbosacral, J.tailBase)

  step(fr.hipC, fr.lumbo, fr.qPel, J.lumbosacral, tmpVec(0, cfg.yH, cfg.zH))
  step(fr.shC, fr.chestMid, fr.qCh, J.chestMid, tmpVec(0, cfg.yS, cfg.zS))
}

/** Where the back of a body that doesn't roll faces. */
const upright = new Vector3()
const axis = new Vector3()
const inverse = new Quaternion()

/** Arches a part of the spine against the one before it, and bends it to the left. */
function turn(q: Quaternion, arch: number, left: number, { rests }: QuadrupedEngine): void {
  q.multiply(tmpQuatAxisAngle(AXIS_X, arch))
  axis.copy(upright).applyQuaternion(inverse.copy(q).invert())
  // Whoever lies on a flank curls up along the ground: around its own back it would raise chest and rump.
  axis.lerpVectors(UP, axis, rests).normalize()
  q.multiply(tmpQuatAxisAngle(axis, left))
}

/** From a posed point along the way that leads from joint `a` to `b` at rest. */
function step(out: Vector3, from: Vector3, q: Quaternion, a: Vector3, b: Vector3, length = 1): void {
  out.subVectors(b, a).multiplyScalar(length).applyQuaternion(q).add(from)
}

const loinLength = ({ J }: QuadrupedEngine) => J.thoraxRear.distanceTo(J.lumbarMid)

export function writeSpine(engine: QuadrupedEngine): void {
  const { fr } = engine
  const swell = fr.bs - 1
  engine.setBoneQ('spine3', fr.root, fr.qS3, tmpVec(fr.bs, 1, 1 + 0.6 * swell))
  engine.setBoneQ('chest', fr.chestMid, fr.qCh, tmpVec(1 + 0.6 * swell, 1, 1 + 0.4 * swell))
  const loin = tmpVec(1 + 0.5 * swell, 1 - fr.comp / loinLength(engine), 1 + 0.5 * swell)
  engine.setBoneQ('spine2', fr.lumbarMid, fr.qS2, loin)
  engine.setBoneQ('spine1', fr.lumbo, fr.qS1)
  engine.setBoneQ('pelvis', fr.lumbo, fr.qPel)
}

/** How far a section reaches below a height of the resting body, toward `down` in the body's frame. */
export const sectionDepth = ({ y, hh, hw }: TrunkSection, height: number, down: Vector3): number =>
  Math.sqrt((hh * down.y) ** 2 + (hw * down.x) ** 2 + (0.3 * hh * down.z) ** 2) + (y - height) * down.y

/** How thick the coat is on which it lies, in the animal's length scale. */
const COAT = 0.012

/** Lifts a trunk that is lowered until no section of it is in the ground, by the share `weight`; lays one that lies. */
export function clearGround(engine: QuadrupedEngine, trunk: TrunkPose, weight: number): void {
  const { cfg } = engine
  const length = cfg.zS - cfg.zH
  for (let pass = 0; pass < 2; pass++) {
    let front = 0
    let hind = 0
    let deepest = -Infinity
    for (let at = 0; at < 6; at++) {
      const depth = sectionPen(engine, at)
      deepest = Math.max(deepest, depth)
      const back = clamp((cfg.zS - sectionZ(cfg, at)) / length, 0, 1)
      const share = (1 - back) ** 2 + back ** 2
      front = Math.max(front, (depth * (1 - back)) / share)
      hind = Math.max(hind, (depth * back) / share)
    }
    front *= weight
    hind *= weight
    if (deepest < 0) front = hind = deepest * engine.rests
    if (Math.max(Math.abs(front), Math.abs(hind)) <= 1e-5) return
    trunk.origin.y += (front * -cfg.zH + hind * cfg.zS) / length
    trunk.pitch += Math.atan2(front - hind, length)
    buildBody(engine, trunk)
  }
}

function sectionZ({ zS, zH, rump, J }: QuadConfig, at: number): number {
  if (at === 0) return zS
  if (at === 1) return J.chestMid.z
  if (at === 2) return J.thoraxRear.z
  return at === 3 ? J.lumbosacral.z : at === 4 ? zH : rump.z
}

/** How deep the underside of a section of the trunk lies in the ground; below 0 above it. */
function sectionPen(engine: QuadrupedEngine, at: number): number {
  const { cfg, fr, J } = engine
  const section = at < 2 ? cfg.chest : at === 2 ? cfg.mid : at < 5 ? cfg.pelvis : cfg.rump
  const q = at < 2 ? fr.qCh : at === 2 ? fr.qS3 : fr.qPel
  const anchor = at < 2 ? fr.chestMid : at === 2 ? fr.root : fr.lumbo
  const restAnchor = at < 2 ? J.chestMid : at === 2 ? J.thoraxRear : J.lumbosacral
  const centre = tmpVec()
  step(centre, anchor, q, restAnchor, tmpVec(0, section.y, sectionZ(cfg, at)))
  const down = downIn(q)
  let extent = Math.hypot(section.hh * down.y, section.hw * down.x)
  let halfWidth = section.hw
  const skin = cfg.secSup?.[at]
  if (skin && !Number.isFinite(skin[0])) {
    // Only legs or neck are there: a section that lies on nothing would hold up the rest.
    extent *= 1 - engine.rests
  } else if (skin) {
    const last = TRUNK_DIRECTIONS - 1
    const place = clamp((Math.atan2(down.x, -down.y) / Math.PI + 0.5) * last, 0, last)
    const below = Math.min(last - 1, Math.floor(place))
    const reach = Math.hypot(down.x, down.y) * lerp(skin[below], skin[below + 1], place - below)
    extent = lerp(Math.max(extent, reach), reach + COAT * cfg.k, engine.rests)
    halfWidth = Math.max(halfWidth, skin[0], skin[last])
  }
  // Of a body on its side, the flank below.
  const left = tmpVec(1, 0, 0).applyQuaternion(q)
  const aside = halfWidth * clamp(-1.2 * left.y, -1, 1)
  const ground = Math.max(
    engine.terrainH(centre.x, centre.z),
    engine.terrainH(centre.x + left.x * aside, centre.z + left.z * aside),
  )
  return ground - (centre.y - extent)
}

/** The world's down in a frame. */
export const downIn = (q: Quaternion): Vector3 => tmpVec(0, -1, 0).applyQuaternion(inverse.copy(q).invert())
