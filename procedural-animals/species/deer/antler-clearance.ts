/*
 * Keeps antlers out of the ground by turning the posed head up. Sample points on the beams and
 * tines are gathered once per animal and carried along with the head each time; the deepest one
 * sets the angle and the level axis. That angle is kept between calls, so the head rises at once
 * but sinks back gradually.
 */
import { Quaternion, Vector3 } from 'three'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp } from '../../core/scalar.ts'
import { vSub } from '../../core/vec.ts'
import { bonePose, stateOf, swingBones } from '../../kit/behaviour.ts'
import type { Antlers } from './antler-traits.ts'
import { antlersOf } from './antlers.ts'
import { JOINTS } from './skeleton.ts'
import type { DeerParams } from './variation.ts'

const HEAD_BONES = ['head', 'jaw', 'earL', 'earR']
/** Radians of lift below which nothing moves. */
const LEAST = 0.0001

const clearanceOf = stateOf(({ params }) => {
  const probes = probePoints((params as DeerParams).antlers!)
  return {
    probes,
    reach: Math.max(...probes.map((point) => point.length())),
    /** How far the head is turned up, about which level axis. */
    lift: 0,
    axis: new Vector3(1, 0, 0),
  }
})

/** From the joint at the back of the head. */
const probePoints = (antlers: Antlers): Vector3[] =>
  antlersOf(antlers)
    .flatMap(({ beam, tines }) => [
      ...beam.filter((_, i) => i && i % 2 === 0),
      ...tines.flatMap(({ line }) => [line.at(-1)!, line[Math.floor(line.length / 2)]]),
    ])
    .map((point) => new Vector3(...vSub(point, JOINTS.occiput)))

/** Turns up a posed head whose antlers would be in the ground. */
export function clearAntlers(engine: QuadrupedEngine, dt: number): void {
  const { params, bone, bindQ, cfg, P, lod, terrainH } = engine
  const { antlers } = params as DeerParams
  if (!antlers || !bone.head || !bindQ.head) return
  const clearance = clearanceOf(engine)
  const { probes, reach } = clearance
  const isLifted = clearance.lift >= LEAST
  // Distant animals are skipped unless the head is near the ground or a lift is still running out.
  if (lod >= 2 && P.groundW < 0.01 && !isLifted) return
  const { position, rotation } = bonePose(bone.head)
  const head = tmpVec().copy(position)
  // A cheap way out: this high above the ground, not even the farthest probe could touch it.
  if (!isLifted && head.y - terrainH(head.x, head.z) > reach * cfg.s + 0.05) return

  // The turn from the bind pose to the present one, since the probes are measured in the bind
  // pose.
  const turned = turn.copy(rotation).multiply(tmpQuat().copy(bindQ.head).invert())
  const margin = (0.8 * antlers.base + 0.01) * cfg.s
  let deepest = 0
  for (const probe of probes) {
    offset.copy(probe).multiplyScalar(cfg.s).applyQuaternion(turned)
    const below = terrainH(head.x + offset.x, head.z + offset.z) + margin - head.y - offset.y
    if (below <= deepest) continue
    deepest = below
    lowest.copy(offset)
  }
  const lever = deepest > 0 ? Math.hypot(lowest.x, lowest.z) : 0
  let needed = 0
  if (lever >= 0.001) {
    // The sine of the angle is depth over level distance: 0.1 deep at 0.3 away needs asin(0.333),
    // about 0.34, and 0.357 with the 5 percent extra. The divisor stays above the depth, so the
    // ratio stays below 1.
    needed = 1.05 * Math.asin(clamp(deepest / Math.max(lever, deepest + 0.001), 0, 1))
    clearance.axis.crossVectors(lowest, UP).normalize()
  }
  // It falls by at most 1.2 radians a second, about the axis last found.
  clearance.lift = Math.max(needed, clearance.lift - 1.2 * dt)
  if (clearance.lift < LEAST) return
  swingBones(engine, HEAD_BONES, head, tmpQuatAxisAngle(clearance.axis, clearance.lift))
}
const turn = new Quaternion()
const offset = new Vector3()
const lowest = new Vector3()
