import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { drawAntlers, type Antlers } from './antler-traits.ts'
import { HEAD_ORIGIN } from './head.ts'

export type Season = 'summer' | 'winter'
export type BuckAge = 'yearling' | 'prime' | 'mature'

export interface DeerParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  ageClass: BuckAge | 'fawn' | 'adult'
  /** Its season, like the variant. */
  coat: Season
  antlers: Antlers | null
  /** How thick a buck's neck has grown, 0 to 1. */
  neck: number
  /** From a cold coat, −1, to a warm one. */
  coatShade: number
  coatLightness: number
  /** Places a fawn's spots. */
  coatSeed: number
}

export const isFawn = ({ age }: { age: string }): boolean => age === 'juvenile'

interface BuckTraits {
  size: number
  neck: number
  /** Added to the factors on the trunk's length and girth. */
  longer: number
  stouter: number
}

const BUCKS: Readonly<Record<BuckAge, BuckTraits>> = {
  yearling: { size: 0.97, neck: 0.15, longer: 0, stouter: 0.02 },
  prime: { size: 1.05, neck: 0.45, longer: 0.02, stouter: 0.05 },
  mature: { size: 1.12, neck: 0.7, longer: 0.04, stouter: 0.08 },
}

const BUCK_AGES: readonly (readonly [BuckAge, number])[] = [
  ['yearling', 30],
  ['prime', 35],
  ['mature', 35],
]

const isSeason = (variant?: string): variant is Season => variant === 'summer' || variant === 'winter'

export function variation(random: Random, options: BuildOptions): DeerParams {
  const sex = options.sex || (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age || (chance(random, 0.12) ? 'juvenile' : 'adult')
  const coat = isSeason(options.variant) ? options.variant : chance(random, 0.5) ? 'summer' : 'winter'
  const fawn = isFawn({ age })
  const male = sex === 'male'
  const buckAge = male && !fawn ? pickWeighted(random, BUCK_AGES) : null
  const buck = buckAge && BUCKS[buckAge]
  const size = buck?.size ?? (male ? 1 : 0.98)
  return {
    sex,
    age,
    ageClass: buckAge ?? (fawn ? 'fawn' : 'adult'),
    coat,
    variant: coat,
    neck: (buck?.neck ?? 0) * (coat === 'summer' ? 0.5 : 1),
    minThick: 0.004,

    // Drawn in this order.
    size: size * (1 + 0.04 * bell(random)) * (fawn ? 0.52 : 1),
    antlers: buckAge && {
      ...drawAntlers(random, buckAge),
      velvet: coat === 'summer' && chance(random, 0.75),
    },
    ...drawBuild(random, fawn, buck),
  }
}

type Build = Pick<DeerParams, 'coatShade' | 'coatLightness' | 'coatSeed' | 'warps'>

function drawBuild(random: Random, fawn: boolean, buck: BuckTraits | null): Build {
  // Stocky deer have short legs.
  const stocky = bell(random)
  return {
    coatShade: bell(random),
    coatLightness: 0.06 * bell(random),
    coatSeed: coatSeed(random),
    warps: drawProportions(random, stocky, fawn, buck),
  }
}

function drawProportions(random: Random, stocky: number, fawn: boolean, buck: BuckTraits | null): Warp[] {
  return [
    { type: 'legs', k: (1 + 0.03 * bell(random) - 0.02 * stocky) * (fawn ? 1.22 : 1), top: 0.5 },
    {
      type: 'length',
      k: (1 + 0.03 * bell(random) + (buck?.longer ?? 0)) * (fawn ? 0.86 : 1),
      z0: -0.5,
      z1: 0.35,
    },
    { type: 'girth', k: 1 + 0.045 * stocky + (buck?.stouter ?? 0), cy: 0.68, z0: -0.55, z1: 0.42 },
    fawn
      ? { type: 'scaleAbout', k: 1.28, c: HEAD_ORIGIN, r0: 0.1, r1: 0.26 }
      : { type: 'scaleAbout', k: 1 + 0.025 * bell(random), c: HEAD_ORIGIN, r0: 0.2, r1: 0.5 },
  ]
}
