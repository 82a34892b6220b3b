/*
 * Turns the caller's input into this frame's wishes for speed, heading and pitch. In drive, later
 * steps overrule earlier ones: the plain wishes, then a target, an action that holds the fish
 * still, patrolling, and last the shore, as any of the others may point at shallow water.
 * followLeader works differently: it moves and turns the fish itself, and drive skips most of its
 * steps while there is a leader.
 */
import { clamp } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { arrive, readWishes, turnToLook } from '../surroundings.ts'
import type { SwimmerEngine } from './state.ts'
import { depthAhead, depthRange, nearestWater, swimDepth, wetHeading, type DepthRange } from './water.ts'

/** What the caller wants, within what the fish can do and where there is water. */
export function drive(engine: SwimmerEngine): void {
  const { input, cfg, actionsLayer, P, heading } = engine
  const { length, tuning } = cfg
  const climb = clamp(input.climb || 0, -1, 1)
  readWishes(engine, cfg.maxSpeed)
  engine.wantPitch = climb * tuning.pitchMax
  engine.wantVy = climb * cfg.hover
  engine.targetY = null
  if (input.target && !input.follow) swimToTarget(engine, input.target)

  const still = engine.wantSpeed < 0.05 * length
  // A wish to move only asks the action to let the fish stand up; until it no longer holds still,
  // speed, pitch and climb stay 0 and the heading stays as it is.
  if (actionsLayer.holdsStill()) {
    if (engine.wantSpeed > 0.05 * length && !input.follow) actionsLayer.requestStand()
    engine.wantSpeed = engine.wantPitch = engine.wantVy = 0
    engine.wantHeading = heading
  } else if (still && !input.follow) turnToLook(engine, 0.7, 0.2)

  // Comes after the hold, so a living fish with a minimum speed keeps swimming even then.
  if (engine.wantSpeed < cfg.minSpeed && !input.follow && P.alive > 0.5) patrol(engine)
  avoidShore(engine)
}

/**
 * Scratch that depthRange fills; its values hold only until the next call.
 */
const range: DepthRange = { low: 0, high: 0 }

function swimToTarget(engine: SwimmerEngine, target: { x: number; y: number; z: number }): void {
  const { input, cfg, pos, speed } = engine
  const { length, tuning } = cfg
  // It gets no nearer to a point on the bottom or above the surface.
  depthRange(engine, target.x, target.z, range)
  const dx = target.x - pos.x
  // Distance and pitch use the height it can reach, or it would never arrive at a target above the
  // surface. targetY below keeps the height as given.
  const dy = clamp(target.y, range.low, range.high) - pos.y
  const dz = target.z - pos.z
  const level = Math.sqrt(dx * dx + dz * dz)
  const distance = Math.sqrt(level * level + dy * dy)
  const near = 0.4 * length + 0.05 * speed
  if (distance < near) {
    arrive(engine)
    engine.wantSpeed = 0
    return
  }
  engine.wantHeading = input.heading = Math.atan2(dx, dz)
  engine.wantPitch = clamp(Math.atan2(dy, level), -tuning.pitchMax, tuning.pitchMax)
  engine.targetY = target.y
  // The last term is the speed from which 0.7 of its braking stops it in the way left: with decel
  // 2 and 0.7 m to go, √1.96 = 1.4 m/s. The extra tenth of a length keeps it from stalling just
  // short of the target.
  engine.wantSpeed = Math.min(
    input.targetSpeed || (cfg.gears.cruise ?? length),
    cfg.maxSpeed,
    Math.sqrt(2 * cfg.decel * 0.7 * (distance - near)) + 0.1 * length,
  )
}

/** Some fish must swim to breathe. */
function patrol(engine: SwimmerEngine): void {
  const { cfg, speed, heading, input } = engine
  const radius = cfg.tuning.patrolRadius * cfg.length
  engine.wantSpeed = cfg.minSpeed
  if (input.target) return
  // The wish stays ahead of the current heading by a fixed lead, so the fish never reaches it and
  // circles. At speed 1 and radius 2 the lead is 0.1 radians; a radius of 0 gives 0.25.
  engine.wantHeading = heading + (radius > 0 ? Math.max(speed, cfg.minSpeed) / (5 * radius) : 0.25)
}

