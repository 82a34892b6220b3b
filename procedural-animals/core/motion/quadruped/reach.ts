import { Vector3 } from 'three'
import { DEG, smoothstep } from '../../scalar.ts'
import { girdleJoint } from './foot-place.ts'
import type { LegDef } from './leg-defs.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

/** √x with a soft knee of this width around 0. */
function softSqrt(x: number, width: number): number {
  if (x >= width) return Math.sqrt(x)
  if (x <= -width) return 0
  const n = (x + width) / (2 * width)
  return Math.sqrt(width) * n * n * (2 - n)
}

const girdle = new Vector3()
/** The girdle's joint: how far ahead of the body's origin and above the ground; and how far its leg reaches. */
const span = { ahead: 0, height: 0, reachSq: 0, knee: 0 }

/** How far ahead of and behind its resting place a foot can stand now. */
export function reachSpan(engine: QuadrupedEngine, leg: QuadLeg): void {
  const { cfg, fr, sag, gait } = engine
  const { def } = leg
  girdleJoint(engine, def, girdle)
  const dx = girdle.x - fr.pos.x
  const dz = girdle.z - fr.pos.z
  const aside =
    leg.state === 'stance'
      ? (leg.plant.x - girdle.x) * fr.Lf.x + (leg.plant.z - girdle.z) * fr.Lf.z
      : leg.landLocal.x - (dx * fr.Lf.x + dz * fr.Lf.z)
  const sunk = sag.on ? Math.min(0, def.front ? sag.F.x : sag.H.x) : 0
  const longest = 0.95 * (def.front ? def.Lh + def.Lr : def.plant ? def.L1 + def.L2 : def.Av + def.L2)
  span.ahead = dx * fr.F.x + dz * fr.F.z
  span.height = girdle.y - engine.terrainH(girdle.x, girdle.z) - sunk
  span.reachSq = longest * longest - aside * aside
  span.knee = 0.0225 * longest * longest

  const sink = def.C ? def.foot.sink * smoothstep(0.05, 1, engine.speed / cfg.sq) : 0
  leg.reachF = reachLimit(def, -0.5 * sink * DEG, 1)
  const fullHeel = gait.heel * DEG
  const standing = leg.state === 'stance' && leg.stanceTime > 0
  const heel = standing ? Math.min(fullHeel, leg.betaHeel + 0.1) : fullHeel
  leg.reachB = reachLimit(def, Math.min(100 * DEG, heel + 30 * DEG), -1)
  leg.sweep = leg.reachF - leg.reachB
  leg.reachBL = reachLimit(def, Math.min(100 * DEG, heel + Math.max(0, leg.toeS.x)), -1)
}

/** The farthest that a foot rolled by `roll` can stand ahead (`way` 1) or behind (−1). */
function reachLimit(def: LegDef, roll: number, way: 1 | -1): number {
  rollOver(def, roll)
  const gap = span.height - rolled.y
  return span.ahead + way * softSqrt(span.reachSq - gap * gap, span.knee) - rolled.z - def.cz
}

/** From where the foot rests: the joint that the upper leg must reach once the foot is rolled. */
const rolled = { y: 0, z: 0 }

function rollOver(def: LegDef, roll: number): void {
  const pivot = roll < 0 && def.C ? def.C : def.T
  const joint = !def.front && def.plant ? def.H : def.M
  const sin = Math.sin(roll)
  const cos = Math.cos(roll)
  const y = joint.y - pivot.y
  const z = joint.z - pivot.z
  rolled.y = pivot.y + y * cos - z * sin
  rolled.z = pivot.z + y * sin + z * cos
  if (!def.front) return
  const lean = def.foot.couple * roll - def.a0
  rolled.y += def.Lmc * Math.cos(lean)
  rolled.z += def.Lmc * Math.sin(lean)
}
