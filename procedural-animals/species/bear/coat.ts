/*
 * Turns every vertex of the bear's mesh into coat data: paint, fur length, combing, surface values
 * and a limit on how steeply fur may lengthen. A first pass places each vertex, mixes body, head
 * and ear paint there, ages and mottles it, and writes it to the shared arrays. Fur lengths are
 * then smoothed over neighbours, and only after that are the slope limits set, since they depend
 * on the smoothed lengths.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale } from '../../core/vec.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { mixPaint, type BearPaint } from './bear-paint.ts'
import { bodyPainter } from './coat-body.ts'
import { earPainter } from './coat-ears.ts'
import { headPainter } from './coat-head.ts'
import { noiseOffset, placeFinder, type BearPlace } from './coat-places.ts'
import { palette } from './palette.ts'
import type { BearParams } from './variation.ts'

export function coat(context: CoatContext<BearParams>): CoatResult {
  const { nV, params, weights } = context
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  // Infinity, set below on the ears' rims, doubles as the mark by which slopeLimit knows them.
  const furSlope = new Float32Array(nV).fill(1)
  const grows = new Uint8Array(nV)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const paintOf = painter(context)
  places.forEach((place, vertex) => {
    const { paint, rim } = paintOf(place)
    if (rim > 0.4 && place.ear > 0.6) furSlope[vertex] = Infinity
    grows[vertex] = paint.material === MATERIAL.FUR && !paint.bare ? 1 : 0
    finish(paint, place, params)
    writePaint(arrays, vertex, paint)
    arrays.comb.set(place.comb, 3 * vertex)
    surf.set(surfaceOf(paint, place), 4 * vertex)
  })
  // Needs the whole first pass behind it, because it reads the neighbours' lengths and the
  // finished `grows`.
  smoothVertexValues(arrays.furLen, weights.neighbors, 3, (vertex) => !grows[vertex])
  places.forEach((place, vertex) => {
    furSlope[vertex] = slopeLimit(place, arrays.furLen[vertex], furSlope[vertex])
  })
  return { ...arrays, surf, furSlope }
}

function painter(context: CoatContext<BearParams>): (place: BearPlace) => { paint: BearPaint; rim: number } {
  const colours = palette(context.params)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours, onBody)
  const onEar = earPainter(context, colours)
  const withoutEars = (place: BearPlace): BearPaint => {
    const { zone, toHead } = place
    if (zone === 'jaw') return onHead(place)
    if (zone === 'tail') return onBody(place, 'tail')
    // Head and body paint blend over 10 cm around the neck's seam, half and half on the seam
    // itself. Outside that band only one of the two painters runs.
    const ofHead = smoothstep(-0.05, 0.05, toHead)
    if (ofHead >= 0.999) return onHead(place)
    if (ofHead > 0.001) return mixPaint(onBody(place, 'neck'), onHead(place), ofHead)
    return onBody(place, zone === 'trunk' ? 'trunk' : 'neck')
  }
  return (place) => {
    const under = withoutEars(place)
    if (place.ear <= 0.02) return { paint: under, rim: 0 }
    const { paint: ear, rim } = onEar(place)
    // Colour changes over a narrower span of the ear's share than fur length does. Length is
    // therefore set again afterwards, starting from 0.02, where the branch above stops, so that no
    // step shows at the ear's foot.
    const paint = mixPaint(under, ear, smoothstep(0.1, 0.7, place.ear))
    paint.fur = lerp(under.fur, ear.fur, smoothstep(0.02, 0.95, place.ear))
    return { paint, rim }
  }
}

/** A cub's fluff, and the unevenness of all fur. */
function finish(paint: BearPaint, { point, zone, blotch, grain }: BearPlace, params: BearParams): void {
  if (paint.material !== MATERIAL.FUR) return
  const { juv, coat: kind } = params
  // Length to which short fur is raised on a full cub, though never to more than double. On the
  // head 0.01 becomes 0.02, on the trunk 0.06 shrinks to 0.042, and 0 stays 0.
  const least = zone === 'head' || zone === 'jaw' || zone === 'ear' ? 0.02 : 0.04
  // Not over nose and eyes, around which fur is short.
  paint.fur = lerp(paint.fur, Math.max(0.7 * paint.fur, Math.min(least, 2 * paint.fur)), juv)
  paint.banded *= 1 - 0.8 * juv
  const [x, y, z] = vScale(point, 3)
  const broad = fbmNoise3(x + 5 + noiseOffset(params), y, z, 2) - 0.5
  const speckles = (kind === 'grizzled' ? 0.2 : 0.15) * grain
  const [r, g, b] = paint.colour
  paint.colour = [
    r * (1 + 0.18 * blotch + 0.12 * broad + speckles),
    g * (1 + 0.16 * blotch + 0.1 * broad + speckles),
    b * (1 + 0.12 * blotch + 0.04 * broad + speckles),
  ]
}

/** What the renderer makes of each material. */
function surfaceOf(paint: BearPaint, { legBone, grain }: BearPlace): [number, number, number, number] {
  const { material, banded, wool, inNostril } = paint
  // Fur uses the last two numbers, for banding and wool; nose and pads use the second, below zero;
  // keratin uses the first.
  if (material === MATERIAL.FUR) return [0, 0, clamp(banded * (0.85 + 0.3 * grain), 0, 1), wool]
  // Pads are less deep than the nose.
  if (material === MATERIAL.NOSE) return [0, legBone ? -0.75 : -lerp(0.76, 0.97, inNostril), 0, 0]
  return [material === MATERIAL.KERATIN ? 0.6 : 0, 0, 0, 0]
}

const SHORT = 0.025

/** How steeply fur may grow longer: less around face and feet, where it would hide them. Ears' rims are free. */
function slopeLimit({ zone, legBone, point }: BearPlace, fur: number, limit: number): number {
  const finelyShaped = zone === 'head' || zone === 'ear' || zone === 'jaw' || (legBone && point[1] < 0.15)
  if (!finelyShaped) return limit
  // A rim whose smoothed fur came out short loses its freedom and gets the usual limit of 1.
  if (limit === Infinity) return fur < SHORT ? 1 : limit
  // Fur of 0.04 gets at most 0.025 / 0.04 = 0.625; from 0.046 on the limit stays as it was.
  return fur > SHORT && fur < 0.046 ? Math.min(limit, SHORT / fur) : limit
}
