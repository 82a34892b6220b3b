/*
 * Turns wishes into motion in two stages. `drive` settles the wanted speed and heading; `travel`
 * then eases the real speed and yaw rate toward them, moves the body, and hands over to flight and
 * legs. A leader bypasses the first stage's results: its position is taken over directly. `drive`
 * should therefore run before `travel` in a frame.
 */
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { forward, readWishes, seekTarget, speedToReach, turnToLook } from '../surroundings.ts'
import { fly } from './flight.ts'
import type { SpiderEngine } from './state.ts'
import { stepLegs } from './stepping.ts'

/** What the caller wishes becomes a speed and a heading. */
export function drive(engine: SpiderEngine): void {
  const { input, cfg, heading, actionsLayer } = engine
  readWishes(engine, cfg.maxSpeed)
  if (input.target && !input.follow) approachTarget(engine)
  const moves = engine.wantSpeed > 0.02 * cfg.maxSpeed
  if (actionsLayer.holdsStill()) {
    // `moves` was read before the wish is wiped below, so a wish to walk can still end a resting
    // action.
    if (moves && !input.follow) actionsLayer.requestStand()
    engine.wantSpeed = 0
    engine.wantHeading = heading
    engine.turnTo = null
  } else if (!moves && !input.follow) turnInPlace(engine)
}

function approachTarget(engine: SpiderEngine): void {
  const { input, cfg, body, speed } = engine
  // Counts as arrived at this distance, which grows with speed: a body of 0.02 m at 0.2 m/s gives
  // 0.008 + 0.01 = 0.018 m.
  const near = 0.4 * body.length + 0.05 * speed
  const way = seekTarget(engine, near)
  if (!way) return
  const { distance, aside } = way
  const asked = Math.min(input.targetSpeed || cfg.gears.run || 0.1, cfg.maxSpeed)
  // The speed that 70% of `decel` can still shed before `near`: at 2 m/s² with 0.1 m left, √0.28 ≈
  // 0.53 m/s. The small addition keeps it from creeping ever more slowly at the end.
  const braking = Math.sqrt(1.4 * cfg.decel * (distance - near)) + 0.01 * cfg.pace
  const turnRate = Math.min(cfg.turnRate, cfg.latAccelMax / asked)
  const turning = aside > 1 ? (cfg.gears.walk ?? 0.05) : Infinity
  engine.wantSpeed = Math.min(asked, braking, turning, speedToReach(distance, aside, turnRate))
}

/** Toward what it looks at, or toward what an action turned to. */
function turnInPlace(engine: SpiderEngine): void {
  const { input, heading, cfg } = engine
  if (input.look) turnToLook(engine, 1.1 * cfg.look.yaw, 0.15)
  else if (engine.turnTo !== null) {
    if (Math.abs(angleDelta(heading, engine.turnTo)) < 0.08) engine.turnTo = null
    else engine.wantHeading = input.heading = engine.turnTo
  }
}

/** Moves the body over the ground, or through the air, and its legs with it. */
export function travel(engine: SpiderEngine, dt: number): void {
  const { pos, velocity, accel, lastVelocity, landing, air, terrainH } = engine
  engine.time += dt
  landing.t += dt
  if (engine.input.follow && !air.active) followLeader(engine, dt)
  else walk(engine, dt)
  // Wrapped after 32 full turns, so that a heading which keeps growing does not lose precision.
  if (Math.abs(engine.heading) > 32 * TAU) engine.heading = angleDelta(0, engine.heading)
  pos.y = terrainH(pos.x, pos.z)
  // Needs last frame's velocity, so it comes before the copy, and a `dt` above 0.
  accel.subVectors(velocity, lastVelocity).divideScalar(dt)
  lastVelocity.copy(velocity)
  if (air.active) fly(engine, dt)
  stepLegs(engine, dt)
}

/** Turns by at most `limit` per second, and changes that by `change` per second. */
function turn(engine: SpiderEngine, wanted: number, limit: number, change: number, dt: number): void {
  const goal = clamp(wanted, -limit, limit)
  // With a limit of 0 the yaw rate runs down at `change` instead of stopping dead.
  engine.yawRate += clamp(goal - engine.yawRate, -change * dt, change * dt)
  engine.heading += engine.yawRate * dt
}

function followLeader(engine: SpiderEngine, dt: number): void {
  const { pos, velocity, springs, cfg, heading } = engine
  const leader = engine.input.follow!
  velocity.set(leader.velocity?.x ?? 0, 0, leader.velocity?.z ?? 0)
  const speed = velocity.length()
  engine.speed = Math.max(0, springs.speed.step(speed, 12, dt))
  // A slow leader's velocity gives no steady direction, so the present heading stands in.
  const way = speed > 0.1 * cfg.maxSpeed ? Math.atan2(velocity.x, velocity.z) : heading
  turn(engine, 6 * angleDelta(heading, leader.heading ?? way), 1.5 * cfg.turnRate, 40, dt)
  pos.x = leader.position.x
  pos.z = leader.position.z
}

function walk(engine: SpiderEngine, dt: number): void {
  const { pos, velocity, air, P, cfg, heading } = engine
  if (air.active) engine.speed = lerp(air.from, air.vh, Math.min(1, air.t / 0.07))
  else {
    const goal = engine.wantSpeed * P.gaitW
    const change = (goal > engine.speed ? cfg.accel : braking(engine)) * dt
    engine.speed += clamp(goal - engine.speed, -change, change)
  }

  const nimble = cfg.turnRate * lerp(0.7, 1, smoothstep(0, 0.5, engine.speed / cfg.maxSpeed))
  // Speed times yaw rate is the sideways acceleration: a maximum of 2 m/s² at 0.5 m/s allows 4
  // rad/s.
  const limit =
    air.active || P.gaitW <= 0.5 ? 0 : Math.min(nimble, cfg.latAccelMax / Math.max(engine.speed, 0.001))
  turn(engine, 5 * angleDelta(heading, engine.wantHeading), limit, 30, dt)
  if (air.active) velocity.copy(air.direction)
  else forward(engine.heading, velocity)
  velocity.multiplyScalar(engine.speed)
  // Added after the scaling, so a blow moves the body and its legs but leaves `engine.speed`
  // alone.
  fadePush(engine, dt)
  pos.x += velocity.x * dt
  pos.z += velocity.z * dt
}

/** After a jump it first runs on, then stops at once. */
function braking({ landing, cfg }: SpiderEngine): number {
  if (landing.t < 0.02) return 0
  // Sheds the landing speed in about 0.1 s: 1.5 m/s asks for 15 m/s², unless `decel` is higher.
  return landing.t < 0.2 ? Math.max(cfg.decel, landing.speed / 0.1) : cfg.decel
}

function fadePush({ push, pushed, velocity }: SpiderEngine, dt: number): void {
  if (push.lengthSq() <= 1e-12 && pushed.lengthSq() <= 1e-12) return
  pushed.lerp(push, 1 - Math.exp(-dt / 0.05))
  velocity.add(pushed)
  push.multiplyScalar(Math.exp(-7 * dt))
  // An exponential never reaches 0; clearing the remainder lets the early return take over.
  if (push.lengthSq() < 1e-10) {
    push.set(0, 0, 0)
    if (pushed.lengthSq() < 1e-10) pushed.set(0, 0, 0)
  }
}
