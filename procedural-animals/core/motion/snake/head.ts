/*
 * Turns the pose's wishes into a head that follows the neck, looks at things and stays above the
 * ground. Springs smooth the aim, which is then corrected by probing points of the snout and jaw
 * against the terrain, and written to the bones at the end. The aim, the probe and the matrices
 * are scratch values shared by all snakes, so one head must be finished before the next begins.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, CriticalSpring } from '../easing.ts'
import { AXIS_X, AXIS_Z, ONE3, tmpQuatAxisAngle, UP } from '../scratch.ts'
import { carryBone, hingeAt } from './head-bones.ts'
import type { SnakeEngine, SnakeHead } from './state.ts'
import { solveTongue } from './tongue.ts'

export const newSkull = (): SnakeHead => ({
  yaw: new CriticalSpring(),
  pitch: new CriticalSpring(),
  roll: new CriticalSpring(),
  gape: new CriticalSpring(),
  fang: new CriticalSpring(),
  started: false,
  rotation: new Quaternion(),
  lookTarget: new Vector3(),
})

/** Aims the head, opens the jaw and flicks the tongue. */
export function poseHead(engine: SnakeEngine, dt: number): void {
  const { skull, joints, P, state, input, terrainH, heading, body } = engine
  const neck = joints[0].centre
  const behind = joints[1].centre
  // A target with almost no weight is dropped, and the published state then has none either.
  const look = P.lookW > 0.01 ? input.look : null
  state.lookTarget = look ? skull.lookTarget.copy(look) : null

  const across = Math.hypot(neck.x - behind.x, neck.z - behind.z)
  // A neck that stands upright has no direction over the ground, so the body's heading takes its
  // place.
  const neckYaw = across > 1e-9 ? Math.atan2(neck.x - behind.x, neck.z - behind.z) : heading
  const neckPitch = Math.atan2(neck.y - behind.y, Math.max(across, 1e-9))
  const yaw = headingOfHead(engine, neckYaw, look)

  const ground = terrainH(neck.x, neck.z)
  const { headLength, size } = body
  const groundAhead = terrainH(neck.x + headLength * Math.sin(yaw), neck.z + headLength * Math.cos(yaw))
  const slope = Math.atan2(groundAhead - ground, headLength)
  // 0 while the neck rests at its riding height, 1 once it is 0.02 of the size above. A resting
  // head follows the slope ahead, a raised one a quarter of the neck's pitch.
  const lifted = smoothstep(0.003 * size, 0.02 * size, neck.y - ground - joints[0].rideHeight)
  let pitch = lerp(slope, 0.25 * neckPitch, lifted) + P.headPitch
  if (look) {
    const distance = Math.hypot(look.x - neck.x, look.z - neck.z)
    const up = 0.6 * Math.atan2(look.y - (neck.y + 0.3 * headLength), distance)
    pitch += clamp(up, -0.4, 0.5) * P.lookW * lifted
  }
  // On the first frame the pitch begins at its goal, so the head doesn't swing up from 0.
  if (!skull.started) {
    skull.started = true
    skull.yaw.reset(0)
    skull.pitch.reset(pitch)
    skull.roll.reset(0)
  }
  // The spring holds the offset from the neck, not the direction itself, so the head turns with
  // the neck without lag. For a neck at 1 and a goal of 1.3 it moves toward 0.3.
  aim.yaw = neckYaw + skull.yaw.step(angleDelta(neckYaw, yaw), P.headOmega, dt)
  aim.pitch = skull.pitch.step(pitch, P.headOmega, dt)
  aim.roll = skull.roll.step((P.roll[0] + P.roll[1]) / 2 + P.headRoll, P.headOmega, dt)
  // The probes below use this rotation, so it must be up to date before them.
  takeAim(skull)
  const gape = skull.gape.step(P.gape, P.gapeOmega, dt)
  keepOffGround(engine, gape)
  writeBones(engine, gape, dt)
}

function headingOfHead(engine: SnakeEngine, neckYaw: number, look: Vector3 | null): number {
  const { P, speed, body, coil, gait, heading, joints } = engine
  const { x, z } = joints[0].centre
  // How far the head makes up for the swing of the neck. At full speed weight, with a stab of 0.6,
  // a neck 0.4 off the heading leaves the head 0.16 off. In a coil it just follows the neck.
  const steady = coil ? 0 : smoothstep(0.005, 0.05, speed / body.pace) * gait.stab * P.stabW
  let yaw = neckYaw + clamp(angleDelta(neckYaw, heading), -0.8, 0.8) * steady
  if (look) yaw += clamp(angleDelta(yaw, Math.atan2(look.x - x, look.z - z)), -0.7, 0.7) * P.lookW
  return yaw + P.headYaw
}

/** Where the head points in this frame. */
const aim = { yaw: 0, pitch: 0, roll: 0 }

/**
 * Roll acts first, then pitch, then yaw. The pitch is negated because a positive turn about X
 * lowers the nose.
 */
