import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { approach, fract } from '../easing.ts'
import { bodyToWorld, worldToBody } from '../surroundings.ts'
import { tmpVec } from '../scratch.ts'
import { footOffset, neutralContact } from './foot-place.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

/** The body frame is sound from here on. */
const POSED = 3

/** Decides for each leg whether its foot stands or swings, and where it lands. */
export function stepLegs(engine: QuadrupedEngine, dt: number, moving: boolean): void {
  const { legs, air, follow } = engine
  const startsLate = follow.started && moving && engine.P.legGait > 0.5
  follow.started = false
  let swinging = 0
  for (const leg of legs) {
    if (startsLate && leg.state === 'stance' && legPhase(engine, leg) >= engine.gait.DL[leg.def.idx]) {
      liftInRhythm(engine, leg)
    }
    if (leg.state === 'swing') swinging++
  }
  for (const leg of legs) {
    const phase = legPhase(engine, leg)
    if (phase < leg.prevPhase - 0.5) leg.windowUsed = false
    if (air.active) flyLeg(engine, leg, dt, moving)
    else if (leg.state === 'stance') {
      if (standLeg(engine, leg, dt, moving, swinging)) swinging++
    } else swingLeg(engine, leg, dt, moving)
    leg.prevPhase = phase
  }
}

/** A leg's own phase: it stands from 0 until its duty, then swings. */
export const legPhase = ({ phase, gait }: QuadrupedEngine, { def }: QuadLeg): number =>
  fract(phase - gait.off[def.idx])

/** In the air the feet keep cycling and never plant. */
function flyLeg(engine: QuadrupedEngine, leg: QuadLeg, dt: number, moving: boolean): void {
  const { gait, cfg, air } = engine
  const { def, idleOff, landLocal } = leg
  const duration = Math.max(0.2, 0.6 * air.T)
  if (leg.state === 'stance') {
    leg.windowUsed = true
    startSwing(engine, leg, duration)
  }
  leg.swingT += dt / leg.swingDur
  leg.w = clamp(leg.swingT, 0, 1)
  const pace = engine.speed / cfg.sq
  const sweep = engine.speed * (gait.D / Math.max(gait.f, 0.001)) * 0.5
  const lead = moving
    ? Math.min(sweep + (def.gz - def.cz) * smoothstep(0.05, 0.6, pace), def.leadMax) + gait.lead
    : 0
  const share = 1 - Math.exp(-5 * dt)
  landLocal.x += (def.cx * def.s + idleOff.x - landLocal.x) * share
  landLocal.z += (def.cz + lead + idleOff.z - landLocal.z) * share
  landLocal.y = 0
  const ahead = landLocal.z - def.cz - idleOff.z
  neutralContact(engine, def, ahead, (1 - leg.w) * leg.swingDur, leg.land, leg)
  if (leg.swingT < 1) return
  leg.plant.copy(leg.land)
  leg.plantN.set(0, 1, 0)
  leg.betaLast = 0
  startSwing(engine, leg, duration)
}

/** Returns whether a standing animal has begun to put this foot right. */
function standLeg(
  engine: QuadrupedEngine,
  leg: QuadLeg,
  dt: number,
  moving: boolean,
  swinging: number,
): boolean {
  const { gait, cfg, P } = engine
  const duty = gait.DL[leg.def.idx]
  const phase = legPhase(engine, leg)
  leg.stanceTime += dt
  const sinceTouchDown = phase <= (1 + duty) / 2 ? phase : phase - 1
  const left = Math.max((duty - sinceTouchDown) / gait.f, (0.3 * duty) / gait.f - leg.stanceTime)
  if (leg.stanceTime <= dt) leg.uPace = gait.f / duty
  if (!moving) {
    // Its stance doesn't pass, or a foot that stopped late in it would keep its heel raised.
    if (P.legGait <= 0.5) return false
    leg.u += (0.3 - leg.u) * (1 - Math.exp(-6 * dt))
    if (swinging || leg.stanceTime <= 0.25 || !isMisplaced(engine, leg)) return false
    startSwing(engine, leg, 0.32 * cfg.sk, true)
    return true
  }

  const progress = left > dt ? (dt / left) * (1 - leg.u) : 1
  leg.u = Math.min(1, leg.u + Math.min(progress, 2 * dt * leg.uPace))
  scuff(engine, leg, dt)
  const mustLift = isLeftBehind(engine, leg, duty)
  if (P.legGait > 0.5) {
    leg.mode = 'gait'
    const due = sinceTouchDown >= duty && leg.stanceTime > (0.3 * duty) / gait.f
    if (!leg.windowUsed && (due || mustLift)) liftInRhythm(engine, leg)
  } else if (mustLift && P.holdFeet < 0.5) {
    leg.windowUsed = true
    startSwing(engine, leg, (0.4 * (1 - duty)) / gait.f)
  }
  return false
}

