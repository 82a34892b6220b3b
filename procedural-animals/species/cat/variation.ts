import type { Random } from '../../core/noise.ts'
import type { BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { bell, chance, coatSeed, diceApart, pickWeighted } from '../../kit/dice.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { CAT_VARIANTS, EYE_ODDS, VARIANT_ODDS, type CatEye, type CatVariant } from './variants.ts'

/** Numbers without a unit are factors. */
export interface CatParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  variant: CatVariant
  /** 1 for a kitten. */
  juv: number
  longhair: boolean
  /** How stocky a grey cat is, 0 to 1. */
  cob: number
  /** Of the cheeks' width. */
  jowl: number
  tail: number
  eye: CatEye
  /** Toward which neighbouring colour the eyes go, −1 to 1. */
  eyeTone: number
  /** Warmer above 0. */
  coatWarmth: number
  coatLightness: number
  /** Places the patterns. */
  coatSeed: number
  /** Of the stripes' distance, width and contrast. */
  stripeP: number
  stripeW: number
  stripeC: number
  /** Of the faint stripes on black and grey cats. */
  ghost: number
  locketSize: number
  /** Of the legs' thickness. */
  limb: number
  /** A ginger cat with blotches instead of stripes. */
  classic: boolean
  /** How much of a tuxedo or calico cat is white, 0 to 1. */
  white: number
  /** Metres up to which front and hind legs are white. */
  sockF: number
  sockH: number
  /** Strength of the white stripe down a face; 0 without one. */
  blaze: number
  /** A tuxedo cat's nose, and whether its tail ends in white. */
  pinkNose: boolean
  tailTip: boolean
  /** A white spot on a black or grey cat's chest. */
  locket: boolean
  /** Only overrides give these: factors on ears and whiskers. */
  ear?: number
  whisker?: number
}

const LEFT_EAR = HEAD.point(37, 41, -16)
const PAWS: readonly Vec3[] = [
  [0.027, 0.01, 0.053],
  [-0.027, 0.01, 0.053],
  [0.03, 0.01, -0.161],
  [-0.03, 0.01, -0.161],
]

export function variation(random: Random, options: BuildOptions): CatParams {
  const coats = diceApart(options.seed, [739982445, 695872825, 461845907])
  const shapes = diceApart(options.seed, [1540483477, 668265261, 374761393])
  // Everything below is drawn in this order.
  const drawn = pickWeighted(coats, VARIANT_ODDS)
  const variant = CAT_VARIANTS.find(({ id }) => id === options.variant)?.id ?? drawn
  const sex = drawSex(random, variant, options.sex)
  const age = options.age ?? 'adult'
  const young = age === 'juvenile'
  const juv = young ? 1 : 0
  const male = sex === 'male'
  const longhair = chance(coats, 0.18)
  const [slender, stocky, tone, light, contrast, ghostly, ghost, locket] = Array.from({ length: 8 }, shapes)
  const cob = variant !== 'grey' ? 0 : slender < 0.2 ? 0.1 : 0.6 + 0.4 * stocky
  const size = (male ? 1.04 : 0.955) * (1 + 0.07 * bell(random)) * (1 + 0.035 * cob) * (young ? 0.56 : 1)
  const head = (male ? 1.04 : 0.985) * (1 + 0.025 * bell(random)) * (young ? 1.28 : 1) * (1 + 0.12 * cob)
  const ear = (1 + 0.09 * bell(random)) * (young ? 1.12 : 1) * (1 - 0.3 * cob)
  const eye = pickWeighted(coats, EYE_ODDS[variant])
  const whiteness = coats()
  const [earX, earY, earZ] = LEFT_EAR
  return {
    sex,
    age,
    size,
    variant,
    juv,
    longhair,
    cob,
    jowl: (male ? 1.1 : 0.97) * (1 + 0.1 * cob) * (young ? 0.92 : 1),
    tail: (1 + 0.05 * bell(random)) * (young ? 0.78 : 1) * (1 - 0.1 * cob),
    eye: young ? 'kitten' : eye,
    eyeTone: 2 * tone - 1,
    coatWarmth: 0.8 * bell(random),
    coatLightness: lightnessOf(variant, bell(random), light),
    coatSeed: coatSeed(random),
    stripeP: 1 + 0.1 * bell(random),
    stripeW: 1 + 0.15 * bell(random),
    stripeC: 0.8 + 0.4 * contrast,
    ghost: young ? 1.3 : (ghostly < 0.3 ? 0.9 : 0.25) + 0.4 * ghost,
    locketSize: 0.85 + 0.6 * locket,
    limb: 1 + 0.12 * cob,
    classic: variant === 'ginger' && chance(coats, 0.35),
    white: whiteOf(variant, whiteness, coats),
    sockF: 0.055 + 0.025 * coats(),
    sockH: 0.02 + 0.045 * coats(),
    blaze: chance(coats, 0.4) ? 0.3 + 0.7 * coats() : 0,
    pinkNose: chance(coats, 0.5),
    tailTip: chance(coats, 0.2),
    locket: (variant === 'black' || variant === 'grey') && chance(coats, 0.35),
    minThick: 0.0011,
    warps: [
      { type: 'legs', k: 1 + 0.05 * bell(random) - 0.1 * juv - 0.02 * cob, top: 0.13 },
      { type: 'length', k: 0.97 + 0.03 * bell(random) - 0.06 * juv, z0: -0.15, z1: 0.08 },
      {
        type: 'girth',
        k: 1 + 0.06 * bell(random) + 0.18 * cob + (male ? 0.02 : 0) - 0.03 * juv,
        cy: 0.16,
        z0: -0.19,
        z1: 0.12,
        fade: 0.04,
      },
      { type: 'scaleAbout', c: HEAD_ORIGIN, k: head, r0: 0.035, r1: young ? 0.11 : 0.075 },
      { type: 'scaleAbout', c: LEFT_EAR, k: ear, r0: 0.012, r1: 0.03 },
      { type: 'scaleAbout', c: [-earX, earY, earZ], k: ear, r0: 0.012, r1: 0.03 },
      // A kitten's paws are large.
      ...(young ? PAWS : []).map(
        (paw) => ({ type: 'scaleAbout', c: paw, k: 1.15, r0: 0.012, r1: 0.028 }) as const,
      ),
    ],
  }
}

/** Most ginger cats are toms, and calicos never are. */
function drawSex(random: Random, variant: CatVariant, asked: BuildOptions['sex']): CatParams['sex'] {
  const males = variant === 'calico' ? 0 : variant === 'ginger' ? 0.8 : 0.5
  const drawn = chance(random, males) ? 'male' : 'female'
  return asked ?? drawn
}

/** `centred` is mostly near 0, `even` from 0 to 1. */
function lightnessOf(variant: CatVariant, centred: number, even: number): number {
  if (variant === 'black' || variant === 'tuxedo') return 0.2 * even - 0.04
  if (variant === 'grey' || variant === 'ginger') return 0.15 * (2 * even - 1)
  return 0.12 * centred
}

/** Calicos without white are tortoiseshells. */
function whiteOf(variant: CatVariant, whiteness: number, random: Random): number {
  if (variant === 'tuxedo') return 0.3 + 0.3 * whiteness
  return variant === 'calico' && whiteness >= 0.3 ? 0.35 + 0.3 * random() : 0
}
