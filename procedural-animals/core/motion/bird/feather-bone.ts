/*
 * Places the bone of a flight feather and keeps the feather out of the terrain. placeFeather
 * copies the wanted frame into three vectors shared at module level; the clearing functions turn
 * these in place, and the result aims the bone. A curled feather is raised along its arc, a plain
 * one first at its tip and then, if still low, at the edges of its vane. The helpers rely on the
 * vectors having been filled for the current feather.
 */
import { Vector3 } from 'three'
import type { FeatherFrame } from '../../rig/feathers.ts'
import { clamp, smoothMin, smoothstep } from '../../scalar.ts'
import { softHinge } from '../easing.ts'
import { tmpQuatAxisAngle, tmpVec, UP } from '../scratch.ts'
import { aboveGround } from './air.ts'
import { aimBirdBone } from './bones.ts'
import type { BirdEngine } from './state.ts'
import type { TailFeatherDef, WingFeatherDef } from './wing-defs.ts'

type Feather = WingFeatherDef | TailFeatherDef

const root = new Vector3()
const axis = new Vector3()
const normal = new Vector3()

/** Places a flight feather, turned out of the ground. `arc`: how far it curls along its length. */
export function placeFeather(
  engine: BirdEngine,
  bone: number,
  frame: FeatherFrame,
  feather: Feather,
  side: number,
  arc = 0,
): void {
  // A negative index stands for a bone the skeleton lacks.
  if (bone < 0) return
  root.copy(frame.root as Vector3)
  axis.copy(frame.axis as Vector3)
  normal.copy(frame.normal as Vector3)
  clearFeather(engine, feather, side, arc)
  aimBirdBone(engine, bone, root, axis, normal)
}

/**
 * Axis and normal take the same turn, which keeps the angle between them.
 */
function turnFeather(about: Vector3, angle: number): void {
  const turn = tmpQuatAxisAngle(about, angle)
  axis.applyQuaternion(turn)
  normal.applyQuaternion(turn)
}

function clearFeather(engine: BirdEngine, feather: Feather, side: number, arc: number): void {
  const { terrainH, cfg } = engine
  const { len, vane, droopM, curveM } = feather
  // Without length there is no tip to clear, and the lifts would divide by zero.
  if (!len) return
  const { s } = cfg
  const clearance = 0.004 * s
  if (arc > 0.001) liftCurl(engine, len, arc, side, clearance)
  else liftTip(engine, feather, side, clearance)
  const tip = tmpVec().copy(root).addScaledVector(axis, len)
  const rootGround = terrainH(root.x, root.z) + clearance
  // A cheap lower bound that spares most high feathers the sampling of their edges. With ends at
  // 0.2 and 0.1, a vane of 0.02 and droop and curve of 0.01 each, it is 0.056; over flat ground at
  // 0 with s = 1 the limit is 0.016, so the vane is left alone.
  const lowest = Math.min(root.y, tip.y) - 1.2 * vane - droopM - curveM
  if (vane && lowest < Math.max(terrainH(tip.x, tip.z), rootGround) + 0.012 * s) {
    liftVane(engine, feather, side, clearance)
  }
  // Turning about the root cannot raise the root itself, so it is lifted separately.
  root.y = Math.max(root.y, rootGround)
}

/** Toward the feather's inner vane, and toward its lower face. */
const acrossVane = (side: number) => tmpVec().crossVectors(normal, axis).normalize().multiplyScalar(side)
const underVane = (across: Vector3, side: number) => tmpVec().crossVectors(axis, across).multiplyScalar(side)

function liftTip(engine: BirdEngine, feather: Feather, side: number, clearance: number): void {
  const { len, droopM, curveM } = feather
  const { s } = engine.cfg
  const across = acrossVane(side)
  const plain = tmpVec().copy(root).addScaledVector(axis, len)
  const bent = tmpVec().copy(plain).addScaledVector(across, curveM)
  bent.addScaledVector(underVane(across, side), -droopM)
  // Both the straight tip and the drooped, curved one are tested, and the lower one counts.
  const height = Math.min(aboveGround(engine, plain), aboveGround(engine, bent)) - clearance
  if (height >= 0.02 * s) return
  const low = smoothMin(height, 0, 0.012 * s)
  if (low >= 0) return

  const level = tmpVec().crossVectors(normal, axis)
  const lift = tmpVec().crossVectors(axis, UP as Vector3)
  // The horizontal lifting axis shrinks to nothing as the feather nears the vertical. Below a
  // length of 0.35, steeper than about 70 degrees, the feather's own cross direction is mixed in
  // to keep a usable axis.
  const steep = 1 - lift.length() / 0.35
  if (steep > 0) lift.addScaledVector(level, tmpVec().crossVectors(level, axis).y * steep)
  if (lift.lengthSq() < 1e-10) return
  // The difference between the elevation needed and the present one. A level feather 0.5 long and
  // 0.1 too low needs a sine of 0.2, so it rises by about 0.2 rad.
  const rise = Math.asin(clamp(axis.y - low / len, -1, 1)) - Math.asin(clamp(axis.y, -1, 1))
  turnFeather(lift.normalize(), rise)

  // And it lies flatter on the ground.
  const flat = smoothstep(0.05, 0.3, Math.abs(normal.y)) * clamp(-low / (0.2 * len), 0, 1)
  if (flat <= 0) return
  // `flat` is zero up to a normal.y of 0.05, so this division never meets zero. Only the normal
  // rolls, and the tip stays where it is.
  const roll = -Math.atan(tmpVec().crossVectors(normal, axis).y / normal.y)
  normal.applyQuaternion(tmpQuatAxisAngle(axis, roll * flat * 0.8))
}

