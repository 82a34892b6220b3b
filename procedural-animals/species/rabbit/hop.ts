import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { fract, GRAVITY } from '../../core/motion/easing.ts'
import { levelDistance, speedUp } from '../../core/motion/quadruped/actions/jump.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { type QuadPose, reachFoot } from '../../core/motion/quadruped/pose.ts'
import type { QuadLeg, QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothMin, smoothstep } from '../../core/scalar.ts'
import { heightInAir, pushLift } from '../../kit/leaping.ts'

/** Metres and seconds at size 1. */
interface HopForm {
  height: number
  distance: number
  crouchS: number
  /** How far the hindquarters sink before it. */
  crouchHind: number
  /** How high front and hind feet swing, beyond what the body lifts them. */
  arcFront: number
  arcHind: number
  /** How far the front feet reach ahead in the air. */
  reachFront: number
  /** How much of the body's rise the feet follow. */
  followFront: number
  followHind: number
  /** Factor on its pitch. */
  pitch: number
  /** It throws its hindquarters to one side. */
  twists?: boolean
}

interface Hop extends QuadOneShot {
  phase: 'crouch' | 'air' | 'land'
  /** 1 out of a run, where it is one more stride; 0 from standing. */
  run: number
  side: number
  /** Seconds of the crouch, of the push at its end, of the flight and of the landing. */
  crouchS: number
  pushS: number
  flightS: number
  landS: number
  /** Speeds upward and ahead at take-off. */
  up: number
  ahead: number
  /** Metres by which the push lifts the body before the feet leave the ground. */
  pushed: number
  /** When it left the ground and came back. */
  tAir: number
  tLand: number
  /** Where its body leaves the ground and comes down, and its direction. */
  from: Vector3
  to: Vector3
  forward: Vector3
  feet: readonly HopFoot[]
}

interface HopFoot {
  /** Where it stands at take-off, and where it will land. */
  from: Vector3
  to: Vector3
  /** Its last place in the air. */
  inAir: Vector3
}

const LONGEST_FLIGHT_S = 3

export const hopAction = (form: HopForm): QuadOneShotDefinition<Hop> => ({
  fade: 0.1,
  airborne: true,
  start(hop, { engine }) {
    const { cfg, speed, rand } = engine
    const { height = form.height, distance = form.distance, target, side } = hop.opts
    const run = smoothstep(0.8, 2.5, speed / cfg.sq)
    let way = distance * cfg.s
    if (target) way = clamp(levelDistance(engine, target), 0.05 * cfg.s, 2.5 * way)
    hop.run = run
    hop.crouchS = lerp(form.crouchS, 0.16, run) * cfg.sq
    hop.up = speedUp(height * cfg.s * lerp(1, 0.6, run))
    hop.flightS = (2 * hop.up) / GRAVITY
    hop.ahead = Math.max(speed, lerp(way / hop.flightS, speed, run))
    hop.pushS = Math.min(0.08 * cfg.sq, 0.6 * hop.crouchS)
    hop.landS = lerp(0.42, 0.2, run) * cfg.sq
    hop.pushed = (hop.up * hop.pushS) / 2
    hop.phase = 'crouch'
    hop.dur = Infinity
    hop.side = side ?? (rand() < 0.5 ? -1 : 1)
    hop.from = new Vector3()
    hop.to = new Vector3()
    hop.forward = new Vector3()
    hop.feet = engine.legs.map(() => ({ from: new Vector3(), to: new Vector3(), inAir: new Vector3() }))
  },
  update(hop, dt, { engine }) {
    if (hop.phase === 'crouch' && hop.t >= hop.crouchS) leaveGround(hop, engine, dt)
    if (hop.phase === 'air' && hop.t - hop.tAir > LONGEST_FLIGHT_S) engine.touchDown()
    return hop.phase === 'land' && hop.t - hop.tLand > hop.landS
  },
  onLand(hop, { engine }) {
    hop.phase = 'land'
    hop.tLand = hop.t
    if (hop.run < 0.5) engine.speed *= 0.3
    engine.hipY.v *= 0.25
    engine.shY.v *= 0.5
  },
  apply(pose, weight, hop, { engine }, dt) {
    if (hop.phase === 'crouch') crouch(pose, weight, hop, form, engine)
    else if (hop.phase === 'air') fly(pose, weight, hop, form, engine, dt)
    else land(pose, weight, hop, engine, dt)
  },
})

