/*
 * Turns wishes into speed and heading, and moves the snake's place on the ground by them. `drive`
 * settles the wanted speed, which `travel` then spends: a step either lays a coil, keeps to a
 * leader or crawls freely, and the last two share `turn`. Both return the metres gained, from
 * which `weave` draws the path. `gaitAt` has to run before that, as the weave reads the gait for
 * the speed just reached.
 */
import { clamp, lerp } from '../../scalar.ts'
import { angleDelta, approach, gaitsAround } from '../easing.ts'
import { forward, readWishes, seekTarget, speedToReach } from '../surroundings.ts'
import { layCoil } from './coil.ts'
import type { SnakeEngine } from './state.ts'
import { setOut, weave } from './weave.ts'

/** Reads the caller's wishes. */
export function drive(engine: SnakeEngine): void {
  const { input, cfg, actionsLayer } = engine
  readWishes(engine, cfg.maxSpeed)
  if (input.target && !input.follow) approachTarget(engine)
  if (!actionsLayer.holdsStill()) return
  // A wish to move only asks the action to end; the speed stays zero for as long as it holds
  // still.
  if (engine.wantSpeed > 0.01 || input.follow) actionsLayer.requestStand()
  engine.wantSpeed = 0
}

function approachTarget(engine: SnakeEngine): void {
  const { input, cfg, body, speed } = engine
  const near = 0.08 * body.totalLength + 0.1 * speed
  const way = seekTarget(engine, near)
  if (!way) return
  // The speed from which 0.7 of the full braking still stops in the way left: with `decel` 1 and
  // 0.5 m to go, √0.7 + 0.03, about 0.87. The 0.03 keeps it from stalling just short.
  const braking = Math.sqrt(2 * 0.7 * cfg.decel * (way.distance - near)) + 0.03
  // As it weaves, it turns at half its top rate at most.
  const turning = speedToReach(way.distance, way.aside, 0.5 * cfg.turnRate)
  engine.wantSpeed = Math.min(input.targetSpeed || 0.3, cfg.maxSpeed, braking, turning)
}

/** One step over the ground, and the path that the head leaves. */
export function travel(engine: SnakeEngine, dt: number): void {
  const { pos, wave } = engine
  if (engine.coil) {
    layCoil(engine, engine.coil, dt)
    return
  }
  const follows = engine.input.follow !== null && !engine.actionsLayer.holdsStill()
  // Cleared when following ends, so that the next leader is taken up afresh.
  engine.follow.started &&= follows
  const advance = follows ? followLeader(engine, dt) : crawl(engine, dt)
  pos.y = engine.terrainH(pos.x, pos.z)
  gaitAt(engine)
  // A leader may shift sideways without any advance, and the path must still follow.
  if (advance > 0 || follows) weave(engine, advance)
  engine.freq = engine.speed > 0.001 ? engine.speed / wave.length.x : 0
}

/** Returns the metres that it has come. */
function crawl(engine: SnakeEngine, dt: number): number {
  const { cfg, P, pos, velocity } = engine
  const wanted = engine.wantSpeed * P.speedScale
  const change = wanted - engine.speed
  engine.speed += clamp(change, -cfg.decel * dt, cfg.accel * dt)
  if (wanted === 0 && engine.speed < 1e-4) engine.speed = 0
  // This replaces heading, yaw rate and place with the path's own, so it must come before the turn
  // and the move.
  if (engine.speed > 0 && engine.setOut) setOut(engine)
  turn(engine, engine.wantHeading, dt)
  forward(engine.heading, velocity).multiplyScalar(engine.speed)
  pos.addScaledVector(velocity, dt)
  return engine.speed * dt
}

/** Keeps to its leader, and to its speed. */
function followLeader(engine: SnakeEngine, dt: number): number {
  const { input, follow, pos, velocity, body, wave } = engine
  const { position, velocity: pace, heading } = input.follow!
  if (!follow.started) {
    follow.started = true
    follow.x = position.x
    follow.z = position.z
    engine.setOut = false
    wave.amplitude.reset(0)
  }
  velocity.set(pace?.x ?? 0, 0, pace?.z ?? 0)
  const { x, z } = follow
  // The leader's velocity carries the place on first, which leaves only the remaining error to
  // smooth.
  follow.x = approach(x + velocity.x * dt, position.x, dt, 0.06)
  follow.z = approach(z + velocity.z * dt, position.z, dt, 0.06)
  engine.speed = velocity.length()
  const toward = engine.speed > 0.02 * body.pace ? Math.atan2(velocity.x, velocity.z) : engine.heading
  turn(engine, heading ?? toward, dt)
  pos.set(follow.x, 0, follow.z)
  // Only movement along the heading counts; sideways adds nothing, and backward gives 0.
  return Math.max(0, (follow.x - x) * Math.sin(engine.heading) + (follow.z - z) * Math.cos(engine.heading))
}

/** A snake turns on the way only, and less tightly the wider it weaves. */
function turn(engine: SnakeEngine, toward: number, dt: number): void {
  const { cfg, speed, wave } = engine
  const weaving = Math.max(0.001, Math.abs(wave.amplitude.x))
  // At 0.5 m/s, a radius of 0.5 m allows 1 rad/s, but a weave of 0.2 m only 0.875. At rest the
  // limit is 0, so it can't turn on the spot.
  const most = Math.min(cfg.turnRate, speed / cfg.minTurnRadius, (0.35 * speed) / weaving)
  const wanted = clamp(2.2 * angleDelta(engine.heading, toward), -most, most)
  // The rate changes by at most 4 rad/s each second, but a limit that shrinks with the speed
  // applies at once.
  engine.yawRate = clamp(engine.yawRate + clamp(wanted - engine.yawRate, -4 * dt, 4 * dt), -most, most)
  engine.heading += engine.yawRate * dt
}

function gaitAt({ cfg, gait, speed }: SnakeEngine): void {
  const { a, b, t } = gaitsAround(cfg.gaits, speed)
  gait.name = t < 0.5 ? a.name : b.name
  gait.wave = lerp(a.wave, b.wave, t)
  gait.amp = lerp(a.amp, b.amp, t)
  gait.stab = lerp(a.stab, b.stab, t)
}
