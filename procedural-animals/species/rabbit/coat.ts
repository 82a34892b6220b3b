import { MATERIAL, mixColor, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp, lerp } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { bodyPainter, earPainter, type Painter, tailPainter } from './coat-body.ts'
import { toDutchWhite } from './coat-dutch.ts'
import { headPainter } from './coat-head.ts'
import { placeFinder } from './coat-places.ts'
import { DUTCH_WHITE, palette } from './palette.ts'
import type { RabbitParams } from './variation.ts'

export function coat(context: CoatContext<RabbitParams>): CoatResult {
  const { nV, model, params, weights } = context
  const colours = palette(params)
  const placeOf = placeFinder(context)
  const onBody = bodyPainter(colours)
  const onHead = fromNeck(onBody, headPainter(model, colours))
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(colours),
    ear: earPainter(model, colours, params),
    head: onHead,
    jaw: onHead,
    snout: onHead,
  }

  const arrays = coatArrays(nV, DUTCH_WHITE)
  const surf = new Float32Array(4 * nV)
  for (let vertex = 0; vertex < nV; vertex++) {
    const place = placeOf(vertex)
    const paint = painters[place.zone](place)
    writePaint(arrays, vertex, { ...paint, colour: mottled(paint.colour, place.point) })
    arrays.comb.set(place.comb, 3 * vertex)
    surf.set([0, 0, clamp(paint.ticking, 0, 1), colours.undercoat], 4 * vertex)
    if (!params.dutch) continue
    arrays.pattern[vertex] = toDutchWhite(place)
    arrays.patternColor[4 * vertex + 3] = 1
  }
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  return { ...arrays, surf }
}

/** The neck's coat turns into the face's without an edge, which would look like that of a mask. */
function fromNeck(onNeck: Painter, onFace: Painter): Painter {
  return (place) => {
    const paint = onFace(place)
    if (place.face === 1 || paint.material !== MATERIAL.FUR) return paint
    const neck = onNeck(place)
    return {
      ...paint,
      colour: mixColor(neck.colour, paint.colour, place.face),
      fur: lerp(neck.fur, paint.fur, place.face),
      ticking: lerp(neck.ticking, paint.ticking, place.face),
    }
  }
}

function mottled([r, g, b]: Rgb, point: Vec3): Rgb {
  const noise = fbmNoise3(...vScale(point, 40), 3) - 0.5
  return [r * (1 + 0.14 * noise), g * (1 + 0.12 * noise), b * (1 + 0.09 * noise)]
}
