import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, coatSeed, diceApart, pickWeighted } from '../../kit/dice.ts'
import { fishFrame, type FishFrame } from './frame.ts'
import { FISH_VARIANTS, type FishVariant } from './kinds.ts'
import { finestCell } from './regions.ts'

export type FishMorph = (typeof MORPHS)[FishVariant][number][0]

export interface FishParams extends SpeciesParams {
  variant: FishVariant
  tailK: number
  finK: number
  sex: 'male' | 'female'
  age: string
  size: number
  /** The colour form of its kind. */
  morph: FishMorph
  /** How warm and light it is. */
  coatShade: number
  /** From yellow (0) to red (1). */
  hueShift: number
  coatSeed: number
  /** Strength of the trout's band and of the bluegill's bars; width of the clownfish's black edges. */
  bandK: number
  barK: number
  edgeK: number
  spotScale: number
  /** Thickness that fins keep on coarse meshes. */
  minThick: number
}

const KINDS = Object.keys(FISH_VARIANTS) as FishVariant[]

const MORPHS = {
  trout: [
    ['stream', 0.72],
    ['silver', 0.28],
  ],
  goldfish: [
    ['common', 0.55],
    ['red', 0.17],
    ['sarasa', 0.2],
    ['white', 0.08],
  ],
  clownfish: [
    ['orange', 0.9],
    ['black', 0.1],
  ],
  bluegill: [['', 1]],
} as const satisfies Record<FishVariant, readonly (readonly [morph: string, weight: number])[]>

const SEX_SIZE: Partial<Record<FishVariant, { male: number; female: number }>> = {
  trout: { male: 1.04, female: 0.97 },
  clownfish: { male: 0.86, female: 1.1 },
}

export function variation(random: Random, options: BuildOptions): FishParams {
  const wanted = KINDS.find((kind) => kind === options.variant)
  const variant = wanted ?? KINDS[Math.floor(random() * KINDS.length) % KINDS.length]
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const young = age === 'juvenile'
  const frame = fishFrame({ variant })
  const size = (SEX_SIZE[variant]?.[sex] ?? 1) * (1 + 0.1 * bell(random)) * (young ? 0.45 : 1)
  const { morph, hue } = morphOf(variant, options.seed)
  const girth = 1 + 0.05 * bell(random) + (variant === 'trout' && sex === 'female' ? 0.02 : 0)
  const goldfishOfAnotherColour = variant === 'goldfish' && morph !== 'common'
  // The fields are drawn in this order.
  return {
    variant,
    sex,
    age,
    size,
    morph,
    warps: warps(frame, girth, (1 + 0.035 * bell(random)) * (young ? 1.14 : 1)),
    coatShade: 0.6 * bell(random),
    hueShift: variant === 'goldfish' && morph === 'common' ? hue : 0.5,
    coatSeed: coatSeed(random),
    bandK:
      variant === 'trout'
        ? (morph === 'silver' ? 0.3 : 0.8 + 0.25 * random()) * (sex === 'male' ? 1.15 : 0.9)
        : 1,
    barK: variant === 'bluegill' ? (sex === 'male' ? 0.8 : 1.1) * (0.8 + 0.4 * random()) : 1,
    edgeK: variant === 'clownfish' ? 0.8 + 0.5 * random() : 1,
    spotScale: 0.8 + 0.4 * random(),
    tailK: (goldfishOfAnotherColour && random() < 0.5 ? 1.3 : 1) * (1 + 0.06 * bell(random)),
    finK: 1 + 0.07 * bell(random) + (young ? 0.08 : 0),
    minThick: finestCell(frame) * 1.15,
  }
}

/** Drawn apart, so that a fish keeps its colours whatever else is asked of it. */
function morphOf(variant: FishVariant, seed: number): { morph: FishMorph; hue: number } {
  const random = diceApart(seed, [1_663_821_227, 2_654_435_761, 1_540_483_477], 4)
  const morphs: readonly (readonly [FishMorph, number])[] = MORPHS[variant]
  return { morph: pickWeighted(random, morphs), hue: random() }
}

/** A fuller or slimmer trunk, and a larger or smaller head. */
const warps = ({ axisY, SL, z, headOrigin }: FishFrame, girth: number, head: number): FishParams['warps'] => [
  { type: 'girth', k: girth, cy: axisY, z0: z(0.95), z1: z(0.15), fade: 0.12 * SL },
  { type: 'scaleAbout', c: headOrigin, k: head, r0: 0.12 * SL, r1: 0.3 * SL },
]
