/*
 * Turns a dog's variant, colour and coat numbers into the colours and surface values its coat is
 * painted with. palette looks up a scheme, shades its hex colours for the individual into linear
 * ones, and adds nose, eye, mouth and claw colours that hang on the scheme. Most of those last
 * ones skip the shading, so coat warmth and lightness do not reach them. render stands apart and
 * derives mark colour and strand settings from the same params.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { DogParams } from './variation.ts'
import { variantOf, type DogColour, type DogVariant } from './variants.ts'

/**
 * Each scheme has to give a colour for every place, so a name added here fails to compile until
 * all the schemes have it.
 */
type Place =
  | ('saddle' | 'tan' | 'tanLight' | 'cream' | 'mask' | 'headTop')
  | ('earBack' | 'earInner' | 'tailTop' | 'tailUnder' | 'paw')

interface Scheme {
  /** As 0xRRGGBB. */
  colours: Readonly<Record<Place, number>>
  /** How far hairs are banded, 0 to 1. */
  banded: Readonly<Record<'back' | 'side' | 'head' | 'leg' | 'tail', number>>
  gloss: number
}

/**
 * One object shared by several schemes and handed out by palette as it is, so writing to it would
 * change them all.
 */
const PLAIN = { back: 0, side: 0, head: 0, leg: 0, tail: 0 }

/**
 * Checked with satisfies and not annotated, so that the keys stay literal and SchemeName can be
 * drawn from them.
 */
const SCHEMES = {
  blackTan: {
    colours: {
      saddle: 0x221b1a,
      tan: 0xb57a45,
      tanLight: 0xcb9d6c,
      cream: 0xd9c2a0,
      mask: 0x1c1615,
      headTop: 0x3c2a22,
      earBack: 0x1d1715,
      earInner: 0xa07e5c,
      tailTop: 0x201a19,
      tailUnder: 0xc39a6c,
      paw: 0xc99a66,
    },
    banded: { back: 0.15, side: 0.1, head: 0.1, leg: 0, tail: 0.1 },
    gloss: 0.25,
  },
  sable: {
    colours: {
      saddle: 0x4a3d33,
      tan: 0x9c7f5e,
      tanLight: 0xb89c78,
      cream: 0xcfbd9f,
      mask: 0x241d19,
      headTop: 0x5a4a3c,
      earBack: 0x2a221e,
      earInner: 0x9c8468,
      tailTop: 0x3a302a,
      tailUnder: 0xb49e80,
      paw: 0xb39776,
    },
    banded: { back: 0.85, side: 0.6, head: 0.45, leg: 0.15, tail: 0.75 },
    gloss: 0.15,
  },
  black: {
    colours: {
      saddle: 0x1b1817,
      tan: 0x221e1c,
      tanLight: 0x2a2522,
      cream: 0x332d29,
      mask: 0x171413,
      headTop: 0x1d1a18,
      earBack: 0x171413,
      earInner: 0x2a2522,
      tailTop: 0x1a1716,
      tailUnder: 0x26221f,
      paw: 0x221e1c,
    },
    banded: PLAIN,
    gloss: 0.35,
  },
  yellow: {
    colours: {
      saddle: 0xcfae78,
      tan: 0xd9bb88,
      tanLight: 0xe2c89c,
      cream: 0xebdcbc,
      mask: 0xd6b886,
      headTop: 0xd2b27e,
      earBack: 0xbf9a64,
      earInner: 0xdcc094,
      tailTop: 0xcfae78,
      tailUnder: 0xe2caa0,
      paw: 0xe0c79c,
    },
    banded: PLAIN,
    gloss: 0.3,
  },
  chocolate: {
    colours: {
      saddle: 0x5c3626,
      tan: 0x683f2b,
      tanLight: 0x734a34,
      cream: 0x7c5340,
      mask: 0x5f3828,
      headTop: 0x5d3727,
      earBack: 0x4f2e20,
      earInner: 0x6c4634,
      tailTop: 0x5c3626,
      tailUnder: 0x6e4533,
      paw: 0x6c4533,
    },
    banded: PLAIN,
    gloss: 0.45,
  },
  /** Cooler and glossier than a black shepherd. */
  blackRetriever: {
    colours: {
      saddle: 0x19191b,
      tan: 0x1c1c1f,
      tanLight: 0x202023,
      cream: 0x232327,
      mask: 0x1a1a1d,
      headTop: 0x19191b,
      earBack: 0x161618,
      earInner: 0x202023,
      tailTop: 0x19191b,
      tailUnder: 0x1e1e21,
      paw: 0x1e1e21,
    },
    banded: PLAIN,
    gloss: 0.6,
  },
  terrier: {
    colours: {
      saddle: 0xf0ede5,
      tan: 0xefece4,
      tanLight: 0xf2efe8,
      cream: 0xf4f1ea,
      mask: 0xefebe2,
      headTop: 0xeeeae1,
      earBack: 0xefebe2,
      earInner: 0xe8dcd2,
      tailTop: 0xf0ede5,
      tailUnder: 0xf2efe8,
      paw: 0xeeebe3,
    },
    banded: PLAIN,
    gloss: 0.2,
  },
} satisfies Record<string, Scheme>

