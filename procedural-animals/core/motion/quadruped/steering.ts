/*
 * Turns wishes into motion over the ground in two stages. `drive` settles a wanted speed and
 * heading from input, target and actions, and `travel` then advances speed, heading, position and
 * velocity by one time step. With a leader, `travel` takes over its place and eases only speed and
 * heading; otherwise it works through limits on acceleration and turning. Yaw rate and yaw
 * acceleration stay on the engine between frames, so both ways of moving continue from the same
 * turn.
 */
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { angleDelta, approach } from '../easing.ts'
import type { Leader } from '../engine.ts'
import { forward, readWishes, seekTarget, speedToReach, turnToLook } from '../surroundings.ts'
import type { QuadrupedEngine } from './state.ts'

/** Turns the input into the speed and heading that the animal wants. */
export function drive(engine: QuadrupedEngine): void {
  const { cfg, input, actionsLayer } = engine
  // Actions set it anew in each frame: one that is cut short leaves no speed behind.
  engine.speedOverride = null
  readWishes(engine, cfg.maxSpeed)
  if (input.target && !input.follow) driveToTarget(engine)
  const held = actionsLayer.holdsStill()
  if (held) {
    // The wish is read before it is cleared: only an animal that wants to move asks to stand up.
    if (engine.wantSpeed > 0.05 && !input.follow) actionsLayer.requestStand()
    engine.wantSpeed = 0
    engine.wantHeading = engine.heading
  }
  if (held || input.follow || engine.wantSpeed >= 0.05) engine.turnTo = null
  else turnToLook(engine, 1.05 * cfg.head.yaw, 0.3)
}

function driveToTarget(engine: QuadrupedEngine): void {
  const { cfg, input } = engine
  const near = 0.35 * cfg.k + 0.02 * engine.speed
  const way = seekTarget(engine, near)
  if (!way) return
  const { distance, aside } = way
  // The speed from which 80% of the braking power stops it at `near`: with `decel` 4 and 2 m left,
  // √12.8 ≈ 3.6 m/s. The 0.25 added below keeps it from creeping at the end. `distance` must not
  // be less than `near`.
  const stopping = Math.sqrt(2 * cfg.decel * 0.8 * (distance - near))
  engine.wantSpeed = Math.min(
    input.targetSpeed || 3,
    cfg.maxSpeed,
    stopping + 0.25,
    aside > 1.2 ? 1.5 * cfg.sk : Infinity,
    speedToReach(distance, aside, cfg.turnRate),
  )
}

/** Body z of the point about which it turns: at the hips in tight turns, midway in wide ones. */
export function turnCentre({ cfg, input, speed, yawRate }: QuadrupedEngine): number {
  if (input.follow) return 0
  // Without yaw the floor makes the radius huge, so the point lies midway; at a standstill the
  // radius is 0 and it lies at the hips.
  const radius = speed / Math.max(Math.abs(yawRate), 0.0001)
  return lerp(cfg.zH, (cfg.zS + cfg.zH) / 2, smoothstep(0.8, 2.5, radius / (cfg.zS - cfg.zH)))
}

/** Moves the animal over the ground. */
export function travel(engine: QuadrupedEngine, dt: number): void {
  const { cfg, input, pos, velocity, lastVel, accel } = engine
  engine.time += dt
  if (input.follow) followLeader(engine, input.follow, dt)
  else moveFreely(engine, dt)
  if (Math.abs(engine.heading) > 32 * TAU) engine.heading = angleDelta(0, engine.heading)
  pos.y = engine.terrainH(pos.x, pos.z)
  accel.subVectors(velocity, lastVel).divideScalar(dt)
  lastVel.copy(velocity)
  // Heat rises with the excess over `heatSpeed`, an excess of 2 filling it in about 42 s, but
  // falls at a fixed rate, from 1 to 0 in about 29 s.
  const effort = engine.speed / cfg.sq - cfg.breath.heatSpeed
  engine.heat = clamp(engine.heat + dt * (effort > 0 ? 0.012 * effort : -0.035), 0, 1)
}

