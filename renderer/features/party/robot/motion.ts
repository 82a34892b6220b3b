import type { Object3D } from 'three'
import { clamp, lerp } from '#shared/numbers.ts'
import { damp } from '../core/motion.ts'
import { SIDES } from './parts.ts'
import type { Robot } from './robot.ts'

/** What a robot is doing in this frame. Absent means no, or 0. */
export interface RobotPose {
  /** A share of the game's full speed. */
  speed?: number
  air?: boolean
  /** Something in the right hand. */
  hold?: boolean
  aim?: boolean
  dance?: boolean
  wave?: boolean
  /** The pitch of the gaze, upwards. */
  look?: number
  /** 0 to 1, as are `tuck` (rolled into a ball) and `limp`. */
  crouch?: number
  tuck?: number
  limp?: number
  /** How hard the electric jerks are. */
  fry?: number
}

export const ROBOT_CROUCH_DROP = 0.23
export const ROBOT_TUCK_LIFT = 0.112
export const ROBOT_TUCK_BACK = -0.54
export const ROBOT_TUCK_TILT = 0.6
/** A rolling robot spins about a node at this height; its root hangs as far below it. */
export const ROBOT_PIVOT_Y = 0.66
export const ROBOT_BALL_R = 0.47
export const ROBOT_BALL_SCALE = 0.76

const PUNCH_S = 0.32
const { abs, sin } = Math

/** Sizes and lifts the node about which a robot rolls, so that the ball, or the lying robot, rests on the ground. */
export function tuckPivot(pivot: Object3D, tuck: number, lie = 0): void {
  pivot.scale.setScalar(lerp(1, ROBOT_BALL_SCALE, tuck))
  pivot.position.y = lerp(ROBOT_PIVOT_Y - 0.37 * lie, ROBOT_BALL_R * ROBOT_BALL_SCALE, tuck)
}

export function moveRobot(robot: Robot, dt: number, pose: RobotPose): void {
  followPose(robot, dt, pose)
  const jerk = advanceJerk(robot, dt, pose.fry ?? 0)
  const stride = robot.amt * (1 - robot.airK) * (1 - robot.tuckK) * (1 - robot.limpK)
  const swing = sin(robot.phase) * stride * (0.75 - 0.35 * robot.crouchK)
  const cheer = robot.danceK * sin(7 * robot.t)
  poseLeg(robot, robot.legL, 1, swing - 0.5 * robot.airK, jerk)
  poseLeg(robot, robot.legR, -1, -swing + 0.7 * robot.airK, jerk)
  poseArm(robot, robot.armL, 1, swing, cheer, jerk)
  poseArm(robot, robot.armR, -1, swing, cheer, jerk)
  if (pose.wave) robot.armR.rotation.set(-2.6 + 0.35 * sin(10 * robot.t), 0, -0.5)
  advancePunch(robot, dt)
  poseBody(robot, stride, jerk)
  poseHead(robot, pose.look ?? 0, cheer, jerk)
  moveOrnaments(robot, dt, pose.speed ?? 0)
}

function followPose(robot: Robot, dt: number, pose: RobotPose): void {
  robot.amt = damp(robot.amt, clamp(pose.speed ?? 0, 0, 1), 10, dt)
  robot.airK = damp(robot.airK, pose.air ? 1 : 0, 12, dt)
  robot.holdK = damp(robot.holdK, pose.hold ? 1 : 0, 12, dt)
  robot.aimK = damp(robot.aimK, pose.aim ? 1 : 0, 10, dt)
  robot.danceK = damp(robot.danceK, pose.dance ? 1 : 0, 4, dt)
  robot.tuckK = damp(robot.tuckK, pose.tuck ?? 0, 18, dt)
  robot.limpK = damp(robot.limpK, pose.limp ?? 0, 7, dt)
  robot.crouchK = damp(robot.crouchK, pose.crouch ?? 0, 14, dt)
  if (robot.wasAir && !pose.air) robot.squash = 1
  robot.wasAir = !!pose.air
  robot.squash = damp(robot.squash, 0, 9, dt)
  robot.phase += dt * (5 + 8 * robot.amt)
}

function advanceJerk(robot: Robot, dt: number, fry: number): number {
  if (fry > 0 && robot.jerkT <= 0 && Math.random() < dt * (3 + 12 * fry)) {
    robot.jerkT = 0.06 + 0.09 * Math.random()
    robot.jerkA = Math.random() - 0.5
  }
  if (robot.jerkT <= 0) return 0
  robot.jerkT -= dt
  return 2 * robot.jerkA * fry
}

function poseLeg(
  { tuckK, limpK, crouchK }: Robot,
  leg: Object3D,
  side: number,
  step: number,
  jerk: number,
): void {
  const squat = crouchK * (1 - tuckK) * (1 - limpK)
  leg.rotation.x = lerp(lerp(step, -2.4, tuckK), 0.12 + 0.4 * jerk, limpK) - 0.85 * squat
  leg.rotation.z = side * (0.22 * limpK + 0.8 * squat)
}

