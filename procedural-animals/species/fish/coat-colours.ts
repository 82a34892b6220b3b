/*
 * Works out the base colour of a vertex on scaly skin, in linear RGB. `paletteOf` converts the
 * kind's hex colours once per coat; `scaleColour` then weighs how far the vertex faces up and
 * down, hands it to the variant's painter, and lays the ear, the gill seam and the lip over the
 * result. Apart from the white goldfish, the painters first blend the lower flank into the upper,
 * then add the back and the belly and last their own marks, so a later mix covers an earlier one.
 * They share no state: the result depends on the arguments alone.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { clamp, smoothstep, TAU } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import type { Place } from './coat-places.ts'
import type { FishFrame } from './frame.ts'
import type { FishColours, FishVariant } from './kinds.ts'
import type { FishParams } from './variation.ts'

/**
 * `Record` makes every key required, even those optional in `FishColours`, so painters can read a
 * colour without a check for undefined.
 */
export type Palette = Record<keyof FishColours, Rgb>

/** Colours that a kind doesn't have are black, and nothing asks for them. */
export const paletteOf = ({ kind }: FishFrame): Palette => {
  const { back, upper, lower, belly, spot, fin, finEdge, band, head, cheek, ear, breast } = kind.colours
  // The default turns a missing optional colour into 0, which is black.
  const linear = (rgb = 0) => hexToLinear(rgb)
  return {
    back: linear(back),
    upper: linear(upper),
    lower: linear(lower),
    belly: linear(belly),
    spot: linear(spot),
    fin: linear(fin),
    finEdge: linear(finEdge),
    band: linear(band),
    head: linear(head),
    cheek: linear(cheek),
    ear: linear(ear),
    breast: linear(breast),
  }
}

/**
 * A place with the two weights that `scaleColour` adds. They don't sum to 1: halfway up a vertical
 * flank both are below 0.1, so neither back nor belly colour shows there.
 */
interface Flank extends Place {
  /** How much it faces up and down, 0 to 1. */
  upper: number
  lower: number
}

type Painter = (place: Flank, colours: Palette, params: FishParams, frame: FishFrame) => Rgb

/**
 * A lip doesn't count as face, so it gets no cheek colour.
 */
const isFace = ({ part }: Place) => part === 'head' || part === 'jaw'

const TROUT: Painter = (place, colours, { bandK }) => {
  const { u, up, upper, lower } = place
  let colour = mixColor(colours.lower, colours.upper, smoothstep(-0.35, 0.3, up))
  colour = mixColor(colour, colours.back, smoothstep(0.35, 0.95, upper))
  colour = mixColor(colour, colours.belly, smoothstep(0.4, 0.95, lower))
  // The stripe is full within 0.1 of `up` 0.02, gone at 0.34 from it, and fades in between `u`
  // 0.16 and 0.3, so the snout stays free of it.
  const band = (1 - smoothstep(0.1, 0.34, Math.abs(up - 0.02))) * smoothstep(0.16, 0.3, u) * bandK
  colour = mixColor(colour, colours.band, 0.55 * band)
  if (!isFace(place)) return colour
  const cheek = (1 - smoothstep(0.2, 0.7, Math.abs(up + 0.1))) * smoothstep(0.1, 0.2, u)
  return mixColor(mixColor(colour, colours.head, 0.25), colours.cheek, 0.6 * cheek * bandK)
}

const GOLDFISH: Painter = ({ up, upper, lower }, colours, { morph, hueShift }) => {
  // This morph ignores the palette, so it must return before the orange blend.
  if (morph === 'white') {
    return mixColor(hexToLinear(0xf1eee6), hexToLinear(0xf6e7c8), 0.4 * smoothstep(0.3, 0.9, upper))
  }
  let colour = mixColor(colours.lower, colours.upper, smoothstep(-0.5, 0.3, up))
  colour = mixColor(colour, colours.back, smoothstep(0.45, 0.95, upper))
  colour = mixColor(colour, colours.belly, smoothstep(0.35, 0.95, lower))
  if (morph === 'red') return mixColor(colour, hexToLinear(0xd83414), 0.72)
  // A sarasa leaves here with the plain blend; its white patches are laid on later as a pattern.
  if (morph !== 'common') return colour
  // A `hueShift` of 0.5 changes nothing. At 0 the mix is 1.1 × 0.5 = 0.55 towards the yellower
  // tone, at 1 it is 0.8 × 0.5 = 0.4 towards the redder one.
  const redder = hueShift - 0.5
  return redder < 0
    ? mixColor(colour, hexToLinear(0xf5a834), -1.1 * redder)
    : mixColor(colour, hexToLinear(0xe85a18), 0.8 * redder)
}

