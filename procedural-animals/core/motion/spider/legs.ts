import { Quaternion, Vector3 } from 'three'
import { clamp, smoothstep } from '../../scalar.ts'
import { angleDelta, approach } from '../easing.ts'
import { UP } from '../scratch.ts'
import { chainEnd, toWorld, writeChain } from './chain.ts'
import { turnAhead } from './foot-places.ts'
import { poseLeg } from './leg-poses.ts'
import { solveLeg } from './leg-solver.ts'
import type { ChainAngles, SpiderEngine, SpiderLeg } from './state.ts'

const target = new Vector3()

/** Poses all legs on the body as it stands now. */
export function poseLegs(engine: SpiderEngine, dt: number): void {
  for (let at = 0; at < engine.legs.length; at++) {
    const leg = engine.legs[at]
    if (leg.state === 'swing') swingLeg(engine, leg, at)
    else holdLeg(engine, leg, at, dt)
    copyAngles(leg, leg.last)
  }
}

function copyAngles({ az, el }: ChainAngles, to: ChainAngles): void {
  to.az.set(az)
  to.el.set(el)
}

/** Standing, or in the air. */
function holdLeg(engine: SpiderEngine, leg: SpiderLeg, at: number, dt: number): void {
  const { cfg, gait, moving, unturn, root } = engine
  const stands = leg.state === 'stance'
  let heel = 0
  if (stands) {
    drawIn(engine, leg, target.copy(leg.plant))
    if (moving) heel = smoothstep(0.5, 1, (leg.stanceTime * gait.f) / Math.max(gait.D, 0.05))
  } else hang(engine, leg, dt)
  leg.heel = approach(leg.heel, heel, dt, 0.045)
  const { x, z } = target
  solveLeg(engine, leg, target.sub(root).applyQuaternion(unturn), leg.heel * cfg.heelLift)
  if (!stands && leg.air.t < 0.6) leaveLifting(leg, smoothstep(0, 0.6, leg.air.t))

  const posed = finish(engine, leg, at)
  const tip = leg.joints[7]
  leg.miss = stands && posed < 0.001 ? Math.hypot(tip.x - x, tip.z - z) : 0
  guard(engine, leg, posed)
}

/** Blends in what actions do, and lays the bones. */
function finish(engine: SpiderEngine, leg: SpiderLeg, at: number): number {
  const { P } = engine
  const { az, el, last } = leg
  const blends = P.raise[at] + P.hold[at] + P.air + P.curl2 > 1e-5
  for (let segment = 0; segment < az.length; segment++) {
    // While poses blend, no angle jumps a whole turn.
    const fromAz = blends ? last.az[segment] : 0
    const fromEl = blends ? last.el[segment] : 0
    az[segment] = fromAz + angleDelta(fromAz, az[segment])
    el[segment] = fromEl + angleDelta(fromEl, el[segment])
  }
  copyAngles(leg, leg.solved)
  const posed = poseLeg(engine, leg, at)
  writeChain(engine, leg)
  return posed
}

/** Resting and dying spiders draw their feet in. */
function drawIn(engine: SpiderEngine, { def }: SpiderLeg, point: Vector3): void {
  const { P, terrainH } = engine
  if (P.drawIn <= 0.001) return
  const share = 0.3 * P.drawIn + 0.2 * P.pullIn
  toWorld(engine, def.joints[0], hip)
  point.x += (hip.x - point.x) * share
  point.z += (hip.z - point.z) * share
  point.y = terrainH(point.x, point.z) + def.clawHeight
}

const hip = new Vector3()
const carried = new Vector3()

/** In a jump the claw trails from where it was, to where the body carries it. */
function hang(engine: SpiderEngine, { def, air }: SpiderLeg, dt: number): void {
  air.t = Math.min(1, air.t + dt / 0.25)
  const follows = Math.min(1, air.carried + 2.5 * air.t)
  target.subVectors(engine.root, air.root).multiplyScalar(follows).add(air.from)
  toWorld(engine, def.joints[7], carried)
  target.lerp(carried, smoothstep(0.2, 1, air.t))
}

/** From the angles with which the leg left the ground to those solved. */
function leaveLifting({ az, el, lifting }: SpiderLeg, t: number): void {
  for (let segment = 0; segment < az.length; segment++) {
    az[segment] = lifting.az[segment] + angleDelta(lifting.az[segment], az[segment]) * t
    el[segment] = lifting.el[segment] + angleDelta(lifting.el[segment], el[segment]) * t
  }
}

/** Even in its middle, and quick to start and stop. */
function rampEase(x: number, ramp: number): number {
  if (x <= 0) return 0
  if (x >= 1) return 1
  const scale = 2 * ramp * (1 - ramp)
  if (x < ramp) return (x * x) / scale
  if (x > 1 - ramp) return 1 - (1 - x) ** 2 / scale
  return (x - ramp / 2) / (1 - ramp)
}

