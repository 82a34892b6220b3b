/*
 * Turns a sheep's coat into the linear colours used to paint it. The coat name picks a row of hex
 * colours, some white sheep get another nose and muzzle, and the coat's shade and lightness are
 * then applied to the whole row. Horn colours join afterwards and skip that shading.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import type { CoatName, SheepParams } from './variation.ts'

const COLOURS = {
  white: {
    // The wool: its tips, the open fleece, the gaps between locks, dust on the back and stains below.
    tip: 0xdccdae,
    clean: 0xeee7d5,
    crevice: 0xa39886,
    dust: 0xcbc1ad,
    stain: 0xd3c6a6,
    // The short hair of face, ears and legs.
    hair: 0xf0efec,
    hairShade: 0xdedbd5,
    muzzle: 0xdccfca,
    skin: 0xcfb6b0,
    nose: 0xa88c8a,
    hoof: 0x9c8a74,
    earIn: 0xdcaca2,
    lid: 0xd8c4bf,
  },
  suffolk: {
    tip: 0xe9e0cb,
    clean: 0xf5f0e4,
    crevice: 0xa29479,
    dust: 0xcdbfa5,
    stain: 0xd5c39e,
    hair: 0x4e4a4b,
    hairShade: 0x3c3839,
    muzzle: 0x534d4c,
    skin: 0x2a2626,
    nose: 0x1a1818,
    hoof: 0x2a2725,
    earIn: 0x2e2a2a,
    lid: 0x4a4542,
  },
  merino: {
    tip: 0xd8cbad,
    clean: 0xf0e9d7,
    crevice: 0x9c8f7a,
    dust: 0xc4b89f,
    stain: 0xcdbd98,
    hair: 0xebe8e2,
    hairShade: 0xd6d1c8,
    muzzle: 0xe6d2cc,
    skin: 0xe8b4a8,
    nose: 0xc99a92,
    hoof: 0xc0ad92,
    earIn: 0xe8b0a4,
    lid: 0xe0c8c0,
  },
  black: {
    tip: 0x5e4c3e,
    clean: 0x2f2723,
    crevice: 0x211a16,
    dust: 0x5e4c3e,
    stain: 0x4a3c31,
    hair: 0x463c3a,
    hairShade: 0x332b29,
    muzzle: 0x4e4440,
    skin: 0x2a2424,
    nose: 0x1c1817,
    hoof: 0x2a2624,
    earIn: 0x3a302c,
    lid: 0x3e3532,
  },
  brown: {
    tip: 0x7e654c,
    clean: 0x4a3a2e,
    crevice: 0x30251d,
    dust: 0x7a624a,
    stain: 0x5c4838,
    hair: 0x4a3a30,
    hairShade: 0x3a2e26,
    muzzle: 0x55463c,
    skin: 0x3a3030,
    nose: 0x2a2222,
    hoof: 0x302a26,
    earIn: 0x4a3a34,
    lid: 0x5a4a40,
  },
  texel: {
    tip: 0xc9ab80,
    clean: 0xe7dbc4,
    crevice: 0x8f7352,
    dust: 0xa88a64,
    stain: 0xa98a60,
    hair: 0xe8e6e2,
    hairShade: 0xd2cec6,
    muzzle: 0xdcd0cc,
    skin: 0xe0a698,
    nose: 0x2a2424,
    hoof: 0x9c8a74,
    earIn: 0xe0a698,
    lid: 0xd8c4bf,
  },
} satisfies Record<CoatName, object>

/**
 * White's keys are the pattern for all coats. COLOURS itself only demands a row for each coat
 * name; a missing colour shows up as a type error where palette fills `colours`.
 */
type Colours = (typeof COLOURS)['white']

/** Whose face and legs are dark, and grow no wool of their own. */
const DARK_FACED: readonly CoatName[] = ['suffolk', 'black', 'brown']

/**
 * Red, green and blue: warmth adds red and takes away blue.
 */
const WARMTH_GAINS: Rgb = [0.05, 0, -0.06]

export interface Palette extends Record<keyof Colours | 'horn' | 'hornDark', Rgb> {
  darkFace: boolean
}

export function palette(params: SheepParams): Palette {
  const { coat, coatShade, coatLightness, hornColor } = params
  // The later spread overrides nose and muzzle, and spreading `false` adds nothing. hasGreyNose
  // scrambles the seed and keeps its top four bits, 0 to 15; only 0, 4, 8 and 12 divide by four,
  // so a quarter stay pink. The same seed gives the same nose each time.
  const colours: Colours = {
    ...COLOURS[coat],
    ...(hasGreyNose(params) && { nose: 0x5a5251, muzzle: 0xd2cac6 }),
  }
  // `horn` follows the sheep's own horn colour, while `hornDark` is the same for all.
  return {
    ...linearPalette(colours, (rgb) => shade(rgb, coatShade, coatLightness, WARMTH_GAINS)),
    horn: hexToLinear(hornColor),
    hornDark: hexToLinear(0x6e5a42),
    darkFace: DARK_FACED.includes(coat),
  }
}

/** Three white sheep in four; the others have a pink one. */
const hasGreyNose = ({ coat, coatSeed }: SheepParams) =>
  coat === 'white' && (Math.imul(coatSeed, 0x9e3779b1) >>> 28) % 4 !== 0
