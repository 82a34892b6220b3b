/*
 * Turns a boar's drawn coat into the linear colours and hair settings for painting it. Fur colours
 * pass through one shading function with the animal's own warmth and lightness, while hooves,
 * tusks, stripes and noses are converted once, at load, and stay the same for each boar. The coat
 * names are the keys of the table, and variation uses the stage names yearling and piglet as coats
 * directly, so those two keys have to stay.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { BoarParams } from './variation.ts'

/** With each coat, how banded its hairs are, and how much undercoat shows between them. */
const COATS = {
  dark: {
    colours: {
      base: 0x6c625a,
      dorsal: 0x4a423c,
      belly: 0x524842,
      face: 0x857c72,
      snout: 0x948a80,
      legs: 0x2a2826,
      mane: 0x2e2a27,
    },
    agouti: 0.6,
    under: 0.35,
  },
  black: {
    colours: {
      base: 0x4a4542,
      dorsal: 0x33302e,
      belly: 0x433e3a,
      face: 0x68625c,
      snout: 0x7a746c,
      legs: 0x1c1a1a,
      mane: 0x1e1c1b,
    },
    agouti: 0.55,
    under: 0.25,
  },
  pale: {
    colours: {
      base: 0x948a7e,
      dorsal: 0x72695f,
      belly: 0x867c70,
      face: 0xa39a8e,
      snout: 0x9e968c,
      legs: 0x2e2a28,
      mane: 0x3a3430,
    },
    agouti: 0.8,
    under: 0.45,
  },
  brown: {
    colours: {
      base: 0x7e6654,
      dorsal: 0x5a4a3c,
      belly: 0x6a5646,
      face: 0x8e7e6c,
      snout: 0x8e806e,
      legs: 0x2a2420,
      mane: 0x352b24,
    },
    agouti: 0.7,
    under: 0.35,
  },
  yearling: {
    colours: {
      base: 0x86603e,
      dorsal: 0x6c4a30,
      belly: 0x8a6444,
      face: 0x8e6644,
      snout: 0x7e5c40,
      legs: 0x4a3222,
      mane: 0x6a4428,
    },
    agouti: 0.25,
    under: 0.2,
  },
  piglet: {
    colours: {
      base: 0xb07a4a,
      dorsal: 0x7a4e2c,
      belly: 0xd8b088,
      face: 0xa8764a,
      snout: 0x94683e,
      legs: 0x8a5a36,
      mane: 0x6e4526,
    },
    agouti: 0,
    under: 0.1,
  },
}

export type CoatName = keyof typeof COATS

/** Between a piglet's stripes. */
const BAND = 0x6e4526

/**
 * Shared by all palettes and not shaded, so a warm or light coat leaves these colours as they are.
 */
const FIXED = linearPalette(
  { stripe: 0xe4bf8e, hoof: 0x26221f, tusk: 0xede6d2, tuskRoot: 0xb7a585 },
  hexToLinear,
)
const NOSE = hexToLinear(0x3a3440)
const PIGLET_NOSE = hexToLinear(0x5a4038)

/**
 * Red, green, blue. The signs differ so that the coat's hue moves between cold and warm, not just
 * its brightness.
 */
const WARMTH_GAINS: Rgb = [0.1, 0.03, -0.07]

export type Palette = ReturnType<typeof palette>

export function palette({ coat, coatShade, coatLightness }: BoarParams) {
  // The type admits only known coats; a name from elsewhere at run time falls back to dark.
  const { colours, agouti, under } = COATS[coat] ?? COATS.dark
  const fur = (rgb: number) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)
  const nose = coat === 'piglet' ? PIGLET_NOSE : NOSE
  // The band goes through fur like the coat, so it keeps its contrast with the base colour, but
  // the pale stripe comes from FIXED.
  return { ...linearPalette(colours, fur), ...FIXED, band: fur(BAND), nose, agouti, under }
}
