/*
 * Advances a flying bird by one step, either along its leader or by its own wishes. On its own it
 * adjusts speed, banks and turns, chooses a climb, moves the body and finally judges from the
 * result whether to flap or glide. The turn has to come before the climb, because it refreshes the
 * forward vector used to look at the ground ahead. Both ways finish by placing the ground position
 * under the body.
 */
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, approach, GRAVITY } from '../easing.ts'
import type { Leader } from '../engine.ts'
import { forward } from '../surroundings.ts'
import { altitude, placeUnderBody } from './air.ts'
import type { BirdEngine, Takeoff } from './state.ts'

/** One step of flight; `to` while the bird still climbs out of its take-off. */
export function stepAir(
  engine: BirdEngine,
  dt: number,
  to: Takeoff | null = null,
  clearance = engine.cfg.flight.clearance,
): void {
  const { cfg, body, velocity, push, terrainH, fl } = engine
  const { flight } = cfg
  fl.time += dt
  if (engine.input.follow) {
    followInAir(engine, engine.input.follow, dt)
    return
  }
  // The climb-out weighs 1 until 0.35 s in the air, one half at 0.825 s and nothing from 1.3 s.
  // Without a take-off, any remainder fades within 0.6 s.
  engine.toW = to ? 1 - smoothstep(0.35, 1.3, to.tAir) : Math.max(0, engine.toW - dt / 0.6)
  const climbing = engine.toW
  // A wish for no speed still gives the minimum, since the bird cannot stop in the air.
  const asked = clamp(engine.wantSpeed, flight.minSpeed, flight.maxSpeed)
  const airspeed = lerp(asked, Math.max(flight.minSpeed, Math.min(asked, flight.cruise)), climbing)
  // The limit on slowing down grows with the square of the speed: at speed 10 and s = 1 it is (0.9
  // + 1.2) * 2.2 = 4.62 per second.
  const drag = (0.9 + (0.012 * engine.speed ** 2) / cfg.s) * 2.2
  const thrust = lerp(2.5, 6, fl.power) * (1 + 0.4 * climbing)
  engine.speed += clamp(airspeed - engine.speed, -drag * dt, thrust * dt)
  if (to && to.tAir < 0.3) engine.speed = Math.max(engine.speed, to.vh)

  bankedTurn(engine, dt)
  const wanted = wantedClimb(engine, to, clearance)
  engine.vy += clamp(wanted - engine.vy, -6 * dt, 6 * dt)
  forward(engine.heading, velocity).multiplyScalar(engine.speed)
  body.addScaledVector(velocity, dt)
  body.y += engine.vy * dt
  if (push.lengthSq() > 1e-8) {
    body.addScaledVector(push, dt)
    // The exponential makes a push die away at the same rate whatever the frame time.
    push.multiplyScalar(Math.exp(-5 * dt))
  }
  const lowest = terrainH(body.x, body.z) + 0.75 * cfg.pivotY
  if (body.y < lowest) {
    body.y = lowest
    // Held at the floor, the bird loses its sinking speed but keeps a climb.
    engine.vy = Math.max(0, engine.vy)
  }
  velocity.y = engine.vy
  placeUnderBody(engine)
  flapOrGlide(engine, airspeed, to, dt)
}

function followInAir(engine: BirdEngine, { position, velocity }: Leader, dt: number): void {
  const { cfg, body, terrainH } = engine
  const vx = velocity?.x ?? 0
  const vz = velocity?.z ?? 0
  const leaderSpeed = Math.hypot(vx, vz)
  engine.speed = approach(engine.speed, leaderSpeed, dt, 0.1)
  // A leader slower than 0.3 gives no reliable direction, so the follower keeps its own heading.
  const goal = leaderSpeed > 0.3 ? Math.atan2(vx, vz) : engine.heading
  const fastest = 3 * cfg.flight.turnRate
  const wantedRate = clamp(5 * angleDelta(engine.heading, goal), -fastest, fastest)
  engine.yawRate += clamp(wantedRate - engine.yawRate, -20 * dt, 20 * dt)
  engine.heading += engine.yawRate * dt
  leanInto(engine, Math.max(engine.speed, 1), engine.yawRate, 1, dt)
  engine.flying = true

  const ground = terrainH(position.x, position.z)
  const height = Math.max(position.y, ground) + cfg.pivotY + Math.max(0, 0.5 * cfg.flight.clearance)
  // Needs the height before the move, so it must stand ahead of the line that sets the body.
  engine.vy = ((height - body.y) / dt) * 0.2
  body.set(position.x, approach(body.y, height, dt, 0.25), position.z)
  engine.velocity.set(vx, engine.vy, vz)
  placeUnderBody(engine)
}

