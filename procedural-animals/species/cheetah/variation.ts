import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, coatSeed } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'

export interface CheetahParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  coatWarmth: number
  coatLightness: number
  /** Places the spots. */
  coatSeed: number
}

export function variation(random: Random, options: BuildOptions): CheetahParams {
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const male = sex === 'male'
  const young = age === 'juvenile'
  return {
    sex,
    age,
    size: (male ? 1.02 : 0.96) * (1 + 0.04 * bell(random)) * (young ? 0.62 : 1),
    warps: [
      { type: 'legs', k: 1 + 0.035 * bell(random) - (young ? 0.06 : 0), top: 0.5 },
      { type: 'length', k: 1 + 0.03 * bell(random), z0: -0.45, z1: 0.35 },
      {
        type: 'scaleAbout',
        c: HEAD_ORIGIN,
        k: (male ? 1.03 : 0.98) * (1 + 0.025 * bell(random)) * (young ? 1.18 : 1),
        r0: 0.07,
        r1: 0.16,
      },
    ],
    coatWarmth: 0.6 * bell(random),
    coatLightness: 0.05 * bell(random),
    coatSeed: coatSeed(random),
  }
}
