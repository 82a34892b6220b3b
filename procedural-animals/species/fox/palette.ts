/*
 * Holds the fox's colours and works out those of one individual. `palette` takes the variant's
 * table, shifts it by the fox's warmth and lightness, mixes in a kit's brown and adds the eyelid's
 * colour. The painters and the eyes each call it with the same parameters, and so agree on the
 * colours. Mouth, nose and teeth stand apart in `FIXED`, which neither variant nor age changes.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { RenderParameters } from '../../core/render-parameters.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { FoxParams } from './variation.ts'
import { isVariant, type FoxVariant } from './variants.ts'

/**
 * Each variant has to give a colour for each of these, as `Coat` uses them as the keys of a full
 * record.
 */
type Place =
  | ('back' | 'flank' | 'lowFlank' | 'head' | 'muzzleTop' | 'shoulder' | 'white' | 'belly' | 'stocking')
  | ('stockingEdge' | 'earBack' | 'earInner' | 'tail' | 'tailUnder' | 'tailTip' | 'gland' | 'tear' | 'rump')
  | 'dark'

interface Coat {
  /** As 0xRRGGBB. */
  colours: Readonly<Record<Place, number>>
  /** How far hairs are banded, 0 to 1. */
  banded: Readonly<Record<'back' | 'flank' | 'head' | 'leg' | 'tail', number>>
}

const COATS: Readonly<Record<FoxVariant, Coat>> = {
  red: {
    colours: {
      back: 0xb4582a,
      flank: 0xc46a32,
      lowFlank: 0xc97a42,
      head: 0xca7236,
      muzzleTop: 0xb46a34,
      shoulder: 0xc56a32,
      white: 0xece8e2,
      belly: 0xd8d2ca,
      stocking: 0x19140f,
      stockingEdge: 0x3a2418,
      earBack: 0x1e1814,
      earInner: 0xe6dccb,
      tail: 0xa45a2c,
      tailUnder: 0xc08450,
      tailTip: 0xf0ebe2,
      gland: 0x3a2618,
      tear: 0x3e2a1e,
      rump: 0xc98a58,
      dark: 0x2a1c14,
    },
    banded: { back: 0.35, flank: 0.1, head: 0.05, leg: 0, tail: 0.55 },
  },
  cross: {
    colours: {
      back: 0x8a5634,
      flank: 0x9c6a44,
      lowFlank: 0x8a6448,
      head: 0xa8703e,
      muzzleTop: 0x7a5234,
      shoulder: 0x8e5a36,
      white: 0xcfc8bc,
      belly: 0x3a3430,
      stocking: 0x151210,
      stockingEdge: 0x2a2018,
      earBack: 0x1a1512,
      earInner: 0xcfc4b2,
      tail: 0x6e4a32,
      tailUnder: 0x8a6448,
      tailTip: 0xe8e2d8,
      gland: 0x2a1c14,
      tear: 0x2a1c14,
      rump: 0x8a6448,
      dark: 0x1e1a18,
    },
    banded: { back: 0.55, flank: 0.45, head: 0.15, leg: 0, tail: 0.7 },
  },
  silver: {
    colours: {
      back: 0x8e8c8a,
      flank: 0x7a7876,
      lowFlank: 0x2e2c2a,
      head: 0x5e5c5a,
      muzzleTop: 0x201e1c,
      shoulder: 0x74726f,
      white: 0x5a5856,
      belly: 0x1e1c1a,
      stocking: 0x121010,
      stockingEdge: 0x181614,
      earBack: 0x141210,
      earInner: 0x6a6866,
      tail: 0x242220,
      tailUnder: 0x1c1a18,
      tailTip: 0xeae6de,
      gland: 0x141210,
      tear: 0x141210,
      rump: 0x3a3836,
      dark: 0x161412,
    },
    banded: { back: 0.85, flank: 0.8, head: 0.6, leg: 0.1, tail: 0.3 },
  },
  urban: {
    colours: {
      back: 0x7e4a2e,
      flank: 0x96684a,
      lowFlank: 0x9a7a62,
      head: 0x9a6440,
      muzzleTop: 0x8a5a3a,
      shoulder: 0x86522f,
      white: 0xd8d2c8,
      belly: 0xa8a098,
      stocking: 0x1c1712,
      stockingEdge: 0x3a2a1e,
      earBack: 0x1e1814,
      earInner: 0xd6cab8,
      tail: 0x6e4630,
      tailUnder: 0x8e6a50,
      tailTip: 0xe0dad0,
      gland: 0x2a1c14,
      tear: 0x3a2618,
      rump: 0x9a7a62,
      dark: 0x2a1c14,
    },
    banded: { back: 0.6, flank: 0.55, head: 0.15, leg: 0, tail: 0.65 },
  },
}

/**
 * For red, green and blue in turn: more warmth favours red and takes from blue.
 */
const WARMTH_GAINS: Rgb = [0.1, 0.01, -0.12]
/** What differs less between individuals. */
const PALE: readonly Place[] = ['white', 'belly', 'earInner', 'tailTip']

/**
 * Made linear at once, since it is mixed with colours that are linear by then.
 */
const KIT_BROWN = hexToLinear(0x7a6450)
/** How much of the grown fox's colour a kit shows; elsewhere hardly any. */
const KIT_SHARES: Readonly<Partial<Record<Place, number>>> = {
  white: 0.6,
  earInner: 0.6,
  tailTip: 0.6,
  stocking: 0.7,
  stockingEdge: 0.7,
  earBack: 0.7,
  head: 0.45,
  muzzleTop: 0.45,
}

/**
 * Taken from what `palette` returns, so a new place reaches the painters' type without a second
 * list.
 */
export type Palette = ReturnType<typeof palette>

/**
 * Warmth and lightness come before the kit's brown, so they act on the fox's own colours and leave
 * the brown alone. The more of it a kit shows, the less kits differ from each other.
 */
export function palette({ variant, coatWarmth, coatLightness, juv }: FoxParams) {
  // Overrides may name a variant that there isn't.
  const { colours, banded } = COATS[isVariant(variant) ? variant : 'red']
  // Silver kits get a darker brown, at 0.45 of the usual strength.
  const kit = variant === 'silver' ? vScale(KIT_BROWN, 0.45) : KIT_BROWN
  const fur = linearPalette(colours, (rgb, place) => {
    // A warmth of 0.8 counts as only 0.2 on the white, belly, inner ears and tail tip.
    const differs = PALE.includes(place) ? 0.25 : 1
    const colour = shade(rgb, differs * coatWarmth, differs * coatLightness, WARMTH_GAINS)
    // The share of brown. With `juv` at 1 the back, which has no entry, is 85% brown and the white
    // 40%; at 0.5 it is half of that, and at 0 the grown colour stays.
    return mixColor(colour, kit, juv * (1 - (KIT_SHARES[place] ?? 0.15)))
  })
  // The lid is mixed from the finished colours, so it follows variant, warmth and age by itself.
  return { ...fur, banded, lid: vScale(mixColor(fur.head, fur.tear, 0.25), 0.85) }
}

/** The same on all foxes. */
export const FIXED = {
  nose: hexToLinear(0x1a1616),
  mouth: hexToLinear(0x6e3438),
  tooth: hexToLinear(0xe8e0cc),
}

export const render: RenderParameters = {
  markColor: [0.012, 0.01, 0.009],
  strandDensity: 1400,
  clumpDensity: 0.9,
}