function leaveGround(hop: Hop, engine: QuadrupedEngine, dt: number): void {
  const { gait, pos, heading } = engine
  hop.phase = 'air'
  hop.tAir = hop.t
  // As high as the last frame showed it.
  hop.pushed = pushLift(hop.up, hop.pushS, Math.max(0, hop.t - dt - (hop.crouchS - hop.pushS)))
  engine.takeOff(hop.up, hop.ahead)
  const runs = hop.run > 0.5
  // The hind feet strike as it lands.
  if (runs) engine.phase = fract(-gait.f * hop.flightS)

  hop.from.copy(pos)
  engine.forward(heading, hop.forward)
  hop.to.copy(pos).addScaledVector(hop.forward, hop.ahead * hop.flightS)
  for (const [at, { def, contact }] of engine.legs.entries()) {
    const foot = hop.feet[at]
    const lead = runs && !def.front ? Math.min((engine.speed * gait.D * 0.5) / gait.f, def.leadMax) : 0
    foot.from.copy(contact)
    foot.inAir.copy(contact)
    engine.bodyToWorld(def.cx * def.s, 0, def.cz + lead, heading, hop.to, foot.to)
    foot.to.y = engine.terrainH(foot.to.x, foot.to.z)
  }
}

function crouch(pose: QuadPose, weight: number, hop: Hop, form: HopForm, engine: QuadrupedEngine): void {
  const { t, run, crouchS, pushS, ahead } = hop
  const low = smoothstep(0, crouchS, t) * (1 - 0.7 * run) * weight
  easeField(pose, 'dropF', 0.2, low)
  easeField(pose, 'dropH', 0.03 + 0.1 * form.crouchHind, low)
  easeField(pose, 'earFlat', 0.25, low)

  const ready = smoothstep(lerp(0.2, 0, run) * crouchS, 0.9 * crouchS, t) * weight
  const pushing = clamp(t - (crouchS - pushS), 0, pushS)
  const risen = pushLift(hop.up, hop.pushS, pushing)
  for (let leg = 0; leg < 4; leg++) {
    const place = tmpVec().copy(engine.legs[leg].contact)
    if (leg < 2) place.y += risen * form.followFront
    reachFoot(pose.legs[leg], place, ready)
  }
  easeField(pose, 'pitch', 0.22 * form.pitch * (1 - 0.5 * run), ready)
  easeField(pose, 'gaitW', 0, ready)
  easeField(pose, 'legGait', 0, ready)
  pose.lift += risen * weight
  // From standing it gathers its speed in the push.
  if (run < 0.5 && pushing > 0) engine.speed = Math.max(engine.speed, (ahead * pushing) / pushS)
}

function fly(
  pose: QuadPose,
  weight: number,
  hop: Hop,
  form: HopForm,
  engine: QuadrupedEngine,
  dt: number,
): void {
  const { t, tAir, flightS, pushed, run, side, feet } = hop
  const flown = (t - tAir + dt) / flightS
  const way = clamp(flown, 0, 1)
  pose.lift += pushed * weight
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'legGait', 0, weight)
  const height = heightInAir(engine, dt) + pushed * (1 - smoothstep(0.55, 0.95, flown))
  for (let leg = 0; leg < 4; leg++) {
    const place =
      run > 0.5
        ? footInStride(engine, engine.legs[leg], form, flown, height)
        : footInHop(engine, engine.legs[leg], hop, form, flown, height)
    feet[leg].inAir.copy(place)
    reachFoot(pose.legs[leg], place, weight)
  }
  const arc = lerp(0.22, -0.2, smoothstep(0.05, 0.95, way))
  easeField(pose, 'pitch', arc * form.pitch * (1 - 0.5 * run), weight)
  easeField(pose, 'earFlat', 0.45, weight)
  easeField(pose, 'tailLift', 0.5, weight)
  if (!form.twists) return
  const twist = Math.sin(Math.PI * way) * side
  easeField(pose, 'bend', 0.45 * twist, weight)
  easeField(pose, 'roll', 0.3 * Math.sin(2 * Math.PI * way) * side, weight)
  easeField(pose, 'headYaw', -0.4 * twist, weight)
}

