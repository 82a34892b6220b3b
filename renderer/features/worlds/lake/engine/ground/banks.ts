import { lerp } from '#shared/numbers.ts'
import { inCornerRect, type Point } from '#shared/world/geometry.ts'
import { FISHING_SPOTS, type FishingSpot } from '#shared/world/lake/spots.ts'
import { signedDistance } from '../../terrain/measures.ts'
import { valleyAt, type ValleySample, waterLevel } from '../../terrain/index.ts'

/** Where the stream reaches its waterfall it has cut through the rim of the cliff. */
const SPILLWAY = { x0: 1004, x1: 1036, y0: 660, y1: 696, h: 2.3 }

/** Waters that the points of a grid may miss lie on the ground, instead of in it. */
export const isNarrow = ({ depth }: FishingSpot, cell: number): boolean => depth.ramp <= cell

/**
 * The ground for a grid whose cells are that wide. Banks are steps: drawn between two points of a grid, they would
 * put the water's edge anywhere between them. So close to the shore they rise evenly, and meet the water on its outline.
 */
export function groundAt(point: Point, cell: number): ValleySample {
  const sample = valleyAt(point)
  if (inCornerRect(point, SPILLWAY)) return { ...sample, h: Math.min(sample.h, SPILLWAY.h) }
  if (sample.ice) return sample
  const reach = 1.2 * cell
  let nearest = reach
  let level = 0
  let isFlat = false
  for (const spot of FISHING_SPOTS) {
    if (!inCornerRect(point, spot.box, reach)) continue
    for (const poly of spot.polys) {
      const away = signedDistance(point, poly)
      if (away >= nearest) continue
      nearest = away
      level = waterLevel(spot, point)
      isFlat = isNarrow(spot, cell)
    }
  }
  if (Math.abs(nearest) >= reach) return sample
  if (isFlat) return { ...sample, under: null, h: level - 0.08 }
  const bank = nearest < 0 ? level - 0.25 : sample.h
  // The lake's bed would otherwise show on its banks.
  return { ...sample, under: null, h: lerp(level, bank, Math.abs(nearest) / reach) }
}