/** The foot's way up and down: 1 just before its middle, and straight down at the end. */
function swingLift(x: number): number {
  if (x <= 0 || x >= 1) return 0
  const y = x - 0.3
  const height = x <= 0.3 ? x : x <= 0.6 ? 0.3 + y - ((20 / 11) * y * y) / 0.6 : (9 / 11) * (1 - x)
  return height / 0.3825
}

const landingTurn = new Quaternion()
const yaw = new Quaternion()

function swingLeg(engine: SpiderEngine, leg: SpiderLeg, at: number): void {
  const { turn, root, velocity, yawRate } = engine
  const { el, def } = leg
  const done = clamp(leg.progress, 0, 1)
  if (leg.swingStarts) copyAngles(leg.solved, leg.lifting)
  leg.swingStarts = false

  // It reaches for its landing place as the body will then see it.
  const left = Math.max(0, (1 - done) * leg.duration)
  yaw.setFromAxisAngle(UP as Vector3, turnAhead(yawRate * left))
  landingTurn.multiplyQuaternions(yaw, turn).invert()
  drawIn(engine, leg, target.copy(leg.land))
  target.sub(root).addScaledVector(velocity, -left).applyQuaternion(landingTurn)
  const femur = def.joints[2]
  const away = Math.max(0.3 * def.length, Math.hypot(target.x - femur.x, target.z - femur.z))
  solveLeg(engine, leg, target, 0)
  leaveLifting(leg, rampEase(done, 0.22))
  const lift = ((leg.lift + leg.clearance) * swingLift(done)) / away
  el[2] += 1.15 * lift
  el[3] -= 0.25 * lift
  el[5] -= 0.2 * lift

  guard(engine, leg, finish(engine, leg, at))
  clearSwing(engine, leg, smoothstep(0, 0.05, done) * (1 - smoothstep(0.95, 1, done)))
}

/** How far a joint is below its least height over the ground. */
const shortfall = ({ terrainH }: SpiderEngine, { x, y, z }: Vector3, least: number): number =>
  terrainH(x, z) + least - y

/** Lifts a swinging leg off the ground where it would touch it. */
function clearSwing(engine: SpiderEngine, leg: SpiderLeg, weight: number): void {
  const { el, solved, joints, def } = leg
  const { lengths, clawHeight, span } = def
  const low = shortfall(engine, joints[5], 2 * clawHeight)
  if (low > 0) {
    const raise = weight * Math.min(0.6, (1.2 * low) / (lengths[2] + span))
    el[2] += raise
    solved.el[2] += raise
    writeChain(engine, leg)
  }
  const lower = Math.max(
    shortfall(engine, joints[6], 1.5 * clawHeight),
    shortfall(engine, joints[7], clawHeight),
  )
  if (lower <= 0) return
  const raise = weight * Math.min(0.8, (1.3 * lower) / (lengths[5] * Math.max(0.3, Math.cos(el[5]))))
  el[5] += raise
  solved.el[5] += raise
  writeChain(engine, leg)
}

/** Keeps a posed leg out of the ground, but not as the dead roll over. */
function guard(engine: SpiderEngine, leg: SpiderLeg, posed: number): void {
  const { dead, flip } = engine.P
  if (posed <= 0.001 || (dead >= 0.5 && flip >= 0.3)) return
  const weight = dead < 0.5 ? 1 : 1 - smoothstep(0.02, 0.3, flip)
  raiseOutOfGround(engine, leg, weight * smoothstep(0, 0.05, posed))
}

const PROBE = 0.05
const short = new Float64Array(8)
const before = new Float64Array(8)

/** Turns the whole leg up about its femur's joint, by as much as brings its joints above the ground. */
function raiseOutOfGround(engine: SpiderEngine, leg: SpiderLeg, weight: number): void {
  const { joints, def } = leg
  const margin = 1.1 * def.clawHeight
  for (let round = 0; round < 3; round++) {
    let any = false
    for (let at = 3; at < 8; at++) {
      short[at] = Math.max(0, shortfall(engine, joints[at], at === 7 ? margin : 1.8 * margin))
      before[at] = joints[at].y
      any ||= short[at] > 0
    }
    if (!any) return
    turnUp(engine, leg, PROBE)
    let needed = 0
    let squares = (0.1 * def.length) ** 2
    for (let at = 3; at < 8; at++) {
      if (short[at] <= 0) continue
      const rises = (joints[at].y - before[at]) / PROBE
      needed += short[at] * rises
      squares += rises * rises
    }
    turnUp(engine, leg, clamp((1.05 * needed) / squares, -0.6, 0.6) * weight - PROBE)
  }
}

function turnUp(engine: SpiderEngine, leg: SpiderLeg, angle: number): void {
  for (let segment = 2; segment < 7; segment++) leg.el[segment] += angle
  writeChain(engine, leg)
}

/** The leg lets go of the ground; `carried` is 1 when it was lifted already. */
export function letGo(engine: SpiderEngine, leg: SpiderLeg, carriedNow: number): void {
  leg.state = 'air'
  chainEnd(engine, leg, leg.solved, leg.air.from)
  leg.air.root.copy(engine.root)
  leg.air.t = 0
  leg.air.carried = carriedNow
  copyAngles(leg.solved, leg.lifting)
}
