import { Vector3 } from 'three'
import { DEG, lerp, smoothstep } from '../../scalar.ts'
import { tmpVec } from '../scratch.ts'
import { bodyToWorld } from '../surroundings.ts'
import { girdleRate } from './body.ts'
import { flatten } from './limb.ts'
import type { QuadLegPose } from './pose.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

/** Where a posture wants a foot: like a foot target. */
interface Placement {
  c: Vector3
  n: Vector3
  fwd: Vector3
  dir: Vector3
  beta: number
  k: number
  dirW: number
}
const place: Placement = {
  c: new Vector3(),
  n: new Vector3(),
  fwd: new Vector3(),
  dir: new Vector3(),
  beta: 0,
  k: 0,
  dirW: 0,
}

export const posedSum = ({ fold, sit, side, tuck, reach }: QuadLegPose): number =>
  fold + sit + side + tuck + reach

/** Pulls the foot's target to where postures and actions want it. */
export function posedFoot(engine: QuadrupedEngine, leg: QuadLeg): void {
  const pose = engine.P.legs[leg.def.idx]
  // It folds and unfolds in step with the body, which sinks and rises more slowly than postures ask.
  pose.fold = leg.foldS.step(pose.fold, girdleRate(engine), engine.frameDt)
  if (posedSum(pose) < 0.0001) return
  const { ft } = leg
  if (pose.fold > 0) {
    placeFold(engine, leg)
    blend(leg, pose.fold)
  }
  if (pose.sit > 0) {
    const late = smoothstep(0.4, 0.95, pose.sit)
    placeSit(engine, leg, late)
    blend(leg, pose.sit, leg.def.front ? pose.sit : late)
  }
  if (pose.side > 0) {
    placeSide(engine, leg, pose.spread)
    blend(leg, pose.side)
  }
  if (pose.tuck > 0) {
    placeTuck(engine, leg, pose.extend)
    blend(leg, pose.tuck)
  }
  if (pose.reach > 0) {
    placeReach(engine, leg, pose.target)
    blend(leg, pose.reach)
    ft.free = pose.reach
  }
  // On its way into or out of a posture the foot is lifted.
  const lying = pose.fold + pose.sit + pose.side
  if (lying <= 0 || lying >= 1) return
  const { k } = engine.cfg
  const way = Math.min(1, ft.c.distanceTo(leg.contact) / (0.08 * k))
  ft.c.y += 4 * lying * (1 - lying) * 0.05 * k * way
}

function blend({ ft }: QuadLeg, weight: number, moved = weight): void {
  ft.c.lerp(place.c, moved)
  ft.n.lerp(place.n, weight).normalize()
  flatten(ft.fwd.lerp(place.fwd, weight), ft.n).normalize()
  ft.beta = lerp(ft.beta, place.beta, weight)
  ft.k = lerp(ft.k, place.k, weight)
  if (place.dirW <= 0) return
  ft.dir.lerp(place.dir, weight / Math.max(0.0001, ft.dirW + weight)).normalize()
  ft.dirW = lerp(ft.dirW, place.dirW, weight)
}

/** On the ground beside the body, pointing ahead. */
function onGround(engine: QuadrupedEngine, x: number, z: number): void {
  const { pos, heading, P, cfg, fr } = engine
  bodyToWorld(x, 0, z + P.fwd * cfg.k, heading, pos, place.c)
  place.c.y = engine.terrainH(place.c.x, place.c.z)
  engine.terrainN(place.c.x, place.c.z, place.n)
  place.fwd.copy(fr.F)
  place.dir.copy(fr.F)
}

/** How far ahead the shoulders are in this frame, but for the body's own way forward. */
const shoulderAhead = ({ cfg, fr, pos, P }: QuadrupedEngine): number =>
  tmpVec().subVectors(fr.shC, pos).dot(fr.F) - P.fwd * cfg.k

/** In the air, in the body's frame. */
function onBody({ fr }: QuadrupedEngine, x: number, y: number, z: number): void {
  place.c.set(x, y, z).applyQuaternion(fr.qB).add(fr.origin)
  alongBody(fr.qB)
}

function alongBody(q: QuadrupedEngine['fr']['qB']): void {
  place.n.set(0, 1, 0).applyQuaternion(q)
  place.fwd.set(0, 0, 1).applyQuaternion(q)
  place.dir.copy(place.fwd)
  place.dirW = 0
}

