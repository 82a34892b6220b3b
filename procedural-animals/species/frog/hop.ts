import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { GRAVITY } from '../../core/motion/easing.ts'
import { levelDistance, speedUp } from '../../core/motion/quadruped/actions/jump.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { type QuadPose, reachFoot } from '../../core/motion/quadruped/pose.ts'
import type { QuadLeg, QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { holdLegs } from '../../kit/behaviour.ts'
import { heightInAir, pushLift } from '../../kit/leaping.ts'
import { frogOf, sinkEyes } from './state.ts'

/** Metres, radians and seconds at size 1. */
interface HopForm {
  height: number
  distance: number
  /** From the start to take-off, of which the hind legs push for the last part. */
  crouchS: number
  pushS: number
  landS: number
  /** Factor on its pitch. */
  pitch: number
  /** How far the hind feet trail in the air, in leg lengths. */
  trail: number
  /** Share of the flight after which they fold in again. */
  fold: number
  /** How far the front feet reach ahead, and how high they swing. */
  reachFront: number
  arcFront: number
}

interface Hop extends QuadOneShot {
  phase: 'settle' | 'crouch' | 'air' | 'land'
  crouchS: number
  pushS: number
  flightS: number
  landS: number
  /** Speeds upward and ahead at take-off. */
  up: number
  ahead: number
  /** Metres by which the push lifts the body before the feet leave the ground. */
  pushed: number
  /** Seconds that it has stood still. */
  still: number
  /** When the phases began. */
  tCrouch: number
  tAir: number
  tLand: number
  /** Where its body leaves the ground and comes down, and its direction. */
  from: Vector3
  to: Vector3
  forward: Vector3
  feet: readonly HopFoot[]
}

interface HopFoot {
  /** Where it stands at take-off, once it is known, and where it will land. */
  from: Vector3
  to: Vector3
  stored: boolean
  /** Its last place in the air. */
  inAir: Vector3
}

const LONGEST_FLIGHT_S = 3
/** How long it would go on at full speed to come as far as it slides after landing. */
const STOPS_S = 0.03
/** How long it waits to stand still before it crouches. */
const LONGEST_WAIT_S = 2

export const hopAction = (form: HopForm): QuadOneShotDefinition<Hop> => ({
  fade: 0.08,
  airborne: true,
  start(hop, { engine }) {
    const { cfg, speed } = engine
    const { height = form.height, distance = form.distance, target } = hop.opts
    let way = distance * cfg.s
    if (target) way = clamp(levelDistance(engine, target), 0.05 * cfg.s, 2 * way)
    hop.crouchS = form.crouchS * cfg.sq
    hop.pushS = Math.min(form.pushS * cfg.sq, 0.7 * hop.crouchS)
    hop.landS = form.landS * cfg.sq
    hop.up = speedUp(height * cfg.s)
    hop.flightS = (2 * hop.up) / GRAVITY
    // Pushing off and coming to rest take it on as well.
    const slidesS = target ? hop.pushS / 2 + STOPS_S : 0
    hop.ahead = Math.max(speed, way / (hop.flightS + slidesS))
    hop.pushed = (hop.up * hop.pushS) / 2
    hop.phase = speed / cfg.sq > 0.08 ? 'settle' : 'crouch'
    hop.still = hop.tCrouch = 0
    hop.dur = Infinity
    hop.from = new Vector3()
    hop.to = new Vector3()
    hop.forward = new Vector3()
    hop.feet = engine.legs.map(() => ({
      from: new Vector3(),
      to: new Vector3(),
      stored: false,
      inAir: new Vector3(),
    }))
  },
  update(hop, dt, { engine }) {
    const { t } = hop
    if (hop.phase === 'settle') settle(hop, engine, dt)
    if (hop.phase === 'crouch' && t - hop.tCrouch >= hop.crouchS) leaveGround(hop, engine, dt)
    if (hop.phase === 'air' && t - hop.tAir > LONGEST_FLIGHT_S) engine.touchDown()
    if (hop.phase !== 'land') return false
    comeToRest(hop, engine, dt)
    return t - hop.tLand >= hop.landS
  },
  onLand(hop, { engine }) {
    hop.phase = 'land'
    hop.tLand = hop.t
    engine.hipY.v *= 0.3
    engine.shY.v *= 0.4
  },
  apply(pose, weight, hop, { engine }, dt) {
    if (hop.phase === 'settle') easeField(pose, 'speedScale', 0, weight)
    else if (hop.phase === 'crouch') crouch(pose, weight, hop, form, engine)
    else if (hop.phase === 'air') fly(pose, weight, hop, form, engine, dt)
    else land(pose, weight, hop, form, engine)
  },
})

function settle(hop: Hop, { speed, cfg, legs }: QuadrupedEngine, dt: number): void {
  const stands = speed < 0.02 * cfg.sq && legs.every(({ state }) => state === 'stance')
  if (stands) hop.still += dt
  if (hop.still < 0.35 && hop.t < LONGEST_WAIT_S) return
  hop.phase = 'crouch'
  hop.tCrouch = hop.t
}

function crouch(pose: QuadPose, weight: number, hop: Hop, form: HopForm, engine: QuadrupedEngine): void {
  const { crouchS, pushS, up, ahead, feet } = hop
  const since = hop.t - hop.tCrouch
  const pushing = clamp(since - (crouchS - pushS), 0, pushS)
  const push = pushing / pushS
  const risen = pushLift(up, pushS, pushing)
  const low = smoothstep(0, crouchS, since) * weight
  easeField(pose, 'dropF', lerp(0.15, -0.3, push), low)
  easeField(pose, 'dropH', lerp(0.1, -0.2, push), low)

  const { sq } = engine.cfg
  const held = smoothstep(crouchS - pushS - 0.1 * sq, crouchS - 0.3 * pushS, since) * weight
  for (let leg = 0; leg < 4; leg++) {
    const foot = feet[leg]
    if (!foot.stored) foot.from.copy(engine.legs[leg].contact)
    foot.stored = true
    const place = tmpVec().copy(foot.from)
    if (leg < 2) place.y += 0.9 * risen
    reachFoot(pose.legs[leg], place, held)
  }
  const ready = smoothstep(0.2 * crouchS, 0.9 * crouchS, since) * weight
  easeField(pose, 'pitch', form.pitch * 0.3 * push, ready)
  easeField(pose, 'flex', -0.12 * push, ready)
  holdLegs(pose, ready)
  easeField(pose, 'speedScale', 0, weight * (1 - smoothstep(0, 0.2, push)))
  pose.lift += risen * weight
  if (push > 0) engine.speed = Math.max(engine.speed, ahead * push)
  sinkEyes(frogOf(engine), 0.6 * push * weight)
}

function leaveGround(hop: Hop, engine: QuadrupedEngine, dt: number): void {
  const { pos, heading } = engine
  const { up, ahead, crouchS, pushS, flightS } = hop
  hop.phase = 'air'
  hop.tAir = hop.t
  // As high as the last frame showed it.
  hop.pushed = pushLift(up, pushS, Math.max(0, hop.t - hop.tCrouch - dt - (crouchS - pushS)))
  engine.takeOff(up, ahead)
  hop.from.copy(pos)
  engine.forward(heading, hop.forward)
  hop.to.copy(pos).addScaledVector(hop.forward, ahead * flightS)
  for (const leg of engine.legs) {
    const foot = hop.feet[leg.def.idx]
    if (!foot.stored) foot.from.copy(leg.contact)
    foot.inAir.copy(foot.from)
    engine.neutralContact(leg.def, 0, 0, foot.to, leg).addScaledVector(hop.forward, ahead * flightS)
    foot.to.y = engine.terrainH(foot.to.x, foot.to.z)
  }
}

function fly(
  pose: QuadPose,
  weight: number,
  hop: Hop,
  form: HopForm,
  engine: QuadrupedEngine,
  dt: number,
): void {
  const flown = (hop.t - hop.tAir + dt) / hop.flightS
  const way = clamp(flown, 0, 1)
  // Its arms are too short to reach the ground from as high as the push has lifted it.
  const pushed = hop.pushed * (1 - smoothstep(0.55, 0.95, flown))
  pose.lift += pushed * weight
  holdLegs(pose, weight)
  const height = heightInAir(engine, dt) + pushed
  for (const leg of engine.legs) {
    const place = leg.def.front
      ? frontFoot(engine, leg, hop, form, flown, height)
      : hindFoot(engine, leg, hop, form, flown, height)
    hop.feet[leg.def.idx].inAir.copy(place)
    reachFoot(pose.legs[leg.def.idx], place, weight)
  }
  easeField(pose, 'pitch', lerp(0.3, -0.28, smoothstep(0.1, 0.95, way)) * form.pitch, weight)
  easeField(pose, 'flex', -0.12 * Math.sin(Math.PI * way), weight)
  sinkEyes(frogOf(engine), 0.7 * weight)
}

/** Carried along under the body, and ready for the ground early. */
function frontFoot(
  { cfg }: QuadrupedEngine,
  { def }: QuadLeg,
  { feet, from, to, forward }: Hop,
  { reachFront, arcFront }: HopForm,
  flown: number,
  height: number,
): Vector3 {
  const foot = feet[def.idx]
  const swung = smoothstep(0, 0.92, flown)
  const arc = Math.sin(Math.PI * swung) * cfg.s
  const underBody = tmpVec().subVectors(foot.from, from).lerp(tmpVec().subVectors(foot.to, to), swung)
  const place = tmpVec()
    .lerpVectors(from, to, clamp(flown, 0, 1))
    .add(underBody)
    .addScaledVector(forward, reachFront * arc)
  place.y =
    lerp(foot.from.y, foot.to.y, swung) + 0.9 * height * (1 - smoothstep(0.7, 1, flown)) + arcFront * arc
  return place
}

/** Stretched out behind, then folded in for the landing. */
function hindFoot(
  engine: QuadrupedEngine,
  { def }: QuadLeg,
  { feet, forward }: Hop,
  { trail, fold }: HopForm,
  flown: number,
  height: number,
): Vector3 {
  const { s } = engine.cfg
  const foot = feet[def.idx]
  const behind = tmpVec()
    .copy(engine.fr.hipC)
    .addScaledVector(engine.left(engine.heading, tmpVec()), def.s * (0.6 * def.cx + 0.12 * def.len))
    .addScaledVector(forward, -trail * def.len)
  behind.y -= 0.28 * def.len
  const landing = tmpVec().copy(foot.to)
  landing.y += 0.6 * height + 0.02 * s
  const place = tmpVec()
    .lerpVectors(foot.from, behind, smoothstep(0, 0.3, flown))
    .lerp(landing, smoothstep(fold, 1, flown))
  const lowest = engine.terrainH(place.x, place.z) + 0.004 * s * smoothstep(0, 0.25, flown)
  place.y = Math.max(place.y, lowest)
  return place
}

/** It stays where it came down, with its feet where it rests them. */
function comeToRest(hop: Hop, engine: QuadrupedEngine, dt: number): void {
  engine.speed *= Math.exp(-16 * dt)
  if (heldInLanding(hop) <= 0.02) return
  for (const leg of engine.legs) {
    if (leg.state === 'stance') engine.neutralContact(leg.def, 0, 0, leg.plant, leg)
  }
}

/** How much the landing still rules the legs: 1 to 0. */
const heldInLanding = ({ t, tLand, landS }: Hop): number =>
  1 - smoothstep(0.35 * landS, 0.95 * landS, t - tLand)

function land(pose: QuadPose, weight: number, hop: Hop, form: HopForm, engine: QuadrupedEngine): void {
  const { landS, feet, to } = hop
  const since = hop.t - hop.tLand
  const landed = since / landS
  const held = weight * heldInLanding(hop)
  const settled = smoothstep(0, 0.8 * landS, since)
  holdLegs(pose, held)
  for (const leg of engine.legs) {
    const { def } = leg
    const place = tmpVec().copy(feet[def.idx].inAir)
    place.x += engine.pos.x - to.x
    place.z += engine.pos.z - to.z
    const rest = engine.neutralContact(def, 0, 0, tmpVec(), leg)
    place.lerp(rest, settled)
    if (!def.front) place.y += 0.01 * engine.cfg.s * Math.sin(Math.PI * settled)
    reachFoot(pose.legs[def.idx], place, held)
  }
  easeField(pose, 'speedScale', 0, weight * (1 - smoothstep(0.7, 1, landed)))
  const dip = Math.sin(Math.PI * Math.min(1, 1.4 * landed)) * (1 - landed) * weight
  easeField(pose, 'dropF', 0.35, dip)
  easeField(pose, 'dropH', 0.2, dip)
  easeField(pose, 'pitch', -0.28 * form.pitch * (1 - smoothstep(0, 0.6, landed)), weight)
  sinkEyes(frogOf(engine), 0.7 * (1 - smoothstep(0.3, 0.8, landed)) * weight)
}
