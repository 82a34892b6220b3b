/*
 * Turns the vertices of a deer into the arrays that its coat is drawn from. For each vertex it
 * finds the place, measures the distance to the white, and hands both to the painter of that zone,
 * which may still change the distance. What comes back decides between white, fawn spot and plain
 * coat before it is written. Fur lengths are smoothed last, once all vertices have theirs.
 */
import { MATERIAL, nearestSpot, placeSpots, smoothVertexValues, type SpotSet } from '../../core/coat-kit.ts'
import { mulberry32, valueNoise3 } from '../../core/noise.ts'
import type { Quality } from '../../core/quality.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { coatArrays, mottled, writePaint } from '../../kit/paint.ts'
import { antlerPainter, bodyPainter, earPainter, tailPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import type { Painter } from './coat-paint.ts'
import { placeFinder, type Place, type Zone } from './coat-places.ts'
import { whiteFinder } from './coat-white.ts'
import { palette } from './palette.ts'
import { hindShift } from './skeleton.ts'
import { isFawn, type DeerParams } from './variation.ts'

/** Metres from a pattern's edge beyond which nothing changes. */
const OUTSIDE = 0.02

export function coat(context: CoatContext<DeerParams>): CoatResult {
  const { nV, params, weights, Q } = context
  const colours = palette(params)
  // All places are found before any is painted, since `fawnSpots` looks them up by vertex number.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const whiteAt = whiteFinder(context)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours)
  const painters: Record<Zone, Painter> = {
    trunk: onBody,
    neck: onBody,
    head: onHead,
    jaw: onHead,
    ear: earPainter(context, colours),
    tail: tailPainter(colours),
    antler: antlerPainter(params, colours),
  }
  const { wider } = spotRoom(Q)
  const spots = isFawn(params) ? fawnSpots(context, places) : null

  const arrays = coatArrays(nV, colours.white)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const { zone, point, normal } = place
    const paint = painters[zone](place, whiteAt(place))
    const hairy = paint.material === MATERIAL.FUR && zone !== 'antler'
    const ofBody = hairy && (zone === 'trunk' || zone === 'neck')
    // Negative within the white. Bare skin and antlers get `OUTSIDE`, so that no pattern shows on
    // them.
    let pattern = hairy ? Math.min(OUTSIDE, paint.white) : OUTSIDE
    let patternColour = [...colours.white, 1]
    if (spots && ofBody) {
      const uneven = 1 + 0.2 * (valueNoise3(...vScale(point, 60)) - 0.5)
      const [toSpot] = nearestSpot(spots, point, normal, uneven)
      // The nearer or deeper pattern wins, so a spot within the white doesn't replace it unless it
      // lies deeper. On a mesh without shells, a vertex 4 mm outside a spot gets 0.004 − 0.011 =
      // −0.007 and still takes the spot's colour.
      if (toSpot - wider < pattern) {
        pattern = toSpot - wider
        patternColour = [...colours.spot, 0.92]
      }
    }
    // White hair is longer.
    if (ofBody && pattern < 0) paint.fur = Math.max(paint.fur, 1.3 * colours.fur)
    if (hairy) paint.colour = mottled(paint.colour, point, 7, MOTTLING)
    writePaint(arrays, vertex, paint)
    arrays.comb.set(place.comb, 3 * vertex)
    arrays.pattern[vertex] = pattern
    arrays.patternColor.set(patternColour, 4 * vertex)
    // Four numbers to a vertex, of which only the first is set; the others stay 0.
    surf[4 * vertex] = paint.gloss
  })
  // The fourth number of a tint is the material.
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  return { ...arrays, surf, stats: { spots: spots?.spots.length ?? 0 } }
}

const MOTTLING: Rgb = [0.14, 0.12, 0.1]

/** Metres from the middle of the back: two rows on each side. */
const SPOT_ROWS = [0.035, 0.075]

/** A coarse mesh without fur shows only spots as large as its cells, and blurs them unless they are far apart: metres. */
const spotRoom = ({ shells }: Quality) => (shells ? { wider: 0, gap: 0.006 } : { wider: 0.011, gap: 0.03 })

/** In rows along the back, and here and there on the flanks. */
function fawnSpots({ pos, nrm, nV, params, Q }: CoatContext<DeerParams>, places: readonly Place[]): SpotSet {
  // One generator serves both the radii and the placing, so the same seed gives the same spots.
  // One more or one fewer draw anywhere changes those that follow.
  const random = mulberry32(4243 + params.coatSeed)
  const hindEnd = hindShift(-0.52)
  const radius = (vertex: number): number => {
    const {
      zone,
      leg,
      normal,
      point: [x, y, z],
    } = places[vertex]
    // A radius of 0 means no spot here: off the trunk, on the legs, on skin that faces down, and
    // too far back, forward or low.
    if (zone !== 'trunk' || leg > 0.3 || normal[1] < 0 || z < hindEnd || z > 0.3 || y < 0.66) return 0
    const fromRow = Math.min(...SPOT_ROWS.map((row) => Math.abs(Math.abs(x) - row)))
    // At 0.05 from the middle the nearest row is 0.015 away, so 55% of such places are dropped.
    // Within 0.012 of a row none are, and nothing is drawn for the choice.
    if (fromRow > 0.012 && random() < 0.55) return 0
    return 0.006 + 0.002 * random()
  }
  return placeSpots({ pos, nrm, nV, radius, R: random, cell: 0.1, spacing: 2.6, gap: spotRoom(Q).gap })
}