/** Under the lying body. */
function placeFold(engine: QuadrupedEngine, { def }: QuadLeg): void {
  const { cfg } = engine
  const aside = def.cx * def.s
  if (def.front) {
    const fold = cfg.actions.fold?.front
    // From the shoulder where it is: while one end of the body is down, it is farther ahead.
    const fromShoulder = fold ? fold.z * def.len : 0.5 * def.Lr + def.Lmc
    onGround(engine, 1.05 * aside, shoulderAhead(engine) + fromShoulder)
    place.beta = fold?.beta ?? 0
    place.k = fold?.k ?? -1.45
    place.dirW = 0
  } else {
    const fold = cfg.actions.fold?.hind
    const ahead = fold ? fold.z * def.len : 0.75 * def.L1 + 0.5 * def.L3
    onGround(engine, (fold?.x ?? 1.7) * aside + 0.04 * def.s * cfg.k, cfg.zH + ahead)
    place.beta = place.k = 0
    place.dirW = 1
  }
}

function placeSit(engine: QuadrupedEngine, { def }: QuadLeg, late: number): void {
  const { cfg } = engine
  const aside = def.cx * def.s
  if (def.front) {
    onGround(engine, aside, shoulderAhead(engine) + 0.02 * def.len)
    place.beta = 0
    place.k = -0.6 * def.a0
    place.dirW = 0
  } else {
    onGround(engine, 1.35 * aside, cfg.zH + 0.7 * def.L1 + 0.4 * def.L3)
    place.c.y += Math.sin(Math.PI * late) * 0.1 * def.len
    place.beta = def.foot.type === 'unguligrade' && def.C ? -48 * DEG : 0
    place.k = 0
    place.dirW = 1
  }
}

/** Of an animal that lies on its side. */
function placeSide(engine: QuadrupedEngine, { def }: QuadLeg, spread: number): void {
  const { cfg, P } = engine
  const { len, s, front } = def
  const upper = s * (P.roll < 0 ? -1 : 1) > 0
  const height = (front ? cfg.yS : cfg.yH) - len * lerp(0.85, 0.95, spread)
  const ahead = (front ? cfg.zS + 0.18 * len : cfg.zH - 0.02 * len) + (upper ? 0.12 * len * spread : 0)
  onBody(engine, 1.2 * def.cx * s, height, ahead)
  const lowest = engine.terrainH(place.c.x, place.c.z) + 0.03 * cfg.k
  place.c.y = lerp(Math.max(place.c.y, lowest), lowest, 0.85)
  place.beta = 25 * DEG
  place.k = front ? -0.35 : 0
}

/** Drawn up in the air, or stretched to land. */
function placeTuck(engine: QuadrupedEngine, { def }: QuadLeg, extend: number): void {
  const { cfg, gait } = engine
  const { len, front } = def
  const hoofed = def.foot.type === 'unguligrade'
  const reach = hoofed ? len + def.M.y : len
  const aside = def.cx * def.s
  if (front) {
    const ahead = cfg.zS + len * lerp(-0.12, 0.45, extend)
    onBody(engine, aside, cfg.yS - reach * lerp(0.62, 0.88, extend), ahead)
  } else {
    const ahead = cfg.zH + len * lerp(0.25, -0.45, extend)
    onBody(engine, aside, cfg.yH - reach * lerp(0.6, 0.8, extend), ahead)
  }
  place.c.y = Math.max(place.c.y, engine.terrainH(place.c.x, place.c.z) + 0.02 * cfg.k)
  place.beta = lerp(front ? 60 : 50, hoofed ? 0 : 10, extend) * DEG
  place.k = def.front ? lerp(gait.fold || 1.8, hoofed ? -def.a0 : 0.1, extend) : 0
}

function placeReach(engine: QuadrupedEngine, { def }: QuadLeg, target: Vector3): void {
  place.c.copy(target)
  place.c.y = Math.max(target.y, engine.terrainH(target.x, target.z))
  alongBody(engine.fr.qB)
  // The long foot of a leg folded in a Z lies flat: rolled over its toes, its heel would be above the back.
  const stretched = def.foot.zfold ? smoothstep(0.3, 0.6, place.c.distanceTo(engine.fr.hipC) / def.len) : 1
  place.beta = (def.front ? 10 : 35) * DEG * stretched
  place.k = def.front ? 0.35 : 0
}
