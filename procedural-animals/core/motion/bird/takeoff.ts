/*
 * Takes a bird off the ground, either into flight or through a hop, and also drops a dead bird.
 * The shared record `engine.to` holds the progress: crouch, then push, then air. A flight take-off
 * is moved by `stepAir` until it is high enough to switch to the 'air' mode, while a hop is
 * integrated here until `touchDown` ends it. A fall enters the same hop path already airborne,
 * skipping crouch and push.
 */
import { clamp, smoothstep, TAU } from '../../scalar.ts'
import { approach, GRAVITY, smootherstep } from '../easing.ts'
import { forward } from '../surroundings.ts'
import { aboveGround, altitude, placeUnderBody } from './air.ts'
import { stepAir } from './flight.ts'
import type { BirdEngine, Takeoff } from './state.ts'
import { neutralContact } from './stepping.ts'
import { touchDown } from './touch-down.ts'

/** Gravity on a hopping bird whose wings carry part of its weight: rising and falling. */
const RISING = 0.8
const FALLING = 0.55

interface TakeoffWishes {
  /** With a shorter crouch. */
  quick?: boolean
  /** Speeds up and ahead. */
  vy?: number
  vh?: number
  /** A hop, without flight; its wings may help. */
  hopOnly?: boolean
  flapLift?: boolean
}

/**
 * Does nothing unless the bird stands or perches, so a take-off under way is not restarted.
 * Without given speeds, a jump from a perch has 35% of the usual upward speed, and the forward
 * speed is at least the one the bird already has.
 */
export function startTakeoff(engine: BirdEngine, wishes: TakeoffWishes = {}): void {
  const { cfg, mode } = engine
  if (mode !== 'ground' && mode !== 'perch') return
  const { crouch, jump, angle } = cfg.takeoff
  engine.pivot = null
  engine.to = {
    t: 0,
    crouch: crouch * cfg.sq * (wishes.quick ? 0.6 : 1),
    push: 0.12 * cfg.sq,
    pushing: false,
    y0: 0,
    air: false,
    tAir: 0,
    vy: wishes.vy ?? jump * (mode === 'perch' ? 0.35 : 1),
    vh: wishes.vh ?? Math.max(engine.speed, jump * Math.cos(angle) * 0.9),
    hopOnly: wishes.hopOnly ?? false,
    tFlight: 0,
    flapLift: wishes.flapLift ?? true,
    reach: 0,
    dead: false,
    touch: false,
  }
  engine.mode = 'takeoff'
  engine.emit('actionStart', { name: 'takeoff' })
}

export function stepTakeoff(engine: BirdEngine, to: Takeoff, dt: number): void {
  to.t += dt
  if (!to.air) {
    if (to.t >= to.crouch && !to.pushing) {
      to.pushing = true
      to.y0 = engine.body.y
    }
    if (to.pushing) {
      // The forward speed follows a curve that starts and ends flat: half of `vh` midway through
      // the push and all of it at the end. That is the speed `leaveGround` sets, so there is no
      // jerk when the feet let go.
      const share = clamp((to.t - to.crouch) / to.push, 0, 1)
      const speed = to.vh * (share - Math.sin(TAU * share) / TAU)
      engine.pos.addScaledVector(forward(engine.heading, engine.F), speed * dt)
    }
    // The step that finishes the push goes on into the air part below, so no time step is lost on
    // the ground.
    if (to.t < to.crouch + to.push) return
    leaveGround(engine, to)
  }
  to.tAir += dt
  if (to.hopOnly) {
    stepHop(engine, to, dt)
    return
  }
  stepAir(engine, dt, to)
  // Flight takes over after 0.35 s once the bird has 70% of its clearance, or after 2.5 s at any
  // height, so that a blocked climb cannot hold it in this mode.
  if (to.tAir > 0.35 && (altitude(engine) > 0.7 * engine.cfg.flight.clearance || to.tAir > 2.5)) {
    engine.mode = 'air'
    engine.to = null
    engine.emit('actionEnd', { name: 'takeoff' })
    engine.onAirborne()
  }
}

