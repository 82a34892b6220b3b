import { forward } from '../surroundings.ts'
import { GRAVITY } from '../easing.ts'
import { keepInReach, restingPlace } from './foot-places.ts'
import { letGo } from './legs.ts'
import { startSwing } from './stepping.ts'
import type { SpiderEngine } from './state.ts'

/** Seconds in which the legs push, and after which the body flies free. */
const PUSH = 0.07
const FREE = 0.09

/** Leaps up and forward, at these speeds. The front legs leave the ground first. */
export function takeOff(engine: SpiderEngine, vy: number, vh: number): void {
  const { air, root, pos, speed, heading, state, emit } = engine
  air.active = true
  air.t = 0
  air.vy = vy
  air.vh = vh
  air.from = speed
  forward(heading, air.direction)
  air.y = air.startY = root.y
  air.startHeight = root.y - pos.y
  air.legsOff = false
  for (const leg of engine.legs) {
    if (leg.state !== 'stance' || leg.def.pair <= 2) letGo(engine, leg, leg.state === 'swing' ? 1 : 0)
  }
  state.grounded = false
  emit('takeoff', {})
}

const fallSpeed = ({ air }: SpiderEngine) => Math.max(0, GRAVITY * Math.max(0, air.t - FREE) - air.vy)

export function fly(engine: SpiderEngine, dt: number): void {
  const { air, pos, body } = engine
  air.t += dt
  const { t, vy, startY } = air
  const free = Math.max(0, t - FREE)
  if (t < PUSH) air.y = startY + (vy * t * t) / (2 * PUSH)
  else air.y = startY + vy * (t - PUSH / 2) - (GRAVITY / 2) * free * free
  if (!air.legsOff) for (const leg of engine.legs) if (leg.state === 'stance') letGo(engine, leg, 0)
  air.legsOff = true

  const near = pos.y + air.startHeight + 4.2 * body.middle.y
  if (t > 0.11 && fallSpeed(engine) > 0 && air.y <= near) touchDown(engine)
}

/** All legs reach for the ground, and the body sinks onto them. */
export function touchDown(engine: SpiderEngine): void {
  const { air, landing, springs, cfg, body, pos, speed, state, emit } = engine
  if (!air.active) return
  air.active = false
  state.grounded = true
  const ahead = 0.02 + Math.min(speed / (2 * cfg.decel), 0.05)
  for (const leg of engine.legs) {
    const claw = leg.joints[7]
    restingPlace(engine, leg, leg.plant, ahead)
    leg.plant.lerp(claw, 0.15)
    leg.plant.y = engine.terrainH(leg.plant.x, leg.plant.z) + leg.def.clawHeight
    keepInReach(engine, leg, leg.plant, ahead)
    startSwing(engine, leg, 'land', 0.13 * cfg.pace, 0)
    leg.from.copy(claw)
    leg.clearance = 0
  }

  const falls = fallSpeed(engine)
  springs.height.reset(air.y)
  springs.height.v = -falls
  const way = Math.max(1e-4, air.y - 0.02 * falls - (pos.y + 0.78 * body.middle.y))
  // One that has hardly begun to fall would hang in the air for as long as it takes to brake it: it just sinks.
  landing.brake = 2 * way < 0.2 * cfg.pace * falls ? (falls * falls) / (2 * way) : 0
  landing.frames = 0
  landing.speed = speed
  engine.actionsLayer.onLand()
  landing.t = 0
  emit('land', {})
}

/** The body's height as it sinks onto its legs; null once they carry it. */
export function sinkOntoLegs({ landing, springs: { height } }: SpiderEngine, dt: number): number | null {
  if (landing.brake <= 0 || height.v >= 0) {
    landing.brake = 0
    return null
  }
  if (landing.frames >= 2) height.v = Math.min(0, height.v + landing.brake * dt)
  if (landing.frames >= 1) height.x += height.v * dt
  landing.frames++
  return height.x
}
