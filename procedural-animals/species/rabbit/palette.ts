import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { Colour, RabbitParams } from './variation.ts'

export const DUTCH_WHITE = hexToLinear(0xf2f0ea)

const HAIR = {
  agouti: {
    back: 0x7d6c56,
    flank: 0x8d7a62,
    low: 0xa4907a,
    nape: 0x9c6a42,
    face: 0x937c5e,
    cheek: 0x9c8a6c,
    eyeRing: 0xcfc2a6,
    earOut: 0x8a7a64,
    chest: 0x9a7e5c,
    tailTop: 0x3e342a,
    feet: 0xa8977e,
  },
  fawn: {
    back: 0xc08a4c,
    flank: 0xc8955a,
    low: 0xd6a86c,
    nape: 0xd49a58,
    face: 0xcc975c,
    cheek: 0xd2a066,
    eyeRing: 0xe8d0a4,
    earOut: 0xbc8850,
    chest: 0xd4a46a,
    tailTop: 0xb07a40,
    feet: 0xe0c090,
  },
  black: {
    back: 0x2c2826,
    flank: 0x302b28,
    low: 0x39332f,
    nape: 0x2f2926,
    face: 0x302b28,
    cheek: 0x332d2a,
    eyeRing: 0x39332f,
    earOut: 0x2c2826,
    chest: 0x302b28,
    tailTop: 0x1a1817,
    feet: 0x2a2522,
  },
  white: {
    back: 0xece8e0,
    flank: 0xeeeae2,
    low: 0xf0ece4,
    nape: 0xece8e0,
    face: 0xeeeae2,
    cheek: 0xf0ece6,
    eyeRing: 0xf2eee8,
    earOut: 0xe8e2da,
    chest: 0xf0ece4,
    tailTop: 0xeeeae2,
    feet: 0xf0ece4,
  },
}

/** These don't differ between rabbits of one colour. */
const FIXED = {
  agouti: { earIn: 0xc9a193, belly: 0xe8e2d6, tailUnder: 0xf4f2ee, nose: 0x8e6e62 },
  fawn: { earIn: 0xd8a898, belly: 0xf0e2c8, tailUnder: 0xf4ecdc, nose: 0xc89486 },
  black: { earIn: 0x7a6260, belly: 0x3e3733, tailUnder: 0x2c2724, nose: 0x3a2e2c },
  white: { earIn: 0xe8b8b0, belly: 0xf4f2ee, tailUnder: 0xf6f4f0, nose: 0xd8a0a0 },
}

/** How banded the hairs are, and how dense they are at the skin: 0 to 1. */
const TEXTURE = {
  agouti: { ticking: 1, undercoat: 0.6 },
  fawn: { ticking: 0.15, undercoat: 0.35 },
  black: { ticking: 0, undercoat: 0.2 },
  white: { ticking: 0, undercoat: 0.1 },
}

const WARMTH_GAINS: Rgb = [0.16, 0.04, -0.16]

export type Palette = ReturnType<typeof palette>

export function palette({ colour, coatWarmth, coatLightness }: RabbitParams) {
  // Overrides may name a colour that there isn't.
  const known: Colour = Object.hasOwn(HAIR, colour) ? colour : 'agouti'
  return {
    ...linearPalette(HAIR[known], (rgb) => shade(rgb, coatWarmth, coatLightness, WARMTH_GAINS)),
    ...linearPalette(FIXED[known], hexToLinear),
    ...TEXTURE[known],
  }
}
