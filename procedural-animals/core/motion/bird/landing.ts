import { Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, GRAVITY, hermite } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import { forward, left } from '../surroundings.ts'
import { altitude, placeUnderBody } from './air.ts'
import { leanInto, stepAir } from './flight.ts'
import type { BirdEngine, Landing, Perch } from './state.ts'
import { touchDown } from './touch-down.ts'

type Point = Readonly<Pick<Vector3, 'x' | 'y' | 'z'>>

/** A place to sit; across the way there, unless its direction is known. */
export function makePerch(
  { cfg, pos, heading }: BirdEngine,
  point: Point,
  { radius = 0.02 * cfg.s + 0.006, axis }: { radius?: number; axis?: Point | null } = {},
): Perch {
  const along = axis ? new Vector3(axis.x, 0, axis.z) : new Vector3(point.z - pos.z, 0, pos.x - point.x)
  if (along.lengthSq() < 1e-12) left(heading, along)
  return {
    point: new Vector3(point.x, point.y, point.z),
    top: point.y,
    axis: along.normalize(),
    radius,
    curl: clamp((0.5 * cfg.footLen) / (radius + 0.004 * cfg.s), 0.2, 1.4),
  }
}

/** Without a target it lands ahead. False when the bird isn't in the air. */
export function startLanding(
  engine: BirdEngine,
  target: Point | null,
  why: Landing['why'],
  perch: Perch | null = null,
): boolean {
  const { cfg, mode, body, speed, velocity, terrainH } = engine
  if (mode === 'ground' || mode === 'perch') return false
  engine.to = null
  const place = new Vector3()
  if (target) place.set(target.x, target.y, target.z)
  else {
    const room = Math.min(1.2 * speed + 1.5 * altitude(engine), 12 * cfg.s + speed)
    forward(engine.heading, place)
      .multiplyScalar(Math.max(3 * cfg.legLen, room))
      .add(body)
    place.y = terrainH(place.x, place.z)
  }
  engine.ld = {
    target: place,
    perch,
    why,
    t: 0,
    phase: 'approach',
    extend: false,
    p0: body.clone(),
    v0: velocity.clone(),
    p1: new Vector3(),
    v1: new Vector3(),
    T: 0,
    tf: 0,
    h1: 0,
    dist: Math.hypot(place.x - body.x, place.z - body.z),
    flare: 0,
    reach: 0,
    feetW: 0,
  }
  engine.mode = 'landing'
  engine.emit('actionStart', { name: perch ? 'perch' : 'land' })
  return true
}

export function stepLanding(engine: BirdEngine, ld: Landing, dt: number): void {
  ld.t += dt
  if (ld.phase === 'final') {
    engine.fl.time += dt
    descend(engine, ld, dt)
  } else approachTarget(engine, ld, dt)
}

function approachTarget(engine: BirdEngine, ld: Landing, dt: number): void {
  const { cfg, body, input, terrainH, speed } = engine
  const { flight, legLen } = cfg
  const { target } = ld
  let distance = Math.hypot(target.x - body.x, target.z - body.z)
  if (ld.why === 'auto' && !ld.perch && !input.follow) {
    const heading = Number.isFinite(input.heading) ? input.heading : engine.heading
    forward(heading, target).multiplyScalar(distance).add(body)
    target.y = terrainH(target.x, target.z)
  }
  const aim = target.y + cfg.pivotY * (ld.perch ? 0.92 : 1)
  const bearing = Math.atan2(target.x - body.x, target.z - body.z)
  const aside = Math.abs(angleDelta(engine.heading, bearing))
  const turnRoom = speed ** 2 / (GRAVITY * Math.tan(flight.bankMax)) + 0.5 * legLen
  if (ld.extend) ld.extend = distance <= 3.2 * turnRoom
  else if (aside > 1.2 && distance < 2.2 * turnRoom) ld.extend = true

  engine.wantHeading = ld.extend ? engine.heading : bearing
  const slowest = Math.max(cfg.landing.approach, 1.1 * flight.minSpeed)
  engine.wantSpeed = clamp(0.9 * distance, slowest, Math.max(slowest, Math.min(speed, flight.cruise)))
  const slope = distance > 0.1 ? (aim - body.y) / distance : 0
  engine.wantClimb = clamp(slope * speed * 1.2, flight.climbDown, flight.climbUp)
  const perchHeight = Math.max(target.y - terrainH(target.x, target.z), 0)
  stepAir(engine, dt, null, Math.min(flight.clearance, perchHeight + 0.25 * distance))

  distance = Math.hypot(target.x - body.x, target.z - body.z)
  const ahead = aside < 0.6 && distance < Math.max(1.15 * speed, 2.5 * legLen)
  if (ahead || distance < 1.2 * legLen || ld.t > 12) startDescent(engine, ld, aim, distance)
}

