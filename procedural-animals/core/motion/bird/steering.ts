/*
 * Turns a bird's input into a wanted speed, heading and climb, and moves the bird over the ground
 * by them. `drive` leaves its wishes on the engine and starts takeoffs and landings; `travel` then
 * reads wanted speed and heading and integrates speed, yaw rate, heading and position, so it needs
 * a `drive` before it in the frame. A bird that follows a leader skips the wishes and takes the
 * leader's place. The pivot that is played out here is begun by the leg code, while `standTurn` is
 * set.
 */
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, approach, GRAVITY, smootherstep } from '../easing.ts'
import type { Leader } from '../engine.ts'
import { tmpVec } from '../scratch.ts'
import { forward, readWishes, seekTarget, speedToReach, turnToLook } from '../surroundings.ts'
import { altitude } from './air.ts'
import { startLanding } from './landing.ts'
import type { BirdEngine } from './state.ts'
import { startTakeoff } from './takeoff.ts'

/** Turns the input into speed, heading and climb; a bird that is asked for more than it can run takes off. */
export function drive(engine: BirdEngine): void {
  const { cfg, input, mode, actionsLayer, P } = engine
  const { ground, flight } = cfg
  readWishes(engine, Infinity)
  let speed = engine.wantSpeed
  engine.wantClimb = clamp(input.climb || 0, flight.climbDown, flight.climbUp)
  if (input.target && !input.follow) speed = speedToTarget(engine)
  engine.wantSpeed = input.follow ? 0 : speed
  if (input.follow) return

  const asksToFly = input.gait === 'fly' || input.gait === 'glide'
  // A ground gait named in the input bars a takeoff for speed or climb, and brings a flying bird
  // down.
  const staysDown = !asksToFly && cfg.gaits.some(({ name }) => name === input.gait)
  if (actionsLayer.holdsStill()) {
    // The action has to let go first: this only asks it to stand up, and the wishes stay at rest
    // until it has.
    if ((speed > 0.05 || engine.wantClimb > 0.5) && mode !== 'air') actionsLayer.requestStand()
    engine.wantSpeed = 0
    engine.wantHeading = engine.heading
  } else if (mode === 'ground' || mode === 'perch') {
    // The margin of 2% keeps a bird running that is asked for just its top speed: with a
    // `maxSpeed` of 3 it flies above 3.06.
    const flies = speed > 1.02 * ground.maxSpeed || engine.wantClimb >= 0.5 || asksToFly
    // A perched bird cannot walk off, so any real speed makes it take off, even when a ground gait
    // is asked for.
    if ((flies && !staysDown && !P.busyGround) || (mode === 'perch' && speed > 0.05)) startTakeoff(engine)
    else if (mode === 'ground' && speed < 0.05) turnToLook(engine, 0.8 * engine.cfg.head.yaw, 0.4)
  } else if (mode === 'air') {
    if (engine.loiter && speed < 0.05) circle(engine)
    if (input.target && !engine.keepsFlying() && isNear(engine, input.target)) {
      const { x, z } = input.target
      startLanding(engine, tmpVec(x, engine.terrainH(x, z), z), 'land')
      return
    }
    const tired = !flight.sustained && engine.fl.time > flight.maxTime
    // With a `minSpeed` of 5, less than 3 counts as slow, unless the bird is asked to climb.
    const slow = speed < 0.6 * flight.minSpeed && engine.wantClimb <= 0.2
    if (!engine.keepsFlying() && (slow || staysDown || tired)) startLanding(engine, null, 'auto')
  }
}

/** Turns toward the input's target, and gives the speed at which it is reached. */
function speedToTarget(engine: BirdEngine): number {
  const { cfg, input, mode } = engine
  // The arrival distance grows with speed: legs of 0.2 at speed 2 give 0.06 + 0.04 = 0.1.
  const near = 0.3 * cfg.legLen + 0.02 * engine.speed
  // In the air it only passes over it.
  const way = seekTarget(engine, mode === 'ground' ? near : 0)
  if (!way) return 0
  const { distance, aside } = way
  const asked = input.targetSpeed || 1
  const { ground, flight } = cfg
  // Speed from which 70% of the full braking still stops it in time, from v² = 2ad. With `decel` 5
  // and 0.7 to go that is 2.21, plus 0.2 so that it doesn't creep in ever more slowly.
  const stopping = Math.sqrt(2 * ground.decel * 0.7 * Math.max(0, distance - near)) + 0.2
  if (mode !== 'ground') return Math.min(asked, stopping)
  // It runs where a flight would only carry it past.
  const worthFlying = distance > 1.2 * flight.cruise + 1.5 * flight.clearance
  // Returned without the cap at `maxSpeed`, so that `drive` sees more than 1.02 times that speed
  // and takes off.
  if (worthFlying && asked > 1.05 * ground.maxSpeed) return asked
  return Math.min(asked, ground.maxSpeed, stopping, speedToReach(distance, aside, fastestTurn(engine)))
}

/** Near enough to come down on it. */
const isNear = (engine: BirdEngine, { x, z }: { x: number; z: number }) =>
  Math.hypot(x - engine.pos.x, z - engine.pos.z) < 1.2 * engine.speed + 1.5 * altitude(engine)

