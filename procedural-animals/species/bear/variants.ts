export type BearCoat = 'dark' | 'red' | 'medium' | 'blonde' | 'grizzled' | 'black'

/** Factors on an individual's form; 1 is a Eurasian bear's. */
interface Build {
  size: number
  /** Of the shoulders; 0 has none. */
  hump: number
  /** How hollow the face is in profile. */
  dish: number
  claw: number
}

interface Variant {
  name: string
  latin: string
  /** How often chance picks it. */
  weight: number
  coats: readonly (readonly [BearCoat, number])[]
  build: Build
}

export const VARIANTS = {
  eurasian: {
    name: 'Eurasian brown bear',
    latin: 'Ursus arctos arctos',
    weight: 0.45,
    coats: [
      ['dark', 0.55],
      ['red', 0.25],
      ['medium', 0.2],
    ],
    build: { size: 1, hump: 0.9, dish: 1, claw: 1 },
  },
  grizzly: {
    name: 'Grizzly bear',
    latin: 'Ursus arctos horribilis',
    weight: 0.3,
    coats: [
      ['grizzled', 0.7],
      ['blonde', 0.2],
      ['medium', 0.1],
    ],
    build: { size: 1.02, hump: 1.25, dish: 1.1, claw: 1.15 },
  },
  coastal: {
    name: 'Kodiak / coastal brown bear',
    latin: 'Ursus arctos middendorffi',
    weight: 0.25,
    coats: [
      ['medium', 0.5],
      ['blonde', 0.3],
      ['dark', 0.2],
    ],
    build: { size: 1.11, hump: 1.05, dish: 0.9, claw: 1 },
  },
  // Another species: only who asks for one gets it.
  black: {
    name: 'American black bear',
    latin: 'Ursus americanus',
    weight: 0,
    coats: [['black', 1]],
    build: { size: 0.84, hump: 0, dish: 0.15, claw: 0.65 },
  },
} as const satisfies Record<string, Variant>

const UNKNOWN: Pick<Variant, 'coats' | 'build'> = {
  coats: VARIANTS.eurasian.coats,
  build: { size: 1, hump: 1, dish: 1, claw: 1 },
}

export const variantCalled = (id: string): Pick<Variant, 'coats' | 'build'> =>
  Object.hasOwn(VARIANTS, id) ? VARIANTS[id as keyof typeof VARIANTS] : UNKNOWN
