/*
 * Runs the stride of a bird's two legs: when a foot lifts, where it comes down and where it is in
 * between. `stepLegs` reads the speed, yaw rate and standing state that steering has left on the
 * engine, and switches each leg between 'stance' and 'swing'. A standing foot keeps its world
 * position in `plant`, while a swinging one keeps its ends in the body's frame, so that its path
 * travels with the bird; `groundFoot` turns either into a position for the frame. A standing bird
 * gets its pivot here, and steering then turns the body by it.
 */
import type { Vector3 } from 'three'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { angleDelta, fract } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import { bodyToWorld, forward, worldToBody } from '../surroundings.ts'
import { gaitAt } from './gait.ts'
import type { BirdLegDef } from './leg-defs.ts'
import type { BirdEngine, BirdLeg } from './state.ts'

/** Where a foot rests `later` seconds from now, moved `ahead`. */
export function neutralContact(
  engine: BirdEngine,
  { side, cx, cz }: BirdLegDef,
  ahead: number,
  later: number,
  out: Vector3,
): Vector3 {
  const { heading, yawRate, speed, pivot, pos, terrainH } = engine
  const turned = pivot && pivot.h0 + pivot.dh
  // The way along an arc points along its middle heading: at 1 radian per second and 0.4 seconds
  // it leads 0.2 radians aside, while the body has turned 0.4. In a pivot the final heading counts
  // at once.
  const centre = forward(turned ?? heading + yawRate * later * 0.5, tmpVec()).multiplyScalar(speed * later)
  bodyToWorld(cx * side, 0, cz + ahead, turned ?? heading + yawRate * later, centre.add(pos), out)
  out.y = terrainH(out.x, out.z)
  return out
}

/** Advances the stride, and lifts and sets down the feet. */
export function stepLegs(engine: BirdEngine, dt: number): void {
  const { cfg, legs, P, gait, mode } = engine
  const v = engine.speed / cfg.sq
  const still = engine.standTurn || engine.pivot !== null
  // Turning counts as pace, so that a bird that turns with hardly any speed still steps. Single
  // steps do this when it stands.
  const pace = still ? v : Math.max(v, 0.12 * Math.abs(engine.yawRate))
  // `gait` was taken from the engine before this call, so `gaitAt` has to update that object in
  // place.
  gaitAt(engine, pace)
  // About half the time that a foot stands: `D` 0.65 at 2 strides per second gives 0.16 seconds. A
  // foot is set down turned by that much yaw, so the body turns past it evenly.
  engine.yawAhead = engine.pivot ? 0 : clamp((0.5 * gait.D) / Math.max(gait.f, 0.5), 0.05, 0.25)
  const stepping = pace > 0.04 && mode === 'ground'
  if (stepping) engine.phase = fract(engine.phase + gait.f * dt)
  const { stats } = engine.state
  stats.gait = stepping ? gait.name : 'stand'
  stats.freq = stepping ? gait.f : 0
  stats.duty = gait.D

  const slidesDead = P.legFree >= 0.995 && mode === 'ground' && engine.speed > 0.01 * cfg.sq
  if (slidesDead && engine.actionsLayer.dead()) {
    for (const leg of legs) plantUnder(engine, leg, leg.mtpReal)
  }
  if (still && mode === 'ground') startPivot(engine)
  for (const leg of legs) {
    const phase = fract(engine.phase - gait.off[leg.def.idx])
    // Only a drop of more than half a cycle is a new stride, which allows one more lift; small
    // steps back, as when the offsets change, are not.
    if (phase < leg.prevPhase - 0.5) leg.windowUsed = false
    if (mode !== 'ground') {
      leg.state = 'stance'
      leg.u = 0.3
    } else if (leg.state === 'swing') swing(engine, leg, v, dt)
    else stand(engine, leg, phase, stepping, dt)
    leg.prevPhase = phase
  }
}

/** The foot stands on the ground under a point. */
export function plantUnder({ terrainH }: BirdEngine, leg: BirdLeg, { x, z }: Vector3): void {
  leg.plant.set(x, terrainH(x, z), z)
  leg.state = 'stance'
  leg.stanceTime = 0
}

const anySwings = ({ legs }: BirdEngine) => legs[0].state === 'swing' || legs[1].state === 'swing'

/** A standing bird turns by single steps, the foot on the inner side first. */
function startPivot(engine: BirdEngine): void {
  const { cfg, legs, P, heading } = engine
  if (engine.pivot || !engine.standTurn || anySwings(engine) || P.legGait <= 0.5 || engine.input.follow)
    return
  const toGo = angleDelta(heading, engine.wantHeading)
  if (Math.abs(toGo) <= 0.1 || Math.abs(engine.yawRate) >= 0.3) return
  // Both feet must have stood for a moment, so that pivots don't run into each other.
  if (Math.min(legs[0].stanceTime, legs[1].stanceTime) <= 0.05 * cfg.sq) return
  const [inner, outer] = toGo > 0 ? legs : [legs[1], legs[0]]
  const askew = ({ yaw }: BirdLeg) => Math.abs(angleDelta(yaw, heading))
  // The outer foot goes first only if it is twisted by 0.15 radians more than the inner one.
  const foot = askew(outer) > askew(inner) + 0.15 ? outer : inner
  const dur = 0.22 * Math.sqrt(cfg.legLen / 0.22)
  // A larger turn takes several pivots: 2 radians become 0.8, 0.8 and 0.4.
  engine.pivot = { h0: heading, dh: clamp(toGo, -0.8, 0.8), t: 0, dur }
  startSwing(engine, foot, dur, true)
}

