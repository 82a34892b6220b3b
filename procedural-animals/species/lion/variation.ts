import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { clamp } from '../../core/scalar.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { chance, coatSeed } from '../../kit/dice.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, USUAL_WIDTH } from './head.ts'

export const VARIANTS = ['tawny', 'white'] as const
type LionVariant = (typeof VARIANTS)[number]

/** From 0 to 1 where nothing else is said. */
export interface LionParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: LionVariant
  /** 1 for a cub. */
  juv: number
  /** How full the mane is, and how dark; 0 for lionesses and cubs. */
  mane: number
  maneDark: number
  noseDark: number
  /** Strength of the spots that stay on the legs; 1 for a cub. */
  legSpots: number
  /** Redder above 0, greyer below. */
  coatWarmth: number
  coatLightness: number
  /** Places spots, whiskers and the mane's tufts. */
  coatSeed: number
  earDark: number
  /** How far the belly hangs; about 1. */
  belly: number
}

/** 1 for a grown male, which has a mane, a thicker neck and a broader head. */
export const grownMale = ({ sex, juv }: Pick<LionParams, 'sex' | 'juv'>): number =>
  sex === 'male' && !juv ? 1 : 0

/** Of the grid on which the face is told. */
export const headWidth = (params: Pick<LionParams, 'sex' | 'juv'>): number =>
  USUAL_WIDTH + 0.02 * grownMale(params) - 0.04 * params.juv

export function variation(random: Random, options: BuildOptions): LionParams {
  /** From −1 to 1, mostly near 0. */
  const centred = () => random() + random() - 1
  // Everything below is drawn in this order.
  const sex = options.sex ?? (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const juv = age === 'juvenile' ? 1 : 0
  const male = grownMale({ sex, juv })
  const drawn = chance(random, 0.03) ? 'white' : 'tawny'
  const variant = VARIANTS.find((id) => id === options.variant) ?? drawn
  // Lions with full manes have darker ones, and darker noses.
  const vigour = random()
  const maneless = chance(random, 0.08)
  const mane = !male ? 0 : maneless ? 0.12 : Math.min(1, 0.3 + 0.75 * vigour * (0.8 + 0.2 * random()))
  const maneDark = male ? clamp(0.1 + 0.65 * vigour + 0.3 * centred(), 0, 1) : 0
  const size = (male ? 1.075 : 0.935) * (1 + 0.06 * centred()) * (juv ? 0.42 : 1)
  const legs = 1 + 0.045 * centred() - 0.08 * juv
  const head = (male ? 1.12 : 1.07) * (1 + 0.04 * centred()) * (juv ? 1.28 : 1)
  return {
    sex,
    age,
    size,
    variant,
    juv,
    mane,
    maneDark,
    noseDark: juv ? 0 : clamp(0.15 + 0.6 * vigour + 0.15 * centred(), 0, 1),
    legSpots: juv ? 1 : Math.max(0, 0.15 + 0.2 * centred()),
    coatWarmth: 1.1 * centred(),
    coatLightness: 0.25 * centred(),
    coatSeed: coatSeed(random),
    minThick: 0.005,
    warps: [
      ...(juv ? CUB_FACE : []),
      { type: 'legs', k: legs, top: 0.55 },
      { type: 'length', k: 1 + 0.07 * centred() - 0.05 * juv, z0: -0.55, z1: 0.4 },
      { type: 'scaleAbout', c: HEAD_ORIGIN, k: head, r0: 0.14, r1: 0.32 },
    ],
    earDark: 0.55 + 0.45 * random(),
    belly: 0.6 + 0.8 * random(),
  }
}

/** A short muzzle and large eyes. */
const CUB_FACE: readonly Warp[] = [
  { type: 'length', k: 0.7, z0: 0.878, z1: 1.03 },
  ...([1, -1] as const).map((side): Warp => ({
    type: 'scaleAbout',
    c: eyeFrame(EYE, HEAD_ORIGIN, side).c,
    k: 1.15,
    r0: 0.026,
    r1: 0.05,
  })),
]
