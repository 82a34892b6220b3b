/*
 * Gathers everything about one shark that stays the same from vertex to vertex: its colours in
 * linear light, the lines on its skin, its pores and the offset of its noises. The painters in
 * coat.ts and coat-fins.ts read the result and don't change it. The places of all vertices must be
 * known beforehand, since pores are allowed or refused by vertex.
 */
import { hexToLinear, mixColor, placeSpots, type SpotSet } from '../../core/coat-kit.ts'
import { mulberry32 } from '../../core/noise.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Rgb } from '../../core/vec.ts'
import { bodyProjection, drawScars, gillLines, nostrilLines, type Scar, type SkinLine } from './coat-lines.ts'
import type { Place } from './coat-places.ts'
import type { SharkFrame } from './frame.ts'
import type { SharkColour } from './kinds.ts'
import type { SharkParams } from './variation.ts'

/** What one shark's skin is painted from. */
export interface SharkLook {
  frame: SharkFrame
  params: SharkParams
  white: boolean
  colours: Record<SharkColour | 'dorsalBand' | 'flankBand', Rgb>
  /** This shark's own. */
  back: Rgb
  flank: Rgb
  scars: readonly Scar[]
  gills: readonly SkinLine[]
  nostrils: readonly SkinLine[]
  pores: SpotSet
  /** Moves the noises, so that no two sharks are mottled alike. */
  shift: { x: number; z: number }
}

export function sharkLook(
  context: CoatContext<SharkParams>,
  frame: SharkFrame,
  places: readonly Place[],
): SharkLook {
  const { params, model, Q } = context
  const { kind, TL } = frame
  const { tone, coatShade, coatSeed } = params
  // Scars and pores share this generator, so one draw more or less in `drawScars` moves every pore
  // of that shark.
  const random = mulberry32(7331 + coatSeed)
  const project = bodyProjection(model)
  // The fraction is dropped and the end of the list holds: with three tones, 2.7 and 5 both give
  // the last one.
  const [toneColour] = kind.tones[Math.min(kind.tones.length - 1, Math.trunc(tone))]
  const back = lighter(hexToLinear(toneColour), 1 + 0.14 * coatShade)
  const colours = {
    ...linearColours(kind.colours),
    dorsalBand: hexToLinear(kind.bands?.dorsal ?? 0),
    flankBand: hexToLinear(kind.bands?.flank ?? 0),
  }
  return {
    frame,
    params,
    white: params.variant === 'white',
    colours,
    back,
    flank: lighter(mixColor(colours.flank, back, 0.35), 1 + 0.1 * coatShade),
    shift: { x: (coatSeed % 997) * 0.731, z: (coatSeed % 991) * 0.377 },
    // The pores are drawn after the scars.
    scars: drawScars(frame, project, random, params),
    gills: gillLines(frame, project, Q.res),
    nostrils: nostrilLines(frame, project),
    pores: placeSpots({
      ...context,
      R: random,
      radius: (vertex) => poreRadius(places[vertex], frame),
      spacing: 3.2,
      gap: 0.004 * TL,
      cell: 0.02 * TL,
    }),
  }
}

/**
 * A factor below 1 darkens, as the lips and pores use it. Nothing is clamped, so a large factor
 * can pass 1.
 */
export const lighter = ([r, g, b]: Rgb, factor: number): Rgb => [r * factor, g * factor, b * factor]

const linearColours = (colours: Record<SharkColour, number>): Record<SharkColour, Rgb> => ({
  back: hexToLinear(colours.back),
  flank: hexToLinear(colours.flank),
  belly: hexToLinear(colours.belly),
  boundary: hexToLinear(colours.boundary),
  finUnder: hexToLinear(colours.finUnder),
  mouth: hexToLinear(colours.mouth),
  tooth: hexToLinear(colours.tooth),
  scar: hexToLinear(colours.scar),
  freckle: hexToLinear(colours.freckle),
})

/** With the pores around its snout a shark feels its prey's muscles. */
function poreRadius({ part, u, point }: Place, { kind, TL, middle, halfDepth }: SharkFrame): number {
  // Radius 0 everywhere but on plain skin from 0.6% to 8.5% of the length; the test below also
  // leaves out the top of the snout.
  if (part !== 'skin' || u > 0.085 || u < 0.006) return 0
  const up = (point[1] - middle(u)) / Math.max(1e-6, halfDepth(u))
  return up < 0.35 ? kind.pore * TL : 0
}
