/*
 * Builds the finished coat, vertex by vertex. Each vertex is first turned into a place, which the
 * pattern, the painter for its zone and the later corrections share. The pattern distance comes
 * before the paint because painters depend on it; hair detail, shade and fur length follow, and
 * the results go into flat arrays. Fur lengths are smoothed at the end, when the material of each
 * vertex is known.
 */
import { MATERIAL, smoothVertexValues } from '../../core/coat-kit.ts'
import { evalList } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vAdd, vScale, type Vec3 } from '../../core/vec.ts'
import { axialMarks } from '../../kit/anatomy.ts'
import { coatArrays, lockNoise, mottled, writePaint } from '../../kit/paint.ts'
import { bodyPainter, earPainter, tailPainter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import { hornPainter } from './coat-horns.ts'
import type { GoatPaint } from './coat-paint.ts'
import { coatPattern } from './coat-pattern.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { palette } from './palette.ts'
import { isKid, type GoatParams } from './variation.ts'

export function coat(context: CoatContext<GoatParams>): CoatResult {
  const { nV, params, weights } = context
  const colours = palette(params)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const pattern = coatPattern(context, colours)
  const onBody = bodyPainter(context, colours)
  const onHead = headPainter(context, colours)
  const painters = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(context, colours),
    ear: earPainter(context, colours),
    head: onHead,
    jaw: onHead,
    horn: hornPainter(params, colours),
  }
  const underneath = shadeUnderneath(context)
  const hides = scrotumFur(context)
  const fluff = kidFluff(context)

  const arrays = coatArrays(nV, colours.mark)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const toPattern = pattern.at(place)
    const paint = painters[place.zone](place, toPattern)
    finish(paint, place)
    const light = underneath(place)
    // Bare materials keep the length their painter set. On fur, the shortening comes first and the
    // kid's minimum second, so fluff has the last word.
    const fur = paint.material === MATERIAL.FUR ? fluff(place, hides(place, paint.fur)) : paint.fur
    writePaint(arrays, vertex, { ...paint, fur, colour: vScale(paint.colour, light) })
    arrays.comb.set(place.comb, 3 * vertex)
    // Horn is held at the outer limit, so it reads as outside the pattern whatever its distance.
    arrays.pattern[vertex] = paint.material === MATERIAL.KERATIN ? 0.02 : clamp(toPattern, -0.02, 0.02)
    // The mark colour takes the same shade as the coat colour, or marks on the underside would
    // look lit beside their surroundings.
    arrays.patternColor.set([...vScale(colours.mark, light), paint.patterned], 4 * vertex)
    surf[4 * vertex] = paint.surface
  })
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  return { ...arrays, surf, stats: { patches: pattern.patches } }
}

/** What hair looks like up close. */
function finish(paint: GoatPaint, { point, tag, comb }: Place): void {
  const [r, g, b] = paint.colour
  if (paint.material === MATERIAL.FUR) {
    // Judged before mottling changes the colour, so noise cannot tip a hair colour across the
    // limit.
    if (r + g + b < 0.12) paint.surface = paint.fur < 0.02 ? 0.64 : 0.52
    paint.colour = mottled(paint.colour, point, 7, [0.12, 0.1, 0.08])
  } else if (paint.material !== MATERIAL.SKIN) paint.patterned = 0
  if (tag !== 'beard' && tag !== 'mane' && paint.fur <= 0.03) return
  // Lock noise of 0.5 leaves the colour as it is, since 0.82 + 0.18 = 1; lower values darken and
  // higher ones lighten.
  paint.colour = vScale(paint.colour, 0.82 + 0.36 * lockNoise(point, comb, 160, 4))
}

const isWithin = ([x, y, z]: Vec3, side: number, [low, high]: Vec3Range, [back, front]: Vec3Range) =>
  Math.abs(x) <= side && y >= low && y <= high && z >= back && z <= front
type Vec3Range = readonly [from: number, to: number]

/** How much light reaches a place between belly, udder and hind legs. */
function shadeUnderneath({ model }: CoatContext): (place: Place) => number {
  const above = model.prims.filter(
    ({ part, carve, group, P }) =>
      (part === 'body' || part === 'udder') &&
      !carve &&
      (group === 'axial' || group === 'udder' || group.startsWith('H')) &&
      P[1] < 0.7 &&
      P[2] > -0.55 &&
      P[2] < 0.1,
  )
  return ({ point, normal }) => {
    if (!isWithin(point, 0.16, [0.18, 0.56], [-0.5, 0.06])) return 1
    let shadow = 0
    for (let step = 1; step <= 4; step++) {
      const away = 0.015 * step
      const free = evalList(above, ...vAdd(point, vScale(normal, away)))
      // Compares the distance travelled along the normal with the distance to the nearest shape.
      // In the open the two match and add nothing; facing another surface, the shortfall counts,
      // less with each step. If half the room is missing at all four steps, shadow is about 1.04
      // and the light 0.43.
      shadow += Math.max(0, away - free) / away / step
    }
    return clamp(1 - 0.55 * shadow, 0.35, 1)
  }
}

/** The breeches of a buck are short where they would cover his scrotum. */
function scrotumFur({ model }: CoatContext): (place: Place, fur: number) => number {
  const scrotum = model.prims.filter(({ tag, carve }) => tag === 'scrotum' && !carve)
  if (!scrotum.length) return (_place, fur) => fur
  return ({ point, region }, fur) => {
    // Fur of 6.5 mm or less is passed through, so the blend below cannot lengthen it.
    if (region === 'udder' || fur <= 0.0065 || !isWithin(point, 0.12, [0.3, 0.62], [-0.5, -0.1])) return fur
    // Fur of 0.03 at a distance of 0.0255 is halfway through the blend and becomes about 0.018.
    return lerp(0.0065, fur, smoothstep(0.006, 0.045, evalList(scrotum, ...point)))
  }
}

function kidFluff(context: CoatContext<GoatParams>): (place: Place, fur: number) => number {
  const { occiput } = axialMarks(context)
  if (!isKid(context.params)) return (_place, fur) => fur
  // A minimum length that rises from 5 mm at the occiput to 12 mm from 0.08 behind it; longer hair
  // stays.
  return ({ zone, along }, fur) =>
    zone === 'trunk' || zone === 'neck'
      ? Math.max(fur, lerp(0.005, 0.012, smoothstep(occiput, occiput + 0.08, along)))
      : fur
}
