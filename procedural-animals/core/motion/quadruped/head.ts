import { Quaternion, Vector3 } from 'three'
import { clamp, DEG, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, phaseDelta, sampleCurve } from '../easing.ts'
import { AXIS_X, AXIS_Z, tmpQuatAxisAngle, tmpQuatCopy, tmpVec, UP } from '../scratch.ts'
import { type Clearing, isLow, newClearing, turnOut } from './clearance.ts'
import type { QuadConfig } from './config.ts'
import { solveEars } from './ears.ts'
import { flatten } from './limb.ts'
import type { QuadrupedEngine } from './state.ts'

/** Raise and reach in metres, pitch in radians. */
const carriage = [0, 0, 0]
const steadiness = [0]
/** The nod of the stride: shares of the neck's length, and −1 to 1 up and down. */
const nod = { size: 0, wave: 0 }
const target = new Vector3()
const heldTarget = new Vector3()

/** Carries the head, turns it to what the animal looks at and keeps it out of the ground; then jaw and ears. */
export function solveHead(engine: QuadrupedEngine): void {
  const { cfg, P, speed, headPose, frameDt } = engine
  const pace = speed / cfg.sq
  sampleCurve(cfg.headCarry, pace, carriage)
  sampleCurve(cfg.headStab, pace, steadiness)
  const steady = clamp(steadiness[0] * P.gaitW, 0, 0.95)
  strideNod(engine, pace)
  placeHead(engine, steady)
  bendNeck(engine)
  const look = P.lookW > 0.01 ? (engine.input.look ?? P.look) : null
  turnHead(engine, steady, look)
  keepOut(engine)
  engine.setBoneQ('head', headPose.position, headPose.quaternion)
  openJaw(engine, pace, frameDt)
  solveEars(engine, look)
}

/** At walk and trot the head nods with each front foot, at a gallop once in a stride. */
function strideNod({ cfg, P, gait, phase, bobGate }: QuadrupedEngine, pace: number): void {
  const [walk, trot, gallop, late] = cfg.head.nod
  const weight = smoothstep(0.05, 0.5, pace) * P.gaitW * (1 - P.headW) * (1 - 0.6 * P.lookW) * bobGate
  const trotting = smoothstep(0.35, 0.6, 1 - gait.D) * (1 - gait.gallop)
  const size = walk * (1 - trotting - gait.gallop) + trot * trotting + gallop * gait.gallop
  nod.size = size * weight * smoothstep(0.3, 0.8, P.legGait)
  const left = gait.off[0] + 0.5 * gait.DL[0] + late
  const right = gait.off[1] + 0.5 * gait.DL[1] + late
  const between = left + 0.5 * phaseDelta(left, right)
  nod.wave = lerp(Math.cos(2 * TAU * (phase - left)), Math.cos(TAU * (phase - between)), gait.gallop)
}

/** Where the head goes: carried by the body, but steadied, nodding, and where an action wants it. */
function placeHead(engine: QuadrupedEngine, steady: number): void {
  const { cfg, P, fr, J, gait, pos, brake, frameDt } = engine
  const { k, neckLen } = cfg
  const crouch = engine.input.crouch || 0
  const raise = carriage[0] + (P.headRaise - 0.12 * crouch) * k
  const reach = carriage[1] + (P.neckReach + 0.03 * crouch) * k
  const carried = tmpQuatCopy(fr.qHeading).slerp(fr.qCh, lerp(0.9, 0.6, gait.gallop))
  target.subVectors(J.occiput, J.neckBase).applyQuaternion(carried).add(fr.neckBase)
  target.addScaledVector(fr.F, reach).y += raise
  if (P.headLocalW > 0) {
    target.addScaledVector(tmpVec().copy(P.headLocal).applyQuaternion(fr.qB), k * P.headLocalW)
  }

  const ground = tmpVec(pos.x, pos.y + engine.lift, pos.z)
  const { x, y, z } = tmpVec().subVectors(target, ground).applyQuaternion(tmpQuatCopy(fr.qHeading).invert())
  const { hx, hy, hz } = engine
  if (!engine.headInit) {
    hx.reset(x)
    hy.reset(y)
    hz.reset(z)
    engine.headInit = true
  }
  const rate = lerp(7.5, 5.5, gait.gallop)
  heldTarget
    .set(hx.step(x, rate, frameDt), hy.step(y, 0.85 * rate, frameDt), hz.step(z, rate, frameDt))
    .applyQuaternion(fr.qHeading)
    .add(ground)
  target.lerp(heldTarget, steady)

  if (brake > 0.01) target.addScaledVector(fr.F, -0.04 * brake * neckLen).y += 0.09 * brake * neckLen
  const dip = nod.size * nod.wave * neckLen
  target.addScaledVector(fr.F, 0.45 * dip * gait.gallop).y -= dip
  if (P.headW > 0.001) target.lerp(P.headPos, P.headW)
}

