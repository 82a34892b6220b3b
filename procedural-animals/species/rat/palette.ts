/*
 * Works out a rat's colours from its parameters. Hair colours may be shifted by warmth and
 * lightness and greyed for the young, while skin, claws and belly come straight from their table.
 * Everything ends up as linear colour in one flat object, together with the hair's texture, which
 * the painters read by name.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import type { Rgb } from '../../core/vec.ts'
import { linearPalette, shade } from '../../kit/paint.ts'
import { isPale, type Colour, type RatParams } from './variation.ts'

/**
 * The keys here decide which colours are known. A new one also needs an entry in the two tables
 * below, as all three are read with the same key.
 */
const HAIR = {
  agouti: {
    back: 0x615446,
    flank: 0x5a4f45,
    low: 0x756b61,
    head: 0x605244,
    cheek: 0x6b5e50,
    muzzle: 0x716558,
    tailTop: 0x4a3e38,
  },
  dark: {
    back: 0x3e3833,
    flank: 0x3a3430,
    low: 0x4a433d,
    head: 0x3c3632,
    cheek: 0x423b36,
    muzzle: 0x4a423c,
    tailTop: 0x36302c,
  },
  albino: {
    back: 0xf0ece4,
    flank: 0xf2eee6,
    low: 0xf2eee8,
    head: 0xf2eee6,
    cheek: 0xf4f0ea,
    muzzle: 0xf4efe8,
    tailTop: 0xe4b8ae,
  },
  hooded: {
    back: 0xf0ede6,
    flank: 0xf0ede6,
    low: 0xf2efe8,
    head: 0xf0ede6,
    cheek: 0xf0ede6,
    muzzle: 0xf2eee8,
    tailTop: 0x8a7872,
  },
}

/** These don't differ between rats of one colour. */
const FIXED = {
  agouti: {
    belly: 0xa39a8c,
    earSkin: 0xa07c6e,
    earIn: 0xb88c80,
    feet: 0xcfaea2,
    tailUnder: 0x7e6e66,
    nose: 0xb9868a,
    claw: 0xd8c8b4,
  },
  dark: {
    belly: 0x7a746c,
    earSkin: 0x6e5a56,
    earIn: 0x86706a,
    feet: 0xb89a92,
    tailUnder: 0x5a504a,
    nose: 0x9a7276,
    claw: 0xc8b8a8,
  },
  albino: {
    belly: 0xf5f2ec,
    earSkin: 0xe8b9b0,
    earIn: 0xeab4ac,
    feet: 0xebbfb6,
    tailUnder: 0xe8c2b8,
    nose: 0xeaafaf,
    claw: 0xf0e6dc,
  },
  hooded: {
    belly: 0xf2efe8,
    earSkin: 0xa88480,
    earIn: 0xc49a94,
    feet: 0xebbfb6,
    tailUnder: 0xd8b4aa,
    nose: 0xd89a9a,
    claw: 0xf0e6dc,
  },
}

/** How banded the hairs are, and how dense they are at the skin: 0 to 1. */
const TEXTURE = {
  agouti: { ticking: 0.95, undercoat: 0.55 },
  dark: { ticking: 0.45, undercoat: 0.35 },
  albino: { ticking: 0, undercoat: 0.1 },
  hooded: { ticking: 0, undercoat: 0.15 },
}

const WARMTH_GAINS: Rgb = [0.12, 0.03, -0.12]

/**
 * Taken from the function's result, so a new entry in the tables reaches the painters' types by
 * itself.
 */
export type Palette = ReturnType<typeof palette>

export function palette(params: RatParams) {
  const { coatWarmth, coatLightness, juv, hoodColour = 0x221e1e } = params
  // Overrides may name a colour that there isn't.
  const known: Colour = Object.hasOwn(HAIR, params.colour) ? params.colour : 'agouti'
  const pale = isPale({ colour: known })
  // Pale coats are only converted to linear, so warmth and lightness have no effect on them.
  const hair = linearPalette(HAIR[known], (rgb) =>
    pale ? hexToLinear(rgb) : shade(rgb, coatWarmth, coatLightness, WARMTH_GAINS),
  )
  // Muzzle and tail keep their adult colour.
  if (juv && !pale) {
    for (const place of ['back', 'flank', 'low', 'head', 'cheek'] as const) hair[place] = greyer(hair[place])
  }
  // The tables share no names, so no spread overwrites another.
  return {
    ...hair,
    ...linearPalette(FIXED[known], hexToLinear),
    ...TEXTURE[known],
    hood: hexToLinear(hoodColour),
  }
}

/** As a young rat's fur is. */
function greyer(colour: Rgb): Rgb {
  const grey = (colour[0] + colour[1] + colour[2]) / 3
  // Moves 35% of the way to a faintly blue grey. For example, 0.3, 0.2, 0.1 becomes 0.265, 0.2,
  // 0.137.
  return mixColor(colour, [grey, grey, 1.03 * grey], 0.35)
}