/** Banks as a turn at this speed and rate needs. */
export function leanInto(
  engine: BirdEngine,
  speed: number,
  yawRate: number,
  share: number,
  dt: number,
): void {
  // In a level turn the tangent of the bank is speed times yaw rate over gravity: at speed 10 and
  // 0.5 rad/s, about 27 degrees.
  const bank = Math.atan((speed * yawRate) / GRAVITY) * share
  engine.turnBank = engine.turnBankS.step(bank, engine.cfg.rollOmega, dt)
}

/** It turns only as far as it has banked. */
function bankedTurn(engine: BirdEngine, dt: number): void {
  const { flight, rollOmega } = engine.cfg
  const speed = Math.max(engine.speed, 0.6 * flight.minSpeed)
  // The bank limit allows less yaw the faster the bird flies. The floor under `speed` keeps the
  // division sound.
  const fastest = Math.min(flight.turnRate, (GRAVITY * Math.tan(flight.bankMax)) / speed)
  // Takes off the angle still to be turned while the wings roll level: at 1 rad/s with a rollOmega
  // of 6, about 0.28 rad. Without it the bird would swing past its heading.
  const toGo = angleDelta(engine.heading, engine.wantHeading) - (engine.yawRate * 1.7) / rollOmega
  if (!engine.flying) engine.turnBankS.reset(Math.atan((speed * engine.yawRate) / GRAVITY))
  engine.flying = true
  leanInto(engine, speed, clamp(1.8 * toGo, -fastest, fastest), 1, dt)
  // The bank formula solved for the yaw rate, using the bank reached so far and not the one
  // wanted.
  engine.yawRate = (GRAVITY * Math.tan(engine.turnBank)) / speed
  engine.heading += engine.yawRate * dt
  // Circling lets the heading grow without end, so after 32 turns it is folded back into one.
  if (Math.abs(engine.heading) > 32 * TAU) engine.heading = angleDelta(0, engine.heading)
  forward(engine.heading, engine.F)
}

/** What is asked for, but clear of the ground below and ahead. */
function wantedClimb(engine: BirdEngine, to: Takeoff | null, clearance: number): number {
  const { cfg, body, F, speed, toW, terrainH, fl } = engine
  const { flight, takeoff } = cfg
  const climbOut = Math.max(engine.wantClimb, Math.tan(takeoff.angle) * Math.max(speed, 2))
  let climb = lerp(engine.wantClimb, climbOut, toW)
  const ahead = 0.6 * speed
  const overAhead = body.y - cfg.pivotY - terrainH(body.x + F.x * ahead, body.z + F.z * ahead)
  const height = Math.min(altitude(engine), overAhead)
  // Looks 0.6 s ahead as well as straight down. With a clearance of 3 and only 2 left, the bird
  // climbs at 1.8 or more.
  if (height < clearance) climb = Math.max(climb, 1.8 * (clearance - height))
  if (fl.forceGlide > 0.5 && !to) climb = Math.min(climb, -speed / flight.glideRatio)
  return clamp(climb, flight.climbDown, flight.climbUp * (1 + 0.4 * toW))
}

/** Slow flight, fast flight, climbing and speeding up all cost power; what needs little of it may glide. */
function flapOrGlide(engine: BirdEngine, airspeed: number, to: Takeoff | null, dt: number): void {
  const { cfg, fl, speed, vy, rand, toW } = engine
  const { flight, wing } = cfg
  const pace = speed / flight.cruise
  const slow = 0.7 * Math.max(0, 1 - pace)
  const fast = 0.2 * Math.max(0, pace - 1.15)
  const rising = (0.4 * Math.max(0, vy)) / flight.climbUp
  const quicker = (0.2 * Math.max(0, airspeed - speed)) / 3
  // Level flight at cruising speed costs 0.5; at half that speed the slow term adds 0.35.
  const effort = clamp(Math.max(toW, 0.5 + slow + fast + rising + quicker), 0, 1)
  fl.power = fl.powerS.step(effort, 6, dt)

  let glide = vy < (-0.7 * speed) / flight.glideRatio && !to ? 1 : 0
  if (!to && wing.glideShare > 0 && vy > -0.5 && effort < 0.72 + 0.2 * wing.soar) {
    fl.glideT -= dt
    if (fl.glideT <= 0) {
      // The cap of 0.95 leaves the flapping spells a factor of at least 0.25. For a share of 0.5,
      // glides last 1.2 to 4 s and flapping 1.4 to 4.2 s.
      const share = Math.min(0.95, wing.glideShare + 0.5 * wing.soar)
      fl.gliding = fl.gliding ? 0 : 1
      fl.glideT = fl.gliding ? (0.6 + 1.4 * rand()) * (0.5 + 3 * share) : (2 + 4 * rand()) * (1.2 - share)
    }
    glide = Math.max(glide, fl.gliding)
  }
  if (fl.forceGlide > 0.5 && !to) glide = 1
  // Tested last, so forced flapping wins over every reason to glide.
  if (fl.forceFlap > 0.5) glide = 0
  fl.glide = fl.glideS.step(glide, 4, dt)
}
