import { Quaternion, Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, fract, smootherstep } from '../easing.ts'
import { AXIS_X, AXIS_Z, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../scratch.ts'
import { fromBody } from './body-frame.ts'
import { isFlying } from './body.ts'
import { turnBirdBone } from './bones.ts'
import { clearHead } from './head-clearance.ts'
import { bendNeck } from './neck.ts'
import type { BirdEngine } from './state.ts'

/** How far the head swings about the neck's base as it looks aside and down. */
const YAW_SHARE = 0.35
const PITCH_SHARE = 0.25

const rotation = new Quaternion()
const place = new Vector3()

/** Holds the head still over a walking body, turns it to what it looks at, and keeps it out of the ground. */
export function poseHead(engine: BirdEngine, dt: number): void {
  const { cfg, P, body, headS, headPose, bones, jaw } = engine
  const flying = isFlying(engine)
  const base = fromBody(engine, cfg.neckBaseLocal, tmpVec())
  const target = headTarget(engine, base, flying).sub(body)
  if (!engine.headInit) {
    headS.x.reset(target.x)
    headS.y.reset(target.y)
    headS.z.reset(target.z)
    engine.headInit = true
  }
  const pace = (flying ? 14 : 22) * P.headOmega
  place.set(
    headS.x.step(target.x, pace, dt),
    headS.y.step(target.y, pace, dt),
    headS.z.step(target.z, pace, dt),
  )
  place.add(body)

  stepGaze(engine, place, flying, dt)
  turnHead(engine, rotation)
  let head = bendNeck(engine, base, place, rotation)
  const low = groundUnderHead(engine, head) + cfg.headR - head.y
  if (low > 0) {
    place.y += low
    head = bendNeck(engine, base, place, rotation)
  }
  const open = jaw.step(P.jaw + cfg.jawRest + (flying ? 0.02 * engine.fl.power : 0), 30, dt)
  clearHead(engine, head, rotation, groundUnderHead(engine, head), open)
  turnBirdBone(engine, bones.head, head, rotation)
  headPose.position.copy(head)
  headPose.quaternion.copy(rotation)
  if (!cfg.hasJaw) return
  const hinge = tmpVec().copy(cfg.J.jawHinge).sub(cfg.J.occiput).applyQuaternion(rotation).add(head)
  const opened = tmpQuat()
    .copy(rotation)
    .multiply(tmpQuatAxisAngle(AXIS_X as Vector3, open))
  turnBirdBone(engine, bones.jaw, hinge, opened)
}

/** The highest ground under the head's middle and its sides. */
function groundUnderHead({ terrainH, cfg }: BirdEngine, { x, z }: Vector3): number {
  const r = cfg.headR
  return Math.max(
    terrainH(x, z),
    terrainH(x + r, z),
    terrainH(x - r, z),
    terrainH(x, z + r),
    terrainH(x, z - r),
  )
}

/** Where the occiput wants to be. */
function headTarget(engine: BirdEngine, base: Vector3, flying: boolean): Vector3 {
  const { cfg, P, qH, qChest, F, Lf, gazeS, shapeW } = engine
  const { s, neckLen, shape } = cfg
  const carried = tmpVec().copy(cfg.occLocal).sub(cfg.neckBaseLocal)
  const level = tmpVec().copy(carried).applyQuaternion(qH)
  const target = carried.applyQuaternion(qChest)
  if (flying) {
    target.addScaledVector(F, 0.04 * neckLen)
    target.y -= 0.002 * engine.vy
  } else target.lerp(level, (0.5 * clamp(-engine.pitchS.x, 0, 1.2)) / 1.2)
  const slim = clamp(shapeW.x, 0, 1) * cfg.neckArc
  if (shape && slim > 0) {
    target.addScaledVector(tmpVec().copy(shape.ax).applyQuaternion(qChest), shape.reach * slim)
    target.addScaledVector(tmpVec().copy(shape.vent).applyQuaternion(qChest), shape.drop * slim)
  }
  target.addScaledVector(F, (P.headFwd + P.neckReach) * s + (flying ? 0 : headBob(engine)))
  target.addScaledVector(Lf, P.headSide * s)
  target.y += P.headUp * s
  target.applyQuaternion(tmpQuatAxisAngle(Lf, gazeS.pitch.x * PITCH_SHARE))
  target.applyQuaternion(tmpQuatAxisAngle(UP as Vector3, gazeS.yaw.x * YAW_SHARE))
  if (P.headW > 0.001) swingToward(target, tmpVec().copy(P.headPos).sub(base), P.headW)
  return target.add(base)
}

/** Blends direction and length apart, so that the head moves around the breast. */
function swingToward(target: Vector3, goal: Vector3, weight: number): void {
  const length = lerp(target.length(), goal.length(), weight)
  if (weight >= 0.999 || target.lengthSq() < 1e-10 || goal.lengthSq() < 1e-10) {
    target.lerp(goal, weight)
    return
  }
  const whole = tmpQuat().setFromUnitVectors(tmpVec().copy(target).normalize(), goal.normalize())
  target.applyQuaternion(tmpQuat().slerp(whole, weight)).setLength(length)
}

/** In each step the head stays where it is for a while, then overtakes the body. */
function headBob({ cfg, P, gait, phase, speed, mode }: BirdEngine): number {
  const v = speed / cfg.sq
  if (mode !== 'ground' || v <= 0.03) return 0
  const weight = cfg.head.bob * gait.headBob * smoothstep(0.03, 0.2, v) * P.gaitW * (1 - P.headW)
  const step = fract(2 * (phase - gait.off[0]) - 0.15)
  const hold = cfg.head.bobHold ?? 0.5
  const thrust = smootherstep((step - hold) / (1 - hold))
  return (speed / Math.max(2 * gait.f, 0.5)) * (thrust - step + 0.5 * hold) * weight * 0.75
}

/** Where it looks, in jumps between which the gaze holds. */
function stepGaze(engine: BirdEngine, head: Vector3, flying: boolean, dt: number): void {
  const { cfg, P, input, gaze, gazeS, rand, heading, state } = engine
  const { head: tuning, neckLen } = cfg
  let yaw = 0
  let pitch = 0
  let roll = 0
  const look = input.look ?? P.look
  state.lookTarget = look && engine.lookTarget.copy(look)
  if (look && P.lookW > 0.01) {
    const distance = Math.hypot(look.x - head.x, look.z - head.z)
    const aside = angleDelta(heading, Math.atan2(look.x - head.x, look.z - head.z))
    const seen = 1 - smoothstep(tuning.yaw, tuning.yaw + 0.7, Math.abs(aside))
    const weight = P.lookW * smoothstep(0.25, 0.6, distance / neckLen) * seen
    yaw = clamp(aside, -tuning.yaw, tuning.yaw) * weight
    pitch = clamp(-Math.atan2(look.y - head.y, distance), -tuning.pitchUp, tuning.pitchDown) * weight
    roll = P.cock * tuning.cock * P.lookW
  }
  const turn = input.follow ? 0 : angleDelta(heading, engine.wantHeading) * (flying ? 0.4 : 0.75)
  yaw = clamp(yaw + clamp(turn, -1.1, 1.1) * (1 - P.headW), -tuning.yaw, tuning.yaw)
  yaw += clamp(0.06 * engine.yawRate, -0.2, 0.2) + P.headYaw
  pitch += P.headPitch - (flying ? 0.5 * (engine.pitchS.x + cfg.tilt) : 0)
  roll += P.headRoll + (flying ? 0.2 * engine.bankS.x : 0)

  gaze.hold -= dt
  const jumps = tuning.saccade * (1 - 0.7 * P.headW)
  const moved = Math.abs(yaw - gaze.yaw) + Math.abs(pitch - gaze.pitch) + Math.abs(roll - gaze.roll)
  if (jumps < 0.01 || moved > 0.12 || gaze.hold <= 0) {
    gaze.yaw = yaw
    gaze.pitch = pitch
    gaze.roll = roll
    gaze.hold = 0.25 + 0.4 * rand()
  }
  const pace = lerp(9, 26, jumps) * P.headOmega
  gazeS.yaw.step(lerp(yaw, gaze.yaw, jumps), pace, dt)
  gazeS.pitch.step(lerp(pitch, gaze.pitch, jumps), pace, dt)
  gazeS.roll.step(lerp(roll, gaze.roll, jumps), pace, dt)
}

function turnHead({ heading, gazeS, P, qChest }: BirdEngine, out: Quaternion): void {
  out.setFromAxisAngle(UP as Vector3, heading + gazeS.yaw.x)
  out.multiply(tmpQuatAxisAngle(AXIS_X as Vector3, gazeS.pitch.x))
  out.multiply(tmpQuatAxisAngle(AXIS_Z as Vector3, gazeS.roll.x))
  if (P.headLimp <= 0) return
  out.slerp(
    tmpQuat()
      .copy(qChest)
      .multiply(tmpQuatAxisAngle(AXIS_X as Vector3, 0.3)),
    P.headLimp,
  )
}
