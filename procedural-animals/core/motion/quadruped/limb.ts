import { Vector3 } from 'three'
import { clamp, smoothstep } from '../../scalar.ts'
import { angleDelta, rootCosine, softCap } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

/** Lays a bone from joint to joint; its x axis points to `side`. */
export const boneTo = (engine: QuadrupedEngine, name: string, from: Vector3, to: Vector3, side: Vector3) =>
  engine.setBoneF(name, from, tmpVec().subVectors(to, from), side)

/** Gives a unit vector this height and keeps its direction seen from above. */
export function tipTo(v: Vector3, height: number): void {
  const level = Math.hypot(v.x, v.z)
  if (level < 1e-6) return
  const share = Math.sqrt(1 - height * height) / level
  v.set(v.x * share, height, v.z * share)
}

/** `v` without its part along the unit vector `axis`. */
export const flatten = (v: Vector3, axis: Vector3): Vector3 => v.addScaledVector(axis, -v.dot(axis))

/** Brings a distance that a limb can't reach below `limit`, from `soft` on ever more. */
export const softened = (distance: number, soft: number, limit: number): number =>
  distance > soft ? softCap(distance, limit, limit - soft) : distance

/** Two bones between a root and a target. A solver keeps one record of them for all its legs. */
export interface TwoBones {
  root: Vector3
  /** Unit vectors: from root to target, and at right angles to it toward the middle joint. */
  axis: Vector3
  bend: Vector3
  distance: number
  first: number
  second: number
  /** Away from the other legs. */
  outward: Vector3
}

export const newTwoBones = (): TwoBones => ({
  root: new Vector3(),
  axis: new Vector3(),
  bend: new Vector3(),
  distance: 0,
  first: 0,
  second: 0,
  outward: new Vector3(),
})

/** The joint between them, swung out of the ground. `bend` follows it. */
export function middleJoint(engine: QuadrupedEngine, leg: QuadLeg, limb: TwoBones): Vector3 {
  const cos = rootCosine(limb.first, limb.second, limb.distance)
  const along = limb.first * cos
  const aside = limb.first * Math.sqrt(1 - cos * cos)
  liftOffGround(engine, leg, limb, along, aside)
  return tmpVec().copy(limb.root).addScaledVector(limb.axis, along).addScaledVector(limb.bend, aside)
}

/** How fast knees and elbows swing about their limb: radians per second, at scale 1. */
const FASTEST_SWING = 20

/**
 * Where a limb's middle joint points: as `hint` says, at right angles to the limb. A hint nearly along the limb says
 * little; then the joint stays as it was.
 */
export function bendDir(
  { cfg, frameDt }: QuadrupedEngine,
  leg: QuadLeg,
  at: 0 | 1,
  hint: Vector3,
  axis: Vector3,
): Vector3 {
  const last = leg.bend[at]
  const bend = flatten(tmpVec().copy(hint), axis)
  const clear = bend.length() / Math.max(1e-9, hint.length())
  bend.normalize()
  if (leg.bendInit[at]) {
    const before = flatten(tmpVec().copy(last), axis).normalize()
    const away = Math.atan2(tmpVec().crossVectors(before, bend).dot(axis), before.dot(bend))
    const fastest = (FASTEST_SWING / cfg.sk) * frameDt
    const swing = clamp(away * smoothstep(0.12, 0.4, clear), -fastest, fastest)
    bend.copy(before).applyAxisAngle(axis, swing)
  }
  last.copy(bend)
  leg.bendInit[at] = true
  return bend
}

/** Swings a knee or elbow about the limb's axis until it is out of the ground, and back once it can. */
function liftOffGround(
  { cfg, frameDt, terrainH }: QuadrupedEngine,
  leg: QuadLeg,
  { root, axis, bend, outward }: TwoBones,
  along: number,
  aside: number,
): void {
  if (aside < 1e-6) {
    leg.liftPhi = 0
    return
  }
  const x = root.x + along * axis.x + aside * bend.x
  const z = root.z + along * axis.z + aside * bend.z
  const needed = terrainH(x, z) + Math.max(0.05 * cfg.k, 1.05 * leg.def.rE)
  const unswung = root.y + along * axis.y
  const side = tmpVec().crossVectors(axis, bend)
  if (unswung + aside * bend.y >= needed) {
    const back = 4 * frameDt
    leg.liftPhi -= clamp(leg.liftPhi, -back, back)
  } else {
    const swing = aside * Math.hypot(bend.y, side.y)
    if (swing < 1e-9) return
    const wanted = clearingAngle(leg.liftPhi, (needed - unswung) / swing, bend, side, outward)
    const fastest = (FASTEST_SWING / cfg.sk) * frameDt
    leg.liftPhi = clamp(leg.liftPhi + clamp(angleDelta(leg.liftPhi, wanted), -fastest, fastest), -2, 2)
  }
  if (leg.liftPhi === 0) return
  bend.multiplyScalar(Math.cos(leg.liftPhi)).addScaledVector(side, Math.sin(leg.liftPhi)).normalize()
}

/** The angle at which the joint just clears the ground, `height` being the share of its highest that it needs. */
function clearingAngle(now: number, height: number, bend: Vector3, side: Vector3, outward: Vector3): number {
  const highest = Math.atan2(side.y, bend.y)
  if (height >= 1) return highest
  const half = Math.acos(Math.max(-1, height))
  const a = angleDelta(0, highest + half)
  const b = angleDelta(0, highest - half)
  if (now !== 0) return Math.abs(angleDelta(now, a)) <= Math.abs(angleDelta(now, b)) ? a : b
  const near = Math.abs(a) <= Math.abs(b) ? a : b
  const far = near === a ? b : a
  const out = bend.dot(outward)
  const outSide = side.dot(outward)
  const outNear = out * Math.cos(near) + outSide * Math.sin(near)
  const outFar = out * Math.cos(far) + outSide * Math.sin(far)
  // Not inward, into the other leg.
  return outNear < -0.5 && outFar > outNear ? far : near
}

/** Notes how far the leg is stretched: an overstretched foot soon lifts. */
export function setOverreach(leg: QuadLeg, stretch: number, dt: number): void {
  const standing = leg.state === 'stance' && leg.stanceTime > 0
  leg.ovRate = standing ? (stretch - leg.overreach) / Math.max(dt, 0.0001) : 0
  leg.overreach = stretch
}
