/*
 * Paints the whole pig, vertex by vertex, into the arrays of the coat. Places are found first for
 * all vertices, since the pattern needs them to lay its patches; then a vertex goes through its
 * zone's painter, wrinkles, pattern and mud before it is written. Patterns take one of two ways:
 * those in the skin are blended into its colour with a soft share, the others stay a signed
 * distance with a sharp edge. Bristle lengths are smoothed at the end, over the finished mesh.
 */
import { MATERIAL, mixColor, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3, mulberry32 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { coatArrays, writePaint } from '../../kit/paint.ts'
import { bodyPainter, tailPainter } from './coat-body.ts'
import { bristleColour, muddier, withLashes } from './coat-bristles.ts'
import { earPainter } from './coat-ears.ts'
import { headPainter, jawPainter, snoutPainter } from './coat-head.ts'
import type { Painter } from './coat-paint.ts'
import { coatPattern, UNPATTERNED } from './coat-pattern.ts'
import { placeFinder, type Place, type Zone } from './coat-places.ts'
import { wrinkler } from './coat-wrinkles.ts'
import { palette } from './palette.ts'
import { cellOf } from './regions.ts'
import { isPiglet, type PigParams } from './variation.ts'

/** Bare skin with sparse bristles: the skin is the pattern's colour, and the bristles have the tint's. */
export function coat(context: CoatContext<PigParams>): CoatResult {
  const { nV, params, weights, Q } = context
  const colours = palette(params)
  const black = colours.skin === 'black'
  const spotted = params.variant === 'spotted'
  // One seeded source serves the noise offset first and the patches after it. A draw added in
  // between would move the spots of existing seeds.
  const random = mulberry32(7717 + params.coatSeed)
  const offset: Vec3 = [100 * random(), 100 * random(), 100 * random()]
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const pattern = coatPattern(context, places, random, offset)
  const onBody = bodyPainter(context, colours)
  const painters: Record<Zone, Painter> = {
    trunk: onBody,
    neck: onBody,
    tail: tailPainter(colours),
    ear: earPainter(context, colours, offset),
    snout: snoutPainter(context, colours),
    head: headPainter(context, colours),
    jaw: jawPainter(context, colours),
  }
  const wrinkle = wrinkler(context, offset)
  const soil = muddier(params, offset)
  const bristles =
    params.bristle *
    (isPiglet(params) ? 0.9 : 1) *
    (params.variant === 'duroc' ? 1.15 : 1) *
    (Q.res > 1.5 ? 0.5 : 1)

  const arrays = coatArrays(nV, colours.body)
  const surf = new Float32Array(4 * nV)
  places.forEach((place, vertex) => {
    const paint = painters[place.zone](place)
    wrinkle(paint, place)
    const isSkin = paint.material === MATERIAL.SKIN
    const toPatch = isSkin ? pattern.distance(place) : UNPATTERNED
    const blends = pattern.inSkin && toPatch < UNPATTERNED
    const share = blends ? inPatch(place, toPatch, Q.res) : 0
    // Inside a nostril its own colour replaces the patch's, so the hole stays visible in a patch.
    const patchColour = mixColor(pattern.colour(place), paint.nostrilColour, paint.nostril)

    // Read before the patch is mixed into the paint, as the share is applied to the bristle
    // separately below.
    const ownBristle = bristleColour(paint, place, colours)
    const patchBristle = spotted ? vScale(patchColour, 0.6) : patchColour
    const bristle = withLashes(mixColor(ownBristle, patchBristle, share), paint, colours)
    paint.colour = mixColor(paint.colour, patchColour, share)
    if (spotted) paint.gloss = lerp(paint.gloss, -0.3, share)
    const covered = { paint, bristle, patch: patchColour }
    // Mud is put on the record, so bristle and patch colour are taken from `covered` from here on,
    // not from the constants above.
    soil(covered, place)

    // Black skin has short bristles, its white patches long ones.
    if (isSkin && black && (blends || toPatch > 0)) paint.fur *= lerp(0.26, 1, share)
    if (spotted) paint.fur *= lerp(1, 0.5, share)
    if (isSkin) {
      if (place.zone !== 'snout') paint.colour = toned(paint.colour, place.point, offset)
      paint.fur *= bristles
    }

    // A blended patch has no sharp edge left to draw, so it counts as unpatterned from here on.
    const toEdge = blends ? UNPATTERNED : toPatch
    const edge = 1.05 * cellOf(place.region) * Q.res
    paint.fur *= besideEdge(toEdge, edge)
    // The patch's tint reaches one edge width beyond the patch and fades out by 1.4 widths.
    const tint = isSkin
      ? mixColor(covered.bristle, covered.patch, smoothstep(1.4 * edge, edge, toEdge))
      : paint.colour
    // Vein and patch share one distance channel. A vein is therefore drawn only outside patches
    // and more than 0.02 from an edge, which is where the stored distance is clamped anyway.
    const vein = share <= 0.05 && toEdge > 0.02 ? paint.vein : null
    writePaint(arrays, vertex, { ...paint, colour: vein?.colour ?? tint })
    arrays.comb.set(paint.comb ?? place.comb, 3 * vertex)
    // The sign is turned: 5 mm inside a patch is stored as 0.005, and plain skin as −0.02.
    arrays.pattern[vertex] = clamp(-(vein?.distance ?? toEdge), -0.02, 0.02)
    arrays.patternColor.set([...paint.colour, 1], 4 * vertex)
    surf.set([paint.gloss, paint.thin], 4 * vertex)
  })
  // Reads the material back from the tint's fourth number, so it works only once the loop has
  // written the vertices.
  const isHorn = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.SKIN
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isHorn)
  return { ...arrays, surf, stats: { spots: pattern.spots } }
}

/** How far a place is in a patch of its skin, whose edge is as soft as the mesh is coarse. */
function inPatch({ zone, region }: Place, toPatch: number, res: number): number {
  const sharpest = zone === 'head' || zone === 'jaw' ? 0.007 : 0.011
  // Grows with the mesh cell but stays between `sharpest` and 0.016: a cell of 0.012 gives 0.0132
  // on the trunk. On the edge itself the share is 0.5.
  const soft = Math.max(sharpest, Math.min(1.1 * cellOf(region) * res, 0.016))
  return smoothstep(soft, -soft, toPatch)
}

/** Skin is bare along the sharp edges of painted patches, and has short bristles within them. */
function besideEdge(toEdge: number, edge: number): number {
  if (toEdge >= UNPATTERNED) return 1
  // With an edge of 0.01, bristles have their full length from 0.026 outward and none from 0.014
  // in to 0.002. The second step lets them return across the line, half of them at 0.
  const outside = 1 - smoothstep(2.6 * edge, 1.4 * edge, toEdge) * smoothstep(-0.002, 0.002, toEdge)
  // Further in they grow from a quarter to full length, between 0.002 and 0.012 deep for the same
  // edge.
  return toEdge < 0 ? outside * lerp(0.25, 1, smoothstep(-0.2 * edge, -1.2 * edge, toEdge)) : outside
}

function toned([r, g, b]: Rgb, [x, y, z]: Vec3, [, , offsetZ]: Vec3): Rgb {
  // One slow noise moves the three channels together, red about three times as much, so the skin
  // shifts between warmer and cooler areas.
  const tone = fbmNoise3(3 * x + offsetZ, 3 * y, 3 * z, 2) - 0.5
  return [r * (1 + 0.035 * tone), g * (1 + 0.012 * tone), b * (1 + 0.012 * tone)]
}
