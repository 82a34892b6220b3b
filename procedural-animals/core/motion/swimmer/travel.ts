/*
 * Moves a swimmer by one time step. From the wishes on the engine and the weighted values in `P`
 * it first sets speed, yaw rate and pitch, then puts one velocity together, moves the position,
 * and only then settles whether the animal has left the water, come back or stranded. `engine.air`
 * splits most steps: in water the speed runs along the pitched nose, in the air `leapSpeed`
 * carries it level while gravity works on `vy`. The order matters, because each step reads what
 * the ones before it wrote on the shared engine.
 */
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, GRAVITY } from '../easing.ts'
import { enterWater, leap, strand } from './leap.ts'
import type { SwimmerEngine } from './state.ts'
import { bodyHeight, depthRange, surfaceAt, swimDepth, waterDepth, type DepthRange } from './water.ts'

/** One step through the water, or through the air over it. */
export function swim(engine: SwimmerEngine, dt: number): void {
  const { pos, P, velocity } = engine
  if (!engine.air) changeSpeed(engine, dt)
  turn(engine, dt)
  keepDepth(engine, dt)
  // Before it moves: a fish that leaps off the shore has left this surface.
  const surface = surfaceAt(engine, pos.x, pos.z)
  // In water the speed is split along the nose: speed 2 at pitch 0.5 gives 1.76 level and 0.96
  // upward, and `vy` adds the hovering. In the air pitch is mere looks and doesn't steer the path.
  const level = engine.air ? engine.leapSpeed : engine.speed * Math.cos(engine.pitch)
  const rise = engine.air ? engine.vy : engine.speed * Math.sin(engine.pitch) + engine.vy
  velocity.set(Math.sin(engine.heading) * level, rise, Math.cos(engine.heading) * level).add(P.push)
  moveOn(engine, dt)
  if (changeElement(engine, surface)) return
  if (!engine.air) keepInRange(engine, dt)
  bank(engine, dt)
}

function changeSpeed(engine: SwimmerEngine, dt: number): void {
  const { cfg, P } = engine
  const wanted = lerp(engine.wantSpeed, P.speed, P.speedW)
  // The gap in speed asks for thrust, within what it can brake or accelerate. `P.brake` at 1
  // triples the braking limit.
  const thrust = clamp(
    6 * (wanted - engine.speed),
    -cfg.decel * (1 + 2 * P.brake),
    cfg.accel * (1 + P.accelK),
  )
  // Eased by an exponential, so that the frame rate hardly matters: at a `dt` of 1/60 it closes
  // 21% of the gap.
  engine.thrust += (thrust - engine.thrust) * (1 - Math.exp(-14 * dt))
  engine.speed = Math.max(0, engine.speed + engine.thrust * dt)
  // At rest with no speed wanted, leftover braking thrust is dropped. Otherwise it would have to
  // fade before the next start could show.
  if (engine.speed >= 1e-4 || wanted > 0) return
  engine.speed = 0
  engine.thrust = Math.max(0, engine.thrust)
}

function turn(engine: SwimmerEngine, dt: number): void {
  const { cfg, P, springs, heading, wantHeading } = engine
  const { turnRate, turnRadius } = cfg.tuning
  const goal = wantHeading + (P.headingW > 0 ? angleDelta(wantHeading, P.heading) * P.headingW : 0)
  // Yaw rate is speed over radius, and the radius counts in body lengths. The floor of 0.6 lengths
  // per second lets a resting fish turn: with length 1 and `turnRadius` 0.5 it still gets 1.2
  // radians per second.
  const tightest = Math.max(engine.speed, 0.6 * cfg.length) / (turnRadius * cfg.length)
  const limit = Math.min(turnRate * (1 + P.turnK), tightest)
  // `P.yawRate` comes after the clamp, so the limit doesn't hold it back.
  const rate = clamp(5 * angleDelta(heading, goal), -limit, limit) + P.yawRate
  engine.yawRate = springs.yawRate.step(rate, 12 * (1 + P.turnK), dt)
  // In the air the spring runs on, so `bank` still has a yaw rate to lean by, but the heading
  // stays as it was at the leap.
  if (!engine.air) engine.heading += engine.yawRate * dt
}

/**
 * Scratch ranges shared by all swimmers and refilled before use, so that a step allocates nothing.
 * `keepInRange` overwrites `here`, so its values don't outlast `keepDepth`.
 */
const here: DepthRange = { low: 0, high: 0 }
const ahead: DepthRange = { low: 0, high: 0 }

