/*
 * Mixes the coat of one wolf out of four fixed coats, one for each variant. A colour goes from hex
 * to linear, then toward the pale or the black coat by the grey tone, then through warmth and
 * lightness, and last toward a pup's brown by `juv`. The banding of hairs follows the grey tone
 * alone. The order matters: a pup's brown is laid over the shaded coat, so warmth and lightness
 * show less on pups. What doesn't vary between wolves stands as constants beside it.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import { lerp } from '../../core/scalar.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { linearPalette, shadeColour } from '../../kit/paint.ts'
import type { WolfParams } from './variation.ts'
import { variantOf, type WolfVariant } from './variants.ts'

type Place =
  | ('saddle' | 'flank' | 'lowFlank' | 'cape' | 'capePale' | 'mane' | 'maneDark' | 'rump' | 'belly')
  | ('throat' | 'cheek' | 'brow' | 'crown' | 'muzzleTop' | 'earBack' | 'earRim' | 'earInner')
  | ('legOuter' | 'legInner' | 'legLine' | 'paw' | 'tailTop' | 'tailTip' | 'tailUnder' | 'gland')
type Area = 'saddle' | 'flank' | 'cape' | 'mane' | 'head' | 'leg' | 'tail'

interface Coat {
  /** As 0xRRGGBB. */
  colours: Readonly<Record<Place, number>>
  /** How far hairs are banded, 0 to 1. */
  banded: Readonly<Record<Area, number>>
}

/**
 * The black and the pale coat are also the ends toward which a grey wolf's tone mixes, so a new
 * number in either changes grey wolves too. `Record` makes each coat name every place and area.
 */
const COATS: Readonly<Record<WolfVariant, Coat>> = {
  grey: {
    colours: {
      saddle: 0x3a3330,
      flank: 0xae9a86,
      lowFlank: 0xc0ad97,
      cape: 0x4e4744,
      capePale: 0xd6cbbb,
      mane: 0x8a7f76,
      maneDark: 0x514842,
      legOuter: 0xc4a888,
      legInner: 0xe2d8c8,
      belly: 0xe2d8c8,
      throat: 0xd9cfbe,
      cheek: 0xdbd2c3,
      brow: 0x6a635b,
      crown: 0x6c6660,
      muzzleTop: 0x837262,
      earBack: 0x9a8068,
      earRim: 0x2e2724,
      earInner: 0xc2b8aa,
      tailTop: 0x6e6152,
      tailTip: 0x141110,
      tailUnder: 0xcdbca4,
      rump: 0xcfc0aa,
      paw: 0xcfb99c,
      gland: 0x1a1614,
      legLine: 0x5a4a3c,
    },
    banded: { saddle: 0.85, flank: 0.45, cape: 0.7, mane: 0.6, head: 0.35, leg: 0.1, tail: 0.45 },
  },
  black: {
    colours: {
      saddle: 0x3e3632,
      flank: 0x6e6053,
      lowFlank: 0x766757,
      cape: 0x3a3330,
      capePale: 0x564b42,
      mane: 0x4a413a,
      maneDark: 0x3a3330,
      legOuter: 0x3a3330,
      legInner: 0x443c36,
      belly: 0x62574e,
      throat: 0x544a42,
      cheek: 0x4a423c,
      brow: 0x3a332e,
      crown: 0x403833,
      muzzleTop: 0x3e3632,
      earBack: 0x3a3330,
      earRim: 0x1e1a18,
      earInner: 0x4a423c,
      tailTop: 0x3a3330,
      tailTip: 0x1c1816,
      tailUnder: 0x4e453e,
      rump: 0x6e6053,
      paw: 0x3a3330,
      gland: 0x1c1816,
      legLine: 0x2a2522,
    },
    banded: { saddle: 0.45, flank: 0.35, cape: 0.4, mane: 0.45, head: 0.2, leg: 0.1, tail: 0.35 },
  },
  pale: {
    colours: {
      saddle: 0xc6b797,
      flank: 0xd9d0bb,
      lowFlank: 0xe2dac7,
      cape: 0xcdbf9f,
      capePale: 0xebe5d6,
      mane: 0xddd4c0,
      maneDark: 0xc9bc9f,
      legOuter: 0xe2d9c6,
      legInner: 0xece6d8,
      belly: 0xece6d8,
      throat: 0xefe9dd,
      cheek: 0xefe9dd,
      brow: 0xcab897,
      crown: 0xd1c5ab,
      muzzleTop: 0xd2c19f,
      earBack: 0xcdbb9a,
      earRim: 0x9d8c70,
      earInner: 0xe8e1d2,
      tailTop: 0xc0af8d,
      tailTip: 0x8c7b62,
      tailUnder: 0xe6dfcd,
      rump: 0xe6dfcd,
      paw: 0xe2d9c6,
      gland: 0x9a886c,
      legLine: 0xd2c5a8,
    },
    banded: { saddle: 0.3, flank: 0.12, cape: 0.2, mane: 0.15, head: 0.08, leg: 0, tail: 0.3 },
  },
  tawny: {
    colours: {
      saddle: 0x4d3d30,
      flank: 0xa88a68,
      lowFlank: 0xb89a78,
      cape: 0x62503f,
      capePale: 0xd2bf9f,
      mane: 0x8a7258,
      maneDark: 0x5c4a3a,
      legOuter: 0xc09a70,
      legInner: 0xd8c4a8,
      belly: 0xd8c4a8,
      throat: 0xdecbb0,
      cheek: 0xd9c7ad,
      brow: 0x8c6444,
      crown: 0x7e6650,
      muzzleTop: 0x927052,
      earBack: 0xa67448,
      earRim: 0x3a2c22,
      earInner: 0xc6b69c,
      tailTop: 0x6a5440,
      tailTip: 0x1c1612,
      tailUnder: 0xc6ad8a,
      rump: 0xcdb592,
      paw: 0xc9ab86,
      gland: 0x221a14,
      legLine: 0x5e4834,
    },
    banded: { saddle: 0.65, flank: 0.35, cape: 0.5, mane: 0.45, head: 0.25, leg: 0.08, tail: 0.4 },
  },
}