function startDescent(engine: BirdEngine, ld: Landing, aim: number, distance: number): void {
  const { body, velocity, speed, cfg } = engine
  const { touch } = cfg.landing
  const { target, perch } = ld
  ld.phase = 'final'
  ld.tf = 0
  ld.p0.copy(body)
  ld.v0.copy(velocity)
  const gentle = clamp((2 * distance) / Math.max(0.5, speed + touch), 0.55, 2.6)
  const longest = Math.max(0.9, (2.2 * distance) / Math.max(1, speed + touch))
  ld.T = Math.min(gentle, Math.max(0.55, longest))
  ld.p1.set(target.x, aim, target.z)
  const heading = distance > 0.001 ? Math.atan2(target.x - body.x, target.z - body.z) : engine.heading
  forward(heading, ld.v1).multiplyScalar(0.5 * touch)
  ld.v1.y = -0.25 * touch
  ld.h1 = heading
  if (perch) {
    const across = Math.atan2(perch.axis.z, -perch.axis.x)
    ld.h1 = Math.abs(angleDelta(heading, across)) <= Math.PI / 2 ? across : across + Math.PI
  }
}

/** Along a curve that ends on the target. */
function descend(engine: BirdEngine, ld: Landing, dt: number): void {
  const { cfg, body, velocity, fl, terrainH } = engine
  const { p0, v0, p1, v1, T } = ld
  ld.tf += dt
  const share = clamp(ld.tf / T, 0, 1)
  const before = tmpVec().copy(body)
  body.set(
    hermite(p0.x, v0.x * T, p1.x, v1.x * T, share),
    hermite(p0.y, v0.y * T, p1.y, v1.y * T, share),
    hermite(p0.z, v0.z * T, p1.z, v1.z * T, share),
  )
  if (share < 0.95) {
    const lowest = cfg.pivotY * lerp(1.2, 0.8, smoothstep(0.7, 1, share))
    body.y = Math.max(body.y, terrainH(body.x, body.z) + lowest)
  }
  const slope = 6 * share * (1 - share) * (p1.y - p0.y)
  const leaving = (3 * share * share - 4 * share + 1) * v0.y * T
  engine.vy = (slope + leaving + (3 * share * share - 2 * share) * v1.y * T) / T
  velocity.set((body.x - before.x) / dt, engine.vy, (body.z - before.z) / dt)
  engine.speed = Math.hypot(velocity.x, velocity.z)

  if (engine.speed > 0.3 || ld.perch) {
    let goal = engine.speed > 0.3 ? Math.atan2(velocity.x, velocity.z) : engine.heading
    if (ld.perch) goal += angleDelta(goal, ld.h1) * smoothstep(0.4, 0.95, share)
    engine.yawRate = 0.3 * clamp(angleDelta(engine.heading, goal) / Math.max(dt, 0.001), -6, 6)
    engine.heading += engine.yawRate * dt
  } else engine.yawRate *= 0.9
  leanInto(engine, Math.max(engine.speed, 1), engine.yawRate, 1 - smoothstep(0.5, 0.9, share), dt)
  placeUnderBody(engine)

  ld.flare = smoothstep(0.35, 0.8, share)
  ld.reach = smoothstep(0.3, 0.75, share)
  ld.feetW = smoothstep(0.72, 1, share)
  fl.power = fl.powerS.step(lerp(0.7, 1, ld.flare), 6, dt)
  fl.glide = fl.glideS.step(share < 0.3 && ld.dist > 3 ? 0.6 : 0, 4, dt)
  if (share >= 1) touchDown(engine)
}
