import type { Random } from '../../core/noise.ts'
import { QUALITY, type BuildOptions } from '../../core/quality.ts'
import type { quadrupedLimbs } from '../../core/rig/quadruped-rig.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, coatSeed, signed } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'

const COLOURS = ['agouti', 'fawn', 'black', 'white'] as const
export type Colour = (typeof COLOURS)[number]

/** What the variant "domestic" may turn out to be. */
const DOMESTIC_BREEDS = ['agouti-domestic', 'fawn', 'black', 'white', 'dutch', 'lop']

export interface RabbitParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: string
  colour: Colour
  domestic: boolean
  /** With hanging ears. */
  lop: boolean
  /** With a white blaze, shoulders and hind toes. */
  dutch: boolean
  /** Factors. */
  earLen: number
  earWidth: number
  headWidth: number
  /** Coarse meshes would tear the thin skin behind the ears' hollows. */
  hollowEars: boolean
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  coatSeed: number
  /** Replaces how the hind legs take hold of the skin; only overrides give it. */
  hindField?: Parameters<typeof quadrupedLimbs>[0]['hind']
}

export function variation(random: Random, options: BuildOptions): RabbitParams {
  const sex = options.sex || (random() < 0.5 ? 'male' : 'female')
  const age = options.age || 'adult'
  const asked = options.variant || 'wild'
  const variant = asked === 'domestic' ? DOMESTIC_BREEDS[Math.floor(6 * random())] : asked
  // Drawn for all, so that breeds of one seed differ in nothing else.
  const colour = colourOf(variant, random(), random())
  const male = sex === 'male'
  const young = age === 'juvenile'
  const domestic = variant !== 'wild'
  const lop = variant === 'lop'
  // Drawn in this order.
  return {
    sex,
    age,
    size:
      (domestic ? 1.06 + 0.08 * bell(random) : 1 + 0.07 * signed(random)) *
      (male ? 1.01 : 0.99) *
      (young ? 0.58 : 1),
    variant,
    colour,
    domestic,
    lop,
    dutch: variant === 'dutch',
    earLen: (domestic ? 0.92 : 1) * (1 + 0.07 * bell(random)) * (young ? 0.78 : 1),
    earWidth: (lop ? 1.25 : 1) * (1 + 0.05 * bell(random)),
    headWidth: (domestic ? 1.06 : 1) * (male ? 1.03 : 1) * (young ? 1.06 : 1),
    hollowEars: QUALITY[options.quality].res < 3,
    minThick: 0.0011,
    warps: [
      { type: 'legs', k: 1 + 0.04 * bell(random) - (young ? 0.04 : 0), top: 0.08 },
      {
        type: 'length',
        k: 1 + 0.03 * bell(random) - (domestic ? 0.03 : 0) - (young ? 0.06 : 0),
        z0: -0.12,
        z1: 0.07,
      },
      { type: 'girth', k: 1 + 0.06 * bell(random) + (domestic ? 0.05 : 0), cy: 0.12, z0: -0.15, z1: 0.1 },
      {
        type: 'scaleAbout',
        c: HEAD_ORIGIN,
        k: (male ? 1.02 : 0.99) * (1 + 0.02 * bell(random)) * (young ? 1.2 : 1) * (domestic ? 1.03 : 1),
        r0: 0.035,
        r1: 0.075,
      },
    ],
    coatWarmth: 1.1 * signed(random),
    coatLightness: 0.12 * signed(random),
    coatSeed: coatSeed(random),
  }
}

function colourOf(variant: string, dutchDraw: number, lopDraw: number): Colour {
  switch (variant) {
    case 'fawn':
    case 'black':
    case 'white':
      return variant
    case 'dutch':
      return dutchDraw < 0.6 ? 'black' : 'agouti'
    case 'lop':
      return COLOURS[Math.floor(4 * lopDraw)]
    default:
      return 'agouti'
  }
}
