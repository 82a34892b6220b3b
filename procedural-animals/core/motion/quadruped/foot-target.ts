import type { Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep } from '../../scalar.ts'
import { approach } from '../easing.ts'
import { tmpQuat, tmpVec } from '../scratch.ts'
import { girdleFrame } from './foot-place.ts'
import type { FrontLegDef } from './leg-defs.ts'
import { posedFoot } from './leg-postures.ts'
import { flatten } from './limb.ts'
import type { QuadFootTarget, QuadLeg, QuadrupedEngine } from './state.ts'
import { contactPoint } from './swing-path.ts'

/** Where the leg's foot is in this frame and how it is held. */
export function footTarget(engine: QuadrupedEngine, leg: QuadLeg): QuadFootTarget {
  const { ft, def } = leg
  contactPoint(engine, leg, ft.c)
  leg.contact.copy(ft.c)
  if (leg.state === 'stance') ft.n.copy(leg.plantN)
  else {
    engine.terrainN(leg.land.x, leg.land.z, ft.n)
    ft.n.lerp(leg.liftN, 1 - smoothstep(0, 1, leg.w)).normalize()
  }
  pointFoot(engine, leg)
  ft.beta = leg.state === 'stance' ? stanceRoll(engine, leg) : swingRoll(engine, leg)
  ft.k = def.front ? carpusAngle(engine, leg, def) : 0
  ft.dirW = ft.free = 0
  if (!def.front) restMetatarsus(engine, leg, def.mtTilt)
  leg.betaGait = ft.beta
  leg.kGait = ft.k
  posedFoot(engine, leg)
  return ft
}

/** A standing foot keeps its direction; a swinging one turns to where the body will face. */
function pointFoot(engine: QuadrupedEngine, leg: QuadLeg): void {
  const { gait, yawRate } = engine
  const { ft, def, plantFwd } = leg
  const standing = leg.state === 'stance'
  ft.fwd.set(0, 0, 1).applyQuaternion(girdleFrame(engine, def, tmpQuat()))
  flatten(ft.fwd, ft.n).normalize()
  ft.fwd.applyAxisAngle(ft.n, def.s * (def.foot.toeOut ?? 0.06))
  if (leg.mode === 'gait' && !(standing && leg.fwdInit)) {
    const halfStance = (0.5 * gait.DL[def.idx]) / Math.max(gait.f, 0.001)
    const turn = clamp(yawRate * halfStance, -0.4, 0.4)
    if (Math.abs(turn) > 1e-5) ft.fwd.applyAxisAngle(ft.n, turn)
  }
  if (!leg.fwdInit) {
    if (!standing) return
    plantFwd.copy(ft.fwd)
    leg.fwdInit = true
  } else if (standing) flatten(ft.fwd.copy(plantFwd), ft.n).normalize()
  else {
    ft.fwd.lerp(plantFwd, 1 - smoothstep(0, 0.5, leg.w))
    flatten(ft.fwd, ft.n).normalize()
  }
}

/** The heel rises before the foot lifts; under load a fetlock sinks. */
function stanceRoll({ gait, speed, frameDt, cfg }: QuadrupedEngine, leg: QuadLeg): number {
  const { def, u } = leg
  if (leg.mode !== 'gait') return (leg.betaHeel = 0)
  let roll = gait.heel * DEG * smoothstep(0.55, 1, u)
  if (leg.stanceTime > 0) {
    roll = Math.min(roll, leg.betaHeel + Math.max(12, (2.2 * speed) / def.len) * frameDt)
  }
  leg.betaHeel = roll
  const load = Math.sin(Math.PI * clamp(u / 0.8, 0, 1)) * smoothstep(0.05, 1, speed / cfg.sq)
  return roll - def.foot.sink * DEG * load - def.foot.heelStrike * DEG * (1 - smoothstep(0, 0.15, u))
}

/** The toes curl under in the middle of the swing and open to land. Short swings curl less. */
function swingRoll({ gait }: QuadrupedEngine, leg: QuadLeg): number {
  const { def, w } = leg
  const gaitStep = leg.mode === 'gait'
  const nominal = (1 - gait.DL[def.idx]) / Math.max(gait.f, 0.001)
  leg.swingAmp = gaitStep ? clamp(leg.swingNom / nominal, 0.35, 1) : 1
  const curl =
    def.foot.curl *
    DEG *
    lerp(0.5, 1, smoothstep(0.35, 0.6, 1 - gait.D)) *
    Math.sin(Math.PI * w) *
    smoothstep(0.05, 0.3, w) *
    (1 - smoothstep(0.75, 1, w)) *
    (gaitStep ? 1 : 0.4) *
    leg.swingAmp
  const heelFirst = gaitStep ? def.foot.heelStrike * DEG * smoothstep(0.7, 1, w) : 0
  return leg.betaStart * (1 - smoothstep(0, 0.45, w)) + curl - heelFirst
}

/** The carpus gives under load, and folds the paw back in the swing. */
function carpusAngle({ gait, cfg }: QuadrupedEngine, leg: QuadLeg, { a0, foot }: FrontLegDef): number {
  const gaitStep = leg.mode === 'gait'
  const { w } = leg
  if (leg.state === 'stance') {
    return -(a0 + foot.flex * DEG * Math.sin(Math.PI * leg.u) * (gaitStep ? 1 : 0.3))
  }
  const locks = foot.type === 'unguligrade' && cfg.carpusLock > 0
  const folded = locks
    ? smoothstep(0, 0.4, w) * (1 - smoothstep(0.42, 0.95, w))
    : smoothstep(0, 0.45, w) * (1 - smoothstep(0.55, 1, w))
  const most = gait.fold * (gaitStep ? 1 : 0.45) + a0
  return lerp(leg.kStart, -a0, smoothstep(0, 0.35, w)) + most * folded * leg.swingAmp
}

/** Some hind feet hold their metatarsus as the ground and the sole have it. */
function restMetatarsus({ speed, cfg, P, frameDt }: QuadrupedEngine, leg: QuadLeg, tilt: number): void {
  const { ft, def, w } = leg
  const swung = leg.state === 'stance' ? 0 : Math.sin(Math.PI * w)
  if (def.plant) ft.dirW = 1 - swung * (1 - (def.foot.swingFlat ?? 0))
  else if (def.foot.plantRest) {
    const walking = leg.mode === 'gait' ? smoothstep(0.03, 0.35, speed / cfg.sq) * P.legGait : 0
    ft.dirW = (1 - walking) * (1 - swung)
  }
  // A leap may end in the middle of a swing.
  ft.dirW = leg.restW = approach(leg.restW, ft.dirW, frameDt, 0.03 * cfg.sk)
  if (ft.dirW <= 0.001) {
    ft.dirW = 0
    return
  }
  ft.dir.copy(ft.fwd).multiplyScalar(Math.cos(tilt)).addScaledVector(ft.n, -Math.sin(tilt))
  if (def.plant) ft.dir.applyAxisAngle(footSide(ft, tmpVec()), ft.beta)
}

/** To the foot's left. */
export const footSide = ({ n, fwd }: QuadFootTarget, out: Vector3): Vector3 =>
  out.crossVectors(n, fwd).normalize()
