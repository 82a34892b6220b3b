/*
 * Builds the whole coat: it finds a place for each vertex, paints it with the painter of its zone,
 * then smooths the result across borders. The painted arrays are changed in place by the later
 * steps and returned.
 */
import { blendSeamWeights } from '../../core/build/seams.ts'
import { MATERIAL } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { evenOutFur, fluffUp, mottle, paintCarnivore } from '../../kit/carnivore-coat.ts'
import { bodyPainter, earPainter, tailPainter } from './coat-body.ts'
import { blendBorders } from './coat-borders.ts'
import { headPainter } from './coat-head.ts'
import { placeFinder } from './coat-places.ts'
import { palette } from './palette.ts'
import { SEAM_BAND, towardHead } from './regions.ts'
import type { WolfParams } from './variation.ts'

const FLUFF = { face: 0.012, body: 0.03, plain: 0.8 }
const MOTTLING = { coarse: [0.16, 0.14, 0.1], broad: [0.1, 0.08], fine: 0.08 } as const

export function coat(context: CoatContext<WolfParams>): CoatResult {
  const { nV, params } = context
  const colours = palette(params)
  // Worked out for all vertices first, because the head's painter and the borders also look at the
  // places of neighbours.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, places, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(context, colours),
    ear: earPainter(context, colours),
    head: onHead,
    jaw: onHead,
  }
  const arrays = paintCarnivore(context, places, (place, vertex) => {
    // The cast hides a zone without a painter from the compiler, so a new zone needs an entry
    // above.
    const paint = painters[place.zone as keyof typeof painters](place, vertex)
    fluffUp(paint, place, params.juv, FLUFF)
    // Bare skin keeps its flat colour.
    if (paint.material === MATERIAL.FUR) paint.colour = mottle(paint.colour, place.noise, MOTTLING)
    return paint
  })
  // Needs the finished paint, and runs before `evenOutFur` so that this works on the blended
  // lengths.
  blendBorders(context, places, arrays)
  evenOutFur(context, arrays)
  blendSeamWeights(context, towardHead, SEAM_BAND)
  return arrays
}
