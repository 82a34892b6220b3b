/*
 * Turns the state of the engine into bone matrices for one frame. Springs first smooth what the
 * pose asks for, then the chain is shaped in the body's own axes, placed in the world and laid on
 * the ground if wanted. The bones are aimed along the resulting points, and fins, clearance and
 * the head's anchor come last. The order matters, since the later steps read points and matrices
 * that the earlier ones wrote.
 */
import { Matrix4, Vector3 } from 'three'
import { aimBone } from '../../bone-frame.ts'
import { clamp } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { keepInWater } from './clearance.ts'
import { layOnGround } from './conform.ts'
import { poseFins } from './fins.ts'
import type { SwimmerBody, SwimmerEngine } from './state.ts'
import { shapeBody } from './wave.ts'

/**
 * Scratch shared by the functions here; its content lasts only until the next use.
 */
const direction = new Vector3()

export function pose(engine: SwimmerEngine, dt: number): void {
  const { cfg, springs, P, sk, body } = engine
  const { length, tuning, chain } = cfg
  // Yaw rate over speed is the curvature of the path, so the body bends along the curve it swims.
  // At 0.4 m, 1 rad/s and 0.8 m/s this gives 0.375. The floor on the speed keeps a fish that turns
  // on the spot from dividing by zero.
  const turning = (engine.yawRate / Math.max(engine.speed, 0.5 * length)) * length * 0.75
  const bend = clamp(turning, -tuning.bend, tuning.bend)
  // With `bendHold` at 1 the bend from steering is silenced and an action's own bend stands alone.
  springs.bend.step(bend * (1 - P.bendHold) + P.bend, 14 * (1 + P.bendK), dt)
  springs.arch.step(P.arch, 7, dt)
  look(engine, dt)
  springs.headLift.step(P.headLift, 14, dt)
  springs.eyeRoll.step(P.eyeRoll, 22, dt)
  springs.nictitate.step(P.nictitate, 22, dt)

  shapeBody(engine, dt)
  placeInWorld(engine)
  if (P.conform > 0.001) layOnGround(engine, P.conform)
  const { world, sides } = body
  for (let at = 0; at < chain.length; at++) {
    direction.subVectors(world[at + 1], world[at])
    aimBone(sk.byName[chain[at]].matrixWorld, world[at], direction, sides[at])
  }
  direction.subVectors(world[chain.length + 1], world[0])
  aimBone(sk.byName.head.matrixWorld, world[0], direction, sides[chain.length])
  poseFins(engine, dt)
  // Shifts bones and points together, so it must follow the fins, and the head's anchor must be
  // read after it.
  keepInWater(engine)
  placeHead(engine)
}

function look({ input, P, pos, heading, springs, lookTarget, state }: SwimmerEngine, dt: number): void {
  const point = input.look ?? P.look
  let yaw = 0
  let pitch = 0
  state.lookTarget = null
  if (point && P.lookW > 0) {
    const dx = point.x - pos.x
    const dy = point.y - pos.y
    const dz = point.z - pos.z
    // The head takes up only part of the angle: at full weight at most 0.6 * 0.22, or 0.13
    // radians.
    yaw = clamp(angleDelta(heading, Math.atan2(dx, dz)), -0.6, 0.6) * 0.22 * P.lookW
    pitch = clamp(Math.atan2(dy, Math.sqrt(dx * dx + dz * dz)), -0.5, 0.5) * 0.15 * P.lookW
    state.lookTarget = lookTarget.copy(point)
  }
  // Stepped without a target too, so that the head eases back to straight.
  springs.lookYaw.step(yaw, 5, dt)
  springs.lookPitch.step(pitch, 5, dt)
}

/** The world's axes of the body: ahead, to its left and up. */
function aimBody(body: SwimmerBody, heading: number, pitch: number, roll: number): void {
  const { forward, left, up } = body
  forward.set(Math.sin(heading) * Math.cos(pitch), Math.sin(pitch), Math.cos(heading) * Math.cos(pitch))
  left.set(Math.cos(heading), 0, -Math.sin(heading))
  up.crossVectors(forward, left)
  const cos = Math.cos(roll)
  const sin = Math.sin(roll)
  // `left` is overwritten on the next line, but `up` still needs the old one.
  direction.copy(left)
  left.multiplyScalar(cos).addScaledVector(up, sin)
  up.multiplyScalar(cos).addScaledVector(direction, -sin)
}

function placeInWorld({ body, pos, heading, pitch, roll }: SwimmerEngine): void {
  aimBody(body, heading, pitch, roll)
  const { local, world, sides, forward, left, up } = body
  for (let at = 0; at < local.length; at++) {
    const { x, y, z } = local[at]
    world[at].copy(pos).addScaledVector(left, x).addScaledVector(up, y).addScaledVector(forward, z)
  }
  for (let at = 0; at < sides.length; at++) {
    // There is one more side than there are bones; the last belongs to the head.
    const yaw = at < body.yaw.length ? body.yaw[at] : body.headYaw
    sides[at].copy(left).multiplyScalar(Math.cos(yaw)).addScaledVector(forward, Math.sin(yaw))
  }
}

const carried = new Matrix4()

function placeHead({ sk, headPose, attachmentPoints }: SwimmerEngine): void {
  const { matrixWorld } = sk.byName.head
  carried.copy(matrixWorld)
  // Only the position takes in the attachment point; the rotation stays that of the head bone.
  if (attachmentPoints.head) carried.multiply(attachmentPoints.head.local)
  headPose.position.setFromMatrixPosition(carried)
  headPose.quaternion.setFromRotationMatrix(matrixWorld)
}