function leaveGround(engine: BirdEngine, to: Takeoff): void {
  to.air = true
  to.pushing = false
  to.tAir = 0
  forward(engine.heading, engine.bodyV).multiplyScalar(to.vh)
  engine.bodyV.y = to.vy
  engine.vy = to.vy
  engine.speed = to.vh
  if (to.hopOnly) {
    const rising = GRAVITY * (to.flapLift ? RISING : 1)
    const falling = GRAVITY * (to.flapLift ? FALLING : 1)
    // Time to rise plus time to fall back to the same level, each under its own gravity. With
    // gravity taken as 10 and `vy` 2, wings helping, the rise is 0.25 high and takes 0.25 s, the
    // fall about 0.30 s. The floor of 0.05 covers a hop with hardly any upward speed.
    const height = to.vy ** 2 / (2 * rising)
    to.tFlight = Math.max(0.05, to.vy / rising + Math.sqrt((2 * height) / falling))
  }
  // Keeps where each foot was at lift-off. `hop0` and `hop1` are the ends between which `stepHop`
  // slides the plants; `hop1` needs `tFlight`, so the time is worked out first.
  for (const leg of engine.legs) {
    leg.frozen.copy(leg.mtp)
    leg.frozenOn = true
    leg.hop0.copy(leg.plant)
    if (to.hopOnly) neutralContact(engine, leg.def, 0, to.tFlight, leg.hop1)
  }
  engine.state.grounded = false
  engine.perch = null
  engine.fl.time = 0
  engine.emit('takeoff', {})
}

/** A hop, or the fall of a dead bird. */
function stepHop(engine: BirdEngine, to: Takeoff, dt: number): void {
  const { cfg, body, bodyV, legs, terrainH } = engine
  const { sq, pivotY, feet } = cfg
  bodyV.y -= GRAVITY * dt * (to.flapLift ? (bodyV.y < 0 ? FALLING : RISING) : 1)
  const footHeight = (at: number) => aboveGround(engine, legs[at].mtpReal) - feet.pad
  let above = Infinity
  if (to.dead) {
    const rest = engine.sitHeight
    // The body counts as down while still 15% of the way from its sitting height up to the pivot
    // height.
    above = aboveGround(engine, body) - rest - 0.15 * (pivotY - rest)
    const room = Math.min(above, footHeight(0), footHeight(1))
    // Limits the fall by the room left below, so the body slows as it nears the ground: with 0.08
    // of room it may sink at 1 + 0.2·sq, with none at 0.2·sq.
    bodyV.y = Math.max(bodyV.y, -0.2 * sq - Math.max(0, room) / 0.08)
  }
  if (to.tAir > 0.02) {
    const share = smootherstep(to.tAir / Math.max(0.05, to.tFlight))
    for (const { state, plant, mtpReal, hop0, hop1 } of legs) {
      if (state !== 'stance') continue
      if (to.dead) plant.copy(mtpReal)
      else plant.lerpVectors(hop0, hop1, share)
      plant.y = terrainH(plant.x, plant.z)
    }
  }
  body.addScaledVector(bodyV, dt)
  engine.speed = Math.hypot(bodyV.x, bodyV.z)
  engine.vy = bodyV.y
  engine.yawRate = approach(engine.yawRate, 0, dt, 0.1)
  engine.velocity.copy(bodyV)
  placeUnderBody(engine)
  forward(engine.heading, engine.F)
  to.reach = to.dead ? 0 : smoothstep(0.1, -0.6, engine.vy) * smoothstep(0.12, 0.3, to.tAir)

  if (to.tAir <= 0.12 || engine.vy > 0) return
  // Looks one step ahead, so the hop ends before a foot sinks in. For a living bird `above` stays
  // infinite and the feet alone decide.
  const clearance = Math.min(footHeight(0), footHeight(1)) + engine.vy * dt
  if (clearance > 0 && above > 0 && !to.touch) return
  engine.to = null
  // With no landing set, `touchDown` plants the feet below where they are now instead of at a
  // target.
  engine.ld = null
  touchDown(engine)
}

/** A bird that dies off the ground becomes a falling body. */
export function fall(engine: BirdEngine): void {
  // Keeps the attitude at the moment of death. The record below starts with `tAir` at 0.3, past
  // the 0.12 s in which `stepHop` refuses to land, so a bird dying close to the ground can come to
  // rest at once.
  engine.fallPitch = engine.pitchS.x
  engine.fallBank = engine.bankS.x
  engine.mode = 'takeoff'
  engine.ld = engine.perch = null
  engine.to = {
    t: 1,
    crouch: 0,
    push: 0,
    pushing: false,
    y0: 0,
    air: true,
    tAir: 0.3,
    vy: 0,
    vh: 0,
    hopOnly: true,
    tFlight: 0,
    flapLift: false,
    reach: 0,
    dead: true,
    touch: false,
  }
  // `leaveGround` is skipped, so the speed of the fall has to be taken from the current velocity
  // here.
  engine.bodyV.copy(engine.velocity)
}