const CLOWNFISH: Painter = ({ up, upper, lower }, colours, { morph }) => {
  let colour = mixColor(colours.lower, colours.upper, smoothstep(-0.5, 0.2, up))
  colour = mixColor(colour, colours.back, 0.6 * smoothstep(0.5, 1, upper))
  colour = mixColor(colour, colours.belly, 0.5 * smoothstep(0.5, 1, lower))
  return morph === 'black' ? mixColor(colour, hexToLinear(0x1c120c), 0.85) : colour
}

const BLUEGILL: Painter = (place, colours, { sex, barK }, { axisY, SL }) => {
  const { u, up, upper, lower, point } = place
  let colour = mixColor(colours.lower, colours.upper, smoothstep(-0.5, 0.25, up))
  colour = mixColor(colour, colours.back, smoothstep(0.4, 0.95, upper))
  const breast = smoothstep(0.1, 0.85, lower) * (1 - smoothstep(0.35, 0.6, u))
  colour = mixColor(colour, sex === 'male' ? colours.breast : colours.belly, 0.85 * breast)
  // The factor `1 - breast` keeps the belly colour from washing out the breast just painted.
  colour = mixColor(colour, colours.belly, 0.5 * smoothstep(0.55, 1, lower) * (1 - breast))
  if (u > 0.28 && u < 0.95) {
    // Bars repeat every 0.105 of the body, with peaks at `u` 0.3, 0.405, 0.51 and so on. The cube
    // narrows them: halfway between peak and gap the value is 0.5 ** 3 = 0.125. They fade out
    // towards the belly.
    const bar = (0.5 + 0.5 * Math.cos((TAU * (u - 0.3)) / 0.105)) ** 3 * smoothstep(-0.7, 0.2, up)
    colour = mixColor(colour, colours.spot, 0.45 * bar * barK)
  }
  if (!isFace(place)) return colour
  // Wavy cheek lines, one about every 0.07 `SL` of height (TAU / 90); the term in `u` makes them
  // slant.
  const stripes = 0.5 + 0.5 * Math.sin(((point[1] - axisY) / SL) * 90 + 30 * u)
  const cheek =
    (1 - smoothstep(0.15, 0.45, Math.abs(up + 0.35))) *
    smoothstep(0.1, 0.18, u) *
    (1 - smoothstep(0.28, 0.33, u))
  return mixColor(colour, colours.cheek, 0.5 * cheek * smoothstep(0.55, 0.85, stripes))
}

const PAINTERS: Record<FishVariant, Painter> = {
  trout: TROUT,
  goldfish: GOLDFISH,
  clownfish: CLOWNFISH,
  bluegill: BLUEGILL,
}

/** The colour of the scales, without the patterns that are drawn sharply. */
export function scaleColour(place: Place, colours: Palette, params: FishParams, frame: FishFrame): Rgb {
  const { up, normal, part } = place
  const upper = smoothstep(-0.2, 0.9, 0.8 * up + 0.35 * normal[1])
  // The edges run downward, so the weight grows as the sum falls: 0 from 0.2 upward, 1 from -0.85
  // downward.
  const lower = smoothstep(0.2, -0.85, 0.85 * up + 0.25 * normal[1])
  let colour = PAINTERS[params.variant]({ ...place, upper, lower }, colours, params, frame)
  if (part === 'earflap') colour = colours.ear
  if (part === 'body' || part === 'head') {
    // Runs before the seam, so that the seam also darkens the skin around the ear.
    if (frame.kind.head.earFlap) colour = mixColor(colour, colours.ear, nearEar(place, frame))
    const seam = gillSeam(place)
    colour = [colour[0] * seam, colour[1] * seam, colour[2] * seam]
  }
  if (part === 'lip') {
    const [r, g, b] = colour
    colour = mixColor([0.85 * r, 0.85 * g, 0.85 * b], hexToLinear(0xb88a80), 0.3)
  }
  return colour
}

/** The black ear spreads a little onto the skin around the flap. */
function nearEar({ u, point }: Place, { kind, SL, middle, halfDepth }: FishFrame): number {
  const { gillCover } = kind.head
  const behind = (u - (gillCover + 0.03)) / 0.058
  const above = (point[1] - (middle(gillCover) + 0.2 * halfDepth(gillCover))) / (0.034 * SL)
  return smoothstep(1.25, 0.9, behind * behind + above * above)
}

/** A thin dark line behind the gill cover: a factor on the colour. */
const gillSeam = ({ behindGills, up }: Place): number =>
  1 -
  0.15 *
    smoothstep(-0.005, 0, behindGills) *
    (1 - smoothstep(0.0015, 0.008, behindGills)) *
    (1 - smoothstep(0.62, 0.9, Math.abs(clamp(up, -1.2, 1.2) + 0.05)))
