import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bell, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import { VARIANTS } from './variants.ts'

/** Numbers without a unit are factors. */
export interface WolfParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  size: number
  variant: string
  /** 1 for a pup. */
  juv: number
  /** Of the muzzle's length, and of the head's width. */
  muzzle: number
  headW: number
  ear: number
  /** Of the tail's length and of its girth. */
  tail: number
  tailBrush: number
  /** Of the long hair around neck and cheeks. */
  ruff: number
  /** How far the dark saddle reaches down, −1.1 to 1.1. */
  saddle: number
  /** Of the pale face mask. */
  mask: number
  /** How dark the line down the forelegs is, 0 to 1. */
  legLine: number
  /** How grey a black wolf's muzzle is. */
  frost: number
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  coatSeed: number
  /** Of grey wolves: paler above 0, darker below. */
  greyTone: number
}

const WEIGHTS = Object.entries(VARIANTS).map(([id, { weight }]) => [id, weight] as const)

export function variation(random: Random, options: BuildOptions): WolfParams {
  // Everything below is drawn in this order.
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const young = age === 'juvenile'
  const juv = young ? 1 : 0
  const ofSex = (his: number, hers: number) => (sex === 'male' ? his : hers)
  const drawn = pickWeighted(random, WEIGHTS)
  const variant = options.variant ?? drawn
  const pale = variant === 'pale'
  const tawny = variant === 'tawny'
  const black = variant === 'black'
  const size = ofSex(1.035, 0.965) * (tawny ? 0.94 : 1) * (1 + 0.035 * bell(random)) * (young ? 0.52 : 1)
  const legs = 1 + 0.03 * bell(random) - 0.1 * juv - (pale ? 0.03 : 0)
  const head = ofSex(1.035, 0.98) * (1 + 0.02 * bell(random))
  return {
    sex,
    age,
    size,
    variant,
    juv,
    muzzle: (1 + 0.04 * bell(random)) * (young ? 0.68 : 1) * (pale ? 0.96 : 1),
    headW: ofSex(1.06, 0.98) * (1 + 0.02 * bell(random)) * (young ? 1.06 : 1),
    ear: (1 + 0.05 * bell(random)) * (young ? 1.12 : 1) * (pale ? 0.92 : 1),
    tail: (1 + 0.04 * bell(random)) * (young ? 0.75 : 1),
    tailBrush: (1 + 0.06 * bell(random)) * (young ? 0.85 : 1),
    ruff: Math.max(0.85, 1 + 0.12 * bell(random)) * ofSex(1.1, 0.95) - 0.2 * juv,
    saddle: 1.1 * bell(random),
    mask: 1 + 0.15 * bell(random),
    legLine: variant === 'grey' || tawny ? Math.max(0, 0.3 + 0.7 * bell(random)) : 0,
    frost: black ? Math.max(0, 0.25 + 0.5 * bell(random)) * (1 - juv) : 0,
    coatWarmth: 0.6 * bell(random),
    coatLightness: 0.18 * bell(random),
    coatSeed: coatSeed(random),
    minThick: 0.0035,
    warps: proportions(young, legs, 1 + 0.03 * bell(random) - 0.04 * juv, head),
    greyTone: bell(random),
  }
}

const PAWS: readonly Vec3[] = [
  [0.056, 0.03, 0.32],
  [-0.056, 0.03, 0.32],
  [0.064, 0.03, -0.3],
  [-0.064, 0.03, -0.3],
]

function proportions(young: boolean, legs: number, length: number, head: number): Warp[] {
  const warps: Warp[] = [
    { type: 'legs', k: legs, top: 0.45 },
    { type: 'length', k: length, z0: -0.3, z1: 0.38 },
    { type: 'scaleAbout', c: HEAD_ORIGIN, k: head * (young ? 1.3 : 1), r0: 0.08, r1: 0.2 },
  ]
  if (!young) return warps
  // Pups have large paws.
  return [...warps, ...PAWS.map((c): Warp => ({ type: 'scaleAbout', c, k: 1.22, r0: 0.035, r1: 0.075 }))]
}
