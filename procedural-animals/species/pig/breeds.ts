/**
 * Holds the body traits of each pig breed as plain data, keyed by a short id, along with a check
 * that turns an outside string into such an id. The numeric factors are relative to 1, so a length
 * of 1.08 means 8% longer.
 */
export type EarType = 'erect' | 'semi' | 'lop'

interface BreedTraits {
  name: string
  /** Metres from the youngest adults to full-grown ones. */
  height: readonly [young: number, grown: number]
  ear: EarType
  /** How hollow the face is. */
  dish: number
  // Factors.
  snout: number
  length: number
  legs: number
  girth: number
  ham: number
  earSize: number
}

export type Breed = 'largewhite' | 'landrace' | 'duroc' | 'hampshire' | 'berkshire' | 'spotted'

/**
 * The Record type demands an entry for each member of Breed, so a new breed has to be added in
 * both places. The first entry has 1 for all its factors and can serve as the yardstick.
 */
export const BREEDS: Readonly<Record<Breed, BreedTraits>> = {
  largewhite: {
    name: 'Large White / Yorkshire',
    height: [0.7, 0.9],
    ear: 'erect',
    dish: 0.35,
    snout: 1,
    length: 1,
    legs: 1,
    girth: 1,
    ham: 1,
    earSize: 1,
  },
  landrace: {
    name: 'Landrace',
    height: [0.68, 0.88],
    ear: 'lop',
    dish: 0,
    snout: 1.1,
    length: 1.08,
    legs: 0.98,
    girth: 0.97,
    ham: 0.95,
    earSize: 1.05,
  },
  duroc: {
    name: 'Duroc',
    height: [0.72, 0.92],
    ear: 'semi',
    dish: 0.25,
    snout: 1,
    length: 0.98,
    legs: 1.02,
    girth: 1.04,
    ham: 1.1,
    earSize: 0.95,
  },
  hampshire: {
    name: 'Hampshire',
    height: [0.7, 0.88],
    ear: 'erect',
    dish: 0.15,
    snout: 1.02,
    length: 0.98,
    legs: 1,
    girth: 1.02,
    ham: 1.08,
    earSize: 0.9,
  },
  berkshire: {
    name: 'Berkshire',
    height: [0.64, 0.82],
    ear: 'erect',
    dish: 0.9,
    snout: 0.86,
    length: 0.96,
    legs: 0.96,
    girth: 1.03,
    ham: 1.02,
    earSize: 0.9,
  },
  spotted: {
    name: 'Spotted (Gloucester Old Spot)',
    height: [0.7, 0.88],
    ear: 'lop',
    dish: 0.2,
    snout: 1,
    length: 1,
    legs: 0.98,
    girth: 1.05,
    ham: 1,
    earSize: 1,
  },
}

/**
 * Looks at own keys, so an inherited name such as 'toString' is refused.
 */
export const isBreed = (id = ''): id is Breed => Object.hasOwn(BREEDS, id)
