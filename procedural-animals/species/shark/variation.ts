import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { finestCell, sharkFrame } from './frame.ts'
import { SHARK_VARIANTS, type SharkVariant } from './kinds.ts'

/** A bite out of a fin. */
export interface Nick {
  fin: 'dorsal1' | 'caudal'
  /** Where on its edge, 0 to 1. */
  t: number
  /** Radius as a share of the shark. */
  r: number
}

export interface SharkParams extends SpeciesParams {
  variant: SharkVariant
  sex: 'male' | 'female'
  age: string
  size: number
  girthK: number
  finK: number
  pecK: number
  dorsalK: number
  tailK: number
  lowLobeK: number
  /** Which of its kind's tones. */
  tone: number
  /** How light its back is. */
  coatShade: number
  /** Moves the edge of the white belly up. */
  bndShift: number
  coatSeed: number
  /** How scarred it is. */
  scarK: number
  /** Thickness that fins keep on coarse meshes. */
  minThick: number
  nicks: Nick[]
  /** Cuts the gill slits into the skin instead of painting them. Never drawn. */
  gillGrooves?: boolean
}

export function variation(random: Random, options: BuildOptions): SharkParams {
  const variant = options.variant === 'blacktip' ? 'blacktip' : 'white'
  const white = variant === 'white'
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? (random() < 0.15 ? 'juvenile' : 'adult')
  const male = sex === 'male'
  const young = age === 'juvenile'
  const frame = sharkFrame({ variant })
  const { TL } = frame
  const grown = (male ? (white ? 0.84 : 0.92) : 1) * (1 + (white ? 0.09 : 0.08) * bell(random))
  const pup = () => (white ? 0.36 + 0.14 * random() : 0.42 + 0.12 * random())
  const size = young ? pup() : grown
  const headK = (1 + 0.03 * bell(random)) * (young ? 1.1 : 1)
  // The fields are drawn in this order.
  return {
    variant,
    sex,
    age,
    size,
    girthK: (1 + 0.05 * bell(random)) * (young ? 0.9 : male ? 1 : 1.03),
    finK: (1 + 0.05 * bell(random)) * (young ? 1.08 : 1),
    pecK: 1 + 0.05 * bell(random),
    dorsalK: (1 + 0.07 * bell(random)) * (young ? 1.05 : 1),
    tailK: 1 + 0.04 * bell(random),
    lowLobeK: 1 + 0.06 * bell(random),
    warps: [{ type: 'scaleAbout', c: frame.headOrigin, k: headK, r0: 0.1 * TL, r1: 0.26 * TL }],
    tone: pickWeighted(
      random,
      SHARK_VARIANTS[variant].tones.map(([, weight], tone) => [tone, weight] as const),
    ),
    coatShade: 0.9 * bell(random),
    bndShift: (white ? 0.1 : 0.06) * bell(random),
    coatSeed: coatSeed(random),
    scarK: (young ? 0.2 : 1) * (male ? 0.9 : 1.3) * (0.4 + 0.9 * random()),
    minThick: finestCell(frame) * 1.2,
    nicks: drawNicks(random, white, young),
  }
}

function drawNicks(random: Random, white: boolean, young: boolean): Nick[] {
  const count = young ? Number(random() < 0.15) : Math.floor(random() * (white ? 3.6 : 2.2))
  return Array.from({ length: count }, () => ({
    fin: random() < 0.2 ? 'caudal' : 'dorsal1',
    t: 0.1 + 0.8 * random(),
    r: (white ? 0.0035 : 0.004) + 0.004 * random(),
  }))
}