const start = new Vector3()
const toTarget = new Vector3()
const aside = new Vector3()
const middle = new Vector3()

/** Bends the neck in an arc toward the target. The head lies at its end, however far the target is. */
function bendNeck(engine: QuadrupedEngine): void {
  const { cfg, P, fr, J, headPose } = engine
  start.subVectors(J.neckMid, J.neckBase)
  const lower = start.length()
  start.divideScalar(lower).applyQuaternion(fr.qCh)
  toTarget.subVectors(target, fr.neckBase).normalize()
  start.lerp(toTarget, cfg.head.neckPivot).normalize()
  flatten(aside.copy(toTarget), start)
  if (aside.length() < 1e-7) aside.set(0, 0, 0)
  aside.normalize()
  const away = start.angleTo(toTarget)
  let halfTurn = Math.min(away, cfg.head.neckBend * DEG)
  if (P.headReach > 0) {
    // Reaching for the ground it hangs from the shoulders, hardly bent: the head may go a little too far.
    const bent = Math.min(halfTurn, 0.7 * halfTurnFor(target.distanceTo(fr.neckBase) / cfg.neckLen))
    halfTurn = lerp(halfTurn, bent, P.headReach)
    swing((away - bent) * P.headReach)
  }
  arcPoint(fr.neckBase, halfTurn, cfg.neckLen, lower, middle)
  arcPoint(fr.neckBase, halfTurn, cfg.neckLen, cfg.neckLen, headPose.position)
  const side = tmpVec(1, 0, 0).applyQuaternion(fr.qCh)
  engine.setBoneF('neck1', fr.neckBase, tmpVec().subVectors(middle, fr.neckBase), side)
  engine.setBoneF('neck2', middle, tmpVec().subVectors(headPose.position, middle), side)
}

/** Turns the neck's start toward the target. */
function swing(angle: number): void {
  const across = tmpVec().copy(start)
  start.multiplyScalar(Math.cos(angle)).addScaledVector(aside, Math.sin(angle))
  aside.multiplyScalar(Math.cos(angle)).addScaledVector(across, -Math.sin(angle))
}

/** Half the angle by which an arc turns whose ends are `chord` of its length apart. */
const halfTurnFor = (chord: number): number =>
  Math.sqrt(10 * (1 - Math.sqrt(1 - 1.2 * clamp(1 - chord, 0, 0.8))))

/** The point `along` an arc that leaves in the direction `start` and turns by twice `halfTurn` over its length. */
function arcPoint(from: Vector3, halfTurn: number, length: number, along: number, out: Vector3): void {
  if (halfTurn < 1e-4) {
    out.copy(from).addScaledVector(start, along)
    return
  }
  const radius = length / (2 * halfTurn)
  const angle = along / radius
  out
    .copy(from)
    .addScaledVector(start, radius * Math.sin(angle))
    .addScaledVector(aside, radius * (1 - Math.cos(angle)))
}

const inWorld = new Quaternion()
const withChest = new Quaternion()

