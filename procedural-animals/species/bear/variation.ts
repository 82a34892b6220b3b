import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import { clamp } from '../../core/scalar.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import { variantCalled, VARIANTS, type BearCoat } from './variants.ts'

/** Numbers without a unit are factors. */
export interface BearParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  size: number
  variant: string
  /** An override may name one that no bear has. */
  coat: BearCoat
  /** 1 for a cub. */
  juv: number
  /** Of the muzzle's length, and of the head's width. */
  muzzle: number
  headW: number
  ear: number
  /** How hollow the face is in profile: 0 is straight. */
  dish: number
  /** Of the shoulders; 0 has none. */
  hump: number
  /** Of the trunk's and the neck's width. */
  girth: number
  claw: number
  tail: number
  /** Of the fur's length. */
  shag: number
  /** How far the sun has bleached back and crown. */
  bleach: number
  /** How plain a cub's pale collar is; 0 has none. */
  collar: number
  /** Redder above 0, greyer below. */
  coatWarmth: number
  coatLightness: number
  coatSeed: number
}

const WEIGHTS = Object.entries(VARIANTS).map(([id, { weight }]) => [id, weight] as const)

export function variation(random: Random, options: BuildOptions): BearParams {
  // Everything below is drawn in this order.
  const sex = options.sex ?? (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const cub = age === 'juvenile'
  const juv = cub ? 1 : 0
  const ofSex = (his: number, hers: number) => (sex === 'male' ? his : hers)
  const drawn = pickWeighted(random, WEIGHTS)
  const variant = options.variant ?? drawn
  const { coats, build } = variantCalled(variant)
  const black = variant === 'black'
  const { coat: asked }: Partial<BearParams> = options.overrides
  const coat = asked ?? pickWeighted(random, coats)
  const size = ofSex(1.08, 0.93) * build.size * (1 + 0.04 * bell(random)) * (cub ? 0.45 : 1)
  const legs = 1 + 0.03 * bell(random) - 0.08 * juv + (black ? 0.04 : 0)
  const head = 1.1 * ofSex(1.03, 0.98) * (1 + 0.025 * bell(random))
  const hump = Math.max(0, build.hump * ofSex(1.12, 0.92) * (1 + 0.15 * bell(random)) * (cub ? 0.3 : 1))
  return {
    sex,
    age,
    size,
    variant,
    coat,
    juv,
    muzzle: (1 + 0.04 * bell(random)) * (cub ? 0.66 : 1) * (black ? 1.04 : 1),
    headW: 1.1 * ofSex(1.07, 0.96) * (1 + 0.025 * bell(random)) * (cub ? 1.02 : 1) * (black ? 0.9 : 1),
    ear: (1 + 0.08 * bell(random)) * (cub ? 1.3 : 1) * (black ? 1.3 : 1) * (variant === 'grizzly' ? 0.95 : 1),
    dish: clamp(build.dish + 0.12 * bell(random), 0, 1.3) * (cub ? 0.5 : 1),
    hump,
    girth: ofSex(1.04, 0.98) * (1 + 0.035 * bell(random)) * (cub ? 0.96 : 1) * (black ? 0.9 : 1),
    claw: build.claw * (1 + 0.1 * bell(random)) * (cub ? 0.7 : 1),
    tail: 1 + 0.1 * bell(random),
    shag: Math.max(0.65, (1 + 0.18 * bell(random)) * (cub ? 0.9 : 1)),
    bleach: black ? 0 : Math.max(0, 0.35 + 0.5 * bell(random)),
    collar: cub && variant === 'eurasian' && chance(random, 0.7) ? 0.6 + 0.4 * random() : 0,
    coatWarmth: 0.5 * bell(random),
    coatLightness: 0.1 * bell(random),
    coatSeed: coatSeed(random),
    minThick: 0.005,
    warps: [
      { type: 'legs', k: legs, top: 0.5 },
      { type: 'length', k: 1 + 0.03 * bell(random) - 0.06 * juv, z0: -0.35, z1: 0.33 },
      { type: 'scaleAbout', c: HEAD_ORIGIN, k: head * (cub ? 1.38 : 1), r0: 0.13, r1: 0.3 },
    ],
  }
}
