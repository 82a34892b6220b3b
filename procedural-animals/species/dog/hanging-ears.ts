/*
 * Makes hanging ears lag behind the head's movement. Each frame, swingEars derives the head's
 * acceleration from its last positions, smooths it and turns it into the head's frame. Each ear
 * then swings as a damped pendulum in small steps, and turnEar writes the resulting pose to its
 * bone. The head's last position, velocity and pull live in DogState, so this has to run once per
 * frame, after the head pose is known.
 */
import { Vector3 } from 'three'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { AXIS_X, AXIS_Z, ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp } from '../../core/scalar.ts'
import { bonePose } from '../../kit/behaviour.ts'
import { lastClear } from '../../kit/last-clear.ts'
import type { DogState, HangingEar } from './state.ts'

/** Metres per second squared that an ear can feel. */
const STRONGEST_PULL = 60

/** Ears that hang or fold over swing with the head, and keep out of the ground. */
export function swingEars(engine: QuadrupedEngine, { ears, head }: DogState, dt: number): void {
  // Everything below divides by dt, so a paused or tiny frame is skipped.
  if (dt <= 0.00001) return
  const { headPose, bone, cfg } = engine
  const velocity = tmpVec().subVectors(headPose.position, head.position).divideScalar(dt)
  const pull = tmpVec().subVectors(velocity, head.velocity).divideScalar(dt)
  head.position.copy(headPose.position)
  head.velocity.copy(velocity)
  // The first two frames only tell how the head moves.
  if (head.frames < 2) {
    head.frames++
    return
  }
  pull.clampLength(0, STRONGEST_PULL)
  const share = approach(0, 1, dt, 1 / 30)
  head.pull.lerp(pull, share)

  const toHead = tmpQuat().copy(headPose.quaternion).invert()
  const felt = tmpVec().copy(head.pull).applyQuaternion(toHead)
  const down = tmpVec(0, -1, 0).applyQuaternion(toHead)
  // Keeps each step at 1/120 second or less, so the spring stays stable in slow frames: a dt of
  // 0.03 gives 4 steps of 0.0075.
  const steps = Math.max(1, Math.ceil(dt * 120))
  for (let at = 0; at < 2; at++) {
    const side = at ? -1 : 1
    const ear = ears.hanging[at]
    for (let step = 0; step < steps; step++) swing(ear, side, felt, down, cfg.s, dt / steps)
    const earBone = at ? bone.earR : bone.earL
    turnEar(engine, earBone, ear, ears)
  }
}

/** A pendulum that swings freely but for the head beside it. */
function swing(ear: HangingEar, side: number, felt: Vector3, down: Vector3, size: number, dt: number): void {
  // Larger dogs swing more slowly: 13 at size 1, 6.5 at size 4.
  const omega = 13 / Math.sqrt(size)
  const length = 0.09 * size
  const damping = 2 * 0.28 * omega
  const restAhead = -0.8 * Math.asin(clamp(down.z, -1, 1))
  const restAside = 0.8 * Math.asin(clamp(down.x, -1, 1))
  // Speed is updated before the angle, which keeps the spring steadier. When the head speeds up
  // along z, the angle grows and carries a tip that points down towards -z, so the ear trails.
  ear.aheadV +=
    (omega * omega * (restAhead - ear.ahead) - damping * ear.aheadV + (0.9 * felt.z) / length) * dt
  ear.ahead = clamp(ear.ahead + ear.aheadV * dt, -0.55, 0.55)
  const lifted = 0.35 * side * Math.min(0, felt.y)
  // Only a pull with felt.y below zero adds lift, and side turns it outward for either ear.
  ear.asideV +=
    (omega * omega * (restAside - ear.aside) - damping * ear.asideV - (0.9 * felt.x + lifted) / length) * dt
  ear.aside += ear.asideV * dt
  // The head stops the ear 0.04 inward. Only inward speed is cancelled, so the ear can swing out
  // again at once.
  if (side * ear.aside < -0.04) {
    ear.aside = -0.04 * side
    if (side * ear.asideV < 0) ear.asideV = 0
  }
  ear.aside = clamp(ear.aside, -0.65, 0.65)
}

const SAMPLES = [1, 0.6]

function turnEar(
  { headPose, cfg, terrainH }: QuadrupedEngine,
  bone: QuadrupedEngine['bone'][string],
  ear: HangingEar,
  { swing: freedom, length }: DogState['ears'],
): void {
  const { position, rotation } = bonePose(bone)
  const across = tmpVec().copy(AXIS_X).applyQuaternion(headPose.quaternion)
  const ahead = tmpVec().copy(AXIS_Z).applyQuaternion(headPose.quaternion)
  const turn = (share: number) =>
    tmpQuatAxisAngle(ahead, ear.aside * freedom * share).multiply(
      tmpQuatAxisAngle(across, ear.ahead * freedom * share),
    )
  const clears = (share: number): boolean => {
    const along = tmpVec().copy(UP).applyQuaternion(rotation).applyQuaternion(turn(share))
    for (const sample of SAMPLES) {
      const point = tmpVec()
        .copy(position)
        .addScaledVector(along, length * sample)
      if (point.y < terrainH(point.x, point.z) + 0.012 * cfg.s) return false
    }
    return true
  }
  let share = 1
  // If the full turn would put the tip or the point at 0.6 of the length too near the ground, a
  // smaller share is searched for, and half the speed is lost.
  if (!clears(1)) {
    share = lastClear(0, 1, 10, clears)
    ear.aheadV *= 0.5
    ear.asideV *= 0.5
  }
  // Premultiplying applies the turn about the head's axes in the world, with the bone's position
  // as pivot.
  bone.matrixWorld.compose(position, rotation.premultiply(turn(share)), ONE3)
}
