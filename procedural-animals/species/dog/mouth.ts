/*
 * Corrects a dog's jaw and tongue against the ground after the pose has filled the bone matrices,
 * and writes the results straight back into them. clearJaw works out how far the jaw has to close,
 * and poseTongue slides and bends the tongue from wherever its bone then lies. Both ask terrainH
 * for the ground under single points and scale their margins by cfg.s. Between calls they remember
 * jaw.shut and tongue.out in DogState.
 */
import type { Vector3 } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { ONE3, tmpQuatAxisAngle, tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { boneAxis, bonePose, turnBone } from '../../kit/behaviour.ts'
import { lastClear } from '../../kit/last-clear.ts'
import type { DogState } from './state.ts'

/** Where along the jaw the ground is looked for, and metres that it must be away. */
const JAW_SAMPLES = [
  [1, 0.012],
  [0.55, 0.02],
] as const

/** The ground shuts a jaw that lies on it. */
export function clearJaw(engine: QuadrupedEngine, { jaw, tongue }: DogState, dt: number): void {
  const { bone, cfg, terrainH } = engine
  const hinge = tmpVec().setFromMatrixPosition(bone.jaw.matrixWorld)
  const along = boneAxis(bone.jaw, 1)
  let wanted = 0
  for (const [share, clearance] of JAW_SAMPLES) {
    const reach = jaw.length * share
    const point = tmpVec().copy(hinge).addScaledVector(along, reach)
    const depth = terrainH(point.x, point.z) + clearance * cfg.s - point.y
    // A jaw of length reach lifts its end by depth when turned by asin(depth / reach): 0.02 over
    // 0.1 gives about 0.2 radians. The cap at 1 keeps asin from giving NaN when the ground is
    // higher than the jaw can reach.
    if (depth > 0) wanted = Math.max(wanted, Math.asin(Math.min(1, depth / reach)))
  }
  // Shutting is immediate, but opening again is held to 2 radians a second, so the jaw does not
  // flap over uneven ground.
  jaw.shut = Math.max(wanted, jaw.shut - 2 * dt)
  if (jaw.shut < 0.0001) return
  turnBone(bone.jaw, tmpQuatAxisAngle(boneAxis(bone.jaw, 0), -jaw.shut))
  bone.tongue.matrixWorld.multiplyMatrices(bone.jaw.matrixWorld, tongue.carried.rel)
}

/** Hangs from the mouth as it pants, and laps as it drinks. */
export function poseTongue(engine: QuadrupedEngine, { tongue, lapping }: DogState, dt: number): void {
  const { bone, cfg, breath } = engine
  const laps = lapping.weight > 0.01
  // Three licks per unit of lapping.t; the negative half of each wave is cut to a pause.
  const lick = laps ? Math.max(0, Math.sin(TAU * 3 * lapping.t)) : 0
  const reach = laps ? lerp(tongue.wanted, 0.3 + 0.45 * lick, lapping.weight) : tongue.wanted
  const droop = laps ? lerp(0.55, 0.15 + 0.35 * lick, lapping.weight) : 0.55
  const out = clamp(tongue.out.step(reach, laps ? 30 : 9, dt), 0, 1.2)
  if (out < 0.001) return

  const { position, rotation } = bonePose(bone.tongue)
  const along = boneAxis(bone.tongue, 1)
  const across = boneAxis(bone.tongue, 0)
  const lip = tmpVec()
    .copy(position)
    .addScaledVector(along, 0.11 * cfg.s)
  /** Where its root is when it is out so far and hangs over the lip by so much. */
  const rootAt = (angle: number, slide: number): Vector3 =>
    tmpVec()
      .copy(position)
      .addScaledVector(along, slide)
      .sub(lip)
      .applyQuaternion(tmpQuatAxisAngle(across, angle))
      .add(lip)
  const clears = (angle: number, slide: number): boolean => {
    const way = tmpVec().copy(along).applyQuaternion(tmpQuatAxisAngle(across, angle))
    const tip = rootAt(angle, slide).addScaledVector(way, tongue.length)
    return tip.y >= engine.terrainH(tip.x, tip.z) + 0.004 * cfg.s
  }
  // Even at the limit of 1.2 this is about 0.07, short of the 0.11 to the lip, so the root stays
  // behind its pivot.
  let slide = 0.058 * cfg.s * out
  let angle = droop * smoothstep(0, 0.6, out) * (1 + 0.12 * Math.sin(breath))
  if (!clears(angle, slide)) {
    // Pulling the tongue in is tried before lifting it, and only works if it clears at this angle
    // with no slide at all.
    if (clears(angle, 0)) slide = lastClear(0, slide, 14, (x) => clears(angle, x))
    else {
      slide = 0
      angle = liftedAngle(angle, (x) => clears(x, 0))
    }
  }
  angle *= smoothstep(0, 0.25, out)
  const place = rootAt(angle, slide)
  rotation.premultiply(tmpQuatAxisAngle(across, angle))
  bone.tongue.matrixWorld.compose(place, rotation, ONE3)
}

const HIGHEST = -0.9

/**
 * Walks up from an angle that touches in 24 equal steps, then refines between the first clear
 * angle and the touching one before it. From 0.55 a step is about 0.06 radians. If nothing clears,
 * the highest angle is returned.
 */
function liftedAngle(from: number, clears: (x: number) => boolean): number {
  const step = (from - HIGHEST) / 24
  for (let i = 1; i <= 24; i++) {
    const angle = from - i * step
    if (clears(angle)) return lastClear(angle, angle + step, 12, clears)
  }
  return HIGHEST
}
