import { mulberry32, type Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import { clamp, lerp } from '../../core/scalar.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD } from './head.ts'

export type CoatName = 'white' | 'suffolk' | 'merino' | 'black' | 'brown' | 'texel'
export type EarType = 'lateral' | 'droop' | 'small'
type Range = readonly [from: number, to: number]

interface Breed {
  name: string
  /** How often it comes, and each of its coats. */
  weight: number
  coats: readonly (readonly [coat: CoatName, weight: number])[]
  /** Metres. */
  fleece: Range
  /** Shares of rams with horns, and of docked tails. */
  horned: number
  docked: number
  ear: EarType
  /** How convex the face is. */
  roman: Range
  /** Share with wool on the head. */
  topknot: number
  /** Factors. */
  size: number
  legs: number
  girth: number
}

export const BREEDS = {
  whiteface: {
    name: 'White-faced sheep',
    weight: 40,
    coats: [['white', 1]],
    fleece: [0.05, 0.12],
    horned: 0,
    docked: 0.6,
    ear: 'lateral',
    roman: [0, 0.2],
    topknot: 0.25,
    size: 1,
    legs: 1,
    girth: 1,
  },
  suffolk: {
    name: 'Suffolk',
    weight: 24,
    coats: [['suffolk', 1]],
    fleece: [0.04, 0.09],
    horned: 0,
    docked: 0.65,
    ear: 'droop',
    roman: [0.7, 1],
    topknot: 0,
    size: 1.08,
    legs: 1.03,
    girth: 1.03,
  },
  merino: {
    name: 'Merino',
    weight: 16,
    coats: [['merino', 1]],
    fleece: [0.06, 0.1],
    horned: 0.95,
    docked: 0.85,
    ear: 'small',
    roman: [0.2, 0.5],
    topknot: 1,
    size: 0.94,
    legs: 0.97,
    girth: 1,
  },
  black: {
    name: 'Black sheep',
    weight: 10,
    coats: [
      ['black', 75],
      ['brown', 25],
    ],
    fleece: [0.05, 0.12],
    horned: 0.3,
    docked: 0.4,
    ear: 'lateral',
    roman: [0, 0.3],
    topknot: 0.15,
    size: 0.98,
    legs: 1,
    girth: 1,
  },
  shorn: {
    name: 'Shorn sheep',
    weight: 10,
    coats: [
      ['white', 60],
      ['texel', 40],
    ],
    fleece: [0.004, 0.015],
    horned: 0,
    docked: 0.7,
    ear: 'lateral',
    roman: [0, 0.2],
    topknot: 0,
    size: 1,
    legs: 1,
    girth: 1,
  },
} as const satisfies Record<string, Breed>

type BreedId = keyof typeof BREEDS
const BREED_IDS = Object.keys(BREEDS) as BreedId[]

/** A spiral. */
export interface Horns {
  turns: number
  /** Radius at the root, in metres. */
  base: number
  /** Factors on the spiral's radius and on how far it spreads to the side. */
  r0: number
  flare: number
}

/** Lengths in metres, shares from 0 to 1. */
export interface SheepParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: BreedId
  coat: CoatName
  /** Depth of the whole fleece: hair of the length `staple` on sculpted `wool`. */
  fleece: number
  staple: number
  wool: number
  horns: Horns | null
  tailLen: number
  ear: EarType
  /** How high the ears are held. */
  earLift: number
  /** How convex the face is; above 1 in some rams. */
  roman: number
  /** Wool on the head, and folds of a merino's neck. */
  topknot: number
  folds: number
  muscle: number
  udder: number
  /** A ram's heavier neck and limbs. */
  heavy: number
  hoofStripe: number
  /** 0xRRGGBB. */
  hornColor: number
  /** Warmer above 0, and lighter. */
  coatShade: number
  coatLightness: number
  /** Places the locks of wool, and picks nose and eyes. */
  coatSeed: number
}

export const isLamb = ({ age }: Pick<SheepParams, 'age'>): boolean => age === 'juvenile'
export const isRam = (sheep: Pick<SheepParams, 'age' | 'sex'>): boolean =>
  sheep.sex === 'male' && !isLamb(sheep)

const isBreed = (name: string | undefined): name is BreedId =>
  name !== undefined && Object.hasOwn(BREEDS, name)

/** Chances of its own: whatever a sheep draws, it takes one number of the build's. */
function ownDice(random: Random, seed: number): Random {
  let mixed = Math.floor(random() * 2 ** 32) ^ Math.imul(seed + 0x632be5ab, 0x9e3779b1)
  mixed = Math.imul(mixed ^ (mixed >>> 16), 0x85ebca6b)
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
  const own = mulberry32(mixed ^ (mixed >>> 16))
  for (let skipped = 0; skipped < 3; skipped++) own()
  return own
}

