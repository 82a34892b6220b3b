/*
 * Rolls the looks of one snake from a random source and the options asked for. Variant, sex and
 * age are settled first, because size, proportions and rattle depend on them; the dice then
 * scatter the values around what these give. The draws come in a fixed order, so an added or
 * removed draw changes what follows for the same source.
 */
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, coatSeed, pickWeighted, signed } from '../../kit/dice.ts'

export type SnakeVariantId = 'corn' | 'rattlesnake'
export type CornMorph = 'normal' | 'okeetee' | 'wild' | 'amel' | 'anery'

/** How one snake looks. */
export interface SnakeParams extends SpeciesParams {
  variant: SnakeVariantId
  sex: 'male' | 'female'
  age: string
  /** Factors on its proportions. */
  shape: { length?: number; girth?: number; head?: number; tail?: number }
  /**
   * 0 for a corn snake, 1 for a young rattlesnake and 5 to 8 for other rattlesnakes.
   */
  rattleSegs: number
  coat: {
    morph?: CornMorph | 'diamondback'
    /** Places the pattern. */
    seed?: number
    /** Warmth and lightness of all colours. */
    warm?: number
    light?: number
    /** Factors on the number of blotches, and on their size or darkness. */
    count?: number
    blotch?: number
    /** 0 to 0.7: how far a corn snake's orange fades. */
    dull?: number
    /** −1 a grey rattlesnake, 1 a red one. */
    tone?: number
  }
}

/**
 * Keys have to be lower case, since the requested name is lowered before the search.
 */
const ALIASES: Readonly<Record<string, SnakeVariantId>> = {
  corn: 'corn',
  cornsnake: 'corn',
  rattlesnake: 'rattlesnake',
  rattler: 'rattlesnake',
  diamondback: 'rattlesnake',
  viper: 'rattlesnake',
}

/**
 * The shares add up to 1.
 */
const MORPHS: readonly (readonly [CornMorph, number])[] = [
  ['normal', 0.52],
  ['okeetee', 0.16],
  ['wild', 0.16],
  ['amel', 0.1],
  ['anery', 0.06],
]

export function variation(random: Random, options: BuildOptions): SnakeParams {
  const asked = options.variant?.toLowerCase() ?? ''
  // Inherited names such as `constructor` do not count as aliases; they and unknown names give a
  // corn snake.
  const variant = Object.hasOwn(ALIASES, asked) ? ALIASES[asked] : 'corn'
  // A given sex saves a draw, so the later dice fall differently than when it is left open.
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const { age = 'adult' } = options
  const rattles = variant === 'rattlesnake'
  const young = age === 'juvenile'
  const male = sex === 'male'
  // With the bell at 0, a juvenile male rattlesnake gets 1.04 × 0.27 × 1.05, about 0.29.
  const size =
    (male ? 1.04 : 0.96) * (1 + 0.1 * bell(random)) * (young ? 0.27 : 1) * (rattles && male ? 1.05 : 1)
  const shape = {
    length: 1,
    girth: (1 + 0.07 * bell(random)) * (young ? 0.92 : 1) * (rattles && !male ? 1.04 : 1),
    head: (1 + 0.04 * bell(random)) * (young ? 1.4 : 1),
    tail: (male ? 1.08 : 0.94) * (1 + 0.04 * bell(random)),
  }
  // Drawn for rattlesnakes too, although they do not use it, so both kinds have made the same
  // draws up to here.
  const morph = pickWeighted(random, MORPHS)
  return {
    variant,
    sex,
    age,
    size,
    shape,
    rattleSegs: !rattles ? 0 : young ? 1 : 5 + Math.floor(4 * random()),
    coat: {
      morph: rattles ? 'diamondback' : morph,
      seed: coatSeed(random),
      warm: 1.1 * bell(random),
      light: 0.1 * bell(random),
      count: 1 + 0.1 * bell(random),
      dull: Math.max(0, 0.45 * bell(random) + 0.1),
      blotch: 1 + 0.18 * bell(random),
      tone: rattles ? signed(random) : 0,
    },
    warps: [],
    minThick: 0.0005,
  }
}