function startSwing(engine: BirdEngine, leg: BirdLeg, duration: number, idle: boolean): void {
  const { cfg, gait, heading, pos } = engine
  worldToBody(leg.plant, heading, pos, leg.liftLocal)
  leg.state = 'swing'
  leg.mode = idle ? 'idle' : 'gait'
  leg.swingT = leg.w = 0
  leg.swingDur = Math.max(0.07, duration)
  leg.liftH = idle ? 0.018 * cfg.s + 0.25 * cfg.footLen : gait.lift
  leg.liftYaw = leg.yaw
  // Until `swing` has run, the foot would land where it was lifted.
  leg.landLocal.copy(leg.liftLocal)
  leg.land.copy(leg.plant)
}

function stand(engine: BirdEngine, leg: BirdLeg, phase: number, stepping: boolean, dt: number): void {
  const { cfg, gait, P, heading, pos } = engine
  const { def, plant } = leg
  const { D, f } = gait
  leg.stanceTime += dt
  if (stepping) leg.u = clamp(phase / D, 0, 1)
  if (P.legGait <= 0.5) return
  if (stepping) {
    const behind = def.cz - worldToBody(plant, heading, pos, tmpVec()).z
    // Lifts the foot early when the body has left it too far behind.
    const overstretched = behind > 0.62 * cfg.legLen && phase > 0.3 * D
    const due = phase >= D && leg.stanceTime > (0.3 * D) / f
    if (leg.windowUsed || !(due || overstretched)) return
    leg.windowUsed = true
    // Lasts for the rest of the stride, but at least 45% of a regular swing: with `D` 0.65 and `f`
    // 2, a lift at phase 0.65 takes 0.175 seconds, and one at 0.9 takes 0.079 instead of 0.05.
    startSwing(engine, leg, Math.max((1 - phase) / f, (0.45 * (1 - D)) / f), false)
    return
  }
  leg.u += clamp(0.3 - leg.u, -6 * dt, 6 * dt)
  if (P.restep <= 0.5 || leg.stanceTime <= 0.22 || anySwings(engine)) return
  const away = plant.distanceTo(neutralContact(engine, def, 0, 0, tmpVec()))
  const askew = 0.25 * cfg.legLen * Math.abs(angleDelta(leg.yaw, heading))
  // A twist counts as distance: 0.52 radians alone are enough for a corrective step.
  if (away + askew > 0.13 * cfg.legLen) startSwing(engine, leg, 0.2 * cfg.sq, true)
}

function swing(engine: BirdEngine, leg: BirdLeg, v: number, dt: number): void {
  const { cfg, gait, P, speed } = engine
  const { def } = leg
  leg.swingT += dt / leg.swingDur
  leg.w = clamp(leg.swingT, 0, 1)
  // Half the way that the body covers while the foot stands, so that the foot ends as far behind
  // as it began ahead.
  const ahead = Math.min((speed * gait.D * 0.5) / Math.max(gait.f, 0.001), 0.45 * cfg.legLen)
  // Aimed anew in each frame with the time that is left, so changes of speed and heading are still
  // met.
  neutralContact(engine, def, ahead, (1 - leg.w) * leg.swingDur, leg.land)
  leg.landLocal.set(def.cx * def.side, 0, def.cz + ahead)
  if (leg.swingT < 1) return
  plantUnder(engine, leg, leg.land)
  engine.terrainN(leg.plant.x, leg.plant.z, leg.plantN)
  leg.windowUsed = false
  leg.yaw = engine.heading + engine.yawRate * engine.yawAhead
  leg.u = 0
  if (P.legGait <= 0.3) return
  const strength = clamp(0.3 + v / 3, 0, 1) * (leg.mode === 'idle' ? 0.5 : 1)
  engine.emit('footstep', { foot: def.S, position: leg.plant.clone(), speed, strength })
}

/** Where the foot is on or over the ground in this frame. */
export function groundFoot({ heading, pos, terrainH }: BirdEngine, leg: BirdLeg, out: Vector3): Vector3 {
  if (leg.state === 'stance') return out.copy(leg.plant)
  const { liftLocal, landLocal, w } = leg
  // The foot reaches its spot at `w` 0.97, just before it is set down.
  const along = smoothstep(0, 1, 1.05 * w - 0.02)
  const x = lerp(liftLocal.x, landLocal.x, along)
  bodyToWorld(x, 0, lerp(liftLocal.z, landLocal.z, along), heading, pos, out)
  const ground = terrainH(out.x, out.z)
  // Zero at both ends and highest at about `w` 0.46. `w` has to stay within 0 to 1, as a negative
  // sine to a broken power is NaN.
  const arc = Math.sin(Math.PI * w ** 0.9) ** 1.2
  const base = lerp(liftLocal.y, ground, smoothstep(0, 0.6, w))
  // Keeps the foot over ground that rises beneath its path.
  out.y = Math.max(base + leg.liftH * arc, ground + 0.002 * arc)
  return out
}