/** What the body's rise does to a foot. */
const risenFoot = (form: HopForm, front: boolean, flown: number, height: number): number =>
  height * (front ? form.followFront : form.followHind * smoothstep(0, 0.3, flown))

/** Out of a run the feet go on as in their gait, only higher. */
function footInStride(
  { cfg, fr }: QuadrupedEngine,
  { def, contact }: QuadLeg,
  form: HopForm,
  flown: number,
  height: number,
): Vector3 {
  const place = tmpVec().copy(contact)
  const highest = def.front ? fr.shC.y - 0.62 * def.len : fr.hipC.y - 0.55 * def.len
  place.y = smoothMin(place.y + risenFoot(form, def.front, flown, height), highest, 0.05 * cfg.k)
  return place
}

/** From standing each foot goes from where it stood to where it lands: front feet first. */
function footInHop(
  engine: QuadrupedEngine,
  { def }: QuadLeg,
  hop: Hop,
  form: HopForm,
  flown: number,
  height: number,
): Vector3 {
  const { s } = engine.cfg
  const { from, to, forward, side } = hop
  const foot = hop.feet[def.idx]
  const way = clamp(flown, 0, 1)
  const swung = def.front ? smoothstep(0, 0.9, flown) : smoothstep(0.3, 1, flown)
  const arc = Math.sin(Math.PI * clamp(swung, 0, 1))
  const underBody = tmpVec().subVectors(foot.from, from).lerp(tmpVec().subVectors(foot.to, to), swung)
  const place = tmpVec().lerpVectors(from, to, way).add(underBody)
  if (def.front) place.addScaledVector(forward, form.reachFront * s * arc)
  // The hind feet push off last.
  else place.lerp(foot.from, 1 - smoothstep(0.08, 0.5, flown))
  place.y =
    lerp(foot.from.y, foot.to.y, swung) +
    risenFoot(form, def.front, flown, height) +
    arc * (def.front ? form.arcFront : form.arcHind) * s
  if (form.twists && !def.front) {
    const kick = side * 0.05 * s * Math.sin(Math.PI * way) * (def.s > 0 ? 1 : 0.8)
    place.addScaledVector(engine.left(engine.heading, tmpVec()), kick)
  }
  return place
}

function land(pose: QuadPose, weight: number, hop: Hop, engine: QuadrupedEngine, dt: number): void {
  const { t, tLand, landS, pushed, feet, to, forward } = hop
  const since = t - tLand
  const toGait = smoothstep(0, 0.7 * landS, since)
  const held = weight * (1 - smoothstep(0.3 * landS, 0.95 * landS, since))
  pose.lift += pushed * weight * (1 - toGait)
  easeField(pose, 'gaitW', 0, held)
  easeField(pose, 'legGait', 0, held)
  const late = tmpVec()
    .subVectors(engine.pos, to)
    .addScaledVector(forward, engine.speed * dt)
  for (let leg = 0; leg < 4; leg++) {
    const place = tmpVec().copy(feet[leg].inAir)
    place.x += late.x
    place.z += late.z
    reachFoot(pose.legs[leg], place.lerp(engine.legs[leg].contact, toGait), held)
  }
  const landed = since / landS
  const dip = Math.sin(Math.PI * Math.min(1, 1.5 * landed)) * (1 - landed)
  easeField(pose, 'dropF', 0.2, dip * weight)
  easeField(pose, 'dropH', -0.09 * (1 - smoothstep(0, 1, landed)), weight)
}
