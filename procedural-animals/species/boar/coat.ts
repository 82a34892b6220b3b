/*
 * Turns the per-place painters into the vertex arrays of the finished coat. For each vertex it
 * finds the place, lets the painter of its zone decide, then adds variation to the fur and writes
 * the result. Fur lengths are smoothed only after the loop, when it is known which vertices are
 * bare.
 */
import { smoothVertexValues } from '../../core/coat-kit.ts'
import { lerp } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { coatArrays, lockNoise, mottled, writePaint } from '../../kit/paint.ts'
import { bodyPainter, earPainter, tailPainter, tuskPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import { isFur, UNSTRIPED, type Painter } from './coat-paint.ts'
import { placeFinder, type Zone } from './coat-places.ts'
import { palette } from './palette.ts'
import { tuskLine } from './tusks.ts'
import type { BoarParams } from './variation.ts'

export function coat(context: CoatContext<BoarParams>): CoatResult {
  const { nV, params, weights, Q } = context
  const colours = palette(params)
  const placeOf = placeFinder(context)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours, onBody)
  // Keyed by Zone, so a new zone won't compile until it has a painter.
  const painters: Record<Zone, Painter> = {
    trunk: onBody,
    neck: onBody,
    head: onHead,
    jaw: onHead,
    ear: earPainter(context, colours),
    tail: tailPainter(params, colours),
    tusk: tuskPainter(tuskLine(params, 'lower'), colours),
    tuskup: tuskPainter(tuskLine(params, 'upper'), colours),
  }

  // A mesh without fur shows only stripes as wide as its cells.
  const wider = Q.shells ? 0 : 0.002

  const arrays = coatArrays(nV, colours.stripe)
  // Four numbers per vertex: gloss, smoothness, agouti banding and undercoat. On bare vertices the
  // last three stay 0.
  const surf = new Float32Array(4 * nV)
  const furry = new Uint8Array(nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const place = placeOf(vertex)
    const { zone, point, comb } = place
    const paint = painters[zone](place)
    surf[4 * vertex] = paint.gloss
    if (isFur(paint)) {
      furry[vertex] = 1
      // The face has 0.7 of the banding, rising to all of it at the nape, so no edge shows at the
      // neck.
      const banded = colours.agouti * (zone === 'head' || zone === 'jaw' ? lerp(0.7, 1, place.nape) : 1)
      surf.set([paint.smooth, banded, colours.under], 4 * vertex + 1)
      paint.colour = mottled(paint.colour, point, 6, MOTTLING)
      // Only fur over 2 cm forms visible locks. A noise of 0.5 leaves the colour as it is.
      if (paint.fur > 0.02) {
        paint.colour = vScale(paint.colour, 0.84 + 0.32 * lockNoise(point, comb, 120, 3))
      }
    } else paint.stripe = Infinity
    writePaint(arrays, vertex, paint)
    arrays.comb.set(comb, 3 * vertex)
    // Subtracting moves the stripe's edge outward. Bare places hold Infinity and so end at
    // UNSTRIPED, where no stripe shows.
    arrays.pattern[vertex] = Math.min(UNSTRIPED, paint.stripe - wider)
    arrays.patternColor[4 * vertex + 3] = 1
  }
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, (vertex) => !furry[vertex])
  return { ...arrays, surf }
}

const MOTTLING: Rgb = [0.16, 0.13, 0.1]
