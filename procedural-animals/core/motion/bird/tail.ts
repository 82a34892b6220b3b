/*
 * Poses a bird's tail bone and fans its feathers from the end of that bone. Targets for pitch,
 * yaw, fan and twist come from flight or gait and pass through the smoothed values in `tailS`, so
 * steering must run before the pose reads them. The pose then builds a frame of three directions
 * (tail, up, left), limits its droop, rolls it and lifts it out of the ground. Feathers are placed
 * last, because they hang on the finished frame.
 */
import type { Vector3 } from 'three'
import { tailFeatherFrame } from '../../rig/feathers.ts'
import { clamp, DEG, lerp, smoothstep, TAU } from '../../scalar.ts'
import { softHinge } from '../easing.ts'
import { tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { fromBody } from './body-frame.ts'
import { isFlying } from './body.ts'
import { aimBirdBone, carryOn, keepOn } from './bones.ts'
import { placeFeather } from './feather-bone.ts'
import type { BirdEngine } from './state.ts'
import type { TailFeatherDef } from './wing-defs.ts'

export function poseTail(engine: BirdEngine, dt: number): void {
  const { cfg, bones, tailS, ff, terrainH } = engine
  steerTail(engine, dt)
  const base = fromBody(engine, cfg.tailLocal, tmpVec())
  const toLeft = tmpVec(1, 0, 0).applyQuaternion(engine.qB)
  const tail = tmpVec().copy(cfg.tailDir0).applyQuaternion(engine.qB)
  // The tail points backward: about the body's left, it rises with a positive turn.
  tail.applyQuaternion(tmpQuatAxisAngle(toLeft, tailS.pitch.x))
  // For a tail straight back along −z and left along +x this product points down, so the next line
  // flips it toward the body's own up.
  const up = tmpVec().crossVectors(tail, toLeft).normalize()
  if (up.dot(tmpVec(0, 1, 0).applyQuaternion(engine.qB)) < 0) up.negate()
  const yaw = tmpQuatAxisAngle(up, tailS.yaw.x)
  tail.applyQuaternion(yaw)
  toLeft.applyQuaternion(yaw)

  // Angle below level, seen from behind the bird. Past 55° it is squeezed toward a ceiling of 70°
  // without a kink: a droop of 70° gives 55 + 15·tanh(1), about 66.4°, so the tail is raised by
  // 3.6°.
  const droop = Math.atan2(-tail.y, -tail.dot(engine.F))
  const steepest = 55 * DEG
  if (droop > steepest) {
    const limited = steepest + 15 * DEG * Math.tanh((droop - steepest) / (15 * DEG))
    raiseTail(tail, up, toLeft, droop - limited)
  }
  // The roll comes after the droop limit, since a turn about the tail's own direction leaves that
  // direction unchanged.
  const twist = tmpQuatAxisAngle(tail, tailS.twist.x)
  toLeft.applyQuaternion(twist)
  up.applyQuaternion(twist)

  // Reaches to the tip of the first feather, or just to the end of the bone when there are no
  // feathers.
  const length = cfg.tailLen + (cfg.rec[0]?.len ?? 0)
  const tip = tmpVec().copy(base).addScaledVector(tail, length)
  const low = softHinge(terrainH(tip.x, tip.z) + 0.006 * cfg.s - tip.y, 0.01 * cfg.s)
  // For a level tail 0.1 long whose tip is 0.02 too low, asin(0.2) gives a turn of about 11.5°.
  // The clamp keeps the ratio within what asin accepts when the tip lies deeper than the tail is
  // long.
  if (low > 0) raiseTail(tail, up, toLeft, Math.asin(clamp(low / length, 0, 1)))

  aimBirdBone(engine, bones.tail, base, tail, toLeft)
  if (!engine.fullFrame) {
    for (const feathers of bones.rec) carryOn(engine, bones.tail, feathers)
    return
  }
  const origin = tmpVec().copy(base).addScaledVector(tail, cfg.tailLen)
  const fan = tailS.fan.x
  for (let side = 0; side < 2; side++) {
    const sign = side ? -1 : 1
    for (let at = 0; at < cfg.rec.length; at++) {
      const feather = cfg.rec[at]
      const angle = lerp(feather.fold, feather.fan, fan)
      tailFeatherFrame(ff, origin, tail, up, toLeft, sign, closing(feather, fan), angle)
      placeFeather(engine, bones.rec[side][at], ff, feather, sign, feather.arc)
    }
    if (engine.lod === 2) keepOn(engine, bones.tail, bones.rec[side])
  }
}

/** Feathers that lie flat close up with the tail: bent apart, they would look like a comb from the side. */
function closing({ x, lift, bend, twist }: TailFeatherDef, fan: number): typeof closed {
  // At fan 0 a quarter of the bend is left, and from fan 0.5 on all of it. Feathers with a twist
  // keep their full bend.
  closed.x = x
  closed.lift = lift
  closed.bend = twist ? bend : bend * clamp(0.25 + 1.5 * fan, 0, 1)
  closed.twist = twist
  return closed
}
/**
 * One object reused for all feathers, so a result must be used before the next call overwrites it.
 */
const closed = { x: 0, lift: 0, bend: 0, twist: 0 }

/**
 * Turns `tail` and `up` in place about `toLeft`. The axis itself stays put, so the three remain at
 * right angles.
 */
function raiseTail(tail: Vector3, up: Vector3, toLeft: Vector3, angle: number): void {
  const turn = tmpQuatAxisAngle(toLeft, angle)
  tail.applyQuaternion(turn)
  up.applyQuaternion(turn)
}

function steerTail(engine: BirdEngine, dt: number): void {
  const { cfg, P, tailS, gait, fl, phase, speed, yawRate } = engine
  const { tail, flight } = cfg
  const flying = isFlying(engine)
  const shaped = clamp(engine.shapeW.x, 0, 1)
  let pitch = P.tailPitch
  let yaw = P.tailYaw
  let fan = tail.fanRest + P.tailFan
  let twist = 0
  if (flying) {
    const flare = clamp(engine.flare.x, 0, 1)
    // 1 at the minimum speed or below and 0 at cruise: with 4 and 10, a speed of 7 gives 0.5,
    // which opens the fan to at least 0.1 + 0.3.
    const slow = clamp(1 - (speed - flight.minSpeed) / Math.max(1, flight.cruise - flight.minSpeed), 0, 1)
    const effort = 0.3 * smoothstep(0.6, 1, fl.power)
    fan = Math.max(fan, 0.1 + 0.6 * slow + effort + (tail.soarFan ?? 0) * fl.glide)
    fan = lerp(fan, 1, flare)
    const beat = 0.05 * Math.sin(TAU * fl.psi) * (1 - fl.glide) * fl.amp
    // Lower than the body's line, it would hang into the feet.
    const levelled = Math.min(1, tail.flight ?? 1) * cfg.tailFlightK
    pitch += -0.1 * slow - 0.12 * flare + beat - cfg.tailRel * levelled
    twist = clamp(0.25 * yawRate, -0.5, 0.5)
    yaw += clamp(-0.12 * yawRate, -0.25, 0.25)
  } else {
    const pace = smoothstep(0.03, 0.3, speed / cfg.sq) * P.gaitW
    // Counted from the first foot's offset in the gait. The bob below runs at twice this angle, so
    // it comes twice a cycle, while the sway comes once.
    const t = TAU * (phase - gait.off[0])
    const walk = pace * (1 - gait.hopW)
    pitch += tail.walkBob * DEG * gait.tail * walk * Math.sin(2 * t - 0.6)
    pitch += gait.hopW * pace * 12 * DEG * Math.sin(t + 0.8)
    yaw += tail.sway * DEG * walk * Math.sin(t - 0.5) + clamp(-0.15 * yawRate, -0.3, 0.3)
    pitch += clamp(-0.03 * engine.accel.dot(engine.F), -0.25, 0.25)
  }
  fan = Math.max(fan, (cfg.shape?.fan ?? 0) * shaped)
  tailS.pitch.step(pitch, flying ? 10 : 16, dt)
  tailS.yaw.step(yaw, flying ? 10 : 16, dt)
  // The clamped value is written back, so the next step starts from inside the range too.
  tailS.fan.x = clamp(tailS.fan.step(fan, 12, dt), 0, 1.1)
  tailS.twist.step(twist, 8, dt)
}
