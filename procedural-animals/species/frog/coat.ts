import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { mulberry32 } from '../../core/noise.ts'
import { clamp } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { boneDirection } from '../../kit/anatomy.ts'
import { coatArrays, mottled, tangent, writePaint } from '../../kit/paint.ts'
import { bandPhases, baseSkin, limbPainter, smoothBelly } from './coat-body.ts'
import { earPainter, marbleThroat, mouthPainter, paintFace, paintThroat, rimPainter } from './coat-head.ts'
import { commonFrogPainter, mottle, scatterSpots } from './coat-markings.ts'
import { paintSkin, type FrogPaint } from './coat-paint.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { palette, TONGUE } from './palette.ts'
import type { FrogParams } from './variation.ts'

const atMost = (distance: number): number => clamp(distance, -0.01, 0.01)

export function coat(context: CoatContext<FrogParams>): CoatResult {
  const { nV, rig, params } = context
  const colours = palette(params)
  const random = mulberry32(params.coatSeed * 31 + 7)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const spots = scatterSpots(context, places, random)
  const paintLimb = limbPainter(context, colours, bandPhases(rig.BONES, random))
  const paintEar = earPainter(context, colours)
  const paintMouth = mouthPainter(context, colours)
  const paintRims = rimPainter(context, colours)
  const paintCommonFrog = params.variant === 'common-frog' ? commonFrogPainter(context, colours) : null

  function paintAt(place: Place): FrogPaint {
    const paint = baseSkin(place, colours)
    paintFace(paint, place, colours)
    paintThroat(paint, place, colours, params)
    smoothBelly(paint, place)
    paintLimb(paint, place)
    paintEar(paint, place)
    paintMouth(paint, place)
    paintRims(paint, place)
    paintCommonFrog?.(paint, place)
    mottle(paint, place, spots, colours, params)
    marbleThroat(paint, place, params)
    return paint
  }

  const arrays = coatArrays(nV, colours.mottle)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const { point, normal, limb, limbBone } = place
    const paint =
      place.zone === 'tongue'
        ? { ...paintSkin(TONGUE, colours.mottle), material: MATERIAL.MOUTH }
        : paintAt(place)
    if (params.age === 'juvenile') {
      paint.colour = mixColor(paint.colour, mixColor(paint.colour, colours.head, 0.6), 0.3)
    }
    paint.colour = mottled(paint.colour, point, 60, [0.16, 0.13, 0.1])
    paint.mark = atMost(paint.mark)
    writePaint(arrays, vertex, paint)
    arrays.comb.set(
      tangent(limbBone && limb > 0.3 ? boneDirection(limbBone) : [0, 0, -1], normal),
      3 * vertex,
    )
    arrays.pattern[vertex] = atMost(paint.pattern)
    const opacity = paint.material === MATERIAL.WET_SKIN ? paint.opacity : 0
    arrays.patternColor.set([...paint.patternColour, opacity], 4 * vertex)
    surf.set([paint.gloss, paint.relief * (params.bumpK ?? 1), 0, 0], 4 * vertex)
  })
  return { ...arrays, surf }
}