/** Light on every wolf: a darker coat leaves them as they are, and pups show them early. */
const UNDERPARTS: readonly Place[] = ['cheek', 'throat', 'belly', 'legInner', 'earInner']
/**
 * Matters only where a grey wolf gets darker; toward the pale coat these change like the rest.
 */
const KEPT_LIGHT: readonly Place[] = [...UNDERPARTS, 'capePale', 'rump', 'tailUnder']
/**
 * In a full pup these keep half of their adult colour, against 0.12 for a place in neither this
 * list nor `UNDERPARTS`.
 */
const KEPT_DARK: readonly Place[] = ['tailTip', 'earRim', 'gland']

const WARMTH_GAINS: Rgb = [0.1, 0.02, -0.1]

const PUP_BROWN = hexToLinear(0x5b534c)
/**
 * Factors on `PUP_BROWN`, so that pups of a black coat are darker than it and those of a pale one
 * lighter.
 */
const PUP_LIGHT: Readonly<Record<WolfVariant, number>> = { grey: 1, black: 0.45, pale: 1.9, tawny: 1 }

export type Palette = ReturnType<typeof palette>

export function palette({ variant, greyTone, coatWarmth, coatLightness, juv }: WolfParams) {
  const known = variantOf(variant)
  const { colours, banded } = COATS[known]
  // Only grey wolves have a tone; with 0 the others keep their colours and banding as listed.
  const tone = known === 'grey' ? greyTone : 0

  const toned = (colour: Rgb, place: Place): Rgb => {
    if (tone > 0) return mixColor(colour, hexToLinear(COATS.pale.colours[place]), 0.35 * tone)
    if (KEPT_LIGHT.includes(place)) return colour
    // `tone` is 0 or less here, so the minus makes the share positive: −1 goes a quarter of the
    // way to the black coat.
    return mixColor(colour, hexToLinear(COATS.black.colours[place]), -0.25 * tone)
  }
  const ofPup = (adult: Rgb, place: Place): Rgb => {
    const brown = vScale(PUP_BROWN, PUP_LIGHT[known])
    // Each channel aims a tenth above or below the brown, on the side where the adult's is, so
    // that a pup still shows faintly which places are light and which are dark.
    const channel = (at: 0 | 1 | 2) => brown[at] * (adult[at] > brown[at] ? 1.1 : 0.9)
    const kept = UNDERPARTS.includes(place) ? 0.35 : KEPT_DARK.includes(place) ? 0.5 : 0.12
    // With `juv` 1 a belly goes 0.65 of the way to brown, a tail's tip 0.5 and a flank 0.88; with
    // 0 the adult colour stays.
    return mixColor(adult, [channel(0), channel(1), channel(2)], juv * (1 - kept))
  }
  // A darker tone bands hairs more: at −1 the grey saddle would get 0.85 × 1.3 = 1.105, so it is
  // capped at 1. At 1 it comes down to 0.6575, on the way to the pale coat's 0.3.
  const bandedIn = (area: Area) =>
    tone > 0
      ? lerp(banded[area], COATS.pale.banded[area], 0.35 * tone)
      : Math.min(1, banded[area] * (1 - 0.3 * tone))

  return {
    ...linearPalette(colours, (rgb, place) =>
      ofPup(shadeColour(toned(hexToLinear(rgb), place), coatWarmth, coatLightness, WARMTH_GAINS), place),
    ),
    banded: {
      saddle: bandedIn('saddle'),
      flank: bandedIn('flank'),
      cape: bandedIn('cape'),
      mane: bandedIn('mane'),
      head: bandedIn('head'),
      leg: bandedIn('leg'),
      tail: bandedIn('tail'),
    },
  }
}

/** What all wolves have alike. */
export const FIXED = {
  nose: hexToLinear(0x3f3a38),
  noseRim: [0.17, 0.158, 0.15],
  philtrum: [0.035, 0.03, 0.027],
  /** Inside the upper and the lower lips. */
  mouth: hexToLinear(0x3c1c1e),
  gums: hexToLinear(0x3a1b1d),
  lowerLip: [0.06, 0.052, 0.046],
  tooth: hexToLinear(0xe8e0cc),
  whiskerSpot: [0.02, 0.017, 0.015],
  frost: [0.2, 0.19, 0.18],
} as const satisfies Record<string, Rgb>

export const render: RenderParameters = {
  markColor: [0.012, 0.01, 0.009],
  strandDensity: 700,
  clumpDensity: 0.8,
  noseRoughness: 0.58,
  noseMarks: 1,
  noseTint: 1,
}
