import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bell, coatSeed, diceApart, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import { isVariant, VARIANTS, type FoxVariant } from './variants.ts'

/** Numbers without a unit are factors. */
export interface FoxParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  size: number
  variant: FoxVariant
  /** 1 for a kit. */
  juv: number
  /** Of the muzzle's length, and of the head's width. */
  muzzle: number
  headW: number
  ear: number
  eyeK: number
  /** Of the tail's length, and of its thickness. */
  tail: number
  tailBrush: number
  /** How much long hair stands around neck and cheeks. */
  ruff: number
  /** Of the trunk's width. */
  slim: number
  boneK: number
  pawK: number
  /** How high the white chest and the black legs reach. */
  bib: number
  stockings: number
  /** Of the tail's white tip; 0 without one. */
  tailTip: number
  /** How dark the mark between eye and lip is. */
  tear: number
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  coatSeed: number
}

const SHARES = Object.entries(VARIANTS).map(([id, { share }]) => [id as FoxVariant, share] as const)

export function variation(random: Random, options: BuildOptions): FoxParams {
  // Everything below is drawn in this order.
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const young = age === 'juvenile'
  const juv = young ? 1 : 0
  const male = sex === 'male'
  // Its colours stay the same whatever sex and age are asked for.
  const coats = diceApart(options.seed, [0x3c6ef372, 0x9e3779b1, 0x5be0cd19])
  const drawn = pickWeighted(coats, SHARES)
  const variant = isVariant(options.variant) ? options.variant : drawn
  const size = (male ? 1.04 : 0.96) * (1 + 0.04 * bell(random)) * (young ? 0.55 : 1)
  const legs = 1 + 0.03 * bell(random) - 0.1 * juv
  const headScale = (male ? 1.03 : 0.98) * (1 + 0.02 * bell(random))
  return {
    sex,
    age,
    size,
    variant,
    juv,
    coatSeed: coatSeed(random),
    muzzle: (male ? 1.02 : 0.99) * (1 + 0.04 * bell(random)) * (young ? 0.7 : 1),
    headW: (male ? 1.05 : 0.98) * (1 + 0.025 * bell(random)) * (young ? 1.06 : 1),
    ear: (1 + 0.05 * bell(random)) * (young ? 1.12 : 1),
    eyeK: young ? 1.18 : 1,
    tail: (1 + 0.05 * bell(random)) * (young ? 0.72 : 1),
    tailBrush: (1 + 0.07 * bell(random)) * (young ? 0.75 : 1),
    ruff: (male ? 1.1 : 0.9) + 0.12 * bell(random) - 0.2 * juv,
    slim: (male ? 1.04 : 0.97) * (1 + 0.03 * bell(random)) * (young ? 1.08 : 1),
    boneK: young ? 1.12 : 1,
    pawK: young ? 1.15 : 1,
    bib: 1 + 0.25 * bell(random),
    stockings: 1 + (variant === 'silver' ? 0 : 0.45) * bell(random),
    tailTip: coats() < 0.08 && variant === 'red' ? 0 : 0.75 + 0.5 * coats(),
    tear: 0.7 + 0.5 * coats(),
    coatWarmth: 1.3 * bell(random),
    coatLightness: 0.16 * bell(random),
    minThick: 0.0022,
    warps: proportions(young, {
      legs,
      length: 1 + 0.03 * bell(random) - 0.05 * juv,
      head: headScale * (young ? 1.3 : 1),
    }),
  }
}

const PAWS: readonly Vec3[] = [
  [0.028, 0.015, 0.2],
  [-0.028, 0.015, 0.2],
  [0.033, 0.015, -0.2],
  [-0.033, 0.015, -0.2],
]

function proportions(young: boolean, factors: Record<'legs' | 'length' | 'head', number>): Warp[] {
  const warps: Warp[] = [
    { type: 'legs', k: factors.legs, top: 0.25 },
    { type: 'length', k: factors.length, z0: -0.19, z1: 0.24 },
    { type: 'scaleAbout', c: HEAD_ORIGIN, k: factors.head, r0: 0.05, r1: 0.12 },
  ]
  if (!young) return warps
  // Kits have large paws.
  return [...warps, ...PAWS.map((c): Warp => ({ type: 'scaleAbout', c, k: 1.18, r0: 0.018, r1: 0.04 }))]
}
