import { Quaternion, Vector3 } from 'three'
import { clamp, lerp } from '../../scalar.ts'
import { tmpQuatAxisAngle, UP } from '../scratch.ts'
import type { LegDef } from './leg-defs.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'
import { turnCentre } from './steering.ts'

/** Where the last `neutralContact` put the foot in the body's frame. */
export const footOffset = { x: 0, z: 0 }

/**
 * Where on the ground a foot belongs: `ahead` of its resting place, as the body will stand `later` seconds from now.
 */
export function neutralContact(
  engine: QuadrupedEngine,
  def: LegDef,
  ahead: number,
  later: number,
  out: Vector3,
  leg?: QuadLeg,
): Vector3 {
  const { cfg, gait, pos, heading, yawRate, crab, speed } = engine
  const { stance } = cfg
  const halfWidth =
    lerp(def.cx, def.cx * stance.gallopWidth, gait.gallop) * stance.width * gait.width +
    0.35 * stance.sprawl * def.len
  const laterHeading = heading + yawRate * later
  const travel = heading + crab + 0.5 * yawRate * later
  const way = speed * later
  const centre = turnCentre(engine)

  let x = halfWidth * def.s + crabX(engine, def, ahead) + (leg?.idleOff.x ?? 0)
  let z = def.cz + ahead * Math.cos(crab) + (leg?.idleOff.z ?? 0)
  girdleBend(engine, def.front)
  if (shift.yaw !== 0) {
    const sin = Math.sin(shift.yaw)
    const cos = Math.cos(shift.yaw)
    const behind = z - def.gz
    z = def.gz + shift.z - x * sin + behind * cos
    x = shift.x + x * cos + behind * sin
  }
  footOffset.x = x
  footOffset.z = z

  const sin = Math.sin(laterHeading)
  const cos = Math.cos(laterHeading)
  out.x = pos.x + way * Math.sin(travel) + centre * (Math.sin(heading) - sin) + x * cos + z * sin
  out.z = pos.z + way * Math.cos(travel) + centre * (Math.cos(heading) - cos) - x * sin + z * cos
  out.y = engine.terrainH(out.x, out.z)
  return out
}

/** How far aside a foot steps when its leader slides sideways. */
const crabX = ({ crab }: QuadrupedEngine, { len }: LegDef, ahead: number): number =>
  crab && clamp(ahead * Math.sin(crab), -0.12 * len, 0.12 * len)

/** How the bent spine moves and turns a girdle, seen from above. */
const shift = { x: 0, z: 0, yaw: 0 }

function girdleBend({ cfg: { chain }, bendF, bendH }: QuadrupedEngine, front: boolean): void {
  shift.x = shift.z = 0
  if (front) {
    turnStep(chain, 0, 0.2 * bendF)
    turnStep(chain, 1, 0.4 * bendF)
    shift.yaw = 0.4 * bendF
  } else {
    turnStep(chain, 2, -0.15 * bendH)
    turnStep(chain, 3, -0.35 * bendH)
    turnStep(chain, 4, -0.6 * bendH)
    shift.yaw = -0.6 * bendH
  }
}

/** Adds how far a step along the spine moves its end when it turns. */
function turnStep(chain: readonly number[], step: number, angle: number): void {
  const x = chain[2 * step]
  const z = chain[2 * step + 1]
  const sin = Math.sin(angle)
  const cos = Math.cos(angle)
  shift.x += x * cos + z * sin - x
  shift.z += -x * sin + z * cos - z
}

/** The rotation of shoulders or hips. */
export const girdleFrame = ({ fr, bendF, bendH }: QuadrupedEngine, { front }: LegDef, out: Quaternion) =>
  out.copy(fr.qB).multiply(tmpQuatAxisAngle(UP, front ? 0.4 * bendF : -0.6 * bendH))

/** Where the chest, as posed, carries a point of the resting body. */
export const onChest = ({ fr, J }: QuadrupedEngine, point: Vector3, out: Vector3): Vector3 =>
  out.subVectors(point, J.chestMid).applyQuaternion(fr.qCh).add(fr.chestMid)

export const onPelvis = ({ fr, J }: QuadrupedEngine, point: Vector3, out: Vector3): Vector3 =>
  out.subVectors(point, J.lumbosacral).applyQuaternion(fr.qPel).add(fr.lumbo)

/** Shoulder or hip, as posed; the shoulder as if its blade didn't swing. */
export const girdleJoint = (engine: QuadrupedEngine, def: LegDef, out: Vector3): Vector3 =>
  def.front ? onChest(engine, def.jShoulder, out) : onPelvis(engine, def.jHip, out)