function avoidShore(engine: SwimmerEngine): void {
  const { cfg, input, heading } = engine
  if (!engine.water || engine.air || engine.beached || input.follow) return
  const { length } = cfg
  const pace = Math.max(engine.speed, engine.wantSpeed)
  // Both distances grow with speed: a fish 1 m long at 2 m/s looks 1.8 m and 4 m ahead.
  const near = 0.6 * length + 0.6 * pace
  const far = length + 1.5 * pace
  const depth = swimDepth(engine)
  const wetNear = depthAhead(engine, heading, near) >= depth
  const wetFar = depthAhead(engine, heading, far) >= depth
  const wanted = engine.wantHeading
  const wantedWet = depthAhead(engine, wanted, far) >= depth
  if (wetNear && wetFar && wantedWet) return
  // In order of preference: the wanted heading, a wet one for the far distance, one for the near
  // distance, then the way to the nearest water. If all fail, the wishes stay as they are.
  const wet =
    wantedWet && depthAhead(engine, wanted, near) >= depth
      ? wanted
      : (wetHeading(engine, wanted, far, depth) ??
        wetHeading(engine, wanted, near, depth) ??
        nearestWater(engine, depth, 6 * length)?.heading)
  if (wet === undefined) return
  engine.wantHeading = input.heading = wet
  if (!wetNear) engine.wantSpeed = Math.min(engine.wantSpeed, Math.max(cfg.minSpeed, 0.4 * length))
  else if (!wetFar) engine.wantSpeed = Math.min(engine.wantSpeed, Math.max(cfg.minSpeed, 0.9 * length))
}

/** Keeps to the place of a leader, whatever it did before. */
export function followLeader(engine: SwimmerEngine, dt: number): void {
  // Needs input.follow to be set.
  const { input, cfg, springs, pos, velocity } = engine
  const { position, velocity: lead, heading: ahead } = input.follow!
  const { tuning, length } = cfg
  if (lead) velocity.copy(lead)
  else velocity.set(0, 0, 0)
  const level = Math.sqrt(velocity.x ** 2 + velocity.z ** 2)
  engine.speed = velocity.length()
  // Without a heading from the leader it faces the way it moves, but not at a crawl, where the
  // direction means little.
  if (ahead !== null && ahead !== undefined) engine.wantHeading = ahead
  else if (level > 0.02 * length) engine.wantHeading = Math.atan2(velocity.x, velocity.z)

  const turn = 8 * angleDelta(engine.heading, engine.wantHeading)
  const limit = 2 * tuning.turnRate
  engine.yawRate = springs.yawRate.step(clamp(turn, -limit, limit), 18, dt)
  engine.heading += engine.yawRate * dt
  const climb = engine.speed > 0.05 * length ? Math.atan2(velocity.y, level) : 0
  engine.pitch = springs.pitch.step(clamp(climb, -tuning.pitchMax, tuning.pitchMax), 6, dt)

  depthRange(engine, position.x, position.z, range)
  const inRange = position.y > range.low && position.y < range.high
  // A leader out of the water's range, such as one in the air, is followed only along the ground;
  // the fish then keeps its own height within the range.
  const height = inRange ? position.y : clamp(pos.y, range.low, range.high)
  pos.addScaledVector(velocity, dt)
  // The leader's velocity has carried it along already, so this only closes the remaining gap, by
  // a share that doesn't depend on the frame rate: 39 % in one step of 0.02 s, and the same in two
  // of 0.01 s. Height closes more slowly.
  const near = 1 - Math.exp(-25 * dt)
  pos.x += (position.x - pos.x) * near
  pos.z += (position.z - pos.z) * near
  pos.y += (height - pos.y) * (1 - Math.exp(-6 * dt))
  engine.air = false
}
