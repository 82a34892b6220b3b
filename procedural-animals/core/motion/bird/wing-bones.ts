/*
 * Turns a wing's joint angles into world directions, keeps the wing out of the ground and places
 * its bones and feathers. The angles give a frame in the chest's space, which is turned into the
 * world and laid out from the shoulder to the tip. Two corrections follow: single joints are
 * raised first, then the whole wing is turned up about the shoulder if its skin would still enter
 * the ground. The vectors at the top of the module are shared by these steps, so one wing must be
 * finished before the next begins.
 */
import { Vector3 } from 'three'
import { composeBoneMatrix } from '../../bone-frame.ts'
import { wingFeatherFrame } from '../../rig/feathers.ts'
import { solveWingFrame, wingOpenness, type WingFrame } from '../../rig/wing.ts'
import { clamp, DEG, lerp } from '../../scalar.ts'
import { softHinge } from '../easing.ts'
import { tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { aboveGround } from './air.ts'
import { aimBirdBone, carryOn, keepOn } from './bones.ts'
import { placeFeather } from './feather-bone.ts'
import type { BirdEngine, BirdWingState } from './state.ts'
import type { WingSupport } from './support.ts'
import type { WingStroke } from './wing-beat.ts'
import type { WingFeatherDef } from './wing-defs.ts'

/**
 * Working points of the wing in hand, in world space. `starts` and `joints` below hold these same
 * objects, so a change to a joint shows in both.
 */
const shoulder = new Vector3()
const elbow = new Vector3()
const wrist = new Vector3()
const tip = new Vector3()
/** Directions and normals of humerus, ulna and hand. */
const along = [new Vector3(), new Vector3(), new Vector3()] as const
const normals = [new Vector3(), new Vector3(), new Vector3()] as const
const starts = [shoulder, elbow, wrist] as const
/** Those that turn with the wing. */
const joints = [elbow, wrist, tip] as const

/** Places a wing in its pose, lifted out of the ground, and its feathers. */
export function placeWing(engine: BirdEngine, side: number, stroke: WingStroke, dt: number): void {
  const { cfg, bones, wings, qChest, body, support } = engine
  const wing = wings[side]
  const frame = solveWingFrame(wing.frame, side ? -1 : 1, cfg.wing.L, wing.angles)
  turnIntoWorld(engine, frame)
  shoulder.copy(cfg.wing.shoulder[side]).applyQuaternion(qChest).add(body)
  layOutJoints(engine)
  if (support.wings) liftSkin(engine, support.wings[side], wing, bones.wing[side], dt)
  // Bones are aimed after both corrections, and feathers after the bones, as they follow the hand
  // and the ulna.
  for (let at = 0; at < 3; at++) aimBirdBone(engine, bones.wing[side][at], starts[at], along[at], normals[at])

  const [, ulna, hand] = bones.wing[side]
  if (!engine.fullFrame) {
    carryOn(engine, hand, bones.pri[side])
    carryOn(engine, ulna, bones.sec[side])
    return
  }
  placeFeathers(engine, side, stroke)
  if (engine.lod === 2) {
    keepOn(engine, hand, bones.pri[side])
    keepOn(engine, ulna, bones.sec[side])
  }
}

function turnIntoWorld({ qChest }: BirdEngine, { dH, nH, dU, nU, dM, nM }: WingFrame): void {
  along[0].copy(dH as Vector3).applyQuaternion(qChest)
  along[1].copy(dU as Vector3).applyQuaternion(qChest)
  along[2].copy(dM as Vector3).applyQuaternion(qChest)
  normals[0].copy(nH as Vector3).applyQuaternion(qChest)
  normals[1].copy(nU as Vector3).applyQuaternion(qChest)
  normals[2].copy(nM as Vector3).applyQuaternion(qChest)
}

/** From the shoulder outward, each joint above the ground. */
function layOutJoints(engine: BirdEngine): void {
  const { wing, s } = engine.cfg
  const { L } = wing
  // Skin thickness is given for size 1 and needs scaling, while the lengths in `L` are already in
  // the bird's own metres.
  const skin = wing.skin * s
  const soft = 0.012 * s
  elbow.copy(shoulder).addScaledVector(along[0], L.h)
  const elbowLift = softHinge(skin - aboveGround(engine, elbow), soft)
  if (elbowLift > 0) {
    elbow.y += elbowLift
    // The bone is aimed anew at the raised joint, and the wrist is then laid out from there, so
    // the lift passes outward.
    along[0].subVectors(elbow, shoulder).normalize()
  }
  wrist.copy(elbow).addScaledVector(along[1], L.u)
  tip.copy(wrist).addScaledVector(along[2], L.m)
  const wristDepth = skin - aboveGround(engine, wrist)
  const lift = softHinge(Math.max(wristDepth, skin - aboveGround(engine, tip)), soft)
  if (lift <= 0) return
  // The deeper of wrist and tip sets the lift. If the tip needs 0.10 and the wrist 0.02, the wrist
  // still rises by 0.07, so that the hand does not bend up sharply.
  wrist.y += Math.max(0.7 * lift, softHinge(wristDepth, soft))
  tip.y += lift
  along[1].subVectors(wrist, elbow).normalize()
  along[2].subVectors(tip, wrist).normalize()
}

/**
 * Second result of `neededLift`, read by `liftSkin` right after the call: the sum of the axes,
 * weighted by depth.
 */
const axisSum = new Vector3()

/** Turns the whole wing up about the shoulder where its skin would enter the ground. */
function liftSkin(
  engine: BirdEngine,
  supports: readonly WingSupport[],
  { lift, liftAxis }: BirdWingState,
  bones: readonly number[],
  dt: number,
): void {
  const { cfg, terrainH } = engine
  const { L } = cfg.wing
  const { s } = cfg
  let radius = 0
  for (const support of supports) radius = Math.max(radius, support.radius)
  const ground = Math.max(
    terrainH(shoulder.x, shoulder.z),
    terrainH(wrist.x, wrist.z),
    terrainH(tip.x, tip.z),
  )
  // Cheap way out: even hanging straight down, with its widest skin, the wing would clear the
  // highest of the three ground samples. A lift still fading must go on, so it keeps the function
  // running.
  if (shoulder.y - (L.h + L.u + L.m + radius) >= ground + 0.05 * s && lift.x <= 1e-5) return

  const angle = neededLift(engine, supports, bones)
  // When nothing needs lifting the last axis is kept, so a fading lift turns back the way it came.
  if (angle > 1e-6 && axisSum.lengthSq() > 1e-20) liftAxis.copy(axisSum).normalize()
  // Rises at once, because a delay would show the wing in the ground, but sinks back gradually.
  if (angle > lift.x) lift.reset(angle)
  else lift.step(angle, 22, dt)
  // An axis of no length means none has been found yet, and there is nothing to turn about.
  if (lift.x <= 1e-6 || liftAxis.lengthSq() < 0.5) return
  const turn = tmpQuatAxisAngle(liftAxis, lift.x)
  for (let at = 0; at < 3; at++) {
    along[at].applyQuaternion(turn)
    normals[at].applyQuaternion(turn)
  }
  // The joints turn about the shoulder by the same rotation as the directions, so the wing keeps
  // its shape.
  for (const joint of joints) joint.sub(shoulder).applyQuaternion(turn).add(shoulder)
}

/** Height over the shoulder's ground, were that a plane with this normal. */
const overPlane = ({ x, y, z }: Vector3, normal: Vector3): number =>
  y + ((x - shoulder.x) * normal.x + (z - shoulder.z) * normal.z) / normal.y

/** The angle that clears the deepest point; `axisSum` gets the axis. */
function neededLift(engine: BirdEngine, supports: readonly WingSupport[], bones: readonly number[]): number {
  // Tests go from cheap to exact: a sphere round a bone's points against a sloping plane, then
  // single points against that plane, then the real ground.
  const { cfg, sk, terrainH, corrections } = engine
  const { s } = cfg
  const soft = 0.008 * s
  const gap = 0.002 * s
  const normal = engine.terrainN(shoulder.x, shoulder.z, tmpVec())
  const slope = Math.hypot(normal.x, normal.z) / normal.y
  const level = terrainH(shoulder.x, shoulder.z)
  const point = tmpVec()
  axisSum.set(0, 0, 0)
  let most = 0
  for (let at = 0; at < 3; at++) {
    const { points, centre, radius } = supports[at]
    if (!points.length) continue
    // The bone is placed for good after this.
    const matrix = sk.bones[bones[at]].matrixWorld
    // Uses the pose before the lift, so the angle found is the whole lift needed and not an
    // addition to the last one.
    composeBoneMatrix(matrix, starts[at], along[at], normals[at], corrections[bones[at]])
    point.copy(centre).applyMatrix4(matrix)
    // Real ground strays from the plane with distance, so the allowance grows by a tenth of it: at
    // size 1, a sphere of radius 0.1 centred 0.3 away gets 0.01 + 0.04.
    const margin = 0.01 * s + 0.1 * (Math.hypot(point.x - shoulder.x, point.z - shoulder.z) + radius)
    const highest = level + soft + gap + margin
    // On a slope the sphere's lowest height over the plane is at most radius·(1 + slope) below
    // that of its centre, so no point that matters is passed over.
    if (overPlane(point, normal) - radius * (1 + slope) > highest) continue
    for (const local of points) {
      point.copy(local).applyMatrix4(matrix)
      if (overPlane(point, normal) > highest) continue
      const depth = softHinge(gap - aboveGround(engine, point), soft)
      if (depth <= 0) continue
      const arm = point.sub(shoulder)
      const length = arm.length()
      const aside = Math.hypot(arm.x, arm.z)
      // A point straight above or below the shoulder gives no sideways direction from which to
      // make an axis.
      if (aside < 1e-9) continue
      // The turn that raises the point by `depth` at a fixed distance from the shoulder. With
      // length 0.5, height −0.2 and depth 0.1, the elevation goes from −23.6° to −11.5°, a turn of
      // about 12°.
      const raised = Math.asin(clamp((arm.y + depth) / length, -1, 1))
      most = Math.max(most, raised - Math.asin(clamp(arm.y / length, -1, 1)))
      // A level axis at right angles to the arm, about which a positive turn lifts the point.
      // Deeper points weigh more.
      axisSum.x -= (arm.z / aside) * depth
      axisSum.z += (arm.x / aside) * depth
    }
  }
  return Math.min(most, 1.2)
}

/** Spread with the wing's joints, and bent by the air. */
function placeFeathers(engine: BirdEngine, side: number, { down, up, share }: WingStroke): void {
  const { cfg, P, bones, wings, ff, fl, featherAir } = engine
  const { wing, wingExt, pri, sec } = cfg
  const { angles } = wings[side]
  const sign = side ? -1 : 1
  // The wrist opens the primaries and the elbow the secondaries. The range ends above 1, so extra
  // fanning can go past the normal spread.
  const handOpen = clamp(wingOpenness(angles.wrist, wingExt.fW, wingExt.oW) + P.fanExtra, 0, 1.25)
  const armOpen = clamp(wingOpenness(angles.elbow, wingExt.fE, wingExt.oE) + 0.5 * P.fanExtra, 0, 1.2)
  const load = down * share * featherAir
  for (let at = 0; at < pri.length; at++) {
    const feather = pri[at]
    const { emarg } = feather
    const fingers = wing.fingerLift * emarg * featherAir * fl.glide * handOpen
    // At full load a feather with `emarg` 0.5 bends 5° and one with none 4°; the way up takes off
    // as much as 3°. Fingers lift further in a glide with an open hand.
    bent.bend = feather.bend + load * DEG * (emarg ? 10 * emarg : 4) - 3 * DEG * up * share + fingers
    seat(feather)
    const angle = lerp(feather.fold, feather.spread, handOpen)
    wingFeatherFrame(ff, wrist, along[2], normals[2], wing.L.m, sign, bent, angle)
    placeFeather(engine, bones.pri[side][at], ff, feather, sign)
  }
  for (let at = 0; at < sec.length; at++) {
    const feather = sec[at]
    const angle = lerp(feather.fold, feather.spread, armOpen)
    wingFeatherFrame(ff, wrist, along[1], normals[1], wing.L.u, sign, feather, angle, true)
    placeFeather(engine, bones.sec[side][at], ff, feather, sign)
  }
}

/** A primary as the air bends it. */
const bent = { u: 0, back: 0, lift: 0, bend: 0, twist: 0 }
/**
 * Copies everything except `bend`, which the caller works out. `bent` is reused for all primaries,
 * so a field left out here would keep the last feather's value.
 */
function seat({ u, back, lift, twist }: WingFeatherDef): void {
  bent.u = u
  bent.back = back
  bent.lift = lift
  bent.twist = twist
}
