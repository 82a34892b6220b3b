/*
 * Turns a horse's coat parameters into the linear colours its surface is painted with. A coat name
 * picks a row of hex colours from COATS. The four fur colours go through shade with the horse's
 * own shade and lightness, while points, mane and dapple are only converted to linear. On greys,
 * all of these are then mixed toward white by greyLevel. The remaining skin, marking and hoof
 * colours are the same for every horse.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { HorseParams } from './variation.ts'

interface CoatColours {
  body: number
  dorsal: number
  belly: number
  head: number
  /** Lower legs, muzzle and the rims of the ears. */
  points: number
  mane: number
  /** The legs are black up to knees and hocks. */
  blackPoints?: boolean
}

export type CoatName = 'bay' | 'darkbay' | 'chestnut' | 'black' | 'grey' | 'palomino' | 'dun' | 'buckskin'

/**
 * Black has dark points but no blackPoints, so palette reports false for it. The flag, not the
 * colour, is what says that the black reaches knees and hocks.
 */
export const COATS: Readonly<Record<CoatName, CoatColours>> = {
  bay: {
    body: 0x6b3a1f,
    dorsal: 0x57301a,
    belly: 0x7a4527,
    head: 0x62351d,
    points: 0x17120f,
    mane: 0x121010,
    blackPoints: true,
  },
  darkbay: {
    body: 0x3e2418,
    dorsal: 0x2e1b13,
    belly: 0x5a3421,
    head: 0x3a2217,
    points: 0x141010,
    mane: 0x100d0c,
    blackPoints: true,
  },
  chestnut: {
    body: 0x845231,
    dorsal: 0x77492b,
    belly: 0x93613a,
    head: 0x7d4d2e,
    points: 0x74452a,
    mane: 0x70432a,
  },
  black: {
    body: 0x1f1b1a,
    dorsal: 0x1a1716,
    belly: 0x2a221e,
    head: 0x1f1b1a,
    points: 0x131010,
    mane: 0x100e0d,
  },
  grey: {
    body: 0x9a9893,
    dorsal: 0x8e8c87,
    belly: 0xb4b2ac,
    head: 0xa8a6a0,
    points: 0x5a5856,
    mane: 0xcfcdc7,
  },
  palomino: {
    body: 0xd4a95a,
    dorsal: 0xc99d50,
    belly: 0xdcb46a,
    head: 0xcfa355,
    points: 0xc09450,
    mane: 0xefe3c2,
  },
  dun: {
    body: 0xb89a6a,
    dorsal: 0xa98c5e,
    belly: 0xc6aa7c,
    head: 0x7a6040,
    points: 0x1c1712,
    mane: 0x16120f,
    blackPoints: true,
  },
  buckskin: {
    body: 0xb98a4f,
    dorsal: 0xac7e46,
    belly: 0xc49a60,
    head: 0xa87c45,
    points: 0x1a1410,
    mane: 0x141110,
    blackPoints: true,
  },
}

const WARMTH_GAINS: Rgb = [0.08, 0, -0.08]

/** What greys turn to as they age. */
const WHITENED = hexToLinear(0xe4e2dc)

export type Palette = ReturnType<typeof palette>

export function palette({ coat, coatShade, coatLightness, flaxen, greyLevel }: HorseParams) {
  // A coat name that is not in the table falls back to bay.
  const colours = COATS[coat] ?? COATS.bay
  const grey = coat === 'grey'
  // The share is how far a part whitens at greyLevel 1. At greyLevel 0.5 the body goes 0.8 * 0.5 =
  // 0.4 of the way to WHITENED but the mane only 0.25, so parts whiten at different rates. Other
  // coats pass through unchanged.
  const whiter = (colour: Rgb, share: number) =>
    grey ? mixColor(colour, WHITENED, share * greyLevel) : colour
  const fur = (rgb: number) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)
  return {
    body: whiter(fur(colours.body), 0.8),
    dorsal: whiter(fur(colours.dorsal), 0.75),
    belly: whiter(fur(colours.belly), 0.8),
    head: whiter(fur(colours.head), 0.85),
    points: whiter(hexToLinear(colours.points), 0.6),
    mane: whiter(hexToLinear(flaxen ? 0xcfb37e : colours.mane), 0.5),
    dapple: whiter(hexToLinear(0xc9c7c1), 0.6),
    blackPoints: colours.blackPoints ?? false,
    white: hexToLinear(0xf0ece4),
    pink: hexToLinear(0xc9a09a),
    muzzle: hexToLinear(0x2c2a2a),
    hoof: hexToLinear(0x3a3029),
    paleHoof: hexToLinear(0xb8a88a),
  }
}
