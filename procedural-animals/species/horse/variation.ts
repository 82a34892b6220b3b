import type { Warp } from '../../core/build/warps.ts'
import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, pickWeighted } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'
import { COATS, type CoatName } from './palette.ts'

export interface HorseParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  gelding: boolean
  /** How thick the neck's crest is: 1 is a stallion's. */
  crest: number
  coat: CoatName
  /** The white on its face. */
  face: FaceMark
  /** Metres of white above the ground: front left and right, hind left and right. */
  socks: readonly [FL: number, FR: number, HL: number, HR: number]
  /** A chestnut with a pale mane. */
  flaxen: boolean
  /** How far a grey has whitened, 0 to 1. */
  greyLevel: number
  /** Metres. */
  maneLen: number
  /** The side on which the mane falls: 1 is the left. */
  maneSide: 1 | -1
  /** From a cold coat, −1, to a warm one. */
  coatShade: number
  coatLightness: number
  /** Places dapples, and varies the mane's strands. */
  coatSeed: number
}

export type FaceMark = 'none' | 'star' | 'stripe' | 'blaze' | 'snip' | 'starsnip'

const COAT_SHARES: readonly (readonly [CoatName, number])[] = [
  ['bay', 30],
  ['darkbay', 10],
  ['chestnut', 22],
  ['black', 8],
  ['grey', 12],
  ['palomino', 7],
  ['dun', 6],
  ['buckskin', 5],
]

const FACES: readonly (readonly [FaceMark, number])[] = [
  ['none', 35],
  ['star', 20],
  ['stripe', 10],
  ['blaze', 20],
  ['snip', 5],
  ['starsnip', 10],
]

const SOCKS: readonly (readonly [height: number, weight: number])[] = [
  [0, 60],
  [0.085, 8],
  [0.13, 10],
  [0.24, 14],
  [0.45, 8],
]

export const isFoal = ({ age }: { age: string }): boolean => age === 'juvenile'

const isCoat = (id = ''): id is CoatName => Object.hasOwn(COATS, id)

export function variation(random: Random, options: BuildOptions): HorseParams {
  const sex = options.sex || (chance(random, 0.5) ? 'male' : 'female')
  const age = options.age || 'adult'
  const foal = isFoal({ age })
  const male = sex === 'male'
  const gelding = male && chance(random, 0.65)
  const condition = bell(random)
  const size = (male ? 1.02 : 0.98) * (1 + 0.045 * bell(random)) * (foal ? 0.5 : 1)
  const coat = isCoat(options.variant) ? options.variant : pickWeighted(random, COAT_SHARES)
  return {
    sex,
    age,
    size,
    gelding,
    coat,
    minThick: 0.006,

    // Drawn in this order.
    face: pickWeighted(random, FACES),
    socks: drawSocks(random),
    crest: male ? (gelding ? 0.45 : 1) + 0.15 * bell(random) : 0.15 + 0.1 * bell(random),
    flaxen: coat === 'chestnut' && chance(random, 0.3),
    greyLevel: coat === 'grey' ? (foal ? 0.05 : 0.15 + 0.75 * random()) : 0,
    maneLen: 0.14 + 0.12 * random(),
    maneSide: chance(random, 0.8) ? -1 : 1,
    coatShade: bell(random),
    coatLightness: 0.06 * bell(random),
    coatSeed: coatSeed(random),
    warps: drawProportions(random, condition, { foal, stallion: male && !gelding }),
  }
}

function drawSocks(random: Random): HorseParams['socks'] {
  const draw = () => pickWeighted(random, SOCKS)
  const [FL, FR, HL, HR] = [draw(), draw(), draw(), draw()]
  const hindPair = chance(random, 0.3)
  return hindPair ? [FL, FR, Math.max(HL, HR), Math.max(HL, HR)] : [FL, FR, HL, HR]
}

/** `condition`: from −1, lean, to 1, stout. */
function drawProportions(
  random: Random,
  condition: number,
  { foal, stallion }: { foal: boolean; stallion: boolean },
): Warp[] {
  return [
    { type: 'legs', k: (1 + 0.035 * bell(random) - 0.025 * condition) * (foal ? 1.55 : 1), top: 0.95 },
    {
      type: 'length',
      k: (1 + 0.03 * bell(random) - 0.015 * condition) * (foal ? 0.86 : 1),
      z0: -0.62,
      z1: 0.62,
    },
    { type: 'girth', k: (1 + 0.05 * condition) * (stallion ? 1.02 : 1), cy: 1.25, z0: -0.7, z1: 0.75 },
    {
      type: 'scaleAbout',
      k: (1 + 0.03 * bell(random)) * (foal ? 1.22 : 1),
      c: HEAD_ORIGIN,
      r0: 0.2,
      r1: 0.4,
    },
  ]
}
