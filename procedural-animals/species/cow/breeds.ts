/*
 * Holds the proportions, horns and coats of the breeds as plain data. BREEDS is checked against
 * BreedTraits but keeps its literal types, so Breed can be drawn from its keys and a new entry
 * extends it by itself. Lookups by breed can go through breedTraits, the same object under the
 * wider type. Coat weights compare only within a breed: they add up to 1 for holstein and angus,
 * but to 100 for highland.
 */
import type { CoatKey } from './palette.ts'

type Range = readonly [least: number, most: number]

/**
 * Both sexes share a style in hereford (down) and highland (wide), while holstein and jersey give
 * bull to the males and lyre to the females.
 */
export type HornStyle = 'lyre' | 'down' | 'bull' | 'wide'

/**
 * Given separately for each sex, since cows here have longer but thinner horns than bulls of their
 * breed.
 */
export interface HornTraits {
  /** How many of them have horns at all. */
  share: number
  style: HornStyle
  /** Metres. */
  length: Range
  radius: number
  /** Degrees between which they curl. */
  curl: readonly [from: number, to: number]
  /** Above 1, they stay sideways for longer. */
  curlPower?: number
}

export interface BreedTraits {
  name: string
  /** Of the withers, in metres. */
  height: { female: number; male: number }
  /** From 0, built for beef, to 1, for milk. */
  dairy: number
  /**
   * Follows the breed's use: from 0.25 at the least in highland to 1.15 at the most in holstein.
   */
  udder: Range
  /**
   * A single value for both sexes, from 0.3 in highland to 0.85 in hereford.
   */
  dewlap: number
  /** How many of them wear ear tags. */
  tagged: number
  /** Factors on its proportions. */
  legs: number
  /**
   * As with legs and length, 1 changes nothing: 1.08 makes hereford and angus 8 percent stouter,
   * 0.94 makes jersey slimmer.
   */
  girth: number
  length: number
  /** Colour forms, where it has several. */
  coats?: readonly (readonly [coat: CoatKey, weight: number])[]
  /** Null where all are polled. */
  horns: { female: HornTraits; male: HornTraits } | null
}

export const BREEDS = {
  holstein: {
    name: 'Holstein-Friesian',
    height: { female: 1.45, male: 1.63 },
    dairy: 1,
    udder: [0.8, 1.15],
    dewlap: 0.35,
    tagged: 0.7,
    legs: 1,
    girth: 1,
    length: 1,
    coats: [
      ['redholstein', 0.12],
      ['holstein', 0.88],
    ],
    horns: {
      male: { share: 0.5, style: 'bull', length: [0.17, 0.24], radius: 0.042, curl: [12, 60] },
      female: { share: 0.15, style: 'lyre', length: [0.24, 0.32], radius: 0.027, curl: [10, 100] },
    },
  },
  hereford: {
    name: 'Hereford',
    height: { female: 1.34, male: 1.5 },
    dairy: 0,
    udder: [0.3, 0.45],
    dewlap: 0.85,
    tagged: 0.5,
    legs: 0.9,
    girth: 1.08,
    length: 0.97,
    horns: {
      male: { share: 0.5, style: 'down', length: [0.2, 0.25], radius: 0.045, curl: [8, 70] },
      female: { share: 0.5, style: 'down', length: [0.26, 0.33], radius: 0.03, curl: [6, 85] },
    },
  },
  angus: {
    name: 'Aberdeen Angus',
    height: { female: 1.3, male: 1.45 },
    dairy: 0,
    udder: [0.3, 0.45],
    dewlap: 0.45,
    tagged: 0.5,
    legs: 0.89,
    girth: 1.08,
    length: 0.96,
    coats: [
      ['redangus', 0.15],
      ['angus', 0.85],
    ],
    horns: null,
  },
  jersey: {
    name: 'Jersey',
    height: { female: 1.2, male: 1.4 },
    dairy: 1,
    udder: [0.7, 0.95],
    dewlap: 0.35,
    tagged: 0.7,
    legs: 1,
    girth: 0.94,
    length: 0.98,
    horns: {
      male: { share: 0.4, style: 'bull', length: [0.16, 0.21], radius: 0.036, curl: [12, 65] },
      female: { share: 0.2, style: 'lyre', length: [0.2, 0.26], radius: 0.023, curl: [10, 105] },
    },
  },
  highland: {
    name: 'Highland',
    height: { female: 1.12, male: 1.25 },
    dairy: 0.2,
    udder: [0.25, 0.35],
    dewlap: 0.3,
    tagged: 0.25,
    legs: 0.84,
    girth: 1.06,
    length: 0.95,
    coats: [
      ['highland', 60],
      ['highlandblack', 20],
      ['highlanddun', 20],
    ],
    horns: {
      male: {
        share: 1,
        style: 'wide',
        length: [0.4, 0.48],
        radius: 0.055,
        curl: [4, 55],
        curlPower: 1.6,
      },
      female: {
        share: 1,
        style: 'wide',
        length: [0.52, 0.66],
        radius: 0.04,
        curl: [4, 85],
        curlPower: 1.5,
      },
    },
  },
} as const satisfies Record<string, BreedTraits>

/**
 * A literal union rather than string, which works because BREEDS is checked with satisfies and not
 * annotated with a Record.
 */
export type Breed = keyof typeof BREEDS

/**
 * The literal types lack optional fields that an entry leaves out, such as coats in hereford. Seen
 * through BreedTraits, they can be read for any breed and are undefined there.
 */
export const breedTraits: Readonly<Record<Breed, BreedTraits>> = BREEDS
