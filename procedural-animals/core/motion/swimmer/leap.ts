/*
 * Carries a swimmer through its time out of the water. From leap on, vy and leapSpeed hold its
 * vertical and level velocity, until enterWater turns them back into swimming speed or strand
 * brings it to rest. A stranded fish is advanced by flop each frame, which clears beached itself
 * once the water is deep enough.
 */
import { clamp, TAU } from '../../scalar.ts'
import { angleDelta, GRAVITY } from '../easing.ts'
import type { SwimmerEngine } from './state.ts'
import { bodyHeight, depthAhead, nearestWater, swimDepth, waterDepth } from './water.ts'

export function leap(engine: SwimmerEngine, surface: number, rise: number): void {
  const { pos, speed, pitch, emit } = engine
  engine.air = true
  // Both velocities must be set before shortenLeap, which works out the flight from them.
  engine.vy = rise
  engine.leapSpeed = speed * Math.cos(pitch)
  shortenLeap(engine, surface)
  emit('takeoff', { position: pos.clone(), speed })
}

/** It comes down in deep water: straight up and down where there is none ahead. */
function shortenLeap(engine: SwimmerEngine, surface: number): void {
  const { pos, below, cfg, vy, heading } = engine
  const fall = Math.max(0, pos.y - (surface - 0.3 * below))
  // The later root of vy·t − GRAVITY·t²/2 = −fall, the moment it comes down. With no fall left it
  // is 2·vy / GRAVITY.
  const seconds = (vy + Math.sqrt(Math.max(0, vy * vy + 2 * GRAVITY * fall))) / GRAVITY
  if (seconds <= 0.001 || engine.leapSpeed <= 0) return
  const reach = engine.leapSpeed * seconds
  const depth = swimDepth(engine)
  // Walks along the path and stops at the first shallow spot, even if deep water follows. Each
  // sample looks half a length past the landing point. If the last good one is at 0.4 m and the
  // flight takes 0.8 s, the level speed drops to 0.5 m/s; if the first one fails, to 0.
  let safe = 0
  for (let distance = 0; distance <= reach + 1e-6; distance += 0.2 * cfg.length) {
    if (depthAhead(engine, heading, distance + 0.5 * cfg.length) < depth) break
    safe = distance
  }
  if (safe < reach) engine.leapSpeed = safe / seconds
}

/** The water carries on the velocity of the fall. */
export function enterWater(engine: SwimmerEngine): void {
  const { pos, pitch, vy, emit, actionsLayer } = engine
  engine.air = false
  // Undoes the cosine taken in leap. The floor of 0.3 keeps a steep dive from yielding a huge
  // speed.
  engine.speed = engine.leapSpeed / Math.max(0.3, Math.cos(pitch))
  // Swimming along the nose already covers part of the fall, so vy keeps the rest. At leapSpeed 3
  // with cosine 0.8 and sine -0.6, speed is 3.75 and covers -2.25; a vy of -4 becomes -1.75.
  engine.vy -= engine.speed * Math.sin(pitch)
  engine.thrust = 0
  emit('land', { position: pos.clone(), speed: Math.abs(vy), splash: true })
  actionsLayer.onLand()
}

export function strand(engine: SwimmerEngine, bottom: number): void {
  // vy and leapSpeed are copied before they are zeroed, so the event still reports the speed of
  // the impact.
  const { pos, vy, leapSpeed, emit, actionsLayer, rand } = engine
  engine.air = false
  engine.beached = true
  pos.y = Math.max(pos.y, bottom + engine.below)
  engine.speed = engine.vy = engine.leapSpeed = engine.thrust = 0
  // Makes flop search for water on its first frame.
  engine.toWater = null
  engine.strandSide = rand() < 0.5 ? -1 : 1
  emit('beach', { position: pos.clone(), speed: Math.sqrt(vy * vy + leapSpeed * leapSpeed) })
  actionsLayer.onLand()
}

/** On its side, flopping toward the nearest water. */
export function flop(engine: SwimmerEngine, dt: number): void {
  const { cfg, P, pos, velocity, springs, ground, below, measures } = engine
  const { length, tuning } = cfg
  const depth = 0.6 * bodyHeight(engine)
  // A known way is looked up again every half second; while there is none, it searches every
  // frame.
  if (!engine.toWater || engine.time - engine.searched >= 0.5) {
    engine.toWater = nearestWater(engine, depth, 30 * length)
    engine.searched = engine.time
  }
  const alive = P.alive > 0.5
  const pace = alive ? clamp(0.3 * length, 0.3, 1.2) : 0
  const way = alive ? engine.toWater : null
  const turn = way ? clamp(2 * angleDelta(engine.heading, way.heading), -0.9, 0.9) : 0
  engine.yawRate = springs.yawRate.step(turn, 8, dt)
  if (way) engine.heading += engine.yawRate * dt
  // It moves straight along the way to the water, while the nose only gradually turns there.
  velocity.set(0, 0, 0)
  if (way) velocity.set(Math.sin(way.heading) * pace, 0, Math.cos(way.heading) * pace)
  pos.addScaledVector(velocity, dt)
  engine.speed = pace
  engine.wantSpeed = 0

  engine.vy -= GRAVITY * dt
  pos.y += engine.vy * dt
  // The farther it lies on its side, the lower.
  const upright = below * Math.cos(engine.roll)
  const aside = measures.halfWidth * Math.sin(engine.roll)
  // Upright it rests at below, flat on its side at halfWidth, and in between the two blend.
  const resting = ground(pos.x, pos.z) + Math.sqrt(upright * upright + aside * aside)
  if (pos.y <= resting) {
    pos.y = resting
    engine.vy = 0
  }
  engine.pitch = springs.pitch.step(0, 5, dt)
  const flapping = alive ? 0.3 * Math.sin(TAU * engine.phase) : 0
  engine.roll = springs.roll.step(tuning.strandRoll * engine.strandSide + flapping, 6, dt)

  if (waterDepth(engine, pos.x, pos.z) < depth) return
  engine.beached = false
  engine.speed = pace
  engine.vy = engine.thrust = 0
  engine.wantY = pos.y
  engine.emit('land', { position: pos.clone(), speed: pace, splash: true })
}
