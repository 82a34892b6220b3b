import { Quaternion, Vector3 } from 'three'
import { CriticalSpring } from '../core/motion/easing.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'
import { ONE3, tmpVec, UP } from '../core/motion/scratch.ts'
import type { Side } from '../core/rig/eye-frame.ts'
import { clamp } from '../core/scalar.ts'
import { vLength, vSub, type Vec3 } from '../core/vec.ts'
import { bonePose } from './behaviour.ts'
import { whiskerPoint, type WhiskerCurve } from './tubes.ts'

// Whiskers that one bone on each side moves, and that bend where they meet the ground. Metres and radians.

export interface SideWhiskers {
  side: Side
  /** How far they point forward. */
  fan: CriticalSpring
  /** How far the ground sweeps them back and lifts them. */
  back: CriticalSpring
  lift: CriticalSpring
  /** Points on them in their bone's frame, the tip of the bone first. */
  points: readonly Vector3[]
  /** Height of their roots in the last frame. */
  rootY: number | null
}

interface WhiskerForm {
  /** The left bone's ends … */
  base: Vec3
  tip: Vec3
  /** … and the left side's whiskers, in the same numbers. */
  curves: readonly WhiskerCurve[]
  /** Where along a whisker the ground is looked for: at its middle and its tip when absent. */
  shares?: readonly number[]
}

export function sideWhiskers(
  { J, sk }: QuadrupedEngine,
  side: Side,
  { base, tip, curves, shares = [0.5, 1] }: WhiskerForm,
): SideWhiskers {
  const letter = side === 1 ? 'L' : 'R'
  const root = J[`whiskerBase${letter}`]
  const scale = root.distanceTo(J[`whiskerTip${letter}`]) / vLength(vSub(tip, base))
  const toBone = sk.inverses[sk.index[`whisker${letter}`]]
  const points = [tip, ...curves.flatMap((curve) => shares.map((share) => whiskerPoint(curve, share)))]
  return {
    side,
    fan: new CriticalSpring(),
    back: new CriticalSpring(),
    lift: new CriticalSpring(),
    points: points.map((point) => {
      const [x, y, z] = vSub(point, base)
      return new Vector3(side * x, y, z).multiplyScalar(scale).add(root).applyMatrix4(toBone)
    }),
    rootY: null,
  }
}

/** Where the whiskers of one side are in this frame. */
export interface WhiskerPose {
  root: Vector3
  rotation: Quaternion
  /** The head's own direction upward. */
  up: Vector3
}

const turn = new Quaternion()
const place = new Vector3()
const posed: WhiskerPose = { root: new Vector3(), rotation: new Quaternion(), up: new Vector3() }

const boneOf = ({ bone }: QuadrupedEngine, side: Side) => (side === 1 ? bone.whiskerL : bone.whiskerR)

/** As the head carries them: to be changed, and handed to `placeWhiskers` before the next is asked for. */
export function whiskerPose(engine: QuadrupedEngine, side: Side): WhiskerPose {
  const { position, rotation } = bonePose(boneOf(engine, side))
  posed.root.copy(position)
  posed.rotation.copy(rotation)
  posed.up.set(0, 1, 0).applyQuaternion(engine.headPose.quaternion)
  return posed
}

export function placeWhiskers(
  engine: QuadrupedEngine,
  side: Side,
  { root, rotation }: WhiskerPose,
  scale: Readonly<Vector3> = ONE3,
): void {
  boneOf(engine, side).matrixWorld.compose(root, rotation, scale)
}

/** Metres at size 1. */
interface GroundShyness {
  /** That they keep from the ground, … */
  least: number
  /** … and more for each metre per second at which they sink, up to a most. */
  perSpeed: number
  most: number
}

export function groundMargin(
  { cfg }: QuadrupedEngine,
  whiskers: SideWhiskers,
  { root }: WhiskerPose,
  { least, perSpeed, most }: GroundShyness,
  dt: number,
): number {
  const { rootY } = whiskers
  const sinking = rootY === null || dt <= 0 ? 0 : Math.max(0, (rootY - root.y) / dt)
  whiskers.rootY = root.y
  return least * cfg.s + Math.min(most * cfg.s, perSpeed * sinking)
}

/** Turns them forward about the head's height. */
export function fanWhiskers({ rotation, up }: WhiskerPose, side: Side, angle: number): void {
  rotation.premultiply(turn.setFromAxisAngle(up, -side * angle))
}

/** How far their lowest point is in the ground, or nearer to it than `margin`, once swept back: 0 or below. */
export function whiskerClearance(
  { terrainH }: QuadrupedEngine,
  { side, points }: SideWhiskers,
  { root, rotation, up }: WhiskerPose,
  back: number,
  margin: number,
): number {
  let lowest = 0
  turn.setFromAxisAngle(up, side * back).multiply(rotation)
  for (const point of points) {
    const { x, y, z } = place.copy(point).applyQuaternion(turn).add(root)
    lowest = Math.min(lowest, y - terrainH(x, z) - margin)
  }
  return lowest
}

const SWEEP_STEP = 0.2125
const SWEEP_STEPS = 8
const dodge = { back: 0, lift: 0 }

/**
 * How far they must sweep back to stay off the ground, and rise where that isn't enough. `reach`: metres from their
 * roots to where they touch it.
 */
export function dodgeGround(
  engine: QuadrupedEngine,
  whiskers: SideWhiskers,
  pose: WhiskerPose,
  margin: number,
  reach: number,
): Readonly<typeof dodge> {
  dodge.back = dodge.lift = 0
  let inGround = whiskerClearance(engine, whiskers, pose, 0, margin)
  if (inGround >= 0) return dodge
  dodge.back = SWEEP_STEP * SWEEP_STEPS
  for (let step = 1; step <= SWEEP_STEPS; step++) {
    const before = inGround
    inGround = whiskerClearance(engine, whiskers, pose, SWEEP_STEP * step, margin)
    if (inGround < 0) continue
    dodge.back = (step - 1 - before / Math.max(1e-6, inGround - before)) * SWEEP_STEP
    inGround = whiskerClearance(engine, whiskers, pose, dodge.back, margin)
    break
  }
  dodge.lift = 1.2 * Math.asin(clamp(-inGround / reach, 0, 1))
  return dodge
}

/** Sweeps them back and lifts them as far as their springs say. */
export function bendWhiskers(pose: WhiskerPose, { side, points: [tip], back, lift }: SideWhiskers): void {
  if (back.x > 0.0001) fanWhiskers(pose, side, -back.x)
  if (lift.x <= 0.0001) return
  const across = tmpVec().copy(tip).applyQuaternion(pose.rotation).normalize().cross(UP)
  if (across.lengthSq() > 1e-8) {
    pose.rotation.premultiply(turn.setFromAxisAngle(across.normalize(), lift.x))
  }
}

/** Follows a goal, never below 0. */
export function stepAbove0(spring: CriticalSpring, goal: number, omega: number, dt: number): void {
  if (spring.step(goal, omega, dt) < 0) spring.reset(0)
}
