import { Vector3 } from 'three'
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, smootherstep } from '../easing.ts'
import type { Reach, SnakeOneShot } from './action-plan.ts'
import type { SnakeEngine } from './state.ts'

/** Like `smoothstep`, without a jolt at its ends. */
export const smootherBetween = (from: number, to: number, x: number): number =>
  smootherstep((x - from) / (to - from))

/** A place ahead of the neck, above the ground under it. */
export function pointAhead(engine: SnakeEngine, ahead: number, above: number): Vector3 {
  const { joints, segments, terrainH } = engine
  const { x, z } = joints[0].ground
  const { yaw } = segments[0]
  return new Vector3(x + ahead * Math.sin(yaw), terrainH(x, z) + above, z + ahead * Math.cos(yaw))
}

const jointFrom = ({ joints, segments }: SnakeEngine, along: number): number => {
  for (let at = 0; at < segments.length; at++) if (joints[at].along >= along) return at
  return segments.length
}

/** How far and to which side a point lies from a joint. */
const distanceTo = ({ joints }: SnakeEngine, base: number, { x, z }: Vector3) =>
  Math.hypot(x - joints[base].ground.x, z - joints[base].ground.z)

export function turnToward({ joints, segments }: SnakeEngine, base: number, { x, z }: Vector3): number {
  const { ground } = joints[base]
  const { yaw } = segments[Math.min(base, segments.length - 1)]
  return clamp(angleDelta(yaw, Math.atan2(x - ground.x, z - ground.z)), -1.2, 1.2)
}

/** The part of the forebody that is as long as its way to the target, `most` metres at most. */
export function reachFor(engine: SnakeEngine, target: Vector3, most: number): Reach {
  const { body, joints, terrainH } = engine
  let length = most
  for (let round = 0; round < 3; round++) {
    const distance = distanceTo(engine, jointFrom(engine, length), target)
    length = clamp(1.04 * distance, 0.14 * body.totalLength, most)
  }
  const base = jointFrom(engine, length)
  length = joints[base].along
  const above = target.y - terrainH(target.x, target.z) - joints[0].rideHeight
  const within = smoothstep(0, 1, length / Math.max(distanceTo(engine, base, target), 0.001))
  return {
    length,
    base,
    yaw: turnToward(engine, base, target),
    lift: clamp(above, 0, 0.6 * length) * within,
  }
}

/** 0 to 1: how far the forebody is drawn up, and how far it has shot forward. */
export const drawn = ({ beats, t }: SnakeOneShot): number => {
  const { cock, back, end } = beats!
  return smoothstep(0, cock, t) * (1 - smoothstep(back, end, t))
}
export const extended = ({ beats, t }: SnakeOneShot): number => {
  const { hold, hit, stay, back } = beats!
  return smootherBetween(hold, hit, t) * (1 - smootherBetween(stay, back, t))
}

/** `poseForebody` in place of what a posture or a look made of this part: a raised snake doesn't rise twice. */
export function lunge(
  engine: SnakeEngine,
  { reach }: SnakeOneShot,
  weight: number,
  extension: number,
  curl: number,
  height: number,
): void {
  const { P, joints, segments } = engine
  const { length } = reach!
  for (let at = 0; at < segments.length && joints[at].along < length; at++) {
    const kept = 1 - weight * (1 - smoothstep(0.5, 1, joints[at].along / length))
    P.lift[at] *= kept
    P.dyaw[at] *= kept
  }
  poseForebody(engine, reach!, weight, extension, curl, height)
}

/**
 * Lays the forebody between an S, whose bends turn by `curl` and whose head is raised to `height`, and a straight
 * line to the target: `extension` from 0 to 1.
 */
export function poseForebody(
  { P, joints, segments }: SnakeEngine,
  reach: Reach,
  weight: number,
  extension: number,
  curl: number,
  height: number,
): void {
  const { length, base, yaw, lift } = reach
  const baseYaw = segments[Math.min(base, segments.length - 1)].turned
  for (let at = 0; at < joints.length && joints[at].along <= length; at++) {
    const along = joints[at].along / length
    const cocked = height * (1 - smoothstep(0, 1, along)) ** 1.2
    const straight = lift * (1 - smoothstep(0.05, 1, along))
    P.lift[at] += weight * lerp(cocked, straight, extension)
    joints[at].held += weight * (1 - smoothstep(0.85, 1, along))
    if (at === segments.length) break

    const middle = (joints[at].along + segments[at].length / 2) / length
    const turn = yaw * (1 - smoothstep(0.55, 1, middle))
    const bends = curl * Math.sin(TAU * middle) * Math.sin(Math.PI * Math.min(1, 1.05 * middle))
    const heading = baseYaw + lerp(turn + bends, turn, extension)
    P.dyaw[at] += weight * (heading - segments[at].turned) * (1 - smoothstep(0.5, 1, middle))
  }
}
