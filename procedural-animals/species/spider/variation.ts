import type { Random } from '../../core/noise.ts'
import type { BuildOptions, QualityTier } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed } from '../../kit/dice.ts'

export type SpiderKind = 'wolf' | 'tarantula'
export type TarantulaMorph = 'redknee' | 'rosy' | 'pinktoe'

/** How one spider looks. Factors are 1, and colour changes 0, for a plain one. */
export interface SpiderParams extends SpeciesParams {
  variant: SpiderKind
  sex: string
  age: string
  size: number
  quality: QualityTier
  /** Factors on the legs' lengths and on the abdomen. */
  legK: number
  abdK: number
  /** 1 for a grown male, whose palps end in a bulb. */
  palpBulb: number
  /** Above 0 redder, below it bluer. */
  coatWarmth: number
  coatLightness: number
  /** Of a wolf spider's markings, and how grey its colours are. */
  patternContrast: number
  coatGrey: number
  coatSeed: number
  /** A tarantula's. */
  morph?: TarantulaMorph
  bald?: boolean
}

/** Always draws in this order: the same seed gives the same spider. */
export function variation(
  random: Random,
  { variant, sex, age = 'adult', quality }: BuildOptions,
): SpiderParams {
  const tarantula = variant === 'tarantula'
  const ownSex = sex || (chance(random, 0.6) ? 'female' : 'male')
  const young = age === 'juvenile'
  const grownMale = ownSex === 'male' && !young
  const maleSize = tarantula ? 0.88 : 0.82
  const params: SpiderParams = {
    variant: tarantula ? 'tarantula' : 'wolf',
    sex: ownSex,
    age,
    size: (grownMale ? maleSize : 1) * (1 + 0.08 * bell(random)) * (young ? 0.42 : 1),
    quality,
    legK: (grownMale ? 1.1 : 1) * (1 + 0.04 * bell(random)) * (young ? 0.9 : 1),
    abdK: grownMale ? 0.78 : (1 + 0.08 * Math.abs(bell(random)) + 0.05 * bell(random)) * (young ? 0.9 : 1),
    palpBulb: grownMale ? 1 : 0,
    coatWarmth: 0.9 * bell(random),
    coatLightness: 0.18 * bell(random) - (grownMale && !tarantula ? 0.08 : 0),
    patternContrast: tarantula ? 1 : 0.6 + 0.55 * random(),
    coatGrey: tarantula ? 0 : 0.75 * random() ** 1.5,
    coatSeed: coatSeed(random),
    warps: [],
  }
  if (!tarantula) return params
  const drawn = random()
  const morph = drawn < 0.6 ? 'redknee' : drawn < 0.8 ? 'rosy' : 'pinktoe'
  return { ...params, morph, bald: chance(random, 0.3) }
}
