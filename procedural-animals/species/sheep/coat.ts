/*
 * Puts the whole coat together, from the vertices of the built sheep to the arrays of its fur.
 * Every vertex first gets a place, from which the wool is worked out; the painters are then
 * prepared once and chosen by zone. For each place, wool or mottling and the light on the face are
 * added to the paint before it is written. Smoothing of fur lengths and the crevices follow, since
 * both read the written materials.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { bodyPainter, earPainter, hornPainter } from './coat-body.ts'
import { faceLight, headPainter } from './coat-head.ts'
import { noiseAt } from './coat-paint.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { combed, drawCrevices, woolOf, woolPainter } from './coat-wool.ts'
import { palette } from './palette.ts'
import type { SheepParams } from './variation.ts'

export function coat(context: CoatContext<SheepParams>): CoatResult {
  const { nV, model, params, weights } = context
  const colours = palette(params)
  // Kept in vertex order, because the wool code looks places up by vertex number.
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const wool = woolOf(context, places, colours)
  const onBody = bodyPainter(context, colours, wool.sculpted)
  const onHead = headPainter(context, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: onBody,
    ear: earPainter(model, colours),
    head: onHead,
    jaw: onHead,
    horn: hornPainter(params, colours),
  }
  const addWool = woolPainter(params, colours, wool)
  const lightOnFace = faceLight(context, colours)

  const arrays = coatArrays(nV, [0, 0, 0])
  // Far outside any line: the same 0.02 at which crevices are capped, so a vertex they skip shows
  // none.
  arrays.pattern.fill(0.02)
  arrays.comb = combed(context, places, wool)
  const surf = new Float32Array(4 * nV)
  for (const place of places) {
    const { vertex, zone } = place
    const paint = painters[zone](place)
    if (paint.material === MATERIAL.FUR) {
      const broad = fbmNoise3(...vScale(place.point, 6), 3) - 0.5
      // The wool painter brings its own variation, so only places with practically no wool are
      // mottled here.
      if (wool.weight[vertex] > 0.01) addWool(paint, place, broad)
      else paint.colour = mottled(paint.colour, place, broad)
      const onFace = (zone === 'head' || zone === 'jaw') && wool.weight[vertex] <= 0.5
      if (onFace) paint.colour = vScale(paint.colour, lightOnFace(place))
    }
    writePaint(arrays, vertex, paint)
    surf[4 * vertex] = paint.gloss
    surf[4 * vertex + 3] = paint.undercoat
  }
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  // Bare places are held at their own length, so fur doesn't spread onto hooves or lips.
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  drawCrevices(context, places, colours, wool, arrays)
  return { ...arrays, surf }
}

function mottled([r, g, b]: Rgb, { point, zone }: Place, broad: number): Rgb {
  // The fine part is for trunk and neck only; the head's painter already adds its own.
  const fine = zone === 'trunk' || zone === 'neck' ? 0.14 * (noiseAt(point, 160) - 0.5) : 0
  return [r * (1 + 0.08 * broad + fine), g * (1 + 0.07 * broad + fine), b * (1 + 0.06 * broad + fine)]
}
