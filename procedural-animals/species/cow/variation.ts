import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import { lerp } from '../../core/scalar.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { BREEDS, breedTraits, type Breed, type BreedTraits, type HornStyle } from './breeds.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { CoatKey } from './palette.ts'

export interface CowParams extends SpeciesParams {
  variant: Breed
  /** Its breed's colours, or one of their forms. */
  coat: CoatKey
  sex: 'male' | 'female'
  age: string
  /** From 0, a cow, to 1, a heavy bull. */
  bull: number
  /** From 0, built for beef, to 1, for milk. */
  dairy: number
  /** Sizes; 1 is a full udder. */
  udder: number
  dewlap: number
  horns: Horns | null
  /** How high the poll of a hornless breed rises. */
  polledPeak: number
  /** How hollow the forehead is. */
  dished: number
  shaggy: boolean
  earTags: boolean
  noseRing: boolean
  /** The white on a Holstein's face. */
  face: FaceMark
  faceWidth: number
  /** How much of it is not white, and how small its patches are. */
  blackCover: number
  patchFreq: number
  /** Red patches around a Hereford's eyes. */
  spectacles: boolean
  switchLen: number
  /** From a cold coat, −1, to a warm one. */
  coatShade: number
  coatLightness: number
  /** Places the patches. */
  coatSeed: number
}

export type FaceMark = 'blaze' | 'star' | 'white' | 'strip' | 'none'

/** Length and radius in metres; they curl from `a0` to `a1` degrees. */
export interface Horns {
  style: HornStyle
  len: number
  r: number
  a0?: number
  a1?: number
  curlPow?: number
}

const FACES: readonly (readonly [FaceMark, number])[] = [
  ['blaze', 45],
  ['star', 12],
  ['white', 15],
  ['strip', 15],
  ['none', 13],
]

export const isCalf = ({ age }: { age: string }): boolean => age === 'juvenile'

const isBreed = (id = ''): id is Breed => Object.hasOwn(BREEDS, id)

export function variation(random: Random, options: BuildOptions): CowParams {
  const variant = isBreed(options.variant) ? options.variant : 'holstein'
  const breed = breedTraits[variant]
  const age = options.age || 'adult'
  const calf = isCalf({ age })
  const sex = options.sex || (chance(random, 0.7) ? 'female' : 'male')
  const male = sex === 'male'
  const mayWearRing = male && !calf && variant !== 'highland'
  return {
    variant,
    age,
    sex,
    dairy: breed.dairy,
    dished: variant === 'jersey' ? 1 : 0,
    shaggy: variant === 'highland',
    minThick: 0.006,

    // Drawn in this order.
    bull: male ? (calf ? 0.25 : 0.85 + 0.15 * random()) : 0,
    size: (breed.height[male ? 'male' : 'female'] / 1.45) * (1 + 0.035 * bell(random)) * (calf ? 0.5 : 1),
    coat: breed.coats ? pickWeighted(random, breed.coats) : (variant as CoatKey),
    horns: drawHorns(random, breed, male, calf),
    face: variant === 'holstein' ? pickWeighted(random, FACES) : 'none',
    udder: male || calf ? 0 : lerp(...breed.udder, random()),
    dewlap: breed.dewlap * (male ? 1.4 : 1) * (0.8 + 0.4 * random()),
    polledPeak: variant === 'angus' ? 0.6 + 0.4 * random() : 0,
    earTags: chance(random, calf ? 0.85 : breed.tagged),
    noseRing: mayWearRing && chance(random, 0.5),
    faceWidth: 0.7 + 0.7 * random(),
    blackCover: 0.55 + 0.22 * bell(random),
    patchFreq: 2.1 + 0.7 * random(),
    spectacles: variant === 'hereford' && chance(random, 0.25),
    switchLen: 0.8 + 0.3 * random(),
    coatShade: bell(random),
    coatLightness: 0.06 * bell(random),
    coatSeed: coatSeed(random),
    warps: drawProportions(random, variant, male, calf),
  }
}

function drawHorns(random: Random, { horns }: BreedTraits, male: boolean, calf: boolean): Horns | null {
  const draw = random()
  const traits = horns?.[male ? 'male' : 'female']
  if (!traits || calf || draw >= traits.share) return null
  const { style, length, radius, curl, curlPower } = traits
  return { style, len: lerp(...length, random()), r: radius, a0: curl[0], a1: curl[1], curlPow: curlPower }
}

function drawProportions(random: Random, variant: Breed, male: boolean, calf: boolean): Warp[] {
  const { legs, length, girth } = breedTraits[variant]
  const bullish = (factor: number) => (male && !calf ? factor : 1)
  return [
    { type: 'legs', k: legs * (1 + 0.03 * bell(random)) * (calf ? 1.42 : 1), top: 0.72 },
    { type: 'length', k: length * (1 + 0.025 * bell(random)) * (calf ? 0.84 : 1), z0: -0.7, z1: 0.62 },
    {
      type: 'girth',
      k: girth * (1 + 0.04 * bell(random)) * bullish(1.04) * (calf ? 0.9 : 1),
      cy: 1.05,
      z0: -0.85,
      z1: 0.75,
    },
    {
      type: 'scaleAbout',
      k: (1 + 0.03 * bell(random)) * (calf ? 1.3 : 1) * bullish(1.06) * (variant === 'jersey' ? 0.95 : 1),
      c: HEAD_ORIGIN,
      r0: 0.22,
      r1: 0.42,
    },
  ]
}
