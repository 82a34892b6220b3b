import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bell, coatSeed, diceApart, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import { COLOUR_WEIGHTS, variantOf, type DogColour, type DogVariant } from './variants.ts'

/** Numbers without a unit are factors. */
export interface DogParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  size: number
  variant: DogVariant
  colour: DogColour
  /** 1 for a puppy. */
  juv: number
  headScale: number
  earType: 'prick' | 'drop' | 'button'
  tailType: 'brush' | 'otter' | 'thin'
  /** Of the muzzle's length, and of the head's width. */
  muzzle: number
  headW: number
  /** How steep the forehead rises from the muzzle, and how far the upper lips hang: 0 to 1. */
  stop: number
  flews: number
  muzzleDepth: number
  /** Of the cheekbones' width. */
  zyg: number
  /** How far the skull is raised, 0 to 1. */
  dome: number
  /** How much long hair stands around neck, cheeks and legs, 0 to 1. */
  ruff: number
  neckK: number
  chestK: number
  boneK: number
  pawK: number
  /** How far the belly is drawn up; it hangs below 0. */
  tuck: number
  eyeK: number
  /** How round the eyes are and how far they look ahead, 0 to 1. */
  eyeRound: number
  ear: number
  tail: number
  tailBrush: number
  furK: number
  /** How far the dark saddle reaches down, −1 to 1. */
  saddle: number
  mask: number
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  /** Yellow retrievers have a brown nose above 0.5. */
  noseFade: number
  /** Of a terrier's patches. */
  patches: number
  /** How wide the white stripe down its face is, and how far back on the head it begins, in metres. */
  blaze: number
  blazeEnd: number
  /** Which side of its head is more coloured: 1 left, −1 right. */
  maskSide: number
  coatSeed: number
}

/** What makes a breed. Pairs are for males and females. */
interface Build {
  size: readonly [male: number, female: number]
  sizeSpread: number
  puppySize: number
  /** Added to legs and body length. */
  legs: number
  length: number
  girth: readonly [male: number, female: number]
  girthSpread: number
  head: number
  ear: number
  tailBrush: number
  furK: number
  muzzle: number
  headW: number
  neckK: number
  boneK: number
  eyeK: number
  /** What no individual differs in. */
  fixed: Pick<DogParams, 'tailType' | 'muzzleDepth' | 'zyg' | 'dome' | 'chestK' | 'pawK' | 'tuck'>
}

const BUILDS: Readonly<Record<DogVariant, Build>> = {
  shepherd: {
    size: [1.035, 0.96],
    sizeSpread: 0.03,
    puppySize: 0.5,
    legs: 0,
    length: 0,
    girth: [1.02, 0.98],
    girthSpread: 0.02,
    head: 1,
    ear: 0.95,
    tailBrush: 1,
    furK: 1,
    muzzle: 1.02,
    headW: 1.05,
    neckK: 1,
    boneK: 1,
    eyeK: 1,
    fixed: { tailType: 'brush', muzzleDepth: 1, zyg: 1, dome: 0, chestK: 1, pawK: 1, tuck: 1 },
  },
  retriever: {
    size: [0.95, 0.915],
    sizeSpread: 0.03,
    puppySize: 0.5,
    legs: -0.04,
    length: -0.09,
    girth: [1.1, 1.07],
    girthSpread: 0.03,
    head: 1.15,
    ear: 1,
    tailBrush: 1.2,
    furK: 0.32,
    muzzle: 0.96,
    headW: 1.12,
    neckK: 1.22,
    boneK: 1.35,
    eyeK: 1,
    fixed: { tailType: 'otter', muzzleDepth: 1.15, zyg: 0.7, dome: 0.6, chestK: 1.06, pawK: 1.1, tuck: 0.2 },
  },
  terrier: {
    size: [0.46 * 1.02, 0.46 * 0.98],
    sizeSpread: 0.06,
    puppySize: 0.6,
    legs: 0.1,
    length: -0.03,
    girth: [0.95, 0.95],
    girthSpread: 0.03,
    head: 1.12,
    ear: 1.35,
    tailBrush: 1,
    furK: 0.3,
    muzzle: 0.88,
    headW: 1.12,
    neckK: 1.04,
    boneK: 1.1,
    eyeK: 1.3,
    fixed: { tailType: 'thin', muzzleDepth: 1.08, zyg: 1, dome: 0.2, chestK: 1, pawK: 0.92, tuck: 1 },
  },
}