/** Turns the head to what it looks at and into turns: steady in the world, but for what the chest takes along. */
function turnHead(engine: QuadrupedEngine, steady: number, look: Vector3 | null): void {
  const { cfg, P, fr, heading, headPose, lookTarget, state, frameDt } = engine
  let yaw = 0
  let pitch = carriage[2] + 0.12 * (engine.input.crouch || 0)
  state.lookTarget = look && lookTarget.copy(look)
  if (look) {
    const { x, y, z } = tmpVec().subVectors(look, headPose.position)
    const { yaw: widest, pitchUp, pitchDown } = cfg.head
    yaw = clamp(angleDelta(heading, Math.atan2(x, z)), -widest, widest) * P.lookW
    pitch = lerp(pitch, clamp(-Math.atan2(y, Math.hypot(x, z)), -pitchUp, pitchDown), P.lookW)
  }
  const toTurn = engine.input.follow ? 0 : 0.5 * angleDelta(heading, engine.wantHeading)
  yaw += clamp(0.22 * engine.yawRate + toTurn, -0.5, 0.5) + P.headYaw
  pitch += P.headPitch
  const rate = 5.5 * P.headOmega
  const turned = engine.lookYaw.step(yaw, rate, frameDt)
  const lowered = engine.headPitch.step(pitch, rate, frameDt)
  const rolled = engine.headRollS.step(P.headRoll, 6 * P.headOmega, frameDt)

  inWorld
    .setFromAxisAngle(UP, heading + turned)
    .multiply(tmpQuatAxisAngle(AXIS_X, lowered + 0.4 * nod.size * nod.wave))
    .multiply(tmpQuatAxisAngle(AXIS_Z, rolled - 0.25 * engine.bank.x))
  withChest.copy(fr.qCh).multiply(tmpQuatCopy(fr.qHeading).invert()).multiply(inWorld)
  const share = lerp(0.7, 0.95, clamp(steady / 0.62, 0, 1)) * (1 - P.headLimp)
  headPose.quaternion.copy(withChest).slerp(inWorld, share)
}

/** A part of the head, and the axis of the head about which it is turned out of the ground. */
export interface HeadClearing extends Clearing {
  axis: Readonly<Vector3>
  /** Minded only near the ground. */
  low: boolean
}

export function headClearings({ k, noseLocal, chinLocal, earLocal, headSide }: QuadConfig): HeadClearing[] {
  const keep = (axis: Readonly<Vector3>, above: number, low: boolean, ...points: Vector3[]) => ({
    ...newClearing(points.map((at) => ({ at, above: above * k }))),
    axis,
    low,
  })
  const noseAndChin = (low: boolean) => [noseLocal, chinLocal].map((point) => keep(AXIS_X, 0.012, low, point))
  const ears = (earLocal ?? []).map((ear) => keep(AXIS_Z, 0.03, false, ear))
  // Rolling off a cheek lowers the nose again.
  const sides = (headSide ?? []).map((side) => ({
    ...keep(AXIS_Z, 0.012, true, ...side),
    acceleration: 600,
  }))
  return [...noseAndChin(false), ...ears, ...sides, ...(headSide ? noseAndChin(true) : [])]
}

function keepOut(engine: QuadrupedEngine): void {
  const { headPose, headClearings: clearings } = engine
  const { position, quaternion } = headPose
  let low = isLow(engine, position, engine.cfg.headSideReach)
  for (const clearing of clearings) low ||= clearing.low && clearing.turn.angle !== 0
  for (const clearing of clearings) {
    if (clearing.low && !low) continue
    turnOut(engine, clearing, position, quaternion, tmpVec().copy(clearing.axis).applyQuaternion(quaternion))
  }
}

/** Actions open the mouth, and some animals pant. */
function openJaw(engine: QuadrupedEngine, pace: number, dt: number): void {
  const { cfg, P, J, heat, breath, headPose } = engine
  const panting = cfg.breath.pant ? smoothstep(0.15, 0.6, heat) * (pace < 6 ? 1 : 0.3) : 0
  const opening = engine.jaw.step(panting * (0.16 + 0.08 * Math.sin(breath)) + P.jaw, P.jawOmega, dt)
  if (!cfg.hasJaw) return
  const hinge = tmpVec().subVectors(J.jawHinge, J.occiput).applyQuaternion(headPose.quaternion)
  const rotation = tmpQuatCopy(headPose.quaternion).multiply(tmpQuatAxisAngle(AXIS_X, opening))
  engine.setBoneQ('jaw', hinge.add(headPose.position), rotation)
}
