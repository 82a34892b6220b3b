import type { Warp } from '../../core/build/warps.ts'
import { mulberry32, type Random } from '../../core/noise.ts'
import { QUALITY, type BuildOptions } from '../../core/quality.ts'
import { lerp } from '../../core/scalar.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed } from '../../kit/dice.ts'
import { BREEDS, isBreed, type Breed, type EarType } from './breeds.ts'
import type { EarForm } from './ear-forms.ts'
import { HEAD_ORIGIN } from './head.ts'

export interface PigParams extends SpeciesParams {
  variant: Breed
  sex: 'male' | 'female'
  age: string
  size: number
  /** How far it is a grown boar: 0, or from 0.5 to 1. */
  boar: number
  /** From 0, just grown up, to 1. */
  mature: number
  /** How deep the belly hangs, 0 to 1. */
  belly: number
  /** Factors on widths. */
  fat: number
  ham: number
  ear: EarType
  earSize: number
  earWide: number
  /** How far the ears are turned forward and outward. */
  earFwd: number
  earOut: number
  /** Replaces parts of the ears' form; never drawn. */
  earForm?: Partial<EarForm>
  /** How hollow the face is. */
  dish: number
  snoutLen: number
  tusks: number
  /** On each side. */
  teats: number
  /** Where the tail curls to: 1 left, −1 right. */
  tailSide: 1 | -1
  docked: boolean
  wrinkles: number
  bristle: number
  /** How much of it sticks to the legs, 0 to 1. */
  mud: number
  /** Front and rear edge of a Hampshire's belt, in metres. */
  belt: [front: number, rear: number]
  /** A Berkshire's white, as factors. */
  blaze: number
  socks: number
  /** A Spotted pig's patches. */
  spotCount: number
  spotSize: number
  /** From a cold skin, −1, to a warm one. */
  coatShade: number
  coatLightness: number
  /** Places the coat's patches and chooses the eyes' colour. */
  coatSeed: number
  /** Coarseness of the mesh, for which the ears must be thick enough. */
  tierRes: number
}

export const isPiglet = ({ age }: { age: string }): boolean => age === 'juvenile'
export const hasTusks = ({ tusks }: PigParams): boolean => tusks > 0.05

export function variation(buildRandom: Random, options: BuildOptions): PigParams {
  const random = mulberry32(
    Math.floor(buildRandom() * 2 ** 32) ^ Math.imul(options.seed, 0x9e3779b1) ^ 0x5bd1e995,
  )
  const variant = isBreed(options.variant) ? options.variant : 'largewhite'
  const breed = BREEDS[variant]
  const sex = options.sex ?? (chance(random, 0.6) ? 'female' : 'male')
  const age = options.age ?? 'adult'
  const piglet = isPiglet({ age })
  const male = sex === 'male'
  const grownMale = male && !piglet
  const mature = piglet ? 0 : random() ** 1.4
  const boar = grownMale ? 0.5 + 0.5 * mature : 0
  const bigEars = piglet && breed.ear === 'erect'
  return {
    variant,
    sex,
    age,
    mature,
    boar,
    ear: breed.ear,
    earWide: bigEars ? 1.18 : 1,
    docked: false,
    wrinkles: 0.3 + 0.5 * mature + (variant === 'berkshire' ? 0.2 : 0),
    minThick: 0.0027,
    tierRes: QUALITY[options.quality].res,

    // Drawn in this order.
    size: piglet
      ? 0.36 + 0.14 * random()
      : (lerp(...breed.height, mature) / 0.74) * (male ? 1.06 : 1) * (1 + 0.03 * bell(random)),
    belly: male || piglet ? 0.1 : 0.2 + 0.45 * mature * (0.6 + 0.4 * random()),
    earSize: breed.earSize * (1 + 0.06 * bell(random)) * (piglet ? (bigEars ? 1.12 : 1.02) : 1),
    fat: 1 + 0.04 * bell(random) + 0.03 * mature,
    ham: breed.ham * (1 + 0.05 * bell(random)) * (piglet ? 1.06 : 1),
    earFwd: 0.5 * bell(random),
    earOut: 0.6 * bell(random) + (bigEars ? 0.6 : 0),
    dish: breed.dish * (0.8 + 0.4 * random()) + (piglet ? 0.1 : 0),
    snoutLen: breed.snout * (1 + 0.04 * bell(random)) * (piglet ? 0.85 : 1),
    tusks: grownMale ? 0.35 + 0.65 * mature * (0.7 + 0.3 * random()) : 0,
    teats: chance(random, 0.5) ? 7 : chance(random, 0.7) ? 6 : 8,
    tailSide: chance(random, 0.5) ? 1 : -1,
    bristle: (1 + 0.15 * bell(random)) * (male ? 1.2 : 1),
    mud: chance(random, 0.35) ? 0.35 + 0.6 * random() : 0,
    belt: [-0.055 + 0.012 * bell(random), 0.02 + 0.04 * bell(random)],
    blaze: 0.6 + 0.6 * random(),
    socks: 0.8 + 0.5 * random(),
    spotCount: 5 + Math.floor(7 * random()),
    spotSize: 0.8 + 0.5 * random(),
    coatShade: bell(random),
    coatLightness: 0.05 * bell(random),
    coatSeed: coatSeed(random),
    warps: drawProportions(random, { variant, boar, mature, piglet }),
  }
}

interface Growth extends Pick<PigParams, 'variant' | 'boar' | 'mature'> {
  piglet: boolean
}

function drawProportions(random: Random, { variant, boar, mature, piglet }: Growth): Warp[] {
  const { legs, length, girth } = BREEDS[variant]
  const warps: Warp[] = [
    {
      type: 'scaleAbout',
      c: HEAD_ORIGIN,
      k: 1.13 * (1 + 0.03 * bell(random)) * (piglet ? 1.24 : 1) * (boar ? 1.05 : 1),
      r0: 0.12,
      r1: 0.24,
    },
    { type: 'legs', k: 1.06 * legs * (1 + 0.045 * bell(random)) * (piglet ? 1.19 : 1), top: 0.36 },
    {
      type: 'length',
      k: 0.95 * length * (1 + 0.045 * bell(random)) * (piglet ? 1.16 : 1) * (1 + 0.03 * mature),
      z0: -0.42,
      z1: 0.3,
    },
    {
      type: 'girth',
      k: girth * (1 + 0.06 * bell(random)) * (piglet ? 0.95 : 1) * (1 + 0.04 * mature),
      cy: 0.52,
      z0: -0.55,
      z1: 0.36,
    },
  ]
  // A boar is heavier in front.
  if (boar) warps.push({ type: 'girth', k: 1 + 0.07 * boar, cy: 0.55, z0: 0.12, z1: 0.5 })
  return warps
}
