import { Vector3 } from 'three'
import { clamp, smoothstep } from '../../scalar.ts'
import { angleDelta, rootCosine, softCap } from '../easing.ts'
import { alongSegment } from './chain.ts'
import type { SpiderLegBody } from './measures.ts'
import type { SpiderEngine, SpiderLeg } from './state.ts'

const tarsusJoint = new Vector3()
const joint = new Vector3()

/**
 * Writes the angles with which a leg's claw stands at `target`, told in the body; `heel` raises it. From the hip
 * outward: the hip swings half of the way, and the rest bends in one upright plane, with the knee above.
 */
export function solveLeg(
  { up, P }: SpiderEngine,
  { def, az, el }: SpiderLeg,
  target: Vector3,
  heel: number,
): void {
  const { side, joints, lengths, azimuths, elevations, plane, nearest, span, reach } = def
  const [coxa, troch, femur, , , meta, tarsus] = lengths
  const [hip] = joints

  // The tarsus keeps its slope over the ground as the body tilts, but not in death.
  const outward = azimuthTo(def, hip, target, nearest)
  const tilt = Math.asin(clamp(side * Math.sin(outward) * up.x + Math.cos(outward) * up.z, -1, 1))
  const tarsusRise = elevations[6] - heel - clamp(tilt, -0.7, 0.7) * (1 - P.dead)
  alongSegment(tarsusJoint.copy(target), outward, tarsusRise, side, -tarsus)

  const hipSwing = 0.55 * angleDelta(plane, azimuthTo(def, hip, tarsusJoint, nearest))
  const coxaAzimuth = azimuths[0] + clamp(hipSwing, -0.6, 0.6)
  alongSegment(joint.copy(hip), coxaAzimuth, elevations[0], side, coxa)
  const trochAzimuth = azimuthTo(def, joint, tarsusJoint, 0.7 * nearest)
  alongSegment(joint, trochAzimuth, elevations[1], side, troch)

  // From the femur's joint: how far outward and upward.
  const azimuth = azimuthTo(def, joint, tarsusJoint, 0.6 * nearest)
  const out =
    (tarsusJoint.x - joint.x) * side * Math.sin(azimuth) + (tarsusJoint.z - joint.z) * Math.cos(azimuth)
  const rise = tarsusJoint.y - joint.y
  const farthest = 0.97 * (femur + span)
  const stretch = clamp((1.1 * (Math.hypot(out, rise) - reach)) / reach, -0.6, 0.9)
  let metaRise = Math.min(-0.05, elevations[5] + stretch)
  let metaOut = out - meta * Math.cos(metaRise)
  let metaUp = rise - meta * Math.sin(metaRise)
  let away = Math.hypot(metaOut, metaUp)
  const straight = smoothstep(0.84 * farthest, farthest, away)
  if (straight > 0) {
    metaRise += angleDelta(metaRise, Math.atan2(rise, out)) * straight
    metaOut = out - meta * Math.cos(metaRise)
    metaUp = rise - meta * Math.sin(metaRise)
    away = Math.hypot(metaOut, metaUp)
  }

  const closest = 1.02 * Math.abs(femur - span) + 1e-7
  const distance = clamp(softCap(away, farthest, 0.04 * farthest), closest, farthest)
  const femurRise = Math.atan2(metaUp, metaOut) + Math.acos(rootCosine(femur, span, distance))
  const shorter = distance / Math.max(away, 1e-9)
  const shinRise = Math.atan2(
    metaUp * shorter - femur * Math.sin(femurRise),
    metaOut * shorter - femur * Math.cos(femurRise),
  )

  az[0] = coxaAzimuth
  az[1] = trochAzimuth
  az.fill(azimuth, 2, 6)
  az[6] = outward
  el[0] = elevations[0]
  el[1] = elevations[1]
  el[2] = femurRise
  el[3] = shinRise + def.patellaRise
  el[4] = shinRise + def.tibiaRise
  el[5] = metaRise
  el[6] = tarsusRise
}

/** Toward points nearer than `radius` the leg falls back to its own plane, instead of spinning. */
function azimuthTo({ plane, side }: SpiderLegBody, from: Vector3, to: Vector3, radius: number): number {
  const dx = to.x - from.x
  const dz = to.z - from.z
  const far = smoothstep(0.3 * radius, 0.75 * radius, Math.hypot(dx, dz))
  return plane + angleDelta(plane, Math.atan2(dx * side, dz)) * far
}
