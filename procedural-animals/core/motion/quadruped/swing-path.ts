/*
 * Computes where a leg's foot is at this moment. A leg in stance returns its stored plant;
 * otherwise the swing share `w` carries the foot from `liftLocal` to `landLocal` in the body's
 * frame. That point is turned into world space first, because the height needs the terrain beneath
 * it.
 */
import type { Vector3 } from 'three'
import { clamp, lerp, smoothMin, smoothstep } from '../../scalar.ts'
import { hermite } from '../easing.ts'
import { bodyToWorld } from '../surroundings.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'

/** Where the foot is: planted, or on its way through the air, carried with the body. */
export function contactPoint(engine: QuadrupedEngine, leg: QuadLeg, out: Vector3): Vector3 {
  if (leg.state === 'stance') return out.copy(leg.plant)
  const { cfg, gait, pos, heading, fr } = engine
  const { def, w, liftLocal: from, landLocal: to } = leg
  const { front, foot } = def
  const gaitStep = leg.mode === 'gait'
  const gallop = gaitStep ? gait.gallop : 0

  const progress = smoothstep(0, 1, 1.05 * w - 0.02)
  let ahead = lerp(from.z, to.z, progress)
  if (foot.retract && gaitStep) {
    const way = Math.min(engine.speed * leg.swingDur, 1.5 * Math.abs(to.z - from.z) + 0.02 * cfg.k)
    const slope = -foot.retract * way
    // The same negative slope at both ends makes the foot drift back before reaching forward, and
    // move back again as it lands.
    ahead = hermite(from.z, slope, to.z, slope, w)
  }
  if (front) ahead -= 0.12 * cfg.k * gallop * Math.sin(Math.PI * clamp(w / 0.55, 0, 1)) * (1 - w)
  if (foot.swingBack && gaitStep) ahead -= foot.swingBack * cfg.s * Math.sin(Math.PI * w)
  bodyToWorld(lerp(from.x, to.x, progress), 0, ahead, heading, pos, out)

  const ground = engine.terrainH(out.x, out.z)
  // The foot is highest early in its swing.
  const early = 1 - (1 - w) ** (1 / (front ? lerp(0.8, 0.55, gallop) : 0.85))
  const lift = Math.max(0, Math.sin(Math.PI * early)) ** 1.1
  const base = lerp(from.y, ground, smoothstep(0, 0.6, w))
  const height = base + leg.liftH * lift + (engine.air.active ? engine.lift : 0)
  const ceiling = front ? fr.shC.y - 0.62 * def.len : fr.hipC.y - 0.55 * def.len
  // The ground limit comes last so that it wins over the ceiling under shoulder or hip. Its extra
  // clearance fades with `lift` towards touchdown.
  out.y = Math.max(smoothMin(height, ceiling, 0.05 * cfg.k), ground + 0.004 * lift)
  return out
}
