import type { Warp } from '../../core/build/warps.ts'
import { mulberry32, type Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { CoatName } from './palette.ts'

export const STAGES = ['adult', 'yearling', 'piglet'] as const
type Stage = (typeof STAGES)[number]
type Sex = 'male' | 'female'

/** Metres along its curve, and at its root. */
export interface Tusks {
  lower: number
  upper: number
  r: number
  /** How far the lower ones curl, 0 to 1. */
  curve: number
}

export interface BoarParams extends SpeciesParams {
  sex: Sex
  age: string
  size: number
  variant: Stage
  coat: CoatName
  region: 'central' | 'eastern' | 'mediterranean'
  tusks: Tusks | null
  /** The thick skin on a grown male's shoulders: 0, or up to 1. */
  shield: number
  /** Factor on the snout's length. */
  snout: number
  /** How far the ears stand out, 0 to 1. */
  earSpread: number
  /** From a summer coat, 0, to a winter coat, 1. */
  winter: number
  /** How strong the bristles along the back are. */
  mane: number
  /** From a cold coat, −1, to a warm one. */
  coatShade: number
  coatLightness: number
  /** Places what the coat has by chance, and chooses the eyes' colour. */
  coatSeed: number
}

/** Whether it isn't grown up. */
export const isYoung = ({ age }: Pick<BoarParams, 'age'>): boolean => age === 'juvenile'

const SIZES = {
  piglet: { male: 0.34, female: 0.34 },
  yearling: { male: 0.73, female: 0.73 },
  adult: { male: 1.06, female: 0.94 },
}
const REGION_SIZES = { central: 1, eastern: 1.18, mediterranean: 0.86 }

export function variation(buildRandom: Random, options: BuildOptions): BoarParams {
  const random = mulberry32(Math.floor(buildRandom() * 2 ** 32) ^ Math.imul(options.seed, 0x9e3779b1) ^ 173)
  const stage = drawStage(random, options)
  const sex = options.sex ?? (chance(random, 0.5) ? 'male' : 'female')
  const adult = stage === 'adult'
  const piglet = stage === 'piglet'
  const coat = adult ? pickWeighted(random, ADULT_COATS) : stage
  const region = adult ? pickWeighted(random, REGIONS) : 'central'
  return {
    sex,
    age: adult ? 'adult' : 'juvenile',
    variant: stage,
    coat,
    region,
    minThick: 0.004,

    // Drawn in this order.
    size: SIZES[stage][sex] * REGION_SIZES[region] * (1 + 0.045 * bell(random)),
    tusks: drawTusks(random, stage, sex),
    shield: adult && sex === 'male' ? 0.55 + 0.45 * random() : 0,
    snout: adult ? 1 + 0.05 * bell(random) : piglet ? 0.72 : 0.9,
    earSpread: random(),
    winter: random(),
    mane: piglet ? 0.4 : (sex === 'male' ? 1 : 0.8) * (0.85 + 0.3 * random()),
    coatShade: bell(random),
    coatLightness: 0.1 * bell(random),
    coatSeed: coatSeed(random),
    warps: drawProportions(random, stage, sex),
  }
}

const ADULT_COATS = [
  ['dark', 55],
  ['black', 15],
  ['brown', 15],
  ['pale', 15],
] as const
const REGIONS = [
  ['central', 80],
  ['eastern', 10],
  ['mediterranean', 10],
] as const

function drawStage(random: Random, { variant, age }: BuildOptions): Stage {
  const asked = STAGES.find((stage) => stage === variant)
  if (asked) return asked
  if (age === 'juvenile') return chance(random, 0.5) ? 'piglet' : 'yearling'
  if (age === 'adult') return 'adult'
  return pickWeighted(random, [
    ['adult', 72],
    ['yearling', 14],
    ['piglet', 14],
  ])
}

function drawTusks(random: Random, stage: Stage, sex: Sex): Tusks | null {
  if (stage === 'piglet') return null
  if (sex === 'female') {
    const lower = stage === 'adult' ? 0.03 + 0.012 * random() : 0.02
    return { lower, upper: 0.012, r: 0.0055, curve: 0.45 }
  }
  if (stage === 'yearling') return { lower: 0.035 + 0.01 * random(), upper: 0.018, r: 0.006, curve: 0.5 }
  return {
    lower: 0.085 + 0.04 * random(),
    upper: 0.04 + 0.015 * random(),
    r: 0.0085 + 0.002 * random(),
    curve: 0.75 + 0.25 * random(),
  }
}

/** Factors on head, legs, trunk and girth. */
const STAGE_BUILDS = {
  adult: { head: 1, legs: 1, length: 1, girth: 1 },
  yearling: { head: 1.06, legs: 1, length: 1, girth: 1 },
  piglet: { head: 1.18, legs: 1.08, length: 0.86, girth: 0.94 },
}

function drawProportions(random: Random, stage: Stage, sex: Sex): Warp[] {
  const build = STAGE_BUILDS[stage]
  const heavy = sex === 'male' && stage !== 'yearling' ? 1.05 : 1
  return [
    {
      type: 'scaleAbout',
      c: HEAD_ORIGIN,
      k: 1.06 * (1 + 0.035 * bell(random)) * build.head * heavy,
      r0: 0.14,
      r1: 0.26,
    },
    { type: 'legs', k: (1 + 0.035 * bell(random)) * build.legs, top: 0.3 },
    { type: 'length', k: (1 + 0.035 * bell(random)) * build.length, z0: -0.45, z1: 0.25 },
    {
      type: 'girth',
      k: (1 + 0.04 * bell(random)) * heavy * build.girth,
      cy: 0.46,
      z0: -0.5,
      z1: 0.35,
    },
  ]
}
