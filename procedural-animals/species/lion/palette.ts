/*
 * Works out a lion's colours in linear RGB from tables of hex values. Ordinary fur is shaded by
 * the individual's warmth and lightness, made more vivid, drawn toward the cub colour and lastly
 * whitened on a white lion. The dark marks skip all but the whitening, and bare skin is merely
 * converted. The nose has its own mix.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { clamp } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { LionParams } from './variation.ts'

const FUR = {
  dorsal: 0x9c8066,
  flank: 0xae9276,
  lowFlank: 0xbfa58a,
  belly: 0xd8cab8,
  legOuter: 0xb09478,
  legInner: 0xd2c1aa,
  face: 0xb39b7e,
  crown: 0xa68d71,
  muzzle: 0xf0e8da,
  chin: 0xefe6d6,
  eyePatch: 0xeee2ce,
  earInner: 0xd6c6ae,
  earCup: 0x7a6452,
  earBackCentre: 0x9a7b5a,
  tailTip: 0x5a3e28,
  paw: 0xb89c80,
  maneBlond: 0xc6a070,
  maneMid: 0x6b4523,
  browMark: 0x7a5a40,
  cubSpot: 0x8c6a48,
}
/** The same on lions of every shade. */
const DARK = { earBack: 0x1c1410, tuft: 0x140e0a, maneDark: 0x2a1b10, tear: 0x4a3526 }
const BARE = {
  nostril: 0x140e0d,
  mouth: 0x4a2426,
  tongue: 0xa8585c,
  tooth: 0xe8e0cc,
  pad: 0x2e2220,
}

const CUB = hexToLinear(0xbfa27f)
const WHITE = hexToLinear(0xede4d3)

/** How far a cub's fur takes the cubs' own colour, … */
const OF_CUBS: Readonly<Record<string, number>> = {
  dorsal: 0.6,
  flank: 0.6,
  legOuter: 0.6,
  face: 0.6,
  crown: 0.6,
}
/** … and how white a white lion's is where it isn't as white as elsewhere. */
const WHITENESS: Readonly<Record<string, number>> = {
  face: 0.5,
  crown: 0.5,
  maneMid: 0.72,
  browMark: 0.3,
  cubSpot: 0,
  earBack: 0.72,
  tuft: 0.72,
  maneDark: 0.72,
  tear: 0.3,
}

const WARMTH_GAINS: Rgb = [0.18, 0.04, -0.2]

export type Palette = ReturnType<typeof palette>

export function palette(params: LionParams) {
  const { coatWarmth, coatLightness, juv, variant } = params
  // The ?? lets a share of 0 stand, so cub spots aren't whitened; places missing from the table
  // get 0.85.
  const whiten = (colour: Rgb, place: string) =>
    variant === 'white' ? mixColor(colour, WHITE, WHITENESS[place] ?? 0.85) : colour
  return {
    ...linearPalette(FUR, (rgb, place) => {
      const own = vivid(shade(rgb, coatWarmth, coatLightness, WARMTH_GAINS))
      // With juv at 0.5 a flank takes 0.6 × 0.5 = 0.3 of the cub colour; places missing from the
      // table take none.
      return whiten(mixColor(own, CUB, (OF_CUBS[place] ?? 0) * juv), place)
    }),
    ...linearPalette(DARK, (rgb, place) => whiten(hexToLinear(rgb), place)),
    ...linearPalette(BARE, hexToLinear),
    ...noseColours(params),
  }
}

/** Somewhat more saturated. */
function vivid([r, g, b]: Rgb): Rgb {
  // The Rec. 709 luminance, whose weights are meant for linear channels.
  const light = 0.2126 * r + 0.7152 * g + 0.0722 * b
  // A channel of 0.2 at luminance 0.1 becomes 0.207. Channels below the luminance sink, and the
  // floor keeps them from going negative.
  const channel = (value: number) => Math.max(0, light + 1.07 * (value - light))
  return [channel(r), channel(g), channel(b)]
}

function noseColours({ variant, noseDark }: LionParams): Record<'nosePink' | 'noseDark', Rgb> {
  // A white lion's nose takes no account of the individual's noseDark.
  if (variant === 'white') return { nosePink: hexToLinear(0xb3928a), noseDark: hexToLinear(0x5e4844) }
  return {
    nosePink: mixColor(hexToLinear(0xb0877c), hexToLinear(0x7c5e58), clamp(noseDark, 0, 1)),
    noseDark: hexToLinear(0x2e2220),
  }
}
