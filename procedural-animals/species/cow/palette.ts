/*
 * Holds the base colours of each coat and turns one set into the colours that the painters use.
 * Those of the fur shift with the animal's shade and lightness, while white, skin, hoof and horn
 * stay fixed. Painters receive the finished palette and need not know the table.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { shade } from '../../kit/paint.ts'
import type { CowParams } from './variation.ts'

interface CoatColours {
  body: number
  dorsal: number
  belly: number
  head: number
  white: number
  muzzle: number
  /** Of a coat that darkens toward head, rump and feet. */
  dark?: number
}

/**
 * Checked against CoatColours while the keys stay literal, so CoatKey follows from the table. Five
 * of the coats repeat their body colour as white.
 */
export const COATS = {
  holstein: {
    body: 0x141312,
    dorsal: 0x121110,
    belly: 0x1c1a19,
    head: 0x141312,
    white: 0xf1efe9,
    muzzle: 0x1e1a1a,
  },
  redholstein: {
    body: 0x7e2e1c,
    dorsal: 0x72291a,
    belly: 0x8a3824,
    head: 0x7a2c1b,
    white: 0xf1efe9,
    muzzle: 0x9a6a5a,
  },
  hereford: {
    body: 0x7e3a20,
    dorsal: 0x70321b,
    belly: 0x8a4428,
    head: 0x7e3a20,
    white: 0xefe9df,
    muzzle: 0xd8a090,
  },
  angus: {
    body: 0x161413,
    dorsal: 0x141211,
    belly: 0x1e1a18,
    head: 0x161413,
    white: 0x161413,
    muzzle: 0x1a1818,
  },
  redangus: {
    body: 0x6a2a18,
    dorsal: 0x5e2515,
    belly: 0x72301c,
    head: 0x6a2a18,
    white: 0x6a2a18,
    muzzle: 0x4a3028,
  },
  jersey: {
    body: 0x9a7652,
    dorsal: 0x856444,
    belly: 0xae8c66,
    head: 0x5e4533,
    white: 0xd6c7a8,
    muzzle: 0x1e1a18,
    dark: 0x5e4533,
  },
  highland: {
    body: 0xa0522d,
    dorsal: 0x96492a,
    belly: 0xae6238,
    head: 0xa0522d,
    white: 0xa0522d,
    muzzle: 0x2a2220,
  },
  highlandblack: {
    body: 0x1c1816,
    dorsal: 0x181412,
    belly: 0x241e1a,
    head: 0x1c1816,
    white: 0x1c1816,
    muzzle: 0x1a1616,
  },
  highlanddun: {
    body: 0xb89a6e,
    dorsal: 0xac8e62,
    belly: 0xc4a87c,
    head: 0xb09268,
    white: 0xb89a6e,
    muzzle: 0x3a3028,
  },
} as const satisfies Record<string, CoatColours>

export type CoatKey = keyof typeof COATS

/**
 * Per channel: red and blue have opposite signs, and green has no gain.
 */
const WARMTH_GAINS: Rgb = [0.08, 0, -0.08]

export type Palette = ReturnType<typeof palette>

export function palette({ coat, coatShade, coatLightness }: CowParams) {
  // A key that the table lacks falls back to holstein.
  const colours: CoatColours = COATS[coat] ?? COATS.holstein
  const fur = (rgb: number) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)
  // Where a coat has no dark tone, null switches off the steps of the head painter that depend on
  // it, such as the pale ring at the muzzle.
  return {
    body: fur(colours.body),
    dorsal: fur(colours.dorsal),
    belly: fur(colours.belly),
    head: fur(colours.head),
    dark: colours.dark === undefined ? null : fur(colours.dark),
    white: hexToLinear(colours.white),
    muzzle: hexToLinear(colours.muzzle),
    pink: hexToLinear(0xd99a8e),
    udder: hexToLinear(0xe0b0a0),
    hoof: hexToLinear(0x2a2522),
    paleHoof: hexToLinear(0x8c8174),
    hornBase: hexToLinear(0xd8cbb0),
    hornTip: hexToLinear(0x3a3530),
  }
}
