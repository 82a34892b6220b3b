/*
 * Draws everything that makes one goat differ from another, from breed and sex to horns, coat and
 * proportions. `variation` seeds its own generator, settles breed, sex and age first, and then
 * draws the other traits with chances and ranges that depend on them. All draws come from one
 * sequence, so adding, removing or reordering one changes every later trait of goats with a known
 * seed. `drawWarps` turns the proportions into deformations of the standard body.
 */
import { mulberry32, type Random } from '../../core/noise.ts'
import { QUALITY, type BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { vAdd, vLerp, vScale, vSub } from '../../core/vec.ts'
import { bell, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN, NECK } from './head.ts'

export type Coat =
  | 'saanen'
  | 'chamoisee'
  | 'coublanc'
  | 'toggenburg'
  | 'britishalpine'
  | 'pied'
  | 'piedbrown'
  | 'nubianred'
  | 'nubiantan'
  | 'nubianblack'
  | 'boer'
export type Breed = 'saanen' | 'alpine' | 'pied' | 'nubian' | 'boer'

/**
 * What a breed fixes, in contrast to what is drawn for each goat. `legs` and `girth` are factors
 * on the standard body, and `horn` is a colour written as hexadecimal RGB.
 */
interface BreedTraits {
  /** How often it is drawn. */
  weight: number
  /** Part of the seed of individuals that were asked for by breed. */
  salt: number
  /**
   * Weights count only in relation to each other, so a single coat may simply have 1.
   */
  coats: readonly (readonly [Coat, weight: number])[]
  /** How many of them have no horns. */
  polled: number
  ear: 'erect' | 'lop'
  /** How far the bridge of the nose bulges. */
  roman: number
  legs: number
  girth: number
  horn: number
}

/**
 * The breeds' weights add up to 100 and can be read as percentages. Their order matters too, since
 * the weighted pick goes through them as listed: moving an entry can give a known seed another
 * breed.
 */
const BREEDS: Readonly<Record<Breed, BreedTraits>> = {
  saanen: {
    weight: 30,
    salt: 158,
    coats: [['saanen', 1]],
    polled: 0.4,
    ear: 'erect',
    roman: 0,
    legs: 1,
    girth: 1,
    horn: 0xb4a07c,
  },
  alpine: {
    weight: 30,
    salt: 746,
    coats: [
      ['chamoisee', 40],
      ['coublanc', 25],
      ['toggenburg', 20],
      ['britishalpine', 15],
    ],
    polled: 0.35,
    ear: 'erect',
    roman: 0,
    legs: 1,
    girth: 0.98,
    horn: 0x8a7050,
  },
  pied: {
    weight: 20,
    salt: 208,
    coats: [
      ['pied', 60],
      ['piedbrown', 40],
    ],
    polled: 0.3,
    ear: 'erect',
    roman: 0.15,
    legs: 0.98,
    girth: 1.02,
    horn: 0x9e8058,
  },
  nubian: {
    weight: 15,
    salt: 398,
    coats: [
      ['nubianred', 40],
      ['nubiantan', 35],
      ['nubianblack', 25],
    ],
    polled: 0.5,
    ear: 'lop',
    roman: 1,
    legs: 1.06,
    girth: 0.97,
    horn: 0x7a6248,
  },
  boer: {
    weight: 5,
    salt: 165,
    coats: [['boer', 1]],
    polled: 0.05,
    ear: 'lop',
    roman: 0.7,
    legs: 0.9,
    girth: 1.1,
    horn: 0x5e4c3a,
  },
}
export const GOAT_BREEDS = Object.keys(BREEDS) as Breed[]

export interface Horns {
  /** Metres, along the horn. */
  len: number
  /** Radius at the root. */
  base: number
  /** Radians by which it bends in all. */
  curve: number
  /** How far it splays to the side, and how steeply it starts upward. */
  spread: number
  upright: number
}

export interface GoatParams extends SpeciesParams {
  sex: 'male' | 'female'
  /**
   * Only `juvenile` has a meaning of its own; any other value counts as grown.
   */
  age: string
  size: number
  variant: Breed
  coat: Coat
  /**
   * Null for a polled goat, so check with `hasHorns` or for null before reading the measures.
   */
  horns: Horns | null
  /** Metres; 0 without one. */
  beard: number
  wattles: boolean
  /** How high the tips of erect ears stand, 0 to 1. */
  earLift: number
  ear: 'erect' | 'lop'
  /**
   * From 0 to 1. A kid has 0.35 of what it would have as an adult.
   */
  roman: number
  /** Fullness, 0 to 1. */
  udder: number
  /** How heavy a buck's trunk, neck and legs are, and how much mane he has, 0 to 1. */
  heavy: number
  mane: number
  /**
   * Either 0 or 0.4, and above 0 only in some alpine goats.
   */
  shaggy: number
  hornColor: number
  /** Warmer above 0. */
  coatShade: number
  coatLightness: number
  /** Places the coat's patches and chooses the eyes' colour. */
  coatSeed: number
  /** Coarseness of the mesh, to which horns adapt. */
  tierRes: number
}

/**
 * Needs just the age, so it also works before the other parameters exist.
 */
export const isKid = ({ age }: Pick<GoatParams, 'age'>) => age === 'juvenile'
export const isBuck = (params: GoatParams) => params.sex === 'male' && !isKid(params)
export const isDoe = (params: GoatParams) => params.sex === 'female' && !isKid(params)
/**
 * A doe's drawn udder is at least 0.2, so the limit matters only for parameters set by other
 * means.
 */
export const hasUdder = (params: GoatParams) => isDoe(params) && params.udder > 0.05
/** With pale skin around eyes, nose and lips. */
export const hasPaleCoat = ({ coat }: GoatParams) => ['saanen', 'pied', 'piedbrown'].includes(coat)

/**
 * Checks own keys only; with `in`, an inherited name such as `toString` would pass as a breed.
 */
const isBreed = (name: string | undefined): name is Breed => name !== undefined && Object.hasOwn(BREEDS, name)

export function variation(buildRandom: Random, options: BuildOptions): GoatParams {
  const asked = isBreed(options.variant) ? options.variant : null
  // Mixes one draw from the caller, the seed and the breed's salt into 32 bits. `Math.imul` keeps
  // the products within 32 bits, where plain multiplication would lose low digits. Without a
  // requested breed the salt's term is 0, so asking for a breed gives a different individual from
  // the one that happens to draw it.
  const random = mulberry32(
    Math.floor(buildRandom() * 2 ** 32) ^
      Math.imul(options.seed, 0x9e3779b1) ^
      0x2545f491 ^
      Math.imul(asked ? BREEDS[asked].salt : 0, 0x85ebca6b),
  )
  // A requested breed skips this draw.
  const variant =
    asked ??
    pickWeighted(
      random,
      GOAT_BREEDS.map((name) => [name, BREEDS[name].weight]),
    )
  const breed = BREEDS[variant]
  // The draw happens only if no sex is given, and likewise for age below. Fixing either one
  // therefore shifts the rest of the sequence, and the same seed gives other horns or another
  // coat.
  const sex = options.sex ?? (random() < 0.45 ? 'male' : 'female')
  const age = options.age ?? (random() < 0.15 ? 'juvenile' : 'adult')
  const young = age === 'juvenile'
  // The same tests as `isBuck` and `isDoe`, needed before there are parameters to pass. A kid is
  // neither, so it gets no buck's factor: with a neutral `bell`, a Nubian buck's size is 1.12 ×
  // 1.04 ≈ 1.16 and a Nubian kid's 0.58 × 1.04 ≈ 0.60.
  const buck = !young && sex === 'male'
  const doe = !young && sex === 'female'
  // Drawn in this order.
  return {
    sex,
    age,
    variant,
    coat: pickWeighted(random, breed.coats),
    horns: random() < breed.polled ? null : drawHorns(random, young, buck),
    beard: young ? 0 : buck ? 0.12 + 0.1 * random() : doeBeard(random, breed),
    size:
      (buck ? 1.12 : 1) * (1 + 0.045 * bell(random)) * (variant === 'nubian' ? 1.04 : 1) * (young ? 0.58 : 1),
    wattles: random() < 0.3,
    earLift: random(),
    roman: breed.roman * (0.75 + 0.25 * random()) * (young ? 0.35 : 1),
    udder: doe ? 0.2 + 0.8 * random() : 0,
    heavy: buck ? 0.7 + 0.3 * random() : 0,
    mane: buck ? 0.4 + 0.6 * random() : 0,
    shaggy: variant === 'alpine' && random() < 0.25 ? 0.4 : 0,
    hornColor: breed.horn,
    ear: breed.ear,
    coatShade: bell(random),
    coatLightness: 0.05 * bell(random),
    coatSeed: coatSeed(random),
    tierRes: QUALITY[options.quality].res,
    minThick: 0.005,
    warps: drawWarps(random, breed, young, buck),
  }
}

/**
 * The fields are drawn in the order they are written. Kids use one draw and adults five, so age
 * also affects the traits that follow.
 */
function drawHorns(random: Random, young: boolean, buck: boolean): Horns {
  if (young) return { len: 0.02 + 0.01 * random(), base: 0.008, curve: 0.2, spread: 0.12, upright: 0.3 }
  if (buck) {
    return {
      len: 0.3 + 0.18 * random(),
      base: 0.024 + 0.006 * random(),
      curve: 1.6 + 0.5 * random(),
      spread: 0.18 + 0.16 * random(),
      upright: 0.1 * random(),
    }
  }
  // A doe's horns are 0.14 to 0.24 long, against 0.3 to 0.48 for a buck, and thinner and less
  // curved.
  return {
    len: 0.14 + 0.1 * random(),
    base: 0.0125 + 0.0035 * random(),
    curve: 0.9 + 0.45 * random(),
    spread: 0.08 + 0.1 * random(),
    upright: 0.2 * random(),
  }
}

/**
 * With erect ears 65% have a beard, with lop ears 30%, of 0.05 to 0.12. The length is drawn only
 * if there is one.
 */
const doeBeard = (random: Random, { ear }: BreedTraits): number =>
  random() < (ear === 'lop' ? 0.3 : 0.65) ? 0.05 + 0.07 * random() : 0

function drawWarps(random: Random, breed: BreedTraits, young: boolean, buck: boolean): GoatParams['warps'] {
  // Points from the neck's base to the head, so the negative factors below pull a kid's head back
  // toward the body, by 20% of the neck or 12% with lop ears.
  const neck = vSub(NECK.occiput, NECK.base)
  // A kid's neck is short.
  const shift = vScale(neck, young ? (breed.ear === 'lop' ? -0.12 : -0.2) : 0)
  // The head is scaled about its shifted origin; about the old one, a kid's enlarged head would
  // also move. Factors multiply: with a neutral `bell`, a Nubian kid's legs get 1.06 × 1.18 ≈
  // 1.25. For adults the shift is zero, and the first entry is left out.
  return [
    ...(young
      ? [{ type: 'shift', a: vLerp(NECK.base, NECK.occiput, 0.15), b: NECK.occiput, d: shift } as const]
      : []),
    {
      type: 'scaleAbout',
      c: vAdd(HEAD_ORIGIN, shift),
      k: (1 + 0.035 * bell(random)) * (young ? 1.18 : 1) * (buck ? 1.06 : 1),
      r0: 0.1,
      r1: 0.2,
    },
    { type: 'legs', k: (1 + 0.035 * bell(random)) * breed.legs * (young ? 1.18 : 1), top: 0.46 },
    { type: 'length', k: (1 + 0.035 * bell(random)) * (young ? 0.84 : 1), z0: -0.32, z1: 0.32 },
    {
      type: 'girth',
      k: (1 + 0.04 * bell(random)) * breed.girth * (buck ? 1.06 : 1) * (young ? 0.92 : 1),
      cy: 0.56,
      z0: -0.4,
      z1: 0.38,
    },
  ]
}
