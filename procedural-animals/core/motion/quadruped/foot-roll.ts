import { Quaternion, Vector3 } from 'three'
import { DEG, smoothstep } from '../../scalar.ts'
import { tmpVec } from '../scratch.ts'
import { girdleJoint } from './foot-place.ts'
import type { LegDef } from './leg-defs.ts'
import type { QuadFootTarget, QuadLeg, QuadrupedEngine } from './state.ts'

/** The foot's joints in the world. */
export interface FootJoints {
  /** Which the upper leg must reach. */
  ball: Vector3
  /** A hoof's. */
  coffin: Vector3
  toe: Vector3
  /** To the foot's left: it rolls about it. */
  side: Vector3
}

// One foot at a time is solved: as it lies flat on its target, and as rolled.
export const flatFoot = { ball: new Vector3(), coffin: new Vector3() }
export const posedFootJoints: FootJoints = {
  ball: new Vector3(),
  coffin: new Vector3(),
  toe: new Vector3(),
  side: new Vector3(),
}

/** A point given by its height and how far ahead of the contact it is. */
export const footPoint = ({ c, n, fwd }: QuadFootTarget, { y, z }: Vector3, out: Vector3): Vector3 =>
  out.copy(c).addScaledVector(n, y).addScaledVector(fwd, z)

/** Rolls the flat foot: over its toe, or, where a hoof sinks, the ball about the hoof's joint. */
export function rollFoot(def: LegDef, roll: number): void {
  const { ball, coffin } = posedFootJoints
  rollPoint(def, roll, flatFoot.ball, ball)
  if (!def.C) return
  if (roll >= 0) rollPoint(def, roll, flatFoot.coffin, coffin)
  else coffin.copy(flatFoot.coffin)
}

const turn = new Quaternion()

function rollPoint(def: LegDef, roll: number, point: Vector3, out: Vector3): Vector3 {
  const { toe, side } = posedFootJoints
  const pivot = roll < 0 && def.C ? flatFoot.coffin : toe
  turn.setFromAxisAngle(side, roll)
  return out.subVectors(point, pivot).applyQuaternion(turn).add(pivot)
}

const girdle = new Vector3()
const hock = new Vector3()

/** Late in its stance a foot rolls farther over its toe, or out of its sinking, when the leg is too short for it. */
export function rollToReach(engine: QuadrupedEngine, leg: QuadLeg): void {
  const { def, ft } = leg
  const { legGait } = engine.P
  leg.betaAdd = leg.sinkLift = 0
  if (leg.state !== 'stance' || leg.mode !== 'gait' || ft.free >= 0.5) return
  const sunk = def.C && ft.beta < 0 ? legGait : 0
  let late = smoothstep(0.3, 0.55, leg.u)
  const flatSoled = !def.front && def.plant
  if (late <= 0 && sunk <= 0 && !flatSoled) return
  girdleJoint(engine, def, girdle)

  let { ball: flat } = flatFoot
  let away = posedFootJoints.ball.distanceTo(girdle)
  let reach = def.front
    ? 0.95 * (def.Lh + def.Lr) + 0.97 * def.Lmc + 0.02 * def.len
    : 0.962 * (def.Av + def.L2)
  if (flatSoled) {
    const { toe } = posedFootJoints
    const past = (girdle.x - toe.x) * ft.fwd.x + (girdle.z - toe.z) * ft.fwd.z
    late = Math.max(late, smoothstep(0.05 * def.len, 0.2 * def.len, past))
    const longest = 0.955 * (def.Av + def.L2)
    if (late > 0 && away > longest) {
      leg.betaAdd = Math.min(rollNeeded(def, ft.beta, flat, longest), 45 * DEG) * legGait * late
    }
    flat = footPoint(ft, def.H, hock)
    away = rollPoint(def, ft.beta, flat, tmpVec()).distanceTo(girdle)
    reach = 0.91 * (def.L1 + def.L2)
  }
  const tighter = reach - 0.025 * def.len
  if (sunk > 0 && away > tighter) {
    leg.sinkLift = Math.min(rollNeeded(def, ft.beta, flat, tighter), -ft.beta) * sunk
  }
  if (late > 0 && away > reach) {
    const more = Math.min(rollNeeded(def, ft.beta, flat, reach) - leg.sinkLift, 45 * DEG)
    leg.betaAdd = Math.max(leg.betaAdd, more * legGait * late)
  }
}

/** The least further roll, to 100° in all, that brings a point of the foot within `reach` of the girdle. */
function rollNeeded(def: LegDef, roll: number, point: Vector3, reach: number): number {
  const rolled = tmpVec()
  let low = roll
  let high = Math.max(roll, 100 * DEG)
  if (rollPoint(def, high, point, rolled).distanceTo(girdle) > reach) return high - roll
  for (let halving = 0; halving < 14; halving++) {
    const middle = (low + high) / 2
    if (rollPoint(def, middle, point, rolled).distanceTo(girdle) > reach) low = middle
    else high = middle
  }
  return high - roll
}
