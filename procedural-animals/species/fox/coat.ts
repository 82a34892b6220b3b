/*
 * Puts the fox's whole coat together. It finds the place of every vertex first, builds one painter
 * per zone from a shared palette, and lets `carnivoreCoat` call back for the paint of each vertex.
 * The callback picks the painter by zone, adds fluff outside the face and mottles what is still
 * fur.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { carnivoreCoat, fluffUp, mottle } from '../../kit/carnivore-coat.ts'
import { bodyPainter, FLUFF } from './coat-body.ts'
import { earPainter, tailPainter } from './coat-ends.ts'
import { headPainter } from './coat-head.ts'
import { placeFinder } from './coat-places.ts'
import { palette } from './palette.ts'
import type { FoxParams } from './variation.ts'

const MOTTLING = { coarse: [0.14, 0.12, 0.1], broad: [0.1, 0.08], fine: 0.06 } as const

export function coat(context: CoatContext<FoxParams>): CoatResult {
  const { nV, params } = context
  const colours = palette(params)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(context, colours),
    ear: earPainter(context, colours),
    head: onHead,
    jaw: onHead,
  }
  return carnivoreCoat(context, places, (place, vertex) => {
    // The cast hides missing entries from the compiler: a zone that isn't in `painters` throws
    // here, so a new zone needs a painter above.
    const paint = painters[place.zone as keyof typeof painters](place, vertex)
    // The face has its fluff already, which its bare skin parts.
    if (place.zone !== 'head' && place.zone !== 'jaw') fluffUp(paint, place, params.juv, FLUFF)
    // Bare skin, mouth and nose have other materials by now and keep their even colour.
    if (paint.material === MATERIAL.FUR) paint.colour = mottle(paint.colour, place.noise, MOTTLING)
    return paint
  })
}
