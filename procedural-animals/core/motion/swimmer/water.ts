import { DEG, TAU } from '../../scalar.ts'
import type { NearWater, SwimmerEngine } from './state.ts'

/** Over dry ground the last known surface stands. */
export function surfaceAt(engine: SwimmerEngine, x: number, z: number): number {
  if (!engine.water) return Infinity
  engine.surfaceY = engine.water(x, z) ?? engine.surfaceY
  return engine.surfaceY
}

/** Below 0 where the ground rises above the surface. */
export function waterDepth({ water, ground }: SwimmerEngine, x: number, z: number): number {
  if (!water) return Infinity
  const surface = water(x, z)
  return surface === null ? 0 : surface - ground(x, z)
}

export const bodyHeight = ({ below, above }: SwimmerEngine): number => below + above

/** The shallowest water that it swims into. */
export const swimDepth = (engine: SwimmerEngine): number => 0.8 * bodyHeight(engine) + engine.cfg.clearance

export interface DepthRange {
  low: number
  high: number
}

/** Between which heights the body's centre may be. */
export function depthRange(engine: SwimmerEngine, x: number, z: number, out: DepthRange): DepthRange {
  const { below, above } = engine
  const { clearance } = engine.cfg
  const bottom = engine.ground(x, z) + below
  const surface = surfaceAt(engine, x, z)
  out.low = bottom + clearance
  out.high = surface - above - 0.8 * clearance
  if (out.high < out.low) {
    out.low = out.high = Math.max(bottom + 0.2 * clearance, Math.min(out.low, surface - above))
  }
  return out
}

export const depthAhead = (engine: SwimmerEngine, heading: number, distance: number): number =>
  waterDepth(engine, engine.pos.x + Math.sin(heading) * distance, engine.pos.z + Math.cos(heading) * distance)

/** The nearest heading in which there is enough water at a distance. */
export function wetHeading(
  engine: SwimmerEngine,
  heading: number,
  distance: number,
  depth: number,
): number | null {
  if (depthAhead(engine, heading, distance) >= depth) return heading
  for (let turn = 15; turn <= 180; turn += 15) {
    for (const aside of [heading + turn * DEG, heading - turn * DEG]) {
      if (depthAhead(engine, aside, distance) >= depth) return aside
    }
  }
  return null
}

const BEARINGS = 16

/** The way to the nearest place with enough water; the deepest of those that are equally near. */
export function nearestWater(engine: SwimmerEngine, depth: number, farthest: number): NearWater | null {
  for (let distance = 0.25 * engine.cfg.length; distance <= farthest; distance *= 1.3) {
    let deepest = -Infinity
    let heading = 0
    for (let i = 0; i < BEARINGS; i++) {
      const bearing = (i / BEARINGS) * TAU
      const found = depthAhead(engine, bearing, distance)
      if (found < depth || found <= deepest) continue
      deepest = found
      heading = bearing
    }
    if (deepest >= depth) return { heading, distance }
  }
  return null
}
