/*
 * Turns a snake's coat settings into the linear colours that the coats paint with. Hex palettes
 * are first shaded by the individual's warmth and lightness, then mixed further: by `dull` for two
 * corn morphs, by `tone`, `light` and `blotch` for the rattlesnake. The colour of the fine lines
 * takes another path, through `render`, while their width goes with the corn colours; both look up
 * the morph with `morphOf`, so they agree.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import { clamp } from '../../core/scalar.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { CornMorph, SnakeParams } from './variation.ts'

/** 0xRRGGBB. */
const CORN_PALETTES = {
  normal: {
    ground: 0xc9763f,
    flank: 0xd99a5c,
    saddle: 0xa8321f,
    lateral: 0x983a26,
    belly: 0xe9e2d2,
    check: 0x171412,
  },
  okeetee: {
    ground: 0xd6843f,
    flank: 0xe0a45e,
    saddle: 0xb52f1c,
    lateral: 0xa23421,
    belly: 0xece4d2,
    check: 0x141110,
  },
  wild: {
    ground: 0xa68a6c,
    flank: 0xb89c7c,
    saddle: 0x8a3a24,
    lateral: 0x7c3a28,
    belly: 0xe4ddcc,
    check: 0x1a1715,
  },
  amel: {
    ground: 0xeb9656,
    flank: 0xf0b070,
    saddle: 0xd9482a,
    lateral: 0xd65a36,
    belly: 0xf3eee4,
    check: 0xe8a070,
  },
  anery: {
    ground: 0xa9a6a2,
    flank: 0xbdbab4,
    saddle: 0x4a4847,
    lateral: 0x55524f,
    belly: 0xe6e4e0,
    check: 0x161515,
  },
  juvenile: {
    ground: 0x9c8672,
    flank: 0xae9a86,
    saddle: 0x6e2a1c,
    lateral: 0x5e2a20,
    belly: 0xe6e0d2,
    check: 0x151211,
  },
}

/** Around saddles and blotches: the lines' colour in linear RGB, and a factor on their width. */
const CORN_BORDERS: Readonly<Record<CornMorph, { colour: Rgb; width: number }>> = {
  normal: { colour: [0.012, 0.009, 0.008], width: 1 },
  okeetee: { colour: [0.006, 0.004, 0.004], width: 2.6 },
  wild: { colour: [0.013, 0.01, 0.009], width: 1 },
  amel: { colour: [0.86, 0.82, 0.74], width: 1.2 },
  anery: { colour: [0.01, 0.01, 0.01], width: 1 },
}

const RATTLESNAKE_PALETTE = {
  ground: 0x8a7560,
  flank: 0x9a846a,
  /** The diamonds' rim and their middle. */
  diamond: 0x56422f,
  centre: 0x76604a,
  /** Around the diamonds, and the lower head. */
  edge: 0xcdbd9c,
  blotch: 0x5e4a38,
  belly: 0xe2d6bc,
  whiteRing: 0xe6e0d4,
  blackRing: 0x1a1715,
  rattle: 0xbfae8c,
}
/**
 * Already linear, unlike the hex palette above, and not shifted by `warm` or `light`.
 */
const FACE_STRIPES: Rgb = [0.69, 0.6, 0.45]

export type CornColours = Record<keyof (typeof CORN_PALETTES)['normal'], Rgb> & { borderWidth: number }
export type RattlesnakeColours = Record<keyof typeof RATTLESNAKE_PALETTE, Rgb>

/**
 * Tests the borders and not the palettes, because 'juvenile' has a palette but is no morph. A
 * missing or unknown name becomes 'normal'.
 */
const morphOf = ({ morph }: SnakeParams['coat']): CornMorph =>
  morph && Object.hasOwn(CORN_BORDERS, morph) ? (morph as CornMorph) : 'normal'

/** Warmer or lighter, as the individual is. */
function shaded<Name extends string>(
  palette: Readonly<Record<Name, number>>,
  { warm = 0, light = 0 }: SnakeParams['coat'],
): Record<Name, Rgb> {
  const colours = Object.entries<number>(palette).map(([name, rgb]) => [
    name,
    shade(rgb, warm, light, [0.1, 0.02, -0.1]),
  ])
  return Object.fromEntries(colours) as Record<Name, Rgb>
}

const toward = (colour: Rgb, goal: number, share: number) => mixColor(colour, hexToLinear(goal), share)

export function cornColours({ coat, age }: SnakeParams): CornColours {
  const morph = morphOf(coat)
  // The young palette stands in for two morphs; the border's width still comes from the morph
  // itself.
  const young = age === 'juvenile' && (morph === 'normal' || morph === 'wild')
  const palette = CORN_PALETTES[young ? 'juvenile' : morph]
  const colours = { ...shaded(palette, coat), borderWidth: CORN_BORDERS[morph].width }
  if (morph !== 'normal' && morph !== 'okeetee') return colours
  // At 0.5 the ground goes halfway to the wild one and the saddle 0.6 × 0.5 = 30% of its way. The
  // goals are unshaded, so dulling also weakens the effect of `warm` and `light`.
  const dull = clamp(coat.dull ?? 0, 0, 0.7)
  return {
    ...colours,
    ground: toward(colours.ground, CORN_PALETTES.wild.ground, dull),
    flank: toward(colours.flank, CORN_PALETTES.wild.flank, dull),
    saddle: toward(colours.saddle, 0x8e2c1c, 0.6 * dull),
  }
}

export function rattlesnakeColours({ coat }: SnakeParams): RattlesnakeColours {
  const colours = shaded(RATTLESNAKE_PALETTE, coat)
  const tone = clamp(coat.tone ?? 0, -1, 1)
  // A tone of 0 gives a share of 0, so the tint chosen below then has no effect.
  const share = 0.75 * Math.abs(tone)
  const tint = hexToLinear(tone < 0 ? 0x8f8c86 : 0x9a6a4e)
  // `light` has already gone into `shaded`; a value of 0.1 adds a further factor of 1.16 here.
  const brightness = 1 + 1.6 * (coat.light ?? 0)
  const ground = vScale(mixColor(colours.ground, tint, share), brightness)
  const diamond = toward(colours.diamond, tone < 0 ? 0x4a4744 : 0x5a3526, 0.7 * share)
  // Smaller blotches fade more into the ground: 1 gives 0.3, 1.18 gives 0, and 0.85 reaches the
  // limit of 0.55. A missing or zero `blotch` counts as 1.
  const faded = clamp(0.3 - (0.3 * ((coat.blotch || 1) - 1)) / 0.18, 0, 0.55)
  return {
    ...colours,
    ground,
    flank: vScale(mixColor(colours.flank, vScale(tint, 1.08), share), brightness),
    centre: vScale(mixColor(colours.centre, tint, share), brightness),
    edge: vScale(colours.edge, brightness),
    diamond: mixColor(diamond, ground, faded),
  }
}

/**
 * Without params this gives the lines of a normal corn snake.
 */
export const render = (params?: SnakeParams): RenderParameters => ({
  markColor:
    params?.variant === 'rattlesnake' ? FACE_STRIPES : CORN_BORDERS[morphOf(params?.coat ?? {})].colour,
})