/** Slow fish hover to their height, fast ones point their nose at it. */
function keepDepth(engine: SwimmerEngine, dt: number): void {
  const { cfg, P, springs, pos, speed, heading, wantPitch, wantVy } = engine
  const { length } = cfg
  depthRange(engine, pos.x, pos.z, here)
  // Looks 0.8 body lengths plus half a second of travel ahead, so that it starts to rise before it
  // reaches a shoal.
  const distance = 0.8 * length + 0.5 * speed
  depthRange(engine, pos.x + Math.sin(heading) * distance, pos.z + Math.cos(heading) * distance, ahead)
  const low = Math.max(here.low, ahead.low)
  // If the bottom ahead lies higher than the ceiling here, `low` wins and the range shrinks to one
  // height, which keeps the clamp below valid.
  const high = Math.max(low, Math.min(here.high, ahead.high))
  // A set target height comes first. While it is steered up or down instead, the wanted height
  // follows the body, so that it stays at the height where the steering ends.
  if (engine.targetY !== null) engine.wantY = engine.targetY
  else if (Math.abs(wantVy) > 1e-4 || Math.abs(wantPitch) > 0.001) engine.wantY = pos.y
  engine.wantY = clamp(engine.wantY, low, high)

  if (engine.air) {
    engine.vy -= GRAVITY * dt
    // The nose follows the arc of flight. Without the floor of 0.1 lengths, a leap with no level
    // speed would flip it from straight up to straight down at the peak.
    const along = Math.atan2(engine.vy, Math.max(0.1 * length, engine.leapSpeed))
    engine.pitch = springs.pitch.step(along, 7, dt)
    return
  }
  const off = engine.wantY - pos.y
  // 0 up to 0.15 lengths per second, 1 from 0.8 on. It fades pitching in and hovering out, so the
  // two don't both correct the same height in full.
  const pace = smoothstep(0.15 * length, 0.8 * length, speed)
  const toHeight = clamp(Math.atan2(2 * off, Math.max(length, 1.2 * speed)), -0.5, 0.5) * pace
  let goal = lerp(Math.abs(wantPitch) < 0.001 ? toHeight : wantPitch, P.pitch, P.pitchW)
  // Close to the bottom the nose may not point down, nor up close to the ceiling unless it is to
  // breach. This also bounds the pitch that `P` asks for.
  if (pos.y < low + 0.02 * length) goal = Math.max(0, goal)
  if (pos.y > high - 0.02 * length && P.breach <= 0) goal = Math.min(0, goal)
  engine.pitch = springs.pitch.step(goal, 5 * (1 + P.pitchK), dt)

  const hovering = clamp(wantVy + 1.5 * off * (1 - pace), -cfg.hover, cfg.hover) * (1 - pace)
  engine.vy += (lerp(hovering, P.vy, P.vyW) - engine.vy) * (1 - Math.exp(-4 * dt))
}

/** It never swims from deeper water into what is too shallow for it. */
function moveOn(engine: SwimmerEngine, dt: number): void {
  const { pos, velocity } = engine
  // Copied before the move, since `addScaledVector` changes `pos` in place.
  const { x, z } = pos
  pos.addScaledVector(velocity, dt)
  if (engine.air || !engine.water) return
  const depth = waterDepth(engine, pos.x, pos.z)
  // It is put back only if the new place is both too shallow and shallower than the old one, so a
  // fish already in the shallows can still swim out. Its height stays as moved, and the speed
  // fades instead of stopping dead.
  if (depth >= swimDepth(engine) || depth >= waterDepth(engine, x, z)) return
  pos.x = x
  pos.z = z
  engine.speed *= Math.exp(-6 * dt)
}

/** Leaps out, falls back in, or comes down on dry ground; true when it lies there. */
function changeElement(engine: SwimmerEngine, surface: number): boolean {
  const { cfg, P, pos, water, ground, below, above } = engine
  if (!engine.air) {
    const rise = engine.speed * Math.sin(engine.pitch) + engine.vy
    // It emerges once a point a fifth of the way from its centre to its back is above the surface.
    // Without a wish to breach it also needs a rise of more than 0.8 body lengths per second.
    const emerges = water !== null && pos.y + 0.2 * above > surface
    if (emerges && (P.breach > 0 || rise > 0.8 * cfg.length)) leap(engine, surface, rise)
    return false
  }
  const depth = waterDepth(engine, pos.x, pos.z)
  const bottom = ground(pos.x, pos.z)
  // It strands when its belly is within 2% of its length of the ground and the water is less than
  // half its height. This is tested before the splash, so water that shallow doesn't take it back
  // in.
  if (pos.y - below < bottom + 0.02 * cfg.length && depth < bodyHeight(engine) / 2) {
    strand(engine, bottom)
    return true
  }
  // Over dry ground `surface` is merely the last one known, so there must be real depth too.
  if (pos.y < surface - 0.3 * below && depth > 0) enterWater(engine)
  return false
}

function keepInRange(engine: SwimmerEngine, dt: number): void {
  const { cfg, P, pos } = engine
  depthRange(engine, pos.x, pos.z, here)
  // `P.groundW` at 1 takes away the whole clearance, so that the belly can touch the bottom.
  const floor = here.low - cfg.clearance * Math.max(0, P.groundW)
  const near = 1 - Math.exp(-10 * dt)
  if (pos.y < floor) {
    pos.y += (floor - pos.y) * near
    // Only the speed into the bottom is dropped; a rise that has begun goes on.
    engine.vy = Math.max(0, engine.vy)
  } else if (pos.y > here.high && P.breach <= 0 && P.surfaceOK <= 0) {
    pos.y += (here.high - pos.y) * near
    engine.vy = Math.min(0, engine.vy)
  }
}

/** Leans into the turn. */
function bank(engine: SwimmerEngine, dt: number): void {
  const { cfg, P, springs, yawRate, speed } = engine
  const { bankGain, bank: most } = cfg.tuning
  // Speed counts in body lengths, with a floor of 0.3, so that slow turns lean a little too.
  // `P.roll` is blended in after the clamp and may go beyond `bank`.
  const leaning = (-yawRate * Math.max(speed, 0.3 * cfg.length) * bankGain) / cfg.length
  const goal = lerp(clamp(leaning, -most, most), P.roll, P.rollW)
  engine.roll = springs.roll.step(goal, 4 * (1 + P.rollK), dt)
}
