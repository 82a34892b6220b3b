/*
 * Turns a variant's hex colours and fur values into the linear colours with which the cat is
 * painted. Each variant has a table entry, which also names the colours that may differ between
 * individuals. `palette` fills in defaults, converts everything, and then recomputes just those
 * named colours with the cat's own warmth and lightness. The two predicates at the end sort
 * variants by how their stripes are treated.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { CatParams } from './variation.ts'
import type { CatVariant } from './variants.ts'

/** 0xRRGGBB. */
interface Colours {
  ground: number
  dorsal: number
  belly: number
  legGround: number
  chin: number
  stripe: number
  pad: number
  nose: number
  earInner: number
  /** The third eyelids. */
  nictitans: number
  white: number
}

/** 0 to 1. */
interface Fur {
  /** How dark stripes are. */
  stripes: number
  /** How banded its hairs are. */
  ticking: number
  gloss: number
  undercoat: number
}

/** What differs from cat to cat. */
const OWN = ['ground', 'dorsal', 'belly', 'legGround'] as const

interface Coat extends Fur {
  /**
   * Colours that follow the individual's warmth and lightness; the others are alike in all cats of
   * the variant.
   */
  own: readonly (keyof Colours)[]
  /**
   * Third eyelids and white may be left out, because `palette` has defaults for them.
   */
  colours: Omit<Colours, 'nictitans' | 'white'> & Partial<Colours>
  /** What sun does to its back. */
  rust?: number
}

/**
 * Mackerel and classic share this very object, so a change here alters both; the palette can't
 * tell them apart.
 */
const TABBY: Coat = {
  own: OWN,
  colours: {
    ground: 0x857a6d,
    dorsal: 0x655a4e,
    belly: 0xc4b7a6,
    legGround: 0x908475,
    chin: 0xe4ded4,
    stripe: 0x221b17,
    pad: 0x2e2322,
    nose: 0xb47268,
    earInner: 0xbfa196,
  },
  stripes: 1,
  ticking: 0.8,
  gloss: 0.35,
  undercoat: 0.4,
}

/**
 * A new variant needs an entry here before the code compiles, since the lookup in `palette` has no
 * fallback.
 */
const COATS: Readonly<Record<CatVariant, Coat>> = {
  mackerel: TABBY,
  classic: TABBY,
  ginger: {
    own: [...OWN, 'stripe'],
    colours: {
      ground: 0xcf8b4c,
      dorsal: 0xc07a3e,
      belly: 0xecc79a,
      legGround: 0xd79a5e,
      chin: 0xf2dfc4,
      stripe: 0x9c5028,
      pad: 0xc8908a,
      nose: 0xc98e88,
      earInner: 0xe6b0a4,
    },
    stripes: 0.85,
    ticking: 0.15,
    gloss: 0.35,
    undercoat: 0.35,
  },
  black: {
    own: [...OWN, 'chin'],
    colours: {
      ground: 0x28231f,
      dorsal: 0x1f1b19,
      belly: 0x2d2825,
      legGround: 0x28231f,
      chin: 0x2a2522,
      stripe: 0x100d0c,
      pad: 0x221d1d,
      nose: 0x262021,
      earInner: 0x5a4a4a,
      nictitans: 0x8a7470,
    },
    stripes: 0.35,
    ticking: 0,
    gloss: 0.62,
    undercoat: 0.22,
    rust: 0x3a2a20,
  },
  tuxedo: {
    own: [...OWN, 'chin'],
    colours: {
      ground: 0x1d1a19,
      dorsal: 0x181615,
      belly: 0x1f1c1b,
      legGround: 0x1d1a19,
      chin: 0x1f1c1b,
      stripe: 0x100d0c,
      pad: 0x2a2323,
      nose: 0x262021,
      earInner: 0x6a5656,
      white: 0xece9e3,
    },
    stripes: 0,
    ticking: 0,
    gloss: 0.5,
    undercoat: 0.12,
    rust: 0x33251c,
  },
  calico: {
    own: [],
    colours: {
      ground: 0xebe8e2,
      dorsal: 0xe6e2da,
      belly: 0xefece6,
      legGround: 0xebe8e2,
      chin: 0xefece6,
      stripe: 0x1c1918,
      pad: 0xc8928c,
      nose: 0xca918b,
      earInner: 0xdcaaa0,
    },
    stripes: 1,
    ticking: 0,
    gloss: 0.4,
    undercoat: 0.3,
  },
  grey: {
    own: [...OWN, 'chin'],
    colours: {
      ground: 0x7c7e83,
      dorsal: 0x707277,
      belly: 0x8a8c91,
      legGround: 0x7f8186,
      chin: 0x8c8e93,
      stripe: 0x5c5d62,
      pad: 0x6a6166,
      nose: 0x6a6068,
      earInner: 0x9a8a8e,
      nictitans: 0xb8a8a8,
    },
    stripes: 0.3,
    ticking: 0,
    gloss: 0.3,
    undercoat: 0.55,
  },
}

/**
 * Replaces the dark pads and nose of a tuxedo cat with `pinkNose`; other variants ignore that
 * flag.
 */
const PINK_NOSE = { pad: 0xc8928c, nose: 0xca918b }

/**
 * Every colour of the table in linear form, plus the fur values passed through unchanged.
 */
export interface Palette extends Record<keyof Colours, Rgb>, Fur {
  rust: Rgb | null
  /** A calico's patches. */
  orange: Rgb
  orangeDark: Rgb
  black: Rgb
}

/**
 * Only the variant is required, so the palette can be had without a full set of parameters.
 */
type Painted = Pick<CatParams, 'variant'> &
  Partial<Pick<CatParams, 'pinkNose' | 'coatWarmth' | 'coatLightness'>>

export function palette({ variant, pinkNose, coatWarmth = 0, coatLightness = 0 }: Painted): Palette {
  const { colours, rust, own, ...fur } = COATS[variant]
  // The three weights push red up and blue down as the warmth rises, with green almost still.
  const vary = (rgb: number) => shade(rgb, coatWarmth, coatLightness, [0.08, 0.02, -0.08])
  // Later spreads win: defaults first, then the variant's own colours, then the pink nose. A black
  // cat thus keeps its own third eyelid colour, while a tabby gets the default.
  const all: Colours = {
    nictitans: 0x9c7f7a,
    white: 0xebe8e2,
    ...colours,
    ...(variant === 'tuxedo' && pinkNose ? PINK_NOSE : {}),
  }
  const converted = linearPalette(all, hexToLinear)
  // Starts again from the hex value in `all`, not from the converted colour, because `vary` takes
  // a hex number. Calico lists nothing here, so its ground stays the same from cat to cat.
  for (const place of own) converted[place] = vary(all[place])
  // The orange patches vary with the individual although they aren't in `own`; the black ones
  // don't. A variant without `rust` gets null, which switches off the sun's tint in the coat.
  return {
    ...fur,
    ...converted,
    rust: rust === undefined ? null : hexToLinear(rust),
    orange: vary(0xd08a46),
    orangeDark: vary(0xb46e32),
    black: hexToLinear(0x1c1918),
  }
}

/** Black and grey cats show their stripes only faintly. */
export const isSolid = ({ variant }: Pick<CatParams, 'variant'>): boolean =>
  variant === 'black' || variant === 'grey'

/**
 * Ginger counts as a tabby: it has stripes of its own colour, at a strength of 0.85.
 */
export const isTabby = ({ variant }: Pick<CatParams, 'variant'>): boolean =>
  variant === 'mackerel' || variant === 'classic' || variant === 'ginger'
