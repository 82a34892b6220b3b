/*
 * Turns every vertex of the fish into the arrays that the renderer reads. `coat` first locates all
 * vertices, since scattering the spots needs every place, then paints them one by one and lays the
 * nearest spot over the pattern. `paint` gives fins to `paintFin` and the remaining skin to
 * `scaleColour`. Only when `surf` is complete can the membranes be smoothed, because each vertex
 * needs its neighbours' values.
 */
import {
  hexToLinear,
  MATERIAL,
  nearestSpot,
  placeSpots,
  smoothVertexValues,
  type SpotSet,
} from '../../core/coat-kit.ts'
import { fbmNoise3, mulberry32 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import type { Rgb, Vec3 } from '../../core/vec.ts'
import { coatArrays, tangent } from '../../kit/paint.ts'
import { paletteOf, scaleColour, type Palette } from './coat-colours.ts'
import { paintFin } from './coat-fins.ts'
import { placeFinder, type Place } from './coat-places.ts'
import { fishFrame, type FishFrame } from './frame.ts'
import type { FishParams } from './variation.ts'

/** What covers one vertex. */
export interface Scales {
  /**
   * Linear RGB, written to `tint` together with the material.
   */
  colour: Rgb
  material: number
  lay: Vec3
  /** What the renderer makes of the material: see each use. */
  surface: [number, number, number, number]
  /** Metres to the edge of the pattern and of black marks, negative inside. */
  pattern: number
  patternColour: Rgb
  patternStrength: number
  /**
   * Distance to the edge of the black marks, apart from `pattern`, so that a clownfish can have
   * white bands and black outlines at once.
   */
  mark: number
}

export function coat(context: CoatContext<FishParams>): CoatResult {
  const { nV, params, weights } = context
  const frame = fishFrame(params)
  const colours = paletteOf(frame)
  const places = Array.from({ length: nV }, (_, vertex) => vertex).map(placeFinder(context, frame))
  const spots = scatterSpots(context, frame, places)
  const arrays = coatArrays(nV, [0, 0, 0])
  const surf = new Float32Array(4 * nV)
  // Cap for both distances, 7.8 mm on a trout of 0.26 m. It also brings down the 1 m that stands
  // for no pattern nearby.
  const farthest = 0.03 * frame.SL

  for (const [vertex, place] of places.entries()) {
    const scales = paint(place, colours, params, frame)
    // Asked per vertex because the nearest spot may belong to another part, such as a back spot
    // close to a fin that should stay plain.
    if (spots && hasSpots(place, params)) {
      scales.pattern = nearestSpot(spots, place.point, place.normal)[0]
      scales.patternColour = colours.spot
      scales.patternStrength = 1
    }
    arrays.comb.set(scales.lay, 3 * vertex)
    arrays.tint.set([...scales.colour, scales.material], 4 * vertex)
    arrays.pattern[vertex] = Math.min(scales.pattern, farthest)
    arrays.mark[vertex] = Math.min(scales.mark, farthest)
    arrays.patternColor.set([...scales.patternColour, scales.patternStrength], 4 * vertex)
    surf.set(scales.surface, 4 * vertex)
  }
  smoothMembranes(surf, places, weights.neighbors)
  return { ...arrays, surf, stats: { spots: spots?.spots.length ?? 0 } }
}

/** Small black spots on a trout, a few white patches on a sarasa goldfish. */
function scatterSpots(
  { pos, nrm, nV, params }: CoatContext<FishParams>,
  { SL }: FishFrame,
  places: readonly Place[],
): SpotSet | null {
  // Seeded by the individual, so the same `coatSeed` scatters the same spots again.
  const common = { pos, nrm, nV, R: mulberry32(4049 + params.coatSeed) }
  if (params.morph === 'sarasa') {
    const radius = (vertex: number) => (isTrunk(places[vertex]) ? 0.07 * SL : 0)
    return placeSpots({ ...common, radius, spacing: 1.4, gap: 0.01 * SL, cell: 0.12 * SL })
  }
  if (params.variant !== 'trout') return null
  const radius = (vertex: number) => {
    const place = places[vertex]
    if (place.part === 'fin') return isSpottedFin(place) ? 0.0075 * SL : 0
    if (!isTrunk(place) && place.part !== 'adipose') return 0
    // No spots on the snout. Elsewhere they grow towards the back: from 0.0048 `SL` where `high`
    // passes 0.2 to 0.0072 `SL` at 1, or 1.2 to 1.9 mm on a trout with `spotScale` 1.
    const high = place.u < 0.1 ? 0 : smoothstep(-0.35, 0.25, place.up)
    return high > 0.2 ? (0.0042 + 0.003 * high) * SL * params.spotScale : 0
  }
  return placeSpots({ ...common, radius, spacing: 1.9, gap: 0.003 * SL, cell: 0.03 * SL })
}

const isTrunk = ({ part }: Place) => part === 'body' || part === 'head'

/**
 * Call it only when `part` is 'fin': `fin` is null for vertices away from the fins.
 */
const isSpottedFin = ({ fin }: Place) => fin!.name === 'caudal' || fin!.name.startsWith('dorsal')

function hasSpots(place: Place, { morph }: FishParams): boolean {
  if (place.part === 'fin') return isSpottedFin(place)
  // No patch is centred on the jaw, yet a sarasa's jaw is let in so that a patch on the head can
  // run on across it.
  return isTrunk(place) || place.part === 'adipose' || (place.part === 'jaw' && morph === 'sarasa')
}

function paint(place: Place, colours: Palette, params: FishParams, frame: FishFrame): Scales {
  const { part, point, normal, u, up, behindGills } = place
  const { SL, kind } = frame
  // Defaults for plain skin: scales lie towards the tail, which is -z, and pattern and mark are 1
  // m away, so they don't show.
  const scales: Scales = {
    colour: [0, 0, 0],
    material: MATERIAL.SCALES,
    lay: tangent([0, 0, -1], normal),
    surface: [0, 0, 0, 0],
    pattern: 1,
    patternColour: [0, 0, 0],
    patternStrength: 0,
    mark: 1,
  }
  // The lining of the mouth returns early, without noise, warmth or pattern.
  if (part === 'mouth') {
    scales.colour = hexToLinear(0x4a2622)
    scales.material = MATERIAL.SKIN
    scales.surface[0] = 0.6
    return scales
  }
  // Dividing by `SL` ties the mottling to body size, so small and large kinds get equally coarse
  // patches.
  const noise = fbmNoise3((9 * point[0]) / SL, (9 * point[1]) / SL, (9 * point[2]) / SL, 3) - 0.5
  if (part === 'fin') {
    paintFin(scales, place.fin!, noise, colours, params, frame)
    scales.colour = warmed(scales.colour, 0.5 * params.coatShade)
    return scales
  }
  const colour = scaleColour(place, colours, params, frame)
  const darker = 1 - 0.2 * 0.25 * (noise + 0.5)
  scales.colour = warmed([colour[0] * darker, colour[1] * darker, colour[2] * darker], params.coatShade)
  if (params.variant === 'clownfish') {
    scales.pattern = toBands(frame, u, up)
    scales.patternColour = colours.spot
    scales.patternStrength = 1
    // Negative on both sides of a band's edge, so a black line straddles it. With `edgeK` 1 it
    // reaches 0.012 × 0.068 m = 0.8 mm each way.
    scales.mark = Math.abs(scales.pattern) - 0.012 * SL * params.edgeK
  }
  const { size, gloss, iridescence, fade } = kind.scales
  // Rises from -1 at the gill cover's edge to the full value at `fade`. On a goldfish, 0.015
  // behind the edge is half of 0.03, which gives -0.35.
  const gleam =
    fade && part === 'body' && behindGills < fade
      ? lerp(-1, iridescence, clamp(behindGills / fade, 0, 1))
      : iridescence
  const small = part === 'adipose' ? 0.0008 : part === 'body' || part === 'earflap' ? size : 0.0006
  // Here the second value is the scale size in metres and the fourth the gleam; on fins those
  // slots hold the ray phase and the membrane.
  scales.surface = [gloss, small * SL, 0, gleam]
  return scales
}

/**
 * Red changes most and blue least: shade 1 gives factors 1.12, 1.08 and 1.04, a negative shade
 * darkens and cools, and 0 leaves the colour alone.
 */
const warmed = ([r, g, b]: Rgb, shade: number): Rgb => [
  r * (1 + 0.12 * shade),
  g * (1 + 0.08 * shade),
  b * (1 + 0.04 * shade),
]

/** Metres to the edge of a clownfish's three white bands. */
function toBands({ SL }: FishFrame, u: number, height: number): number {
  const up = clamp(height, -1.1, 1.1)
  const band = (middle: number, halfWidth: number) => (Math.abs(u - middle) - halfWidth) * SL
  const bulge = Math.exp(-4 * up * up)
  // The smallest distance wins, which joins the bands into one shape. At mid-height the second
  // band is centred on 0.57 with half width 0.062, so its centre lies 0.062 × 0.068 m = 4.2 mm
  // inside.
  return Math.min(
    band(0.235 - 0.05 * up * up + 0.01 * up, 0.045),
    band(0.53 + 0.07 * bulge - 0.03, 0.05 + 0.012 * bulge),
    band(0.905, 0.035),
  )
}

function smoothMembranes(
  surf: Float32Array,
  places: readonly Place[],
  neighbors: readonly (readonly number[])[],
): void {
  // Takes the fourth value of each vertex. Off the fins that slot holds the gleam, hence the test
  // on `part` in the next step.
  const membrane = places.map((_, vertex) => surf[4 * vertex + 3])
  smoothVertexValues(membrane, neighbors, 1, (vertex) => places[vertex].part !== 'fin')
  for (const [vertex, value] of membrane.entries()) surf[4 * vertex + 3] = value
}
