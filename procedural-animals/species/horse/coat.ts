/*
 * Turns the built mesh into its coat: colour, hair length, direction, gloss and pattern for every
 * vertex. Each vertex is first given a place, whose zone picks the painter, and the result is
 * written into shared arrays. Smoothing of hair length and blending at the neck need those arrays
 * complete, so they come after the loop. At the end the skin weights around the neck are changed
 * too, in the context itself.
 */
import { MATERIAL, nearestSpot, placeSpots, smoothVertexValues, type SpotSet } from '../../core/coat-kit.ts'
import { mulberry32, valueNoise3 } from '../../core/noise.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { coatArrays, lockNoise, mottled, writePaint } from '../../kit/paint.ts'
import { bodyPainter, dockPainter, earPainter, manePainter, tailPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import type { Painter } from './coat-paint.ts'
import { placeFinder, type Place, type Zone } from './coat-places.ts'
import { blendCoatSeam } from './coat-seam.ts'
import { whiteMarks } from './coat-white.ts'
import { shareNeckWeights, spreadThroatWeights } from './neck-weights.ts'
import { palette } from './palette.ts'
import { isFoal, type HorseParams } from './variation.ts'

const MOTTLING: Rgb = [0.14, 0.12, 0.1]

export function coat(context: CoatContext<HorseParams>): CoatResult {
  const { nV, model, params, weights } = context
  const colours = palette(params)
  // `placeFinder` runs once, and the function that it returns is called for each vertex. All
  // places are needed up front because the dapples are spread over them before painting starts.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const toWhiteOf = whiteMarks(params)
  const grey = params.coat === 'grey'
  const dapples = grey ? placeDapples(context, places) : null
  const foal = isFoal(params)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours)
  const painters: Record<Zone, Painter> = {
    trunk: onBody,
    neck: onBody,
    head: onHead,
    jaw: onHead,
    ear: earPainter(model, colours),
    mane: manePainter(params, colours),
    dock: dockPainter(colours),
    tailhair: tailPainter(params, colours),
  }

  const arrays = coatArrays(nV, colours.white)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const { point, normal, zone, leg, belly, comb } = place
    const toWhite = toWhiteOf(place)
    const paint = painters[zone](place, toWhite)
    const onTrunk = zone === 'trunk' || zone === 'neck'
    const hairy = paint.material === MATERIAL.FUR
    if (hairy) {
      paint.colour = mottled(paint.colour, point, 5, MOTTLING)
      // A foal's coat is at least 16 mm long on trunk, neck and legs. Longer hair stays as it is.
      if (foal && onTrunk) paint.fur = Math.max(paint.fur, 0.016)
    }
    if (zone === 'mane' || zone === 'tailhair') {
      // Two sizes of noise along the comb direction set the brightness, so mane and tail look
      // divided into locks.
      const fine = 0.75 + 0.5 * lockNoise(point, comb, 90, 3)
      paint.colour = vScale(paint.colour, fine * (0.82 + 0.36 * lockNoise(point, comb, 24, 1.5, 7.1)))
    }
    writePaint(arrays, vertex, paint)
    arrays.comb.set(comb, 3 * vertex)
    surf[4 * vertex] = paint.gloss

    // White doesn't show on greys.
    let [toPattern, pattern, opacity] = [hairy && !grey ? toWhite : 1, colours.white, 1]
    // Only greys have dapples, and for them white marks were switched off above, so the two never
    // compete for the one pattern slot. Dapples fade down the legs and under the belly: at a leg
    // share of 0.5 and no belly, the opacity is 0.375.
    if (dapples && onTrunk) {
      const size = 1 + 0.25 * (valueNoise3(...vScale(point, 40)) - 0.5)
      toPattern = nearestSpot(dapples, point, normal, size)[0]
      pattern = colours.dapple
      opacity = 0.75 * (1 - leg) * (1 - belly)
    }
    // Distances are cut off at 2 cm, which also turns the value of 1 for "no pattern" into a plain
    // outside.
    arrays.pattern[vertex] = Math.min(0.02, toPattern)
    arrays.patternColor.set([...pattern, opacity], 4 * vertex)
  })
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  // The order of the calls in `stats` matters: throat weights are spread before the head takes
  // over the body's weights, so it receives the spread ones. The spread of `arrays` holds the same
  // buffers, so the blending done after it still reaches the result.
  return {
    ...arrays,
    surf,
    stats: {
      dapples: dapples?.spots.length ?? 0,
      coatSeamBlended: blendCoatSeam(context, places, arrays),
      throatWeightsSpread: spreadThroatWeights(context),
      neckWeightsShared: shareNeckWeights(context),
    },
  }
}

const placeDapples = (
  { pos, nrm, nV, params }: CoatContext<HorseParams>,
  places: readonly Place[],
): SpotSet =>
  placeSpots({
    pos,
    nrm,
    nV,
    R: mulberry32(4242 + params.coatSeed),
    cell: 0.08,
    spacing: 1.25,
    gap: 0.004,
    // A radius of 0 keeps dapples off the head, the mane, the tail, the lower legs and the
    // underside.
    radius(vertex) {
      const { zone, leg, belly } = places[vertex]
      return (zone === 'trunk' || zone === 'neck') && leg < 0.6 && belly < 0.7 ? 0.028 : 0
    },
  })