/** Lifts for the rest of the leg's cycle. */
function liftInRhythm(engine: QuadrupedEngine, leg: QuadLeg): void {
  const { gait } = engine
  const left = (1 - legPhase(engine, leg)) / gait.f
  const shortest = (0.4 * (1 - gait.DL[leg.def.idx])) / gait.f
  leg.windowUsed = true
  startSwing(engine, leg, Math.max(left, shortest))
  leg.track = left >= shortest
}

/** Whether a resting foot stands too far from its place, or points aside. */
function isMisplaced(engine: QuadrupedEngine, leg: QuadLeg): boolean {
  const { plant, plantFwd, fwdInit, def } = leg
  const place = neutralContact(engine, def, 0, 0, tmpVec(), leg)
  if (Math.hypot(place.x - plant.x, place.z - plant.z) > 0.085 * engine.cfg.k) return true
  const { heading } = engine
  return fwdInit && plantFwd.x * Math.sin(heading) + plantFwd.z * Math.cos(heading) < 0.82
}

/** At speed the standing feet of some species slide. */
function scuff(engine: QuadrupedEngine, { plant }: QuadLeg, dt: number): void {
  const [from, to, share] = engine.cfg.stance.scuff
  const slide = share && share * smoothstep(from, to, engine.speed / engine.cfg.sq)
  if (slide <= 0) return
  bodyToWorld(0, 0, engine.speed * slide * dt, engine.heading, plant, plant)
  plant.y = engine.terrainH(plant.x, plant.z)
}

/** Whether the body has carried the leg so far that its foot must lift, in turn or not. */
function isLeftBehind(engine: QuadrupedEngine, leg: QuadLeg, duty: number): boolean {
  const { gait, cfg, frameDt, heading, pos, yawRate } = engine
  const { def } = leg
  const settling = Math.min((0.25 * duty) / gait.f, 1.5 * frameDt)
  if (leg.stanceTime <= Math.max(settling, 0.99 * frameDt)) return false
  const { z } = worldToBody(leg.plant, heading, pos, tmpVec())
  const behind = z < def.gz
  if (def.gz - z > def.behindMax) return true
  if (behind && engine.frame >= POSED && z - def.cz < leg.reachBL) return true
  const soon = leg.overreach + Math.max(0, leg.ovRate) * Math.max(frameDt, cfg.sk / 60)
  if (soon > 1 && (behind || Math.abs(yawRate) > 0.5)) return true
  return behind && stretchNow(engine, leg) > 1.02
}

/** How far the leg of the last solve is stretched, now that the body has moved on. */
function stretchNow(engine: QuadrupedEngine, { ikJ, ikT1, ikT2, ikM1, ikM2 }: QuadLeg): number {
  if (!ikM1) return 0
  const { fr, pos, heading, poseHeading } = engine
  const root = bodyToWorld(ikJ.x - fr.pos.x, 0, ikJ.z - fr.pos.z, heading - poseHeading, pos, tmpVec())
  root.y = ikJ.y
  const stretch = ikT1.distanceTo(root) / ikM1
  return ikM2 > 0 ? Math.max(stretch, ikT2.distanceTo(root) / ikM2) : stretch
}

