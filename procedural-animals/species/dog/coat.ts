/*
 * Builds the whole coat of a dog. It locates every vertex, picks a painter by zone, and lets
 * carnivoreCoat turn the paints into arrays. Terrier patches and the seam blending then change
 * those arrays in place, so they have to come afterwards.
 */
import { blendSeamWeights } from '../../core/build/seams.ts'
import { MATERIAL } from '../../core/coat-kit.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale } from '../../core/vec.ts'
import { carnivoreCoat, fluffUp, mottle } from '../../kit/carnivore-coat.ts'
import { bodyPainter, earPainter, tailPainter } from './coat-body.ts'
import { headPainter, tonguePainter } from './coat-head.ts'
import { paintPatches } from './coat-patches.ts'
import { placeFinder } from './coat-places.ts'
import { blendSeamFur } from './coat-seam.ts'
import { palette } from './palette.ts'
import { SEAM_BAND, towardHead } from './regions.ts'
import type { DogParams } from './variation.ts'

const FLUFF = { face: 0.01, body: 0.018, plain: 0.6 }

export function coat(context: CoatContext<DogParams>): CoatResult {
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
    tongue: tonguePainter(colours),
  }
  const terrier = params.variant === 'terrier'
  // Terriers keep a quarter of the mottling: the first coarse value drops from 0.12 to 0.03.
  const uneven = terrier ? 0.25 : 1
  const mottling = {
    coarse: vScale([0.12, 0.1, 0.08], uneven),
    broad: [0.08 * uneven, 0.06 * uneven],
    fine: 0.06 * uneven,
  } as const

  const arrays = carnivoreCoat(context, places, (place, vertex) => {
    const paint = painters[place.zone](place, vertex)
    fluffUp(paint, place, params.juv, FLUFF)
    // Checked after painting, so claws, pads, nose and other bare parts are neither scaled nor
    // mottled. furK multiplies the length that fluffUp leaves.
    if (paint.material === MATERIAL.FUR) {
      paint.fur *= params.furK
      paint.colour = mottle(paint.colour, place.noise, mottling)
    }
    return paint
  })
  // Patches come before the seam blending, so the tint they rewrite beside bare skin is evened out
  // too.
  if (terrier) paintPatches(context, places, arrays, colours)
  blendSeamFur(context, arrays)
  blendSeamWeights(context, towardHead, SEAM_BAND)
  return arrays
}