export function variation(buildRandom: Random, options: BuildOptions): SheepParams {
  const random = ownDice(buildRandom, options.seed)
  const variant = isBreed(options.variant)
    ? options.variant
    : pickWeighted(
        random,
        BREED_IDS.map((id) => [id, BREEDS[id].weight] as const),
      )
  const breed: Breed = BREEDS[variant]
  const sex = options.sex ?? (chance(random, 0.4) ? 'male' : 'female')
  const age = options.age ?? (chance(random, 0.18) ? 'juvenile' : 'adult')
  const lamb = isLamb({ age })
  const ram = isRam({ sex, age })
  const ewe = !lamb && !ram
  const coat = pickWeighted(random, breed.coats)
  const wool = drawWool(random, breed, lamb, options.overrides)
  const horns = drawHorns(random, breed, variant === 'merino', sex, lamb)
  const docked = chance(random, breed.docked * (lamb ? 0.5 : 1))

  // The order in which they are written is the order in which they are drawn.
  return {
    sex,
    age,
    variant,
    coat,
    ...wool,
    horns,
    tailLen: docked ? 0.06 + 0.04 * random() : 0.3 + 0.08 * random(),
    size: (ram ? 1.13 + 0.05 * random() : 1) * (1 + 0.045 * bell(random)) * breed.size * (lamb ? 0.62 : 1),
    ear: breed.ear,
    earLift: random(),
    roman: lerp(...breed.roman, random()) + (ram ? 0.2 : 0),
    topknot: chance(random, breed.topknot) ? 0.4 + 0.6 * random() : 0,
    folds: variant === 'merino' && !lamb ? (ram ? 0.7 : 0.4) + 0.3 * random() : 0,
    muscle: coat === 'texel' ? 0.6 + 0.4 * random() : 0.3 * random(),
    udder: ewe ? 0.1 + 0.6 * random() : 0,
    heavy: ram ? 0.6 + 0.4 * random() : 0,
    hoofStripe: random(),
    hornColor: variant === 'black' ? 0x6a5846 : 0xb09a78,
    coatShade: bell(random),
    coatLightness: 0.05 * bell(random),
    coatSeed: coatSeed(random),
    minThick: 0.004,
    warps: [
      {
        type: 'scaleAbout',
        c: HEAD.origin,
        k: (1 + 0.035 * bell(random)) * (lamb ? 1.22 : 1) * (ram ? 1.06 : 1),
        r0: 0.1,
        r1: 0.2,
      },
      { type: 'legs', k: (1 + 0.035 * bell(random)) * breed.legs * (lamb ? 1.24 : 1), top: 0.36 },
      { type: 'length', k: (1 + 0.035 * bell(random)) * (lamb ? 0.84 : 1), z0: -0.4, z1: 0.3 },
      {
        type: 'girth',
        k: (1 + 0.04 * bell(random)) * breed.girth * (ram ? 1.05 : 1) * (lamb ? 0.9 : 1),
        cy: 0.47,
        z0: -0.5,
        z1: 0.36,
      },
    ],
  }
}

/** Below this depth a fleece is hair alone. */
const SCULPTED_FROM = 0.035

function drawWool(random: Random, { fleece: range }: Breed, lamb: boolean, overrides: Partial<SheepParams>) {
  const share = 0.5 + 0.5 * bell(random)
  const drawn = lamb ? 0.012 + 0.01 * random() : lerp(...range, share)
  const fleece = clamp(overrides.fleece ?? drawn, 0, 0.15)
  const staple = clamp(0.25 * fleece + 0.004, 0.005, 0.018) * (lamb ? 1.1 : 1)
  return { fleece, staple, wool: fleece > SCULPTED_FROM ? fleece - staple : 0 }
}

/** Young males have buds. */
function drawHorns(
  random: Random,
  { horned }: Breed,
  merino: boolean,
  sex: SheepParams['sex'],
  lamb: boolean,
): Horns | null {
  if (sex !== 'male' || !chance(random, horned)) return null
  if (lamb) return { turns: 0.12 + 0.06 * random(), base: 0.012, r0: 0.75, flare: 0.5 }
  return {
    turns: (merino ? 1 : 0.75) + 0.35 * random(),
    base: 0.03 + 0.009 * random(),
    r0: 0.95 + 0.1 * random(),
    flare: 0.8 + 0.4 * random(),
  }
}
