/*
 * Works out where the trunk is and how it is turned, then how its two bones are drawn. On the
 * ground settleBody finds both height and rotation through springs that carry over between frames;
 * in the air it takes the height from engine.body and only finds the rotation. Next, swayBody
 * shifts engine.body in place with the axes and sway found there, so it belongs after settleBody
 * and once a frame. The scales and shifts from shapeTrunk also need the new rotations, and
 * placeTrunk uses them to place both bones.
 */
import { Vector3 } from 'three'
import { clamp, lerp, smoothMin, smoothstep, TAU } from '../../scalar.ts'
import { approach, fract, GRAVITY, softHinge } from '../easing.ts'
import { AXIS_X, AXIS_Z, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../scratch.ts'
import { forward, left } from '../surroundings.ts'
import { isAirborne } from './air.ts'
import { turnBirdBone } from './bones.ts'
import type { BirdEngine, Takeoff } from './state.ts'

/** How the trunk's two bones are placed, until it rests on the ground. */
export interface TrunkPose {
  pelvisScale: Vector3
  chestScale: Vector3
  /**
   * The shifts are in the world's axes, as shapeTrunk has already turned them by the rotation of
   * their bone.
   */
  pelvisShift: Vector3
  chestShift: Vector3
}
export const newTrunkPose = (): TrunkPose => ({
  pelvisScale: new Vector3(1, 1, 1),
  chestScale: new Vector3(1, 1, 1),
  pelvisShift: new Vector3(),
  chestShift: new Vector3(),
})

/** In the air, but not for a hop. */
export const isFlying = (engine: BirdEngine): boolean => isAirborne(engine) && !engine.to?.hopOnly

/** Height, pitch and bank of the body, and its rotation. `engine.body` is where it is without sway. */
export function settleBody(engine: BirdEngine, dt: number): void {
  const { cfg, P, fl, ld } = engine
  const airborne = isAirborne(engine)
  const flare = clamp(engine.flare.step(ld?.flare ?? 0, ld ? 30 : 7, dt), 0, 1)
  const shaped = cfg.shape && isFlying(engine) ? 1 - flare : 0
  engine.shapeW.step(shaped, 8, dt)
  forward(engine.heading, engine.F)
  left(engine.heading, engine.Lf)
  engine.qH.setFromAxisAngle(UP as Vector3, engine.heading)
  engine.breath += dt * TAU * lerp(1.1, 2.5, airborne ? clamp(fl.power, 0, 1) : 0) * P.breathRate

  const [pitch, bank] = airborne ? airAngles(engine, flare) : groundAngles(engine, dt)
  if (airborne) {
    // The height spring follows the flying body's height and speed, so it can take over on landing
    // without a jump.
    engine.hY.x = engine.body.y
    engine.hY.v = engine.vy
    engine.swayS.step(0, 10, dt)
  }
  engine.pitchOmega = approach(engine.pitchOmega, airborne ? 7 : 14 * P.bodyOmega, dt, 0.12)
  engine.bankOmega = approach(engine.bankOmega, airborne ? 16 : 12, dt, 0.12)
  engine.pitchS.step(pitch, engine.pitchOmega, dt)
  engine.bankS.step(bank, engine.bankOmega, dt)

  const rollAxis = tmpVec(0, Math.sin(cfg.tilt), Math.cos(cfg.tilt)).lerp(AXIS_Z as Vector3, P.rollAxisK)
  // Heading, then pitch, then bank, each about axes turned by the ones before. A positive turn
  // about x would lower the front, hence the minus: a positive pitch raises it.
  engine.qB
    .copy(engine.qH)
    .multiply(tmpQuatAxisAngle(AXIS_X as Vector3, -engine.pitchS.x))
    .multiply(tmpQuatAxisAngle(rollAxis.normalize(), engine.bankS.x))
  engine.qChest.copy(engine.qB).multiply(tmpQuatAxisAngle(AXIS_X as Vector3, -P.chestPitch))
}

/**
 * Reused for each result, so it has to be unpacked before the next call.
 */
const angles: [pitch: number, bank: number] = [0, 0]
function setAngles(pitch: number, bank: number) {
  angles[0] = pitch
  angles[1] = bank
  return angles
}

/** The body levels out, follows its path, and rears up when it is slow. */
function airAngles(engine: BirdEngine, flare: number) {
  const { cfg, P, to, vy, speed } = engine
  if (to?.dead) return setAngles(engine.fallPitch + P.pitch, engine.fallBank + P.roll)
  if (to?.hopOnly) return setAngles(P.pitch - 0.12 + 0.06 * clamp(vy, -1, 1), P.roll)
  const { cruise, bankMax } = cfg.flight
  const path = 0.7 * Math.atan2(vy, Math.max(speed, 0.5))
  const slow = 0.25 * clamp(1 - speed / cruise, 0, 1) + 0.04
  // A full flare cancels the -tilt below and adds 0.55. At cruise on a level path, with a tilt of
  // 0.6 and both toW and P.pitch at 0, the pitch goes from -0.56 to 0.59.
  const rearing = flare * (cfg.tilt + 0.55) + 0.4 * engine.toW
  const bank = clamp(-engine.turnBank, -bankMax, bankMax) + 0.4 * P.roll
  return setAngles(-cfg.tilt + path + slow + rearing + 0.5 * P.pitch, bank)
}

function groundAngles(engine: BirdEngine, dt: number) {
  const { cfg, P, gait, mode, speed, body, pos } = engine
  const v = speed / cfg.sq
  const turning = engine.standTurn || engine.pivot ? 0 : Math.abs(engine.yawRate)
  const moving = mode === 'ground' && (v > 0.04 || turning > 0.3)
  // Turning counts as slow walking: 1 rad/s on the spot adds 0.1 to v, which gives a weight of
  // about 0.2 before P.gaitW.
  const gaitW = moving ? smoothstep(0.02, 0.3, v + 0.1 * turning) * P.gaitW : 0
  // Has to come before stepHeight, where withinReach measures from the body to the feet.
  body.x = pos.x
  body.z = pos.z
  stepHeight(engine, gaitW, dt)
  const sway = gait.sway * Math.sin(TAU * (engine.phase - gait.off[0])) * gaitW * (1 - gait.hopW)
  engine.swayS.step(sway, 20, dt)
  const lean = clamp((-speed * engine.yawRate) / GRAVITY, -0.3, 0.3) * P.gaitW
  return setAngles(gait.pitch * gaitW + P.pitch, lean + P.roll)
}

function stepHeight(engine: BirdEngine, gaitW: number, dt: number): void {
  const { cfg, P, mode, body, to, hY, time, touchTime } = engine
  const { pivotY, s, sq } = cfg
  const ground = groundLevel(engine)
  const toSit = pivotY - engine.sitHeight
  // At 0 the bird stands and at 1 it is at its sitting height. With pivotY 0.3 and sitHeight 0.1,
  // a drop of 0.5 puts the body 0.2 above the ground.
  const drop = clamp(P.drop + 0.25 * engine.input.crouch, -0.2, 1)
  let height = ground + pivotY - drop * toSit + walkBob(engine) * gaitW + P.lift * s
  if (mode !== 'takeoff' && P.legGait >= 0.3) height = withinReach(engine, height)
  if (to) height -= smoothstep(0, 0.7 * to.crouch, to.t) * 0.28 * toSit

  const sinceTouch = time - touchTime
  const landing = touchTime >= 0 && sinceTouch < 0.15 ? lerp(0.6, 1, smoothstep(0, 0.15, sinceTouch)) : 1
  const pace = (mode === 'ground' && engine.speed / sq > 0.04 ? 30 : 16) * P.bodyOmega * landing
  // On the frame of touchdown the spring only takes over the body's height. The hop has a stiffer
  // spring of its own, as the slower one would flatten it.
  if (engine.touchFrame === engine.frame) hY.x = body.y
  else body.y = hY.step(height, pace, dt) + engine.hopS.step(hopHeight(engine) * gaitW, 60, dt)

  const upright = 1 - smoothstep(0.3, 0.5, P.drop)
  if (mode === 'ground' && upright > 0) {
    // Pushes an upright bird back up when it sinks below about its sitting height. The push fades
    // from a drop of 0.3 and is gone at 0.5, so that it can still settle down.
    const lowest = ground + 1.03 * engine.sitHeight
    body.y += softHinge(lowest - body.y, 0.01 * s) * upright
  }
  if (to?.pushing) pushOff(engine, to)
}

/** Half the highest ground under its feet and its middle, half that under its middle. */
function groundLevel({ perch, pos, legs, terrainH }: BirdEngine): number {
  if (perch) return perch.top
  const here = terrainH(pos.x, pos.z)
  const underFoot = (at: number) => terrainH(legs[at].plant.x, legs[at].plant.z)
  // A foot 0.1 above the middle lifts the body by 0.05, while a foot below the middle changes
  // nothing.
  return (Math.max(underFoot(0), underFoot(1), here) + here) / 2
}

/** The body is highest over a standing foot. */
function walkBob({ gait, phase }: BirdEngine): number {
  let highest = 0
  for (const off of gait.off) {
    const p = fract(phase - off)
    if (p < gait.D) highest = Math.max(highest, Math.sin((Math.PI * p) / gait.D))
  }
  return gait.bob * (highest - 0.75) * (1 - gait.hopW)
}

function hopHeight({ gait, phase, cfg }: BirdEngine): number {
  const { hop, hopW, D, f } = gait
  if (hopW <= 0.01 || hop <= 0) return 0
  const p = fract(phase - gait.off[0])
  if (p >= D) {
    const inAir = (p - D) / (1 - D)
    return 4 * hop * inAir * (1 - inAir) * hopW
  }
  // Makes the upward speed at the end of the stance match the start of the parabola: dip * π / D
  // equals 4 * hop / (1 - D). With D at 0.5, dip is about 1.27 * hop, unless the limit of 0.12 leg
  // lengths cuts it short.
  const dip = (4 * hop * (D / f)) / (Math.PI * Math.max((1 - D) / f, 0.001))
  return -Math.min(dip, 0.12 * cfg.legLen) * Math.sin((Math.PI * p) / D) * hopW
}

/** No higher than the legs allow. */
function withinReach({ cfg, legs, body, airLeg }: BirdEngine, height: number): number {
  let allowed = height
  for (const { state, plant, def } of legs) {
    if (state !== 'stance') continue
    const reach = 0.93 * def.len
    const away = (body.x - plant.x) ** 2 + (body.z - plant.z) ** 2
    // The height left by Pythagoras: with a reach of 0.186 and a foot 0.1 away from the body's
    // middle, it is about 0.157. The lower bound keeps the root real when the foot is beyond
    // reach.
    const up = Math.sqrt(Math.max(0.05 * reach * reach, reach * reach - away))
    allowed = smoothMin(allowed, plant.y + cfg.feet.pad + up - def.hip.y, 0.01 * cfg.s)
  }
  return lerp(height, allowed, 1 - clamp(airLeg.x, 0, 1))
}

/** Rises as smoothly as it gains speed ahead. */
function pushOff({ body, hY }: BirdEngine, { t, crouch, push, vy, y0 }: Takeoff): void {
  const share = clamp((t - crouch) / push, 0, 1)
  // This is the integral of the speed set below, so the two formulas must change together. At the
  // end of the push the speed is vy and the rise half of vy * push: 0.1 m for 2 m/s over 0.1 s.
  body.y = y0 + vy * push * (0.5 * share * share + (Math.cos(TAU * share) - 1) / (TAU * TAU))
  hY.x = body.y
  hY.v = vy * (share - Math.sin(TAU * share) / TAU)
}

/** Moves `engine.body` to where the swaying body is drawn. */
export function swayBody(engine: BirdEngine, dt: number): void {
  const { cfg, P, fl, body, landOff } = engine
  const { s } = cfg
  body
    .addScaledVector(engine.Lf, engine.swayS.x + P.side * s)
    .addScaledVector(engine.F, P.fwd * s)
    .addScaledVector(UP as Vector3, -Math.sin(TAU * fl.psi) * fl.amp * 0.004 * s * (1 - fl.glide))
  const { x, z, vx, vz } = landOff
  if (x * x + z * z + vx * vx + vz * vz < 1e-10) return
  if (isAirborne(engine)) {
    landOff.x = landOff.z = landOff.vx = landOff.vz = 0
    return
  }
  if (engine.touchFrame !== engine.frame) {
    // An exact step of a critically damped spring, which stays stable however long dt is. An
    // offset of 0.1 at rest shrinks to about 0.063 in 0.1 s.
    const fading = Math.exp(-13 * dt)
    const pullX = vx + 13 * x
    const pullZ = vz + 13 * z
    landOff.x = (x + pullX * dt) * fading
    landOff.z = (z + pullZ * dt) * fading
    landOff.vx = (vx - 13 * pullX * dt) * fading
    landOff.vz = (vz - 13 * pullZ * dt) * fading
  }
  body.x += landOff.x
  body.z += landOff.z
}

/** Breath, fluffed feathers and the silhouette in flight. */
export function shapeTrunk(engine: BirdEngine, trunk: TrunkPose): void {
  const { cfg, P, bones } = engine
  const breath = 1 + 0.012 * Math.sin(engine.breath) * P.breathAmp
  const fluff = 1 + 0.08 * P.fluff
  trunk.pelvisScale.set(fluff * breath, fluff, fluff)
  trunk.chestScale.set(fluff * breath, fluff * (1 + 0.5 * (breath - 1)), fluff)
  trunk.pelvisShift.set(0, 0, 0)
  trunk.chestShift.set(0, 0, 0)
  const { shape } = cfg
  const weight = clamp(engine.shapeW.x, 0, 1)
  if (!shape?.body || weight <= 0) return
  // Blends from 1 towards shape.body: a factor of 0.8 becomes 0.9 at half weight.
  const slim = tmpVec(...shape.body)
    .subScalar(1)
    .multiplyScalar(weight)
    .addScalar(1)
  trunk.pelvisScale.multiply(slim)
  trunk.chestScale.multiply(slim)
  if (!shape.back) return
  keepBack(engine, bones.pelvis, slim, trunk.pelvisShift).applyQuaternion(engine.qB)
  keepBack(engine, bones.chest, slim, trunk.chestShift).applyQuaternion(engine.qChest)
}

/** The shift, in the body's frame, by which a slimmer bone keeps the back in its place. */
function keepBack({ cfg, bindQ }: BirdEngine, bone: number, slim: Vector3, out: Vector3): Vector3 {
  const { vent, back } = cfg.shape!
  const rest = bindQ[bone]
  out
    .copy(vent)
    .multiplyScalar(-back * cfg.s)
    .applyQuaternion(tmpQuat().copy(rest).invert())
  // The offset is first taken into the bone's own axes, where the scale applies. Scaling shortens
  // each part by 1 - slim, and the shift gives that much back.
  return out.set((1 - slim.x) * out.x, (1 - slim.y) * out.y, (1 - slim.z) * out.z).applyQuaternion(rest)
}

export function placeTrunk(engine: BirdEngine, trunk: TrunkPose): void {
  const { cfg, bones, body, qB, qChest } = engine
  // Both bones are placed from this one point and differ only in rotation, scale and shift.
  const sacrum = tmpVec().copy(cfg.J.synsacrum).sub(cfg.pivot).applyQuaternion(qB).add(body)
  const place = (shift: Vector3) => tmpVec().copy(sacrum).add(shift)
  turnBirdBone(engine, bones.pelvis, place(trunk.pelvisShift), qB, trunk.pelvisScale)
  turnBirdBone(engine, bones.chest, place(trunk.chestShift), qChest, trunk.chestScale)
}
