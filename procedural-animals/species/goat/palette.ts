/*
 * Turns a goat's coat name and shading parameters into the linear colours used for painting. A
 * table holds the raw colours and the list of marked areas per coat, and `palette` looks up one
 * row, shades the fur colours and adds skin, hoof and horn tones. The masks only name where the
 * second colour goes; painting them happens elsewhere.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { Coat, GoatParams } from './variation.ts'

/** What the coat's second colour marks. */
export type Mask =
  /** From the eyes to the muzzle, and down the middle of the face. */
  | 'facialStripes'
  | 'blaze'
  | 'muzzle'
  /** Of erect ears. */
  | 'earTips'
  | 'backStripe'
  | 'belly'
  | 'legs'
  /** Everything behind the ribs. */
  | 'rear'
  | 'underTail'
  /** Large ones, mostly with a coloured head. */
  | 'patches'
  | 'spots'
  /** Head and upper neck. */
  | 'hood'

/**
 * Fur colours as 0xRRGGBB numbers. `mark` is the one second colour shared by whatever `masks`
 * lists, and may be lighter or darker than `base`.
 */
interface CoatColours {
  base: number
  dorsal: number
  belly: number
  head: number
  mark: number
  masks: readonly Mask[]
  /** Skin that shows under white hair. */
  pink?: boolean
}

/**
 * The `Record` type demands a row for every `Coat`, so a new coat does not compile until it has
 * one. `pied` and `piedbrown` differ only in `mark`.
 */
const COATS: Readonly<Record<Coat, CoatColours>> = {
  saanen: {
    base: 0xeeebdd,
    dorsal: 0xe8e4d4,
    belly: 0xf3f0e6,
    head: 0xefece0,
    mark: 0xeeebdd,
    masks: [],
    pink: true,
  },
  chamoisee: {
    base: 0x906f4e,
    dorsal: 0x7e5f40,
    belly: 0x2a2320,
    head: 0x8a6848,
    mark: 0x221d1b,
    masks: ['facialStripes', 'blaze', 'backStripe', 'legs', 'belly', 'earTips', 'muzzle'],
  },
  coublanc: {
    base: 0xe2d9c6,
    dorsal: 0xd8ceb8,
    belly: 0xe6dfcf,
    head: 0x9a8c7c,
    mark: 0x1e1c1c,
    masks: ['rear', 'facialStripes'],
  },
  toggenburg: {
    base: 0x8a5a2b,
    dorsal: 0x7a4f26,
    belly: 0x9a6a3a,
    head: 0x7e5327,
    mark: 0xe9e3d6,
    masks: ['facialStripes', 'legs', 'earTips', 'muzzle', 'underTail'],
  },
  britishalpine: {
    base: 0x2d3035,
    dorsal: 0x282b2f,
    belly: 0x323336,
    head: 0x2d3035,
    mark: 0xe9e4d8,
    masks: ['facialStripes', 'legs', 'earTips', 'muzzle', 'underTail'],
  },
  pied: {
    base: 0xefebe0,
    dorsal: 0xe9e5d8,
    belly: 0xf3f0e7,
    head: 0xefebe0,
    mark: 0x1f1c1b,
    masks: ['patches'],
    pink: true,
  },
  piedbrown: {
    base: 0xefebe0,
    dorsal: 0xe9e5d8,
    belly: 0xf3f0e7,
    head: 0xefebe0,
    mark: 0x7a4a26,
    masks: ['patches'],
    pink: true,
  },
  nubianred: {
    base: 0x7c4a30,
    dorsal: 0x6e4129,
    belly: 0x93613f,
    head: 0x7c4a30,
    mark: 0xe6ddcc,
    masks: ['spots'],
  },
  nubiantan: {
    base: 0xb08a5c,
    dorsal: 0x9e7b50,
    belly: 0xc3a174,
    head: 0xa98458,
    mark: 0x2b2420,
    masks: ['backStripe'],
  },
  nubianblack: {
    base: 0x2a2624,
    dorsal: 0x24201f,
    belly: 0x322d2a,
    head: 0x2a2624,
    mark: 0xd8cbb4,
    masks: ['spots'],
  },
  boer: {
    base: 0xf0ede6,
    dorsal: 0xebe7de,
    belly: 0xf3f1ea,
    head: 0xf0ede6,
    mark: 0x74391f,
    masks: ['hood'],
    pink: true,
  },
}

/**
 * Red and blue have opposite signs and green has none, so the shift runs between warm and cool.
 */
const WARMTH_GAINS: Rgb = [0.06, 0, -0.06]

/**
 * Derived from the function's result, so a colour added there reaches the type by itself.
 */
export type Palette = ReturnType<typeof palette>

/**
 * Only the five fur tones, `base` to `head`, minus `mark`, follow `coatShade` and `coatLightness`;
 * `mark` is converted as it stands, so markings keep their colour from goat to goat.
 */
export function palette({ coat, coatShade, coatLightness, hornColor }: GoatParams) {
  // A coat name without a row, possible only when the parameters escape the type checker, falls
  // back to `saanen`. Rows that omit `pink` count as not pink.
  const { base, dorsal, belly, head, mark, masks, pink = false } = COATS[coat] ?? COATS.saanen
  const fur = (rgb: number) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)
  return {
    base: fur(base),
    dorsal: fur(dorsal),
    belly: fur(belly),
    head: fur(head),
    mark: hexToLinear(mark),
    masks: new Set(masks),
    pink,
    pinkSkin: hexToLinear(0xd9a08a),
    pinkNose: hexToLinear(0xbca59f),
    pinkNostril: hexToLinear(0x7a5e58),
    pinkLip: hexToLinear(0xa89390),
    darkNose: hexToLinear(0x3a302c),
    mouth: hexToLinear(0x7a3a3a),
    hoof: hexToLinear(0x3b3632),
    paleHoof: hexToLinear(0xc8b394),
    horn: hexToLinear(hornColor),
    hornRoot: hexToLinear(0x5a4a36),
  }
}

/** Shadows on bare and thin-haired skin. */
export const DUSKY: Rgb = [0.1, 0.08, 0.07]