export function variation(random: Random, options: BuildOptions): DogParams {
  const variant = variantOf(options.variant)
  const build = BUILDS[variant]
  const retriever = variant === 'retriever'
  const terrier = variant === 'terrier'
  // Everything below is drawn in this order.
  random()
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const young = age === 'juvenile'
  const juv = young ? 1 : 0
  const male = sex === 'male'
  const ofSex = ([his, hers]: readonly [number, number]) => (male ? his : hers)
  // Its colour stays the same whatever sex and age are asked for.
  const coats = diceApart(options.seed, [729683222, 2654435761, 1759714724])
  const colour = pickWeighted(coats, COLOUR_WEIGHTS[variant])
  const size = ofSex(build.size) * (1 + build.sizeSpread * bell(random)) * (young ? build.puppySize : 1)
  const legs = 1 + 0.03 * bell(random) - 0.16 * juv + build.legs
  const headScale = ofSex([1.03, 0.985]) * (1 + 0.02 * bell(random)) * build.head * (young ? 1.3 : 1)
  const tail = (1 + 0.05 * bell(random)) * (young ? 0.7 : 1) * (terrier ? terrierTail(random, coats) : 1)
  const length = 1 + 0.03 * bell(random) - 0.05 * juv + build.length
  const girth = ofSex(build.girth) * (1 + build.girthSpread * bell(random))
  return {
    sex,
    age,
    size,
    variant,
    colour,
    juv,
    headScale,
    earType: retriever ? 'drop' : terrier || young ? 'button' : 'prick',
    ...build.fixed,
    muzzle: (1 + 0.04 * bell(random)) * build.muzzle * (young ? 0.72 : 1),
    headW: ofSex([1.04, 0.99]) * (1 + 0.02 * bell(random)) * build.headW * (young ? 1.05 : 1),
    stop: retriever ? 0.75 : terrier ? 1 : 0.35 + 0.1 * bell(random),
    flews: retriever ? 0.8 + 0.2 * bell(random) : 0,
    ruff: retriever ? 0.12 : terrier ? 0 : ofSex([0.7, 0.5]) + 0.1 * bell(random),
    neckK: build.neckK * ofSex([1.03, 0.98]),
    boneK: build.boneK * (young ? 1.1 : 1),
    eyeK: build.eyeK * (young ? 1.25 : 1),
    eyeRound: retriever ? 0.6 : terrier ? 0.5 : 0.1 * juv,
    ear: (1 + 0.05 * bell(random)) * (young ? 1.08 : 1) * (young && !terrier ? 1 : build.ear),
    tail,
    tailBrush: (1 + 0.06 * bell(random)) * (young ? 0.85 : 1) * build.tailBrush,
    furK: build.furK * (1 + 0.06 * bell(random)),
    saddle: 1.1 * bell(random),
    mask: 1 + 0.15 * bell(random),
    coatWarmth: 0.9 * bell(random),
    coatLightness: 0.1 * bell(random),
    noseFade: colour === 'yellow' ? coats() : 0,
    patches: 0.7 + 0.6 * coats(),
    blaze: 0.2 + 0.8 * coats(),
    blazeEnd: -0.05 + 0.08 * coats(),
    maskSide: 2 * coats() - 1,
    coatSeed: coatSeed(random),
    minThick: 0.003,
    warps: proportions(variant, young, { legs, length, headScale, girth }),
  }
}

/** Some are short. */
const terrierTail = (random: Random, coats: Random): number =>
  coats() < 0.35 ? 0.62 : 0.9 + 0.1 * bell(random)

const PAWS: readonly Vec3[] = [
  [0.046, 0.025, 0.26],
  [-0.046, 0.025, 0.26],
  [0.052, 0.025, -0.28],
  [-0.052, 0.025, -0.28],
]

function proportions(
  variant: DogVariant,
  young: boolean,
  factors: Record<'legs' | 'length' | 'headScale' | 'girth', number>,
): Warp[] {
  const trunk = { type: 'girth', cy: 0.42, z0: -0.3, z1: 0.42, fade: 0.1 } as const
  const warps: Warp[] = [
    { type: 'legs', k: factors.legs, top: 0.36 },
    { type: 'length', k: factors.length, z0: -0.26, z1: 0.3 },
    { type: 'scaleAbout', c: HEAD_ORIGIN, k: factors.headScale, r0: 0.075, r1: 0.19 },
  ]
  // The others' necks are shorter.
  if (variant !== 'shepherd') warps.push({ type: 'length', k: 0.78, z0: 0.3, z1: 0.44 })
  warps.push({ ...trunk, k: factors.girth })
  if (!young) return warps
  // Puppies are plump, and their paws are large.
  const paws = PAWS.map((paw): Warp => ({ type: 'scaleAbout', c: paw, k: 1.22, r0: 0.03, r1: 0.06 }))
  return [...warps, { ...trunk, k: 1.12 }, ...paws]
}