type SchemeName = keyof typeof SCHEMES

/**
 * A pair that is absent here falls back to blackTan in palette. That is how a shepherd that is
 * neither sable nor black gets its coat.
 */
const SCHEME_OF: Readonly<Record<DogVariant, Partial<Record<DogColour, SchemeName>>>> = {
  shepherd: { sable: 'sable', black: 'black' },
  retriever: { yellow: 'yellow', black: 'blackRetriever', chocolate: 'chocolate' },
  // They differ only in their patches.
  terrier: { white: 'terrier', tan: 'terrier', tricolour: 'terrier' },
}

/**
 * Red, green and blue in that order, passed to every shade call: strongest against blue, and
 * hardly touching green.
 */
const WARMTH_GAINS: Rgb = [0.1, 0.01, -0.14]

/** How far a scheme takes an individual's warmth. */
const WARMTH: Partial<Record<SchemeName, number>> = { yellow: 2.2, terrier: 0.15 }

/**
 * Already linear, because it is mixed with colours that linearPalette has converted.
 */
const PUPPY_BROWN = hexToLinear(0x6a5040)
/** What is duller on a black-and-tan puppy. */
const DULLED: readonly Place[] = ['tan', 'tanLight', 'cream', 'paw']

export type Palette = ReturnType<typeof palette>

/**
 * Picks the scheme first, since the warmth, the puppy tint and the nose, claw and pad colours all
 * depend on it.
 */
export function palette({ variant, colour, coatWarmth, coatLightness, juv, noseFade }: DogParams) {
  const scheme = SCHEME_OF[variantOf(variant)][colour] ?? 'blackTan'
  const { colours, banded, gloss }: Scheme = SCHEMES[scheme]
  // Warmth is the individual's own times the scheme's. With coatWarmth 0.5 a yellow coat is shaded
  // with 1.1 and a terrier's with 0.075. A scheme without an entry passes undefined, which the
  // default turns into 1. The patch colours below use that default too, so a terrier's patches
  // take the full warmth that its white does not.
  const shaded = (rgb: number, warmth = 1) => shade(rgb, warmth * coatWarmth, coatLightness, WARMTH_GAINS)
  const fur = linearPalette(colours, (rgb) => shaded(rgb, WARMTH[scheme]))
  if (scheme === 'blackTan') {
    // At juv 1 these places go 45 percent of the way to brown, and at juv 0 they keep their
    // colour.
    for (const place of DULLED) fur[place] = mixColor(fur[place], PUPPY_BROWN, 0.45 * juv)
  }
  const chocolate = scheme === 'chocolate'
  const yellow = scheme === 'yellow'
  // The places are spread first and at the top level, so a key added below with the name of a
  // place would replace its colour. The nose goes brown on yellow dogs only when noseFade is above
  // 0.5; at exactly 0.5 it stays dark.
  return {
    ...fur,
    scheme,
    banded,
    gloss,
    /** Shepherds with a dark back on a light coat. */
    saddled: scheme === 'blackTan' || scheme === 'sable',
    patchTan: shaded(0xa35f2c),
    patchBlack: shaded(0x1d1b1d),
    nose: chocolate ? shaded(0x6e4234) : hexToLinear(yellow && noseFade > 0.5 ? 0x5a4238 : 0x161414),
    /** Not black: it shows as skin. */
    paleNose: chocolate || yellow,
    eyeRim: hexToLinear(0x4a2a22),
    mouth: hexToLinear(0x6e3438),
    tongue: hexToLinear(0xc86070),
    tooth: hexToLinear(0xe8e0cc),
    claw: hexToLinear(scheme === 'terrier' || yellow ? 0xb8a894 : 0x2a2420),
    pad: hexToLinear(chocolate ? 0x5a3a30 : 0x2a2524),
    sableTip: hexToLinear(0x1c1716),
  }
}

/**
 * The mark follows colour alone and the densities follow variant alone, so a chocolate retriever
 * gets the brown mark with 1200 and 0.3.
 */
export const render = ({ colour, variant }: DogParams): RenderParameters => ({
  markColor: colour === 'chocolate' ? [0.06, 0.028, 0.02] : [0.012, 0.01, 0.009],
  strandDensity: variant === 'shepherd' ? 720 : 1200,
  clumpDensity: variant === 'shepherd' ? 0.8 : 0.3,
})
