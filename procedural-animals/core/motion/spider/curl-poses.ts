import { Vector3 } from 'three'
import { chainDirection } from '../../rig/spider-rig.ts'
import type { SpiderChain, SpiderSurface } from './measures.ts'

/** A leg as the dead draw it in. Radians. */
export interface CurlPose {
  femur: number
  /** Of coxa and trochanter. */
  hip: number
  /** From each segment to the next, from the patella on. */
  bends: readonly number[]
}

interface FoldedLeg {
  leg: SpiderChain
  length: number
  clawHeight: number
  surface: Pick<SpiderSurface, 'top' | 'bottom' | 'halfWidth'>
}

/** Where the claw goes: under the belly of one on its back or on its side, or up beside the body of one on its feet. */
type Curl = 'back' | 'side' | 'up'

/** Searches the six angles: the femur's, four bends and the hip's. */
export function curlPose(folded: FoldedLeg, curl: Curl): CurlPose {
  const hip = folded.leg.elevations[0]
  const angles = curl === 'up' ? [0.8, -1.6, -0.6, -0.6, -0.4, hip] : [-1, -1.4, -0.8, -0.8, -0.6, hip]
  const cost = costOf(folded, curl)
  let best = cost(angles)
  for (let step = 0.4, sweep = 0; step > 0.001 && sweep < 400; sweep++) {
    const before = best
    for (let at = 0; at < angles.length; at++) {
      for (const change of [step, -step]) {
        const kept = angles[at]
        angles[at] += change
        const tried = cost(angles)
        if (tried < best) best = tried
        else angles[at] = kept
      }
    }
    if (best === before) step /= 2
  }
  return { femur: angles[0], hip: angles[5], bends: angles.slice(1, 5) }
}

/** By how much the claw misses its place, the leg enters the body, and joints bend farther than they can. */
function costOf({ leg, length, clawHeight, surface }: FoldedLeg, curl: Curl) {
  const { side, plane, joints, lengths, azimuths, elevations } = leg
  const { top, bottom, halfWidth } = surface
  const [hip] = joints
  const margin = 1.6 * clawHeight
  const target = {
    side: new Vector3(side * 0.35 * halfWidth, bottom - 0.15 * length, 0.7 * hip.z),
    up: new Vector3(
      hip.x + side * Math.sin(plane) * 0.28 * length,
      bottom + clawHeight,
      hip.z + Math.cos(plane) * 0.28 * length,
    ),
    back: new Vector3(side * 0.12 * halfWidth, bottom - 0.1 * length, 0.5 * hip.z),
  }[curl]
  const beyond = (x: number, limit: number) => Math.max(0, x - limit) ** 2
  const inBody = ({ x, y }: Vector3) => {
    if (curl === 'up') return Math.max(0, bottom + margin - y)
    const above = Math.max(0, y - (top - margin))
    return curl === 'side'
      ? above + Math.max(0, Math.abs(x) - (halfWidth - margin))
      : above + Math.max(0, bottom - 0.3 * length - y)
  }

  return ([femur, ...rest]: readonly number[]): number => {
    const hipAngle = rest[4]
    const bends = rest.slice(0, 4)
    const end = hip.clone()
    let elevation = femur
    let cost = 0
    for (let segment = 0; segment < lengths.length; segment++) {
      if (segment > 2) elevation += bends[segment - 3]
      const azimuth = segment ? plane : azimuths[0]
      const [x, y, z] = chainDirection(azimuth, segment < 2 ? hipAngle : elevation, side)
      end.addScaledVector({ x, y, z } as Vector3, lengths[segment])
      cost += 400 * (inBody(end) / length) ** 2
    }
    cost += end.distanceToSquared(target) / length ** 2

    const mean = bends.reduce((sum, bend) => sum + bend / 4, 0)
    for (const bend of bends) {
      cost += 0.02 * (bend - mean) ** 2 + 50 * beyond(bend, -0.1) + 50 * beyond(-bend, 2.6)
    }
    cost += 50 * beyond(femur, curl === 'up' ? 1.3 : 0.2) + 50 * beyond(-femur, 1.6)
    if (curl === 'up') cost += 0.05 * (femur - 0.8) ** 2
    if (curl === 'back') cost += 0.05 * (femur + 0.8) ** 2
    const [restHip] = elevations
    return (
      cost + 50 * beyond(hipAngle, restHip) + 50 * beyond(-hipAngle, 1.4) + 0.05 * (hipAngle - restHip) ** 2
    )
  }
}
