import { Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { bodyToWorld, worldToBody } from '../surroundings.ts'
import type { SpiderEngine, SpiderLeg } from './state.ts'

/** How far a foot may stray to the side from where it rests. */
export const FOOT_SWING = 0.7
const LARGEST_TURN = 0.45

const onGround = ({ terrainH }: SpiderEngine, { def }: SpiderLeg, point: Vector3): Vector3 =>
  point.setY(terrainH(point.x, point.z) + def.clawHeight)

/** How far the body will have turned. */
export const turnAhead = (angle: number): number => clamp(angle, -LARGEST_TURN, LARGEST_TURN)

const later = new Vector3()

/** Where the body will be. */
const bodyAhead = ({ pos, velocity }: SpiderEngine, ahead: number): Vector3 =>
  later.copy(pos).addScaledVector(velocity, ahead)

/**
 * Where a leg's claw rests `ahead` seconds from now; `lead` metres and `yawLead` radians farther on the way that the
 * body goes.
 */
export function restingPlace(
  engine: SpiderEngine,
  leg: SpiderLeg,
  out: Vector3,
  ahead = 0,
  lead = 0,
  yawLead = 0,
): Vector3 {
  const { P, velocity, heading, yawRate } = engine
  const { foot, pair } = leg.def
  const drawn = 1 - 0.22 * P.legIn * (pair === 1 || pair === 4 ? 1.2 : 1)
  const toward = heading + turnAhead(yawRate * ahead + yawLead)
  bodyToWorld(foot.x * drawn, 0, foot.z * drawn, toward, bodyAhead(engine, ahead), out)
  const speed = Math.hypot(velocity.x, velocity.z)
  if (speed > 1e-6) {
    out.x += (velocity.x / speed) * lead
    out.z += (velocity.z / speed) * lead
  }
  return onGround(engine, leg, out)
}

const fromHip = { distance: 0, azimuth: 0 }
const seen = new Vector3()

/** How far a place will be from the leg's hip, and how far to the side of where the foot rests. */
export function reachFromHip(
  engine: SpiderEngine,
  { def }: SpiderLeg,
  point: Vector3,
  ahead = 0,
): Readonly<typeof fromHip> {
  const toward = engine.heading + turnAhead(engine.yawRate * ahead)
  const { x, z } = worldToBody(point, toward, bodyAhead(engine, ahead), seen)
  const [hip] = def.joints
  const left = x - hip.x
  const front = z - hip.z
  fromHip.distance = Math.hypot(left, front)
  fromHip.azimuth = angleDelta(def.footAzimuth, Math.atan2(left * def.side, front))
  return fromHip
}

/** Moves a place to where the leg will reach it. */
export function keepInReach(engine: SpiderEngine, leg: SpiderLeg, point: Vector3, ahead: number): void {
  const { heading, yawRate } = engine
  const { joints, side, footAzimuth, nearest, farthest } = leg.def
  const { distance, azimuth } = reachFromHip(engine, leg, point, ahead)
  const near = clamp(distance, 1.04 * nearest, 0.96 * farthest)
  const swung = clamp(azimuth, -FOOT_SWING, FOOT_SWING)
  if (near === distance && swung === azimuth) return
  const toward = heading + turnAhead(yawRate * ahead)
  const x = joints[0].x + side * Math.sin(footAzimuth + swung) * near
  const z = joints[0].z + Math.cos(footAzimuth + swung) * near
  bodyToWorld(x, 0, z, toward, bodyAhead(engine, ahead), point)
  onGround(engine, leg, point)
}
