import type { Random } from '../../core/noise.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bell, chance } from '../../kit/dice.ts'
import type { BuckAge } from './variation.ts'

/** Metres at size 1. Both sides grow from the same numbers, each a little differently. */
export type Antlers = Spikes | Branched

interface Grown {
  /** Length of the main beam, and its radius at the root. */
  beam: number
  base: number
  /** Where the left one leaves the head, in the head's numbers. */
  burr: Vec3
  /** Of what differs between the sides. */
  seed: number
  /** Of both sides together. */
  points: number
  /** Still covered in hairy skin. */
  velvet?: boolean
}

interface Spikes extends Grown {
  spike: true
}

interface Branched extends Grown {
  spike: false
  /** Factors on how far the beam reaches to the side, up and ahead. */
  spread: number
  rise: number
  curl: number
  tines: readonly Tine[]
}

/** Its place on the beam as a share, its length, and how far it bends outward. */
export type Tine = readonly [at: number, length: number, bend: number]

const BURR: Vec3 = [0.024, 0.042, -0.022]

interface TineTraits {
  at: number
  bend: number
  /** The share of bucks that have it; all when absent. */
  share?: number
  /** The shortest, and how much longer it may be. */
  length: readonly [least: number, more: number]
}

interface Rack {
  beam: readonly [least: number, more: number]
  base: number
  spread: number
  tines: readonly TineTraits[]
}

const BROW_TINE = { at: 0.09, bend: 0.15, length: [0.04, 0.05] } as const

const RACKS: Readonly<Record<Exclude<BuckAge, 'yearling'>, Rack>> = {
  prime: {
    beam: [0.33, 0.07],
    base: 0.018,
    spread: 1.08,
    tines: [
      { ...BROW_TINE, share: 0.6 },
      { at: 0.37, bend: 0.3, length: [0.1, 0.05] },
      { at: 0.6, bend: 0.3, length: [0.08, 0.04], share: 0.55 },
    ],
  },
  mature: {
    beam: [0.44, 0.08],
    base: 0.022,
    spread: 1.2,
    tines: [
      { ...BROW_TINE, share: 0.9 },
      { at: 0.37, bend: 0.3, length: [0.13, 0.05] },
      { at: 0.6, bend: 0.3, length: [0.11, 0.04] },
      { at: 0.8, bend: 0.25, length: [0.06, 0.04], share: 0.65 },
    ],
  },
}

const ownSeed = (random: Random): number => Math.floor(1_000_000 * random())

export function drawAntlers(random: Random, age: BuckAge): Antlers {
  if (age === 'yearling') return chance(random, 0.6) ? drawSpikes(random) : drawFork(random)
  const { beam, base, spread, tines } = RACKS[age]
  const length = beam[0] + beam[1] * random()
  // Each tine's chance and length are drawn together.
  const grown = tines.flatMap(({ at, bend, share, length: [least, more] }): Tine[] =>
    share === undefined || chance(random, share) ? [[at, least + more * random(), bend]] : [],
  )
  return {
    spike: false,
    beam: length,
    base,
    spread: spread + 0.1 * bell(random),
    rise: 1 + 0.12 * bell(random),
    curl: 1 + 0.12 * bell(random),
    burr: BURR,
    tines: grown,
    seed: ownSeed(random),
    points: 2 * (grown.length + 1),
  }
}

const drawSpikes = (random: Random): Spikes => ({
  spike: true,
  beam: 0.11 + 0.07 * random(),
  base: 0.0105,
  burr: BURR,
  seed: ownSeed(random),
  points: 2,
})

const drawFork = (random: Random): Branched => ({
  spike: false,
  beam: 0.2 + 0.05 * random(),
  base: 0.012,
  spread: 0.85 + 0.1 * bell(random),
  rise: 1.15,
  curl: 0.8,
  burr: BURR,
  tines: [[0.45, 0.07 + 0.03 * random(), 0.2]],
  seed: ownSeed(random),
  points: 4,
})