function swingLeg(engine: QuadrupedEngine, leg: QuadLeg, dt: number, moving: boolean): void {
  const { gait, cfg } = engine
  const { def } = leg
  if (leg.track && moving && leg.mode === 'gait') keepPace(engine, leg, dt)
  else leg.swingT += dt / leg.swingDur
  leg.w = clamp(leg.swingT, 0, 1)

  // It lands half a stance's way ahead, to pass under the girdle in the middle of it.
  const pace = engine.speed / cfg.sq
  const duty = gait.DL[def.idx]
  const hoofGallop = def.foot.type === 'unguligrade' ? gait.gallop * cfg.stride.gallop : 0
  const stance = lerp(duty, Math.max(duty, gait.D), hoofGallop) / Math.max(gait.f, 0.001)
  const underGirdle = (def.gz - def.cz) * smoothstep(0.05, 0.6, pace)
  let ahead =
    Math.min(engine.speed * stance * 0.5 + underGirdle, def.leadMax * lerp(1, 1.5, hoofGallop)) +
    gait.lead * smoothstep(0, 0.3, pace)
  if (engine.frame >= POSED) {
    ahead = Math.min(ahead, Math.max(0, leg.reachF * (def.front ? 1 + 0.3 * hoofGallop : 1)))
  }
  neutralContact(engine, def, ahead, (1 - leg.w) * leg.swingDur, leg.land, leg)
  leg.landLocal.set(footOffset.x, 0, footOffset.z)
  if (leg.swingT < 1) return

  plantFoot(engine, leg, 0)
  if (engine.P.legGait > 0.3) {
    const strength = clamp(0.25 + pace / 12, 0, 1)
    footstep(engine, leg, leg.mode === 'idle' ? strength / 2 : strength)
  }
}

/** Paces a swing so that it ends with the leg's time in the cycle. */
function keepPace(engine: QuadrupedEngine, leg: QuadLeg, dt: number): void {
  const { gait } = engine
  const phase = legPhase(engine, leg)
  if (phase < leg.prevPhase - 0.5) leg.overdue = true
  const left = leg.overdue ? -phase : 1 - phase
  const fastest = 1.6 / leg.swingNom
  const wanted = left > 0 ? Math.min((1 - leg.w) / Math.max(left / gait.f, 0.0001), fastest) : fastest
  leg.wPace = approach(leg.wPace, wanted, dt, 0.04)
  leg.swingT = Math.min(1, leg.w + leg.wPace * dt)
  leg.swingDur = 1 / Math.max(leg.wPace, 0.001)
}

/** Sets the foot down at `land`, with this share of its stance already passed. */
export function plantFoot(engine: QuadrupedEngine, leg: QuadLeg, passed: number): void {
  leg.state = 'stance'
  leg.fwdInit = false
  leg.windowUsed = false
  leg.plant.copy(leg.land)
  engine.terrainN(leg.plant.x, leg.plant.z, leg.plantN)
  leg.stanceTime = 0
  leg.u = passed
}

export const footstep = ({ emit, speed }: QuadrupedEngine, { def, plant }: QuadLeg, strength: number) =>
  emit('footstep', { foot: def.key, position: plant.clone(), speed, strength })

export function startSwing(engine: QuadrupedEngine, leg: QuadLeg, duration: number, idle = false): void {
  const { heading, pos, gait, cfg } = engine
  const { def, plant } = leg
  worldToBody(plant, heading, pos, leg.liftLocal)
  leg.liftN.copy(leg.plantN)
  leg.protStart = leg.state === 'stance' ? lerp(0.18, -0.25, leg.u) : -0.25
  leg.state = 'swing'
  leg.mode = idle ? 'idle' : 'gait'
  leg.track = leg.overdue = false
  leg.swingT = leg.w = 0
  leg.swingDur = leg.swingNom = Math.max(0.06, duration)
  leg.wPace = 1 / leg.swingDur
  leg.betaStart = leg.betaGaitLast ?? leg.betaLast
  leg.kStart = def.front ? (leg.kGait ?? leg.ft.k) : 0
  leg.toeS.reset(0)
  leg.sinkS.reset(0)
  leg.betaAdd = leg.sinkLift = 0
  leg.liftH = idle ? 0.05 * cfg.k : def.front ? gait.liftF : gait.liftH
  leg.land.copy(plant)
  leg.landLocal.copy(leg.liftLocal)
}
