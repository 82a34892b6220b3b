/*
 * Scatters spots over the skin from a seeded generator, then writes the nearest one into the
 * coat's pattern arrays, vertex by vertex. The radius functions decide where spots may sit and how
 * large they are. Places are looked up by vertex number, so they must be in vertex order.
 */
import { nearestSpot, placeSpots } from '../../core/coat-kit.ts'
import { mulberry32 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { CoatArrays } from '../../kit/paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import { towardHead } from './regions.ts'
import type { LionParams } from './variation.ts'

/** Cubs are spotted all over; some lions keep faint spots on their legs. */
export function paintSpots(
  { pos, nrm, nV, params }: CoatContext<LionParams>,
  places: readonly Place[],
  arrays: CoatArrays,
  { cubSpot }: Palette,
): void {
  const { juv, legSpots, coatSeed } = params
  if (legSpots <= 0) return
  const distance = towardHead(params)
  /** Body and head overlap at the neck: a spot belongs to the mesh that shows there. */
  const showsItself = ({ region, point }: Place) =>
    region === 'head' ? distance(...point) >= 0 : region === 'body' && distance(...point) <= 0
  const spots = placeSpots({
    pos,
    nrm,
    nV,
    R: mulberry32(2203 + coatSeed),
    cell: 0.08,
    spacing: 1.5,
    gap: 0.006,
    // Regions other than head and body never pass, so no spot starts there.
    skip: (vertex) => !showsItself(places[vertex]),
    radius: (vertex) => (juv ? cubSpotRadius(places[vertex]) : legSpotRadius(places[vertex])),
    extra: (vertex, random) => ({
      c: places[vertex].comb,
      el: 1 + 0.3 * random(),
      strength: legSpots * lerp(0.45, 0.75, random()) * (1 - 0.4 * places[vertex].underside),
    }),
  })
  places.forEach(({ point, normal, noise }, vertex) => {
    const [toEdge, spot] = nearestSpot(spots, point, normal, 1 + 0.5 * noise.fine)
    // A vertex outside its nearest spot keeps what the arrays already hold.
    if (!spot || toEdge >= 1) return
    arrays.pattern[vertex] = toEdge
    // Four numbers per vertex: the colour, then the spot's strength.
    arrays.patternColor.set([...cubSpot, spot.strength], 4 * vertex)
  })
}

function cubSpotRadius({ zone, leg, onFace: [x, y, z] }: Place): number {
  if (zone === 'trunk' || zone === 'neck') return lerp(0.019, 0.015, leg)
  // These are steps of the face's grid, not metres: head spots stay above and behind its centre.
  if (zone === 'head') return y > 0.2 && z < -0.2 && Math.abs(x) < 1 ? 0.009 : 0
  return 0
}

/**
 * Halfway up both ramps, at leg 0.7 and height 0.2, the radius is 0.016 × 0.5 × 0.5 = 0.004.
 */
const legSpotRadius = ({ leg, foot, point: [, y] }: Place): number =>
  foot ? 0 : 0.016 * smoothstep(0.5, 0.9, leg) * smoothstep(0.1, 0.3, y)
