/*
 * Picks the colours and fur length for one deer. Colours of the coat are shaded by the animal's
 * own shade and lightness, while those of skin, horn, glands and markings are converted once and
 * shared by all.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import { isFawn, type DeerParams } from './variation.ts'

/**
 * One key picks from both this table and `FUR`, so the two need the same three names.
 */
const COATS = {
  summer: {
    body: 0x9a6f50,
    dorsal: 0x825a3e,
    side: 0xa87e5e,
    head: 0x8e6c50,
    forehead: 0x684a34,
    face: 0x8e7a68,
    legs: 0x9e7c5c,
  },
  winter: {
    body: 0x988670,
    dorsal: 0x7a6a56,
    side: 0xa8977f,
    head: 0x928675,
    forehead: 0x645240,
    face: 0xa39d94,
    legs: 0x9e8a6e,
  },
  fawn: {
    body: 0x93603e,
    dorsal: 0x7c5034,
    side: 0xa06e4c,
    head: 0x8c6646,
    forehead: 0x6e4a30,
    face: 0x8c7462,
    legs: 0x9a7656,
  },
}

/** Metres. */
const FUR = { summer: 0.007, winter: 0.012, fawn: 0.008 }

/** The same in every coat. */
const FIXED = linearPalette(
  {
    white: 0xefeae0,
    spot: 0xeee4d0,
    nose: 0x1a1a1a,
    band: 0x1e1a18,
    hoof: 0x262220,
    heel: 0x3a3430,
    earRim: 0x3a2e26,
    earIn: 0xede7dc,
    tailTip: 0x3a2c20,
    /** Of the glands before the eyes, on the hocks and below them. */
    preorbital: 0x2e2622,
    tarsal: 0x6a5440,
    tarsalOfBuck: 0x2e2218,
    metatarsal: 0x4a3a2a,
    metatarsalRing: 0xd8d0c0,
    antlerRoot: 0x5e4a36,
    antler: 0x7e6650,
    antlerTip: 0xd8ccb4,
    velvet: 0x6b5445,
  },
  hexToLinear,
)

const WARMTH_GAINS: Rgb = [0.07, 0.01, -0.08]

export type Palette = ReturnType<typeof palette>

export function palette(params: DeerParams) {
  const { coat, coatShade, coatLightness } = params
  // Age goes before season: a fawn has its own coat whatever `coat` says. Any value but 'summer'
  // gives winter.
  const key = isFawn(params) ? 'fawn' : coat === 'summer' ? 'summer' : 'winter'
  const fur = (rgb: number) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)
  // Later spreads win, so a name added to both tables would take its fixed colour.
  return { ...linearPalette(COATS[key], fur), ...FIXED, fur: FUR[key] }
}