function poseArm(
  robot: Robot,
  arm: Object3D,
  side: number,
  swing: number,
  cheer: number,
  jerk: number,
): void {
  const { airK, aimK, danceK, crouchK, tuckK, limpK } = robot
  const holding = arm === robot.armR ? robot.holdK : 0
  const free = 1 - holding
  const breath = 0.04 * sin(2 * robot.t) * (1 - robot.amt)
  const loose = -0.9 * swing * side * (1 - aimK) - 2.2 * airK - 0.45 * crouchK
  const forward = loose * free - 1.45 * aimK - 1.25 * holding - danceK * (2.4 + 0.5 * cheer * side) + breath
  const outward = 0.12 + 0.4 * airK * free + 0.2 * danceK - 0.35 * aimK + 0.12 * crouchK
  arm.rotation.set(
    lerp(lerp(forward, -0.95, tuckK), 0.25 + 0.6 * jerk * side, limpK),
    0,
    side * lerp(lerp(outward, -0.4, tuckK), 1.25 + 0.5 * jerk, limpK),
  )
}

function advancePunch(robot: Robot, dt: number): void {
  robot.punchT = Math.max(0, robot.punchT - dt / PUNCH_S)
  const reach = robot.punchT > 0.7 ? (1 - robot.punchT) / 0.3 : robot.punchT / 0.7
  const { rotation } = robot.armR
  rotation.x = lerp(rotation.x, -1.6, reach)
  rotation.z = lerp(rotation.z, 0.15, reach)
  robot.body.rotation.y = -0.35 * reach
}

function poseBody(robot: Robot, stride: number, jerk: number): void {
  const { body, t, phase, airK, danceK, crouchK, tuckK, limpK } = robot
  const bob = (0.06 * abs(sin(phase)) * stride + 0.012 * sin(2.4 * t)) * (1 - limpK)
  const height = bob + 0.12 * danceK * abs(sin(7 * t)) - ROBOT_CROUCH_DROP * crouchK
  body.position.set(0, lerp(height, ROBOT_TUCK_LIFT, tuckK), ROBOT_TUCK_BACK * tuckK)
  body.rotation.z = lerp(0.06 * sin(phase) * stride + 0.16 * danceK * sin(3.5 * t), 0.06 * jerk, limpK)
  body.rotation.x = lerp(0.12 * stride - 0.08 * airK + 0.22 * crouchK, ROBOT_TUCK_TILT, tuckK)
  const squash = 0.18 * robot.squash * (1 - tuckK)
  body.scale.set(1 + squash, 1 - squash, 1 + squash)
}

function poseHead(
  { head, t, crouchK, tuckK, limpK }: Robot,
  look: number,
  cheer: number,
  jerk: number,
): void {
  head.position.set(0, 1.3 - 0.38 * tuckK, 0.18 * tuckK)
  head.rotation.x = (-0.6 * look - 0.12 * crouchK) * (1 - tuckK) * (1 - limpK) + 0.7 * tuckK - 0.15 * limpK
  head.rotation.z = lerp(0.03 * sin(1.7 * t) + 0.12 * cheer, 0.35 + 0.25 * jerk, limpK)
}

function moveOrnaments(robot: Robot, dt: number, speed: number): void {
  const { t, amt, airK, propeller, haloObj, cape, wings, tailParts, eq, claws } = robot
  const flying = airK > 0.3
  if (propeller) propeller.rotation.y += dt * (6 + 20 * speed)
  if (haloObj) haloObj.position.y = 0.51 + 0.025 * sin(2.2 * t)
  if (cape) cape.rotation.x = 0.12 + 0.9 * amt + 0.5 * airK + sin(t * (4 + 10 * amt)) * (0.05 + 0.12 * amt)
  for (const flame of robot.flames) {
    flame.visible = flying && robot.ghost >= 0.05
    flame.scale.y = 0.7 + 0.6 * Math.random()
  }
  const flap = 0.4 + (flying ? sin(26 * t) * 0.6 : sin(5 * t) * 0.2)
  for (let index = 0; index < wings.length; index++) wings[index].rotation.y = SIDES[index] * flap
  for (let index = 0; index < tailParts.length; index++)
    tailParts[index].rotation.set(0.25, sin(t * (5 + 6 * amt) - 0.6 * index) * (0.25 + 0.15 * amt), 0)
  for (const wheel of robot.wheels) wheel.rotation.x += dt * amt * 30
  for (let index = 0; index < eq.length; index++)
    eq[index].scale.y = 0.35 + 0.75 * abs(sin(t * (6 + 1.7 * index)))
  const grip = 0.3 - 0.25 * robot.holdK + 0.12 * Math.max(0, sin(3 * t))
  for (let index = 0; index < claws.length; index++) claws[index].rotation.z = SIDES[index % 2] * grip
}
