import { DEG, lerp, smoothstep } from '../../scalar.ts'
import type { CurlPose } from './curl-poses.ts'
import type { SpiderEngine, SpiderLeg } from './state.ts'

/** Elevation of the femur, each next segment's bend against the one before, and the turn out of the leg's plane. */
interface LegPose extends Omit<CurlPose, 'hip'> {
  hip?: number
  turn?: number
}

const degrees = (femur: number, bends: readonly number[], turn: number): LegPose => ({
  femur: femur * DEG,
  bends: bends.map((bend) => bend * DEG),
  turn: turn * DEG,
})

/** The second pair takes part in most of what the first does, the hind legs hardly. */
const FRONTNESS = [1, 0.7, 0, 0]
const HANG_FRONT = degrees(30, [-40, -25, -30, -20], -6)
const HANG_HIND = degrees(10, [-15, -12, -10, -8], 8)
const RAISED = FRONTNESS.map((front) => degrees(62 + 8 * front, [-18, -12, -14, -6], -10 * front))
const HELD = FRONTNESS.map((front) => degrees(42, [-78, -30, -52, -28], -22 * front - 6))

/** Blends what actions do with a leg into its angles; returns how much of it that is, 0 to 1. */
export function poseLeg(engine: SpiderEngine, leg: SpiderLeg, at: number): number {
  const { P, air } = engine
  const { pair } = leg.def
  const hangs = leg.state === 'stance' && air.active ? 0 : P.air * smoothstep(0, 0.35, leg.air.t)
  const raise = P.raise[at]
  const hold = P.hold[at]
  const weight = raise + hold + hangs + P.curl2
  if (weight < 1e-4) return 0
  if (pair <= 2) blend(leg, HANG_FRONT, hangs * (1 - 0.7 * FRONTNESS[pair - 1]))
  else blend(leg, HANG_HIND, hangs)
  blend(leg, RAISED[pair - 1], raise)
  blend(leg, HELD[pair - 1], hold)
  if (P.curl2 > 1e-4) curl(engine, leg)
  return Math.min(1, weight)
}

function blend({ def, az, el }: SpiderLeg, { hip, femur, bends, turn = 0 }: LegPose, weight: number): void {
  if (weight < 1e-4) return
  if (hip !== undefined) poseHip(el, hip, weight)
  let goal = femur
  for (let segment = 2; segment < 7; segment++) {
    if (segment > 2) goal += bends[segment - 3]
    el[segment] += (goal - el[segment]) * weight
  }
  turnInto(az, def.azimuths[0], def.plane + turn, weight)
}

function poseHip(el: Float64Array, hip: number, weight: number): void {
  el[0] += (hip - el[0]) * weight
  el[1] += (hip - el[1]) * weight
}

function turnInto(az: Float64Array, hip: number, others: number, weight: number): void {
  az[0] += (hip - az[0]) * weight
  for (let segment = 1; segment < 7; segment++) az[segment] += (others - az[segment]) * weight
}

/** Dead legs fold up beside the body, and under its belly once it has rolled over. */
function curl({ P, lifted, body }: SpiderEngine, leg: SpiderLeg): void {
  const { def } = leg
  const { curls, side } = def
  const below = side === -P.flipSide
  const under = P.flipAngle < 2 && below ? curls.side : curls.back
  const rolled = P.flip * P.flipAngle
  const over = below ? smoothstep(0, 0.3 * Math.PI, rolled) : smoothstep(0.3 * Math.PI, 0.6 * Math.PI, rolled)

  const height = body.middle.y
  if (P.flip > 1e-4 || (P.reviving && lifted > 0.4 * height)) {
    const rising = P.reviving * smoothstep(0.4 * height, 1.2 * height, lifted)
    blend(leg, curls.up, Math.max(smoothstep(0, 0.1, P.flip), rising))
  }

  const { az, el } = leg
  const weight = P.curl2
  poseHip(el, lerp(curls.up.hip, under.hip, over), weight)
  el[2] += (lerp(curls.up.femur, under.femur, over) - el[2]) * weight
  let goal = el[2]
  for (let segment = 3; segment < 7; segment++) {
    goal += lerp(curls.up.bends[segment - 3], under.bends[segment - 3], over)
    el[segment] += (goal - el[segment]) * weight
  }
  turnInto(az, def.azimuths[0], def.plane, weight)
}
