/*
 * Draws one rat's traits from a seed and the build options: sex, colour, proportions and the warps
 * that reshape the finished body. Sex and age set the typical values, and bell-shaped draws
 * scatter each rat around them. Colour has its own dice, so choosing a coat doesn't disturb the
 * draws for the shape. The sculpting and rig code then read the resulting factors.
 */
import type { Random } from '../../core/noise.ts'
import { QUALITY, type BuildOptions } from '../../core/quality.ts'
import type { quadrupedLimbs } from '../../core/rig/quadruped-rig.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell, chance, coatSeed, diceApart } from '../../kit/dice.ts'
import { HEAD_ORIGIN } from './head.ts'

const LATIN = 'Rattus norvegicus'
export const RAT_VARIANTS = [
  { id: 'wild', name: 'Wild brown rat', latin: LATIN },
  { id: 'agouti', name: 'Agouti', latin: LATIN },
  { id: 'dark', name: 'Dark (urban)', latin: LATIN },
  { id: 'albino', name: 'Albino (PEW)', latin: LATIN },
  { id: 'hooded', name: 'Hooded (fancy)', latin: LATIN },
] as const

/**
 * Taken from the table, so a new entry there widens Variant and Colour by itself; this relies on
 * its "as const".
 */
type Variant = (typeof RAT_VARIANTS)[number]['id']
/**
 * A wild rat has no coat of that name: it ends up agouti or dark.
 */
export type Colour = Exclude<Variant, 'wild'>
type Limbs = Parameters<typeof quadrupedLimbs>[0]

export interface RatParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: Variant
  colour: Colour
  /** 1 for a young rat. */
  juv: number
  /** Factors: of lengths, but for what says otherwise. */
  tail: number
  tailThick: number
  ear: number
  earWidth: number
  headWidth: number
  muzzle: number
  whisker: number
  /** Coarse meshes would tear the thin skin behind the ears' hollows. */
  hollowEars: boolean
  /** Width of a hooded rat's white blaze; 0 without one. */
  blaze: number
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  /** Draws the whiskers. */
  coatSeed: number
  /** Only overrides give these: a hood's colour (0xRRGGBB), and how the legs take hold of the skin. */
  hoodColour?: number
  frontField?: Limbs['front']
  hindField?: Limbs['hind']
}

/**
 * Asks for the colour alone, so variation can call it before the full parameters exist.
 */
export const isPale = ({ colour }: Pick<RatParams, 'colour'>): boolean =>
  colour === 'albino' || colour === 'hooded'

/**
 * Centres of the paws as x and z. The front ones repeat the rig's mcpL and the hind ones lie
 * between hock and mtpL, so they must be moved by hand when those joints are.
 */
const PAWS = [
  [0.019, 0.037],
  [-0.019, 0.037],
  [0.024, -0.028],
  [-0.024, -0.028],
] as const

export function variation(random: Random, options: BuildOptions): RatParams {
  const colours = diceApart(options.seed, [1540483477, 695872825, 461845907])
  // An unknown or absent variant falls back to wild.
  const variant = RAT_VARIANTS.find(({ id }) => id === options.variant)?.id ?? 'wild'
  const colour = variant === 'wild' ? (chance(colours, 0.15) ? 'dark' : 'agouti') : variant
  // A sex given in the options takes no draw from random, so the later draws each move up by one.
  const sex = options.sex ?? (random() < 0.5 ? 'male' : 'female')
  const age = options.age ?? 'adult'
  const male = sex === 'male'
  const young = age === 'juvenile'
  const pale = isPale({ colour })
  // Drawn in this order.
  const size = (male ? 1.07 : 0.965) * (1 + 0.045 * bell(random)) * (young ? 0.6 : 1)
  // Enlarges the head relative to the body, as the young have big heads: without scatter a young
  // male has size 1.07 × 0.6 = 0.642 but a head factor of 1.03 × 1.22 = 1.257.
  const head = (male ? 1.03 : 0.99) * (1 + 0.025 * bell(random)) * (young ? 1.22 : 1)
  // Properties are evaluated from top to bottom and most of them draw from random, so adding,
  // removing or moving one changes every later trait for existing seeds. New draws belong after
  // the last warp that uses random. The blaze takes from the colour dice, and only for a hooded
  // rat, giving 0.7 to 1.2 when it has one. The paw warps apply to the young only, because the
  // list is empty otherwise.
  return {
    sex,
    age,
    size,
    variant,
    colour,
    juv: young ? 1 : 0,
    tail: (1 + 0.05 * bell(random)) * (young ? 0.86 : 1),
    tailThick: (1 + 0.06 * bell(random)) * (male ? 1.05 : 1) * (young ? 0.9 : 1),
    ear: (1 + 0.06 * bell(random)) * (young ? 1.14 : 1) * (pale ? 1.04 : 1),
    earWidth: 1 + 0.05 * bell(random),
    headWidth: (male ? 1.05 : 1) * (1 + 0.03 * bell(random)),
    muzzle: (1 + 0.04 * bell(random)) * (young ? 0.86 : 1) * (pale ? 0.97 : 1),
    whisker: (1 + 0.06 * bell(random)) * (young ? 0.8 : 1),
    blaze: colour === 'hooded' && chance(colours, 0.35) ? 0.7 + 0.5 * colours() : 0,
    coatWarmth: (colour === 'agouti' ? 0.9 : 0.3) * bell(random),
    coatLightness: 0.09 * bell(random),
    coatSeed: coatSeed(random),
    hollowEars: QUALITY[options.quality].res < 3,
    minThick: 0.0005,
    warps: [
      { type: 'legs', k: 1 + 0.035 * bell(random) - (young ? 0.04 : 0), top: 0.03 },
      {
        type: 'length',
        k: 1 + 0.03 * bell(random) - (young ? 0.07 : 0) + (male ? 0.01 : 0),
        z0: -0.07,
        z1: 0.03,
      },
      {
        type: 'girth',
        k: 1 + 0.06 * bell(random) + (male ? 0.03 : 0) - (young ? 0.04 : 0) + (pale ? 0.02 : 0),
        cy: 0.05,
        z0: -0.085,
        z1: 0.04,
        fade: 0.012,
      },
      { type: 'scaleAbout', c: HEAD_ORIGIN, k: head, r0: 0.016, r1: 0.034 },
      // A young rat's paws are large.
      ...(young ? PAWS : []).map(
        ([x, z]) => ({ type: 'scaleAbout', c: [x, 0.003, z], k: 1.15, r0: 0.006, r1: 0.014 }) as const,
      ),
    ],
  }
}
