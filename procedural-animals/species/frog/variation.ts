import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { quadrupedLimbs } from '../../core/rig/quadruped-rig.ts'
import type { SpeciesParams, SpeciesVariant } from '../../core/species.ts'
import { bell, coatSeed, signed } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'

export const FROG_VARIANTS: readonly SpeciesVariant[] = [
  { id: 'bullfrog', name: 'American bullfrog', latin: 'Lithobates catesbeianus' },
  { id: 'bullfrog-pale', name: 'American bullfrog (pale morph)', latin: 'Lithobates catesbeianus' },
  { id: 'common-frog', name: 'Common frog', latin: 'Rana temporaria' },
]

export type Colour = 'green' | 'olive' | 'pale' | 'temporaria'

type SkinField = Parameters<typeof quadrupedLimbs>[0]['hind']

export interface FrogParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: string
  colour: Colour
  /** Radius of the ear drum, in metres. */
  tympanum: number
  /** Factors on the widths of head and trunk, and on the arms' thickness. */
  headWidth: number
  plump: number
  armK: number
  /** Share of the places that may bear a spot and do, and a factor on the spots' radii. */
  mottle: number
  mottleSize: number
  /** Warmer or greener above 0. */
  coatWarmth: number
  coatLightness: number
  coatGreen: number
  coatSeed: number

  // Only overrides give these.
  /** Skins thigh, shank and foot as limbs of their own. */
  splitHind?: boolean
  /** How the thighs take hold of the skin, and then shanks and feet. */
  hindField?: SkinField
  segField?: SkinField
  /** False: no creases keep the folded hind legs apart. */
  foldSlots?: boolean
  /** Factor on the skin's relief. */
  bumpK?: number
}

export function variation(random: Random, options: BuildOptions): FrogParams {
  const sex = options.sex || (random() < 0.5 ? 'male' : 'female')
  const age = options.age || 'adult'
  const variant = options.variant || 'bullfrog'
  const male = sex === 'male'
  const young = age === 'juvenile'
  const common = variant === 'common-frog'
  // Drawn in this order.
  return {
    sex,
    age,
    variant,
    colour: colourOf(variant, male, random),
    size:
      (common
        ? 0.55 * (1 + 0.08 * bell(random)) * (male ? 0.97 : 1.03)
        : (male ? 0.92 : 1) * (1 + 0.07 * bell(random))) * (young ? 0.42 : 1),
    tympanum: (male ? 0.0102 : 0.0073) * (1 + 0.07 * bell(random)) * (young ? 0.8 : 1),
    headWidth: (1 + 0.035 * bell(random)) * (young ? 1.04 : 1),
    plump: (1 + 0.05 * bell(random)) * (male ? 0.98 : 1.03) * (young ? 0.95 : 1),
    armK: 1 + 0.05 * bell(random),
    mottle: common ? 0.55 + 0.35 * random() : 0.35 + 0.5 * random(),
    mottleSize: 0.8 + 0.45 * random(),
    minThick: 0.0008,
    warps: [
      { type: 'legs', k: 1 + 0.03 * bell(random), top: 0.02 },
      { type: 'length', k: 1 + 0.03 * bell(random) - (young ? 0.05 : 0), z0: -0.05, z1: 0.02 },
      {
        type: 'scaleAbout',
        c: HEAD_ORIGIN,
        k: (1 + 0.03 * bell(random)) * (young ? 1.22 : 1) * (common ? 0.96 : 1),
        r0: 0.02,
        r1: 0.045,
      },
    ],
    coatWarmth: (common ? 1.2 : 0.8) * signed(random),
    coatLightness: 0.12 * signed(random),
    coatGreen: common ? 0.6 * signed(random) : 0.5 * signed(random) + (male ? 0.3 : 0),
    coatSeed: coatSeed(random),
  }
}

function colourOf(variant: string, male: boolean, random: Random): Colour {
  if (variant === 'common-frog') return 'temporaria'
  if (variant === 'bullfrog-pale') return 'pale'
  return random() < (male ? 0.75 : 0.45) ? 'green' : 'olive'
}
