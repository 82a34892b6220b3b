/*
 * Moves each leg between standing and swinging. `stepLegs` advances the gait's phase, then goes
 * through the legs: a swinging one travels on and may land, a standing one may lift because its
 * turn has come, because it is strained, or because its foot is out of place at rest. Legs are
 * handled in order and share `swinging`, so one that lifts can hold back those after it. During a
 * jump the legs neither lift nor land here.
 */
import { Vector3 } from 'three'
import { clamp, lerp } from '../../scalar.ts'
import { fract } from '../easing.ts'
import { FOOT_SWING, keepInReach, reachFromHip, restingPlace } from './foot-places.ts'
import { gaitAt } from './gait.ts'
import type { SpiderEngine, SpiderLeg } from './state.ts'

/** Legs in the air now. */
const swinging = { count: 0, set: -1 }

/** Advances the gait, and decides which legs lift and where they land. */
export function stepLegs(engine: SpiderEngine, dt: number): void {
  const { velocity, yawRate, body, cfg, gait, P, air, state } = engine
  const speed = Math.hypot(velocity.x, velocity.z)
  // It also steps as it turns on the spot.
  const pace = Math.max(speed, Math.abs(yawRate) * body.turnRadius * 0.8)
  gaitAt(engine, pace)
  engine.moving = pace > 0.012 * cfg.maxSpeed && P.gaitW > 0.5 && !air.active
  if (engine.moving) engine.phase = fract(engine.phase + gait.f * dt)
  state.stats.gait = engine.moving ? gait.name : 'stand'
  state.stats.freq = engine.moving ? gait.f : 0
  state.stats.duty = gait.D

  // Counted afresh on each call. A leg that lands during the pass still counts until the next one.
  swinging.count = 0
  swinging.set = -1
  for (const leg of engine.legs) if (leg.state === 'swing') countSwing(leg)
  for (let at = 0; at < engine.legs.length; at++) {
    const leg = engine.legs[at]
    const phase = fract(engine.phase - gait.off[at])
    // A fall of more than half a cycle means the phase wrapped, as from 0.98 to 0.01, and a new
    // cycle began. Smaller falls, as when the gait's offsets shift, do not count.
    if (phase < leg.phase - 0.5) leg.stepped = false
    if (!air.active) {
      if (leg.state === 'swing') swing(engine, leg, speed, dt)
      else if (leg.state === 'stance') {
        leg.stanceTime += dt
        if (engine.moving) liftInGait(engine, leg, phase, speed)
        else if (P.gaitW > 0.5 || P.dead < 0.5) stepIntoPlace(engine, leg, at)
      }
    }
    leg.phase = phase
  }
}

function countSwing({ def }: SpiderLeg): void {
  swinging.count++
  swinging.set = def.set
}

/** The other set stands, and half of the legs. */
const mayLift = ({ def }: SpiderLeg) => !swinging.count || (swinging.set === def.set && swinging.count < 4)

const rest = new Vector3()

function liftInGait(engine: SpiderEngine, leg: SpiderLeg, phase: number, speed: number): void {
  if (leg.stepped) return
  const { gait } = engine
  const stance = gait.D / gait.f
  // A leg stands from phase 0 to `D` and swings from there to 1. The time on the ground keeps one
  // that has just landed from lifting again in the same window.
  const due = phase >= gait.D && leg.stanceTime > 0.3 * stance
  if (!due && !mustLift(engine, leg, speed, stance)) return
  leg.stepped = true
  // Lasts for the rest of the cycle, but at least 45% of a normal swing. With `D` 0.6 and 5 cycles
  // a second, lifting at 0.6 gives 0.08 s; at 0.9 it gives 0.18 / 5 = 0.036 s, which `startSwing`
  // raises to 0.05.
  startSwing(engine, leg, 'gait', Math.max(1 - phase, 0.45 * (1 - gait.D)) / gait.f, gait.lift)
  countSwing(leg)
}

/** Out of its reach, or nearly so. */
function mustLift(engine: SpiderEngine, leg: SpiderLeg, speed: number, stance: number): boolean {
  const { velocity, landing, pushed } = engine
  const { length, nearest, farthest } = leg.def
  if (leg.miss > 0.004 * length) return true
  const { distance, azimuth } = reachFromHip(engine, leg, leg.plant)
  const aside = Math.abs(azimuth)
  // Too far out to wait: neither the time it has stood nor the other legs matter.
  if (distance < 0.8 * nearest || distance > 1.06 * farthest || aside > 1.4 * FOOT_SWING) return true

  restingPlace(engine, leg, rest)
  const dx = rest.x - leg.plant.x
  const dz = rest.z - leg.plant.z
  // How far the claw trails its resting place along the way the body moves.
  const behind = speed > 1e-4 ? (dx * velocity.x + dz * velocity.z) / speed : 0
  const strained =
    behind > 0.32 * length ||
    Math.hypot(dx, dz) > 0.42 * length ||
    distance < 0.92 * nearest ||
    distance > farthest ||
    aside > 1.15 * FOOT_SWING
  if (!strained || leg.stanceTime <= 0.4 * stance) return false
  if (landing.t < 0.8 && !mayLift(leg)) return false
  // The limit of four legs in the air holds here only while a blow pushes the body.
  return swinging.count < 4 || pushed.lengthSq() < 1e-8
}

