import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { vAdd } from '../../core/vec.ts'
import { bell, chance } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './skeleton.ts'

export interface EagleParams extends SpeciesParams {
  sex: string
  age: string
  variant: 'bald' | 'golden'
  /** Fades the plumage toward brown, from 0. */
  wear: number
  /** Of the plumage, 0 to 1. */
  warm: number
  /** How much white a young bald eagle has. */
  mottle: number
  /** How yellow a young one's bill has turned; 1 for adults. */
  billAge: number
  /** From a pale to a rich golden nape. */
  goldK: number
  /** Where the head's colour begins on the neck, as a share of its length. */
  hood: number
}

export function variation(random: Random, options: BuildOptions): EagleParams {
  const golden = options.variant === 'golden'
  const sex = options.sex || (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age || (chance(random, 0.3) ? 'juvenile' : 'adult')
  const female = sex === 'female'
  const young = age === 'juvenile'
  const around = (middle: number, spread: number) => middle + spread * bell(random)
  const size = (female ? 1.04 : 0.94) * around(1, 0.035) * (golden ? 0.96 : 1)
  const bill = (female ? 1.03 : 0.98) * around(1, 0.05) * (golden ? 0.94 : 1)
  return {
    sex,
    age,
    size,
    variant: golden ? 'golden' : 'bald',
    warps: [
      { type: 'legs', k: around(1, 0.035), top: 0.24 },
      { type: 'scaleAbout', c: vAdd(HEAD_ORIGIN, [0, -0.012, 0.045]), k: bill, r0: 0.05, r1: 0.1 },
      { type: 'scaleAbout', c: HEAD_ORIGIN, k: around(1, 0.03) * (golden ? 0.95 : 1), r0: 0.06, r1: 0.12 },
      {
        type: 'girth',
        k: around(1, 0.035) + (young ? 0.01 : 0),
        cy: 0.32,
        z0: -0.14,
        z1: 0.1,
        fade: 0.06,
      },
    ],
    wear: Math.max(0, around(young ? 0.35 : 0.1, 0.3)),
    warm: around(0.5, 0.5),
    mottle: young ? around(0.55, 0.35) : 0,
    billAge: young ? Math.max(0, around(0, 0.25)) : 1,
    goldK: around(0.5, 0.4),
    hood: around(0.26, 0.07),
  }
}