/** In the leader's place, with its speed and heading smoothed. */
function followLeader(engine: QuadrupedEngine, leader: Leader, dt: number): void {
  const { cfg, follow, pos, velocity } = engine
  const vx = leader.velocity?.x ?? 0
  const vz = leader.velocity?.z ?? 0
  const leaderSpeed = Math.hypot(vx, vz)
  engine.speed = Math.max(0, follow.speed.step(leaderSpeed, 10, dt))
  const moving = leaderSpeed > 0.25 * cfg.sk
  const heading = leader.heading ?? (moving ? Math.atan2(vx, vz) : engine.heading)
  // In the first frame there is no earlier heading to measure a turn from. If the leader already
  // moves, its speed is taken at once instead of being eased up from the old one.
  if (follow.heading === null) {
    follow.heading = heading
    if (moving && !engine.air.active) {
      if (Math.abs(angleDelta(engine.heading, heading)) > 0.3) engine.reset(leader.position, heading)
      follow.speed.reset(leaderSpeed)
      engine.speed = leaderSpeed
      follow.started = true
    }
  }
  follow.turnRate = approach(follow.turnRate, angleDelta(follow.heading, heading) / dt, dt, 0.12)
  follow.heading = heading

  const fastest = 1.8 * cfg.turnRate
  // The leader's own turn rate plus a correction for the lag: at 0.5 rad/s and 0.1 rad behind, 1.1
  // rad/s. Without the first part it would trail through every steady turn.
  const wanted = clamp(follow.turnRate + 6 * angleDelta(engine.heading, heading), -fastest, fastest)
  const change = clamp(wanted - engine.yawRate, -20 * dt, 20 * dt)
  engine.yawRate += change
  engine.yawAcc = change / dt
  engine.heading += engine.yawRate * dt

  pos.x = leader.position.x
  pos.z = leader.position.z
  velocity.set(vx, leader.velocity?.y ?? 0, vz)
  // Faded out at low speed, where the direction of a tiny velocity means little.
  engine.crab =
    leaderSpeed > 0.0001
      ? angleDelta(engine.heading, Math.atan2(vx, vz)) * smoothstep(0.03, 0.25, leaderSpeed / cfg.sq)
      : 0
}

function moveFreely(engine: QuadrupedEngine, dt: number): void {
  const { cfg, air, pos, velocity, push } = engine
  engine.crab = 0
  const wanted = air.active ? engine.speed : engine.wantSpeed * engine.P.speedScale
  const pace = engine.speed / cfg.sq
  const rate = wanted > engine.speed ? lerp(cfg.accel[0], cfg.accel[1], smoothstep(2, 10, pace)) : cfg.decel
  engine.speed += clamp(wanted - engine.speed, -rate * dt, rate * dt)
  // Order decides here: an action's speed overrides the acceleration limits, and the take-off
  // speed overrides both.
  if (engine.speedOverride !== null) engine.speed = engine.speedOverride
  if (air.active) engine.speed = air.vh

  const before = engine.heading
  turn(engine, pace, dt)
  forward(engine.heading, velocity).multiplyScalar(engine.speed)
  pos.addScaledVector(velocity, dt)

  const centre = turnCentre(engine)
  // Shifts the origin so that the point `centre` stays put while the heading changes. With −0.4
  // and a turn from 0 to 0.1 rad, x moves by about 0.04. The shift also enters the velocity, but
  // not `speed`.
  if (centre) {
    const dx = centre * (Math.sin(before) - Math.sin(engine.heading))
    const dz = centre * (Math.cos(before) - Math.cos(engine.heading))
    pos.x += dx
    pos.z += dz
    velocity.x += dx / dt
    velocity.z += dz / dt
  }
  if (push.lengthSq() > 1e-8) {
    pos.addScaledVector(push, dt)
    velocity.add(push)
    // Decays by half in about 0.12 s, so a push of 3 m/s carries the body roughly 0.5 m.
    push.multiplyScalar(Math.exp(-6 * dt))
  }
}

/** Turns toward the wanted heading with limits on rate, acceleration and jerk. */
function turn(engine: QuadrupedEngine, pace: number, dt: number): void {
  const { cfg, air } = engine
  const { k, sk } = cfg
  // Sideways acceleration is speed times yaw rate, so the limit shrinks as it runs faster. In the
  // air the wanted rate is 0.
  const fastest = air.active
    ? 0
    : Math.min(
        cfg.turnRate * lerp(0.55, 1, smoothstep(0.3, 2, pace)),
        cfg.latAccelMax / Math.max(engine.speed, 0.5 * sk),
      )
  const stiffness = 4.5 / sk
  const hardest = 8 / k
  const jerk = 40 / (k * sk)
  const toGo = angleDelta(engine.heading, engine.wantHeading)
  // Angle sets a rate, rate an acceleration, and each inner step responds three times faster than
  // the one around it, which damps overshoot. At `sk` 1, 0.5 rad to go asks for 0.75 rad/s.
  const wantedRate = clamp((toGo * stiffness) / 3, -fastest, fastest)
  const wanted = clamp((wantedRate - engine.yawRate) * stiffness, -hardest, hardest)
  const change = (wanted - engine.yawAcc) * (1 - Math.exp(-3 * stiffness * dt))
  engine.yawAcc += clamp(change, -jerk * dt, jerk * dt)
  engine.yawRate += engine.yawAcc * dt
  engine.heading += engine.yawRate * dt
}