/** A standing spider puts back a foot that is out of place. */
function stepIntoPlace(engine: SpiderEngine, leg: SpiderLeg, at: number): void {
  const { P, cfg, wantSpeed } = engine
  const { length } = leg.def
  restingPlace(engine, leg, rest)
  const off = Math.hypot(rest.x - leg.plant.x, rest.z - leg.plant.z)
  const stands = P.gaitW > 0.5
  if (off <= (stands ? 0.075 : 0.05) * length || leg.stanceTime <= 0.12) return
  // Leaves the feet alone when it is about to walk, is dying, or draws them in on purpose.
  if (wantSpeed >= 0.02 * cfg.maxSpeed || P.dead >= 0.02 || P.drawIn >= 0.02) return
  if (P.raise[at] + P.hold[at] >= 0.05 || !mayLift(leg)) return
  const lift = (stands ? 0.06 : 0.036) * length
  startSwing(engine, leg, 'step', (0.12 + (0.5 * off) / length) * cfg.pace, lift)
  countSwing(leg)
}

export function startSwing(
  engine: SpiderEngine,
  leg: SpiderLeg,
  mode: SpiderLeg['mode'],
  duration: number,
  lift: number,
): void {
  leg.from.copy(leg.plant)
  leg.land.copy(leg.plant)
  leg.aim.copy(leg.plant)
  leg.state = 'swing'
  leg.mode = mode
  leg.progress = 0
  // The floor also keeps `swing` from dividing by 0.
  leg.duration = Math.max(0.05, duration)
  leg.lift = lift
  leg.swingStarts = true
  // A twitch brings its own goal; `swing` picks one for gait and step in its first frame.
  leg.aimed = mode === 'twitch'
  clearGround(engine, leg)
}

/** How much higher the foot must go where the ground rises above its way. */
function clearGround({ terrainH }: SpiderEngine, leg: SpiderLeg): void {
  const { from, land, def } = leg
  leg.clearance = 0
  for (let quarter = 1; quarter < 4; quarter++) {
    const t = quarter / 4
    const ground = terrainH(lerp(from.x, land.x, t), lerp(from.z, land.z, t)) + def.clawHeight
    // Both ends include the claw's height, so level ground gives 0 and a bump of 2 mm on the way
    // gives 0.002.
    leg.clearance = Math.max(leg.clearance, ground - lerp(from.y, land.y, t))
  }
}

function swing(engine: SpiderEngine, leg: SpiderLeg, speed: number, dt: number): void {
  const { gait, yawRate, moving, P, cfg, emit } = engine
  leg.progress += dt / leg.duration
  const left = Math.max(0, (1 - leg.progress) * leg.duration)
  if (leg.mode === 'gait' || leg.mode === 'step') {
    if (!leg.aimed) {
      // Half of the next stance lies in front of where the foot rests.
      const stance = moving ? gait.D / gait.f : 0
      // At 0.2 m/s with a stance of 0.12 s the foot lands 12 mm ahead, so the body passes over it
      // midway through the stance.
      const lead = Math.min(speed * stance * 0.5, 0.3 * leg.def.length)
      restingPlace(engine, leg, leg.aim, left, lead, yawRate * stance * 0.5)
      leg.aimed = true
    }
  }
  if (leg.mode !== 'land') {
    // The aim stays fixed, but the landing place is worked out anew each frame, since the reach
    // moves with the body.
    leg.land.copy(leg.aim)
    keepInReach(engine, leg, leg.land, left)
    clearGround(engine, leg)
  }
  if (leg.progress < 1) return
  leg.state = 'stance'
  leg.plant.copy(leg.land)
  leg.stanceTime = 0
  leg.stepped = false
  if (leg.mode !== 'gait' || P.gaitW <= 0.5) return
  const strength = clamp(0.15 + (0.5 * engine.speed) / cfg.maxSpeed, 0, 1)
  // A copy, because `plant` is overwritten at the next landing.
  emit('footstep', { foot: leg.def.key, position: leg.plant.clone(), speed: engine.speed, strength })
}

/** A standing leg shifts its foot a little. */
export function twitchLeg(engine: SpiderEngine, at: number): void {
  const leg = engine.legs[at]
  const { P, cfg, moving, terrainH } = engine
  if (leg.state !== 'stance' || moving || P.gaitW < 0.5) return
  startSwing(engine, leg, 'twitch', 0.22 * cfg.pace, 0.05 * leg.def.length)
  leg.land.lerp(restingPlace(engine, leg, rest), 0.5)
  leg.land.y = terrainH(leg.land.x, leg.land.z) + leg.def.clawHeight
  // `swing` resets `land` from `aim` each frame; without this the foot would return to where it
  // stood.
  leg.aim.copy(leg.land)
  clearGround(engine, leg)
}
