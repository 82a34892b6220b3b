/*
 * Rolls an individual crow: its sex and morph, then size, warps and plumage. What the options fix
 * is not rolled. The rolls share one random source, so their order is part of the result: adding
 * or moving one changes the crows that a given seed yields.
 */
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams, SpeciesVariant } from '../../core/species.ts'
import { bell, chance } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './skeleton.ts'

export const CROWS: readonly SpeciesVariant[] = [
  { id: 'american', name: 'American crow', latin: 'Corvus brachyrhynchos' },
  { id: 'carrion', name: 'Carrion crow', latin: 'Corvus corone' },
  { id: 'hooded', name: 'Hooded crow', latin: 'Corvus cornix' },
]

export interface CrowParams extends SpeciesParams {
  sex: 'male' | 'female'
  /**
   * The value 'juvenile' is treated apart; others count as grown.
   */
  age: string
  morph: string
  /** How far the plumage has faded to brown; 0 when new. */
  wear: number
  /** Factor on how much it shimmers. */
  gloss: number
  /** Factor on the tail's length, for those who compare individuals: the skeleton is the same for all. */
  tailK: number
}

export function variation(random: Random, options: BuildOptions): CrowParams {
  const sex = options.sex || (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age || 'adult'
  // A hooded crow comes up by request alone: the dice give american in three of four cases, else
  // carrion.
  const morph = options.variant || (chance(random, 0.75) ? 'american' : 'carrion')
  const isMale = sex === 'male'
  const isYoung = age === 'juvenile'
  // With bell at 0, a young american female is 0.97 * 0.95 = 0.9215, a grown carrion male 1.03 *
  // 1.06 = 1.0918.
  const size =
    (isMale ? 1.03 : 0.97) *
    (1 + 0.045 * bell(random)) *
    (isYoung ? 0.95 : 1) *
    (morph === 'american' ? 1 : 1.06)
  const bill = (morph === 'carrion' ? 1.06 : 1) * (1 + 0.06 * bell(random)) * (isMale ? 1.03 : 1)
  // The wear can't go below 0: a grown crow with bell at -0.5 gives 0.1 - 0.125, cut to 0.
  return {
    sex,
    age,
    size,
    morph,
    variant: morph,
    warps: [
      { type: 'legs', k: 1 + 0.04 * bell(random), top: 0.12 },
      { type: 'scaleAbout', c: [0, 0.292, 0.135], k: bill, r0: 0.03, r1: 0.06 },
      {
        type: 'scaleAbout',
        c: HEAD_ORIGIN,
        k: (1 + 0.03 * bell(random)) * (isYoung ? 1.06 : 1),
        r0: 0.03,
        r1: 0.06,
      },
      {
        type: 'girth',
        k: 1 + 0.05 * bell(random) + (isYoung ? 0.05 : 0),
        cy: 0.16,
        z0: -0.08,
        z1: 0.1,
        fade: 0.04,
      },
    ],
    wear: Math.max(0, 0.25 * bell(random) + (isYoung ? 0.4 : 0.1)),
    gloss: 1 + 0.12 * bell(random) - (isYoung ? 0.4 : 0),
    tailK: isYoung ? 0.88 : 1 + 0.03 * bell(random),
  }
}
