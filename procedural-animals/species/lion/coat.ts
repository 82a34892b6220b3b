/*
 * Paints the coat and settles how body and head share the seam. Places are worked out once and
 * serve the painters and the spots alike. A painter chosen by zone gives a base paint, which
 * further layers then change. Spots need the finished arrays, and the seam weights use the same
 * distance and band as the mesh regions.
 */
import { blendSeamWeights } from '../../core/build/seams.ts'
import { MATERIAL } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { carnivoreBare, carnivoreCoat, fluffUp, mottle } from '../../kit/carnivore-coat.ts'
import { soleFinder } from '../../kit/cat-paw.ts'
import { bodyPainter, earPainter, earRoomFinder, elbowTufts, maneLayer, tailPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import { placeFinder } from './coat-places.ts'
import { paintSpots } from './coat-spots.ts'
import { palette } from './palette.ts'
import { seamBand, towardHead } from './regions.ts'
import type { LionParams } from './variation.ts'

const FLUFF = { face: 0.007, body: 0.017, plain: 0 }
const MOTTLING = { coarse: [0.12, 0.11, 0.09], broad: [0.08, 0.06], fine: 0.05 } as const

export function coat(context: CoatContext<LionParams>): CoatResult {
  const { nV, model, rig, params, Q } = context
  const colours = palette(params)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const onBody = bodyPainter(colours)
  const onHead = headPainter(context, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(colours, params),
    ear: earPainter(model, colours, params),
    head: onHead,
    jaw: onHead,
  }
  const onElbows = elbowTufts(model, colours)
  const onMane = maneLayer(colours, params)
  const isSole = soleFinder(model)
  const roomBesideEars = earRoomFinder(rig.J)

  const arrays = carnivoreCoat(context, places, (_place, vertex) => {
    const place = places[vertex]
    // A zone without an entry in painters would throw here; the cast keeps the type checker from
    // noticing.
    const paint = painters[place.zone as keyof typeof painters](place)
    // Anything but fur is finished here: no fluff, tufts, mane, pads or mottling.
    if (paint.material !== MATERIAL.FUR) return paint
    fluffUp(paint, place, params.juv, FLUFF)
    onElbows(paint, place)
    onMane(paint, place)
    if (place.foot && isSole(place.point, place.normal)) carnivoreBare(paint, MATERIAL.NOSE, colours.pad)
    // Comes after fluff, tufts and mane, so that whatever length they give is still held to the
    // room beside the ears.
    paint.fur = Math.min(paint.fur, roomBesideEars(place.point))
    paint.colour = mottle(paint.colour, place.noise, MOTTLING)
    return paint
  })
  paintSpots(context, places, arrays, colours)
  blendSeamWeights(context, towardHead(params), seamBand(params, Q))
  return { ...arrays, stats: { variant: params.variant } }
}