/** Turns the feather until both edges of its vane are clear. */
function liftVane(
  { terrainH, cfg }: BirdEngine,
  { len, droopM, curveM, vp }: Feather,
  side: number,
  clearance: number,
): void {
  const across = acrossVane(side)
  const under = underVane(across, side)
  const about = tmpVec().crossVectors(axis, UP as Vector3)
  const steep = 1 - about.length() / 0.35
  if (steep > 0) about.addScaledVector(across, tmpVec().crossVectors(across, axis).y * steep)
  if (about.lengthSq() < 1e-10) return
  about.normalize()
  const arm = tmpVec()
  const turned = tmpVec()
  let most = 0
  // The outline comes in triples: the share of the length, then the width to either side. Curve
  // and droop grow with the square of that share, so halfway along they reach a quarter.
  for (let at = 0; at < vp.length; at += 3) {
    const t = vp[at]
    for (let edge = 1; edge <= 2; edge++) {
      const aside = edge === 1 ? -vp[at + 1] : vp[at + 2]
      arm
        .copy(axis)
        .multiplyScalar(len * t)
        .addScaledVector(across, curveM * t * t + aside)
      arm.addScaledVector(under, -(droopM * t * t + 0.12 * Math.abs(aside)))
      const ground = terrainH(root.x + arm.x, root.z + arm.z) + clearance
      const depth = softHinge(ground - root.y - arm.y, 0.006 * cfg.s)
      if (depth <= 0) continue
      // Splits the point's circle about the axis into its present height and the height gained by
      // a quarter turn, leaving out the part along the axis, which no turn changes.
      const up = arm.y - arm.dot(about) * about.y
      const { y: rising } = turned.crossVectors(about, arm)
      const reach = Math.hypot(up, rising)
      if (reach < 1e-9) continue
      // For a level arm of length 1 that lies 0.1 too deep, this is 1.571 - 1.471, a turn of 0.1
      // rad.
      const turn = Math.atan2(rising, up) - Math.acos(clamp((up + depth) / reach, -1, 1))
      // The neediest point decides, but points that hardly rise with the turn count less, or they
      // would demand huge angles.
      most = Math.max(most, turn * smoothstep(0, 0.25, rising / reach))
    }
  }
  if (most > 0) turnFeather(about, Math.min(most, 1.2))
}

/** A cock's curled tail feather is raised until its arc clears the ground behind. */
function liftCurl(
  { terrainH, cfg, F, Lf }: BirdEngine,
  length: number,
  arc: number,
  side: number,
  clearance: number,
): void {
  const across = acrossVane(side)
  // The curl is taken as part of a circle: length 0.3 over an arc of 1.5 rad gives a radius of
  // 0.2. The caller's threshold on `arc` keeps this finite.
  const radius = length / arc
  const arm = tmpVec()
  let most = 0
  for (let at = 2; at <= 12; at++) {
    const angle = (arc * at) / 12
    arm.copy(axis).multiplyScalar(radius * Math.sin(angle))
    arm.addScaledVector(across, radius * (1 - Math.cos(angle)))
    const ground = terrainH(root.x + arm.x, root.z + arm.z) + clearance
    const depth = softHinge(ground - root.y - arm.y, 0.012 * cfg.s)
    const behind = -arm.dot(F)
    // Pitching the tail up raises only what lies behind the root, so points beside or before it
    // are passed over.
    if (depth <= 0 || behind <= 0) continue
    const reach = Math.hypot(behind, arm.y)
    const pitch = Math.asin(clamp((arm.y + depth) / reach, -1, 1)) - Math.atan2(arm.y, behind)
    most = Math.max(most, pitch * smoothstep(0.05, 0.4, behind / reach))
  }
  if (most > 0) turnFeather(Lf, Math.min(most, 2.4))
}
