import { MATERIAL, mixColor, nearestSpot, smoothVertexValues } from '../../core/coat-kit.ts'
import { fbmNoise3, valueNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { axialMarks } from '../../kit/anatomy.ts'
import { coatArrays, paintFur, writePaint, type Paint } from '../../kit/paint.ts'
import { earPainter, headPainter } from './coat-head.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { scatterSpots } from './coat-spots.ts'
import { palette, SPOT_COLOUR, type Palette } from './palette.ts'
import type { CheetahParams } from './variation.ts'

export function coat(context: CoatContext<CheetahParams>): CoatResult {
  const { nV, model, params, weights } = context
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context))
  const spots = scatterSpots(context, places)
  const colours = palette(params)
  const { tailLength } = axialMarks(context)
  const onHead = headPainter(model, colours)
  const onEar = earPainter(model, colours)
  const onTail = (place: Place) => paintTail(place, colours, tailLength)
  const onBody = (place: Place) => paintBody(place, colours)
  const painters = { trunk: onBody, neck: onBody, tail: onTail, ear: onEar, head: onHead, jaw: onHead }

  const arrays = coatArrays(nV, SPOT_COLOUR)
  places.forEach((place, vertex) => {
    const paint = painters[place.zone](place)
    writePaint(arrays, vertex, { ...paint, colour: mottled(paint.colour, place.point) })
    arrays.comb.set(place.comb, 3 * vertex)
    const frayed = 1 + 0.22 * (valueNoise3(...vScale(place.point, 180)) - 0.5)
    const [distance, spot] = nearestSpot(spots, place.point, place.normal, frayed)
    if (!spot || distance >= 1) return
    arrays.pattern[vertex] = distance
    arrays.patternColor[4 * vertex + 3] = spot.strength
  })
  const isBare = (vertex: number) => arrays.tint[4 * vertex + 3] !== MATERIAL.FUR
  smoothVertexValues(arrays.furLen, weights.neighbors, 2, isBare)
  return { ...arrays, stats: { spots: spots.spots.length } }
}

function mottled([r, g, b]: Rgb, point: Vec3): Rgb {
  const [x, y, z] = vScale(point, 4)
  const fine = fbmNoise3(...vScale(point, 9), 3) - 0.5
  const broad = fbmNoise3(x + 5, y, z, 2) - 0.5
  return [r * (1 + 0.16 * fine + 0.1 * broad), g * (1 + 0.14 * fine), b * (1 + 0.1 * fine - 0.08 * broad)]
}

function paintBody(place: Place, colours: Palette): Paint {
  const { zone, normal, point, belly, leg } = place
  const up = normal[1]
  const flank = mixColor(colours.lowFlank, colours.flank, smoothstep(-0.2, 0.4, up))
  const back = mixColor(flank, colours.dorsal, 0.85 * smoothstep(0.55, 0.95, up))
  const colour = mixColor(back, colours.white, belly)

  const ofBelly = zone === 'trunk' ? lerp(0.032, 0.017, smoothstep(0.12, 0.3, point[2])) : 0.0135
  const nape = zone === 'neck' ? 0.031 * smoothstep(0.45, 0.95, up) : 0
  const shoulders =
    zone === 'trunk' ? 0.026 * smoothstep(0.55, 0.95, up) * smoothstep(0.12, 0.3, point[2]) : 0
  const fur = Math.max(
    lerp(0.0135, ofBelly, smoothstep(0.25, 0.9, belly)),
    0.017 * smoothstep(0.8, 0.97, up),
    nape,
    shoulders,
  )
  if (!leg) return paintFur(colour, fur)
  const ofLeg = paintLeg(place, colours)
  return paintFur(mixColor(colour, ofLeg.colour, leg), lerp(fur, ofLeg.fur, leg))
}

function paintLeg({ normal, point, belly, height, legBone }: Place, colours: Palette): Paint {
  const outside = mixColor(colours.legOuter, colours.cream, 0.8 * belly)
  const colour = mixColor(outside, colours.dorsal, 0.3 * smoothstep(0.6, 1, normal[1]))
  if (legBone?.region === 'foot') return paintFur(mixColor(colour, colours.cream, 0.3), 0.003)
  const breeches =
    point[2] < -0.3 ? 0.019 * smoothstep(-0.3, -0.75, normal[2]) * smoothstep(0.35, 0.7, height) : 0
  return paintFur(colour, Math.max(lerp(0.0045, 0.013, smoothstep(0.1, 0.7, height)), breeches))
}

/** Centres of the tail's rings, as shares of its length. */
const RINGS = [0.61, 0.685, 0.755, 0.82, 0.88, 0.935]
const WHITE_TIP = 0.965

function paintTail({ tail, belly }: Place, colours: Palette, tailLength: number): Paint {
  const fur = lerp(0.016, 0.03, smoothstep(0.45, 1, tail))
  if (tail > WHITE_TIP) return paintFur(colours.white, fur)
  const paler = mixColor(
    mixColor(colours.flank, colours.white, belly),
    colours.white,
    0.55 * smoothstep(0.55, 0.9, tail),
  )
  const toRings = RINGS.map((ring, i) => Math.abs(tail - ring) * tailLength - (0.012 + (0.003 * i) / 6))
  // Narrower underneath.
  return { ...paintFur(paler, fur), mark: Math.min(1, Math.min(...toRings) + 0.006 * belly) }
}