function takeAim({ rotation }: SnakeHead): void {
  rotation
    .setFromAxisAngle(UP as Vector3, aim.yaw)
    .multiply(tmpQuatAxisAngle(AXIS_X as Vector3, -aim.pitch))
    .multiply(tmpQuatAxisAngle(AXIS_Z as Vector3, aim.roll))
}

const probe = new Vector3()

/** A point of the resting head from its base, after the jaw has opened by `gape`. */
function placeProbe({ skull, body }: SnakeEngine, point: Vector3, side: number, gape: number): Vector3 {
  // The side, 1 or -1, mirrors the point. The result is relative to the neck, and depthOfProbe
  // adds the neck's place; the probe holds until the next call.
  const { hinge, neck } = body.head
  probe.set(side * point.x, point.y, point.z)
  if (gape)
    probe
      .sub(hinge)
      .applyAxisAngle(AXIS_X as Vector3, gape)
      .add(hinge)
  return probe.sub(neck).applyQuaternion(skull.rotation)
}

/** How far the probe lies below the ground. */
function depthOfProbe({ joints, terrainH }: SnakeEngine): number {
  const { x, y, z } = joints[0].centre
  return terrainH(x + probe.x, z + probe.z) - (y + probe.y)
}

/** Raises the snout and levels the jaw until both are clear. */
function keepOffGround(engine: SnakeEngine, gape: number): void {
  const { skull, body } = engine
  const { nose, chin, jawMiddle } = body.head
  raiseOver(engine, nose, 1, 0, 0.001)
  raiseOver(engine, chin, 1, gape, 0.0003)
  raiseOver(engine, jawMiddle, 1, gape, 0.0003)
  raiseOver(engine, jawMiddle, -1, gape, 0.0003)
  // The spring takes over the raised pitch and loses its downward speed, or it would press the
  // head into the ground again in the next frame.
  if (aim.pitch > skull.pitch.x) {
    skull.pitch.x = aim.pitch
    skull.pitch.v = Math.max(0, skull.pitch.v)
  }
  // Levels the roll by steps while either corner of the jaw is under the ground. Five rounds leave
  // about 8 percent of it: 0.5 becomes 0.04. The spring keeps its own value.
  for (let round = 0; round < 5 && Math.abs(aim.roll) > 0.001; round++) {
    if (!jawSinks(engine, 1, gape) && !jawSinks(engine, -1, gape)) break
    aim.roll *= 0.6
    takeAim(skull)
  }
}

function raiseOver(engine: SnakeEngine, point: Vector3, side: number, gape: number, clearance: number): void {
  placeProbe(engine, point, side, gape)
  const missing = depthOfProbe(engine) + clearance * engine.body.size
  if (missing <= 0) return
  // The angle that lifts the point by what is missing, seen from the neck: 0.01 at a distance of
  // 0.1 gives about 0.1 radians.
  aim.pitch += Math.atan2(missing, Math.max(Math.hypot(probe.x, probe.z), 1e-6))
  takeAim(engine.skull)
}

function jawSinks(engine: SnakeEngine, side: number, gape: number): boolean {
  placeProbe(engine, engine.body.head.jawCorner, side, gape)
  return depthOfProbe(engine) > 0
}

const headAt = new Matrix4()
const jawAt = new Matrix4()
const hinged = new Matrix4()
const offset = new Vector3()

function writeBones(engine: SnakeEngine, gape: number, dt: number): void {
  const { skull, joints, headPose, cfg, body } = engine
  const { neck, hinge, fangBase } = body.head
  const at = joints[0].centre
  // Places the head so that its resting neck point falls on the centre of the first joint,
  // whatever the rotation.
  offset.copy(neck).applyQuaternion(skull.rotation)
  headAt.compose(offset.subVectors(at, offset), skull.rotation, ONE3 as Vector3)
  carryBone(engine, 'head', headAt)
  headPose.position.copy(at)
  headPose.quaternion.copy(skull.rotation)
  jawAt.multiplyMatrices(headAt, hingeAt(hinge, gape, hinged))
  carryBone(engine, 'jaw', jawAt)

  // The share of a full strike's gape. At 75 degrees the fangs stay folded up to about 0.46
  // radians and are fully out from 1.18. The lower bound of 0.3 keeps a small configured gape from
  // dividing by almost nothing.
  const bite = gape / Math.max(0.3, cfg.strike.gape * DEG)
  const fang = skull.fang.step(cfg.viper ? 1.75 * smoothstep(0.35, 0.9, bite) : 0, 18, dt)
  // The fangs hang on the head, not on the jaw, and turn the opposite way. The jaw's matrix is
  // already done, so hinged can be reused.
  carryBone(engine, 'fang', hinged.multiplyMatrices(headAt, hingeAt(fangBase, -fang, hinged)))
  solveTongue(engine, jawAt, gape, dt)
}
