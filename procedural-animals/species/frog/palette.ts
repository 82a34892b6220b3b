/*
 * Turns a frog's parameters into linear colours, one for each place on its body. The common frog's
 * table lists all places and is the base: the chosen colour's table is spread over it, and what
 * that one leaves out keeps the base's value. Apart from the belly and the throats, the places are
 * then shaded by the coat's warmth, lightness and green.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { Colour, FrogParams } from './variation.ts'

const TEMPORARIA = {
  head: 0x86704e,
  lip: 0x9c8866,
  back: 0x7b6546,
  flank: 0x957e5e,
  mottle: 0x33251a,
  belly: 0xe2d6b4,
  /** Of a female and of a male. */
  throatF: 0xe6e2d6,
  throatM: 0xc4ccd4,
  leg: 0x7a6446,
  band: 0x33251a,
  tymp: 0x3f2d20,
  web: 0x6a5642,
  lipline: 0x2e2218,
  /** Behind the eyes of a common frog, along the folds of its back and on its belly. */
  mask: 0x36261b,
  fold: 0xa48c64,
  speckle: 0xb07236,
}

/**
 * Taken from the table's keys, so that a place added there is required in Palette but optional in
 * the other tables.
 */
type Place = keyof typeof TEMPORARIA
export type Palette = Readonly<Record<Place, Rgb>>

const PALETTES: Readonly<Record<Colour, Partial<typeof TEMPORARIA>>> = {
  green: {
    head: 0x6a8640,
    lip: 0x88a452,
    back: 0x5c6238,
    flank: 0x80845e,
    mottle: 0x33351f,
    belly: 0xe8e2c8,
    throatF: 0xe0dac2,
    throatM: 0xd6bf3c,
    leg: 0x6e6e44,
    band: 0x34321f,
    tymp: 0x6a5838,
    web: 0x5a5840,
    lipline: 0x2a2a18,
  },
  olive: {
    head: 0x77764e,
    lip: 0x8c8c5c,
    back: 0x6a5c3e,
    flank: 0x8a7c5a,
    mottle: 0x3c3020,
    belly: 0xe4dec6,
    throatF: 0xdcd6be,
    throatM: 0xcfb844,
    leg: 0x665640,
    band: 0x302619,
    tymp: 0x6b5a3e,
    web: 0x5a4c3a,
    lipline: 0x2a2418,
  },
  pale: {
    head: 0x9c9864,
    lip: 0xb0ac78,
    back: 0x92845a,
    flank: 0xa8986e,
    mottle: 0x5e5236,
    belly: 0xece6d0,
    throatF: 0xe6e0ca,
    throatM: 0xd8c460,
    leg: 0x8c7c56,
    band: 0x564a30,
    tymp: 0x7a6846,
    web: 0x7a6c50,
    lipline: 0x4a4028,
  },
  temporaria: TEMPORARIA,
}

export const TONGUE = hexToLinear(0xd89a8a)
export const MOUTH = hexToLinear(0xc98a7e)
/** In the marbling of a female bullfrog's throat. */
export const MARBLE: Rgb = [0.25, 0.25, 0.2]

/**
 * These keep their table colour, whatever the coat's settings.
 */
const UNSHADED: readonly Place[] = ['belly', 'throatF', 'throatM']

export function palette({ colour, coatWarmth, coatLightness, coatGreen }: FrogParams): Palette {
  // Red, green, blue: a warmth of 1 alone gives 0.12, 0.03, -0.14, and a green of 1 alone -0.1,
  // 0.06, -0.12.
  const gains: Rgb = [
    0.12 * coatWarmth - 0.1 * coatGreen,
    0.03 * coatWarmth + 0.06 * coatGreen,
    -0.14 * coatWarmth - 0.12 * coatGreen,
  ]
  // The order of the spreads matters: the colour's own entries must come last to win.
  return linearPalette({ ...TEMPORARIA, ...PALETTES[colour] }, (rgb, place) =>
    UNSHADED.includes(place) ? hexToLinear(rgb) : shade(rgb, 1, coatLightness, gains),
  )
}
