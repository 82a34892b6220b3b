/*
 * Turns a rat's mesh and parameters into the arrays that describe its coat. Each vertex is first
 * given a Place, then the painter for its zone, and the result is written to the shared arrays
 * along with comb, surface numbers and a hooded rat's pattern. Smoothing comes last, because it
 * compares neighbours that must all be painted by then.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { bodyPainter, earPainter, scaleSize, tailPainter, toothPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import { toHood } from './coat-hood.ts'
import { isFurry } from './coat-paint.ts'
import { placeFinder } from './coat-places.ts'
import { smoothComb, smoothFur } from './coat-smoothing.ts'
import { palette } from './palette.ts'
import type { RatParams } from './variation.ts'

export function coat(context: CoatContext<RatParams>): CoatResult {
  const { nV, model, params, weights } = context
  const colours = palette(params)
  // All places are kept, as smoothComb needs those of a vertex's neighbours too.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const onBody = bodyPainter(model, colours)
  const onHead = headPainter(model, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(colours),
    ear: earPainter(model, colours),
    head: onHead,
    jaw: onHead,
    snout: onHead,
    teeth: toothPainter(colours, params),
  }
  const hooded = params.colour === 'hooded'

  const arrays = coatArrays(nV, colours.hood)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const paint = painters[place.zone](place)
    const furry = isFurry(paint)
    if (furry) {
      paint.colour = mottled(paint.colour, place.point)
      if (params.juv) paint.fur *= 0.8
    }
    writePaint(arrays, vertex, paint)
    arrays.comb.set(place.comb, 3 * vertex)
    const { gloss, material, ticking, undercoat } = paint
    // Four numbers per vertex: gloss, size of scales, ticking and undercoat. Scales have negative
    // numbers in the last two, which fur and bare skin don't get from the line below.
    if (material === MATERIAL.SCALES) surf.set([gloss, scaleSize(place, params), -1, -0.4], 4 * vertex)
    else surf.set([gloss, 0, furry ? ticking : 0, furry ? undercoat : 0], 4 * vertex)
    // Other coats skip the pattern and keep what coatArrays put there.
    if (!hooded) return
    if (furry || material === MATERIAL.DARK_SKIN) arrays.pattern[vertex] = toHood(place, params)
    arrays.patternColor[4 * vertex + 3] = 1
  })
  smoothFur({ ...arrays, surf }, weights.neighbors)
  smoothComb(arrays, places, weights.neighbors)
  return { ...arrays, surf }
}

function mottled([r, g, b]: Rgb, point: Vec3): Rgb {
  // Red varies most and blue least, so lighter patches are also warmer. A noise of 0.25 multiplies
  // red by 1.04 and blue by 1.025.
  const noise = fbmNoise3(...vScale(point, 90), 3) - 0.5
  return [r * (1 + 0.16 * noise), g * (1 + 0.13 * noise), b * (1 + 0.1 * noise)]
}
