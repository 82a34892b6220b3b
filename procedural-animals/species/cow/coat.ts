/*
 * Turns the parameters of a cow into the per-vertex arrays of its coat. Each vertex is placed,
 * measured against the white pattern, painted by the painter of its zone, adjusted for shagginess
 * and age, and written out. Two passes over neighbouring vertices follow, and they need the
 * finished arrays: one carries the colour of bare skin into the hair beside it, the other smooths
 * fur length.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { coatArrays, lockNoise, mottled, writePaint, type CoatArrays } from '../../kit/paint.ts'
import {
  bodyPainter,
  earPainter,
  hornPainter,
  ringPainter,
  switchPainter,
  tagPainter,
  tailPainter,
  tonguePainter,
} from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import type { Painter } from './coat-paint.ts'
import { whitePattern } from './coat-pattern.ts'
import { placeFinder, type Place, type Zone } from './coat-places.ts'
import { palette } from './palette.ts'
import { isCalf, type CowParams } from './variation.ts'

export function coat(context: CoatContext<CowParams>): CoatResult {
  const { nV, model, params, weights, Q } = context
  const colours = palette(params)
  const placeOf = placeFinder(context)
  const toWhite = whitePattern(params)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours)
  // Typed by Zone, so a new zone without a painter does not compile.
  const painters: Record<Zone, Painter> = {
    trunk: onBody,
    neck: onBody,
    head: onHead,
    jaw: onHead,
    ear: earPainter(model, colours),
    tail: tailPainter(colours),
    switch: switchPainter(params, colours),
    horn: hornPainter(params, colours),
    tag: tagPainter,
    ring: ringPainter,
    tongue: tonguePainter,
  }
  const calf = isCalf(params)
  // A mesh without fur leaves out white that is less deep than its cells are wide, and they are wide here.
  const depth = Q.shells ? 0.02 : 0.12

  const arrays = coatArrays(nV, colours.white)
  const surf = new Float32Array(4 * nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const place = placeOf(vertex)
    const white = toWhite(place)
    const paint = painters[place.zone](place, white < 0)
    const comb = paint.comb ?? place.comb
    const hairy = paint.material === MATERIAL.FUR
    if (hairy) {
      // A maximum, so shagginess only lengthens fur; a calf gets 0.6 of it, which is 0.066 instead
      // of 0.11 on the forehead.
      if (params.shaggy) paint.fur = Math.max(paint.fur, shaggyFur(place) * (calf ? 0.6 : 1))
      if (calf && (place.zone === 'trunk' || place.zone === 'neck')) paint.fur = Math.max(paint.fur, 0.014)
      paint.colour = mottled(paint.colour, place.point, 5, MOTTLING)
    }
    if (params.shaggy || place.zone === 'switch') {
      paint.colour = vScale(paint.colour, 0.8 + 0.4 * lockNoise(place.point, comb, 90, 3))
    }
    writePaint(arrays, vertex, paint)
    arrays.comb.set(comb, 3 * vertex)
    // Saturates 0.02 from the edge: with a depth of 0.12, white at -0.01 gives -0.06. Bare skin
    // counts as deep inside the pattern but brings its own colour in place of white.
    arrays.pattern[vertex] = depth * (hairy ? clamp(white / 0.02, -1, 1) : -1)
    arrays.patternColor.set([...(hairy ? colours.white : paint.colour), 1], 4 * vertex)
    surf.set([paint.gloss, paint.relief], 4 * vertex)
  }
  continueBareSkin(arrays, weights.neighbors)
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  return { ...arrays, surf }
}

/** A Highland's: a fringe over the eyes, and less on muzzle and feet. */
function shaggyFur({ zone, onHead: [, up, ahead], point, leg }: Place): number {
  switch (zone) {
    case 'head':
    case 'jaw':
      if (ahead < 0.12) return up > -0.02 ? 0.11 : 0.06
      return lerp(0.05, 0.01, smoothstep(0.15, 0.3, ahead))
    case 'ear':
      return 0.05
    case 'switch':
      return 0.08
    default:
      // Length shrinks only with both a low height and a leg share: a low belly without any leg
      // share keeps 0.075, while a full leg at height 0.3 gets 0.02.
      return lerp(0.075, 0.02, smoothstep(0.7, 0.3, point[1]) * leg)
  }
}

const MOTTLING: Rgb = [0.14, 0.12, 0.1]

/** Hair beside bare skin takes its colour for the pattern, or a white line would run between them. */
function continueBareSkin(
  { tint, pattern, patternColor }: CoatArrays,
  neighbors: readonly (readonly number[])[],
): void {
  const isBare = (vertex: number) => tint[4 * vertex + 3] !== MATERIAL.FUR
  neighbors.forEach((around, vertex) => {
    // Hair already in the white keeps its white.
    if (isBare(vertex) || pattern[vertex] < 0) return
    const bare = around.filter(isBare)
    if (!bare.length) return
    // Reads only bare vertices and writes only hairy ones, so the order in which vertices are
    // visited does not matter.
    for (let channel = 0; channel < 3; channel++) {
      const sum = bare.reduce((total, other) => total + patternColor[4 * other + channel], 0)
      patternColor[4 * vertex + channel] = sum / bare.length
    }
  })
}