function circle(engine: BirdEngine): void {
  const { flight } = engine.cfg
  engine.wantSpeed = 0.85 * flight.cruise
  // The goal stays 0.45 radians ahead of the present heading, so it is never reached and the turn
  // goes on.
  engine.wantHeading = engine.heading + 0.45
  // Climbs in proportion to the missing height: with a clearance of 4 it aims at 10, and at 8 it
  // asks for 1.6.
  const climb = (2.5 * flight.clearance - altitude(engine)) * 0.8
  engine.wantClimb = clamp(climb, flight.climbDown, flight.climbUp)
}

/** Moves the bird over the ground, or holds it on its perch. */
export function travel(engine: BirdEngine, dt: number): void {
  const { input, mode, pos, velocity } = engine
  if (mode !== 'ground') {
    engine.speed = approach(engine.speed, 0, dt, 0.1)
    engine.yawRate = approach(engine.yawRate, 0, dt, 0.1)
    velocity.set(0, 0, 0)
  } else if (input.follow) followLeader(engine, input.follow, dt)
  else moveFreely(engine, dt)
  if (Math.abs(engine.heading) > 32 * TAU) engine.heading = angleDelta(0, engine.heading)
  // Overwrites the height in any mode unless there is a perch, so a height set before this call is
  // lost.
  if (!engine.perch) pos.y = engine.terrainH(pos.x, pos.z)
}

function followLeader(engine: BirdEngine, { position, velocity, heading }: Leader, dt: number): void {
  const { ground, sq } = engine.cfg
  const vx = velocity?.x ?? 0
  const vz = velocity?.z ?? 0
  const leaderSpeed = Math.hypot(vx, vz)
  engine.speed = approach(engine.speed, Math.min(leaderSpeed, 1.5 * ground.maxSpeed), dt, 0.1)
  // Without a heading of its own, the leader's direction of travel counts, but not when it is
  // nearly still, as the angle of a tiny velocity means little.
  const goal = heading ?? (leaderSpeed > 0.2 * sq ? Math.atan2(vx, vz) : engine.heading)
  const fastest = 2 * ground.turnRate
  turnAt(engine, clamp(6 * angleDelta(engine.heading, goal), -fastest, fastest), 30, dt)
  // The place is copied, not steered for; the eased `speed` above only paces the legs.
  engine.pos.x = position.x
  engine.pos.z = position.z
  engine.velocity.set(vx, 0, vz)
}

/** Brings the rate of turning to `wanted`, changing by at most `change` per second. */
function turnAt(engine: BirdEngine, wanted: number, change: number, dt: number): void {
  engine.yawRate += clamp(wanted - engine.yawRate, -change * dt, change * dt)
  engine.heading += engine.yawRate * dt
}

function moveFreely(engine: BirdEngine, dt: number): void {
  const { cfg, P, pos, velocity, push } = engine
  const { ground, sq } = cfg
  const wanted = engine.wantSpeed > ground.maxSpeed ? ground.maxSpeed : engine.wantSpeed * P.speedScale
  const pace = smoothstep(0.5, 1.5, engine.speed / sq)
  const rate = wanted > engine.speed ? lerp(ground.accel[0], ground.accel[1], pace) : ground.decel
  engine.speed += clamp(wanted - engine.speed, -rate * dt, rate * dt)
  // Both the wish and the speed must be near zero. From then on the heading is no longer steered
  // here, but changes by pivots.
  engine.standTurn = wanted < 0.05 * sq && engine.speed < 0.08 * sq && P.legGait > 0.5 && P.restep > 0.5

  if (engine.pivot) turnOnTheSpot(engine, engine.pivot, dt)
  else if (engine.standTurn) turnAt(engine, 0, 12, dt)
  else {
    const fastest = fastestTurn(engine)
    const turn = clamp(4 * angleDelta(engine.heading, engine.wantHeading), -fastest, fastest)
    turnAt(engine, turn, 10 / sq, dt)
  }

  forward(engine.heading, velocity).multiplyScalar(engine.speed)
  pos.addScaledVector(velocity, dt)
  // A push fades to about half in 0.1 seconds. It is added to `velocity` after the move, so that
  // readers see the whole motion without it being applied twice.
  if (push.lengthSq() > 1e-8) {
    pos.addScaledVector(push, dt)
    velocity.add(push)
    push.multiplyScalar(Math.exp(-7 * dt))
  }
}

/** It turns only as far with each step as its feet can follow, and slower at speed. */
function fastestTurn({ cfg, gait, speed, P }: BirdEngine): number {
  const steps = Math.max(1.5, (gait.hopW > 0.5 ? 1 : 2) * gait.f)
  const byPace = cfg.ground.turnRate * lerp(0.5, 1, smoothstep(0.1, 0.8, speed / cfg.sq))
  // The last limit keeps the sideways acceleration, speed times turning rate, within half of
  // gravity. The one before allows 0.6 radians a step: walking at 2 strides per second gives 4
  // steps and 2.4 radians per second.
  return Math.min(byPace, 0.6 * steps, (0.5 * GRAVITY) / Math.max(0.1, speed)) * P.turnScale
}

function turnOnTheSpot(engine: BirdEngine, pivot: NonNullable<BirdEngine['pivot']>, dt: number): void {
  pivot.t += dt
  const share = clamp(pivot.t / pivot.dur, 0, 1)
  const heading = pivot.h0 + pivot.dh * smootherstep(share)
  // The heading follows a fixed curve, and the rate is derived from it for others to read; `dt`
  // must be above 0.
  engine.yawRate = (heading - engine.heading) / dt
  engine.heading = heading
  if (share < 1) return
  engine.pivot = null
  engine.yawRate = 0
}
