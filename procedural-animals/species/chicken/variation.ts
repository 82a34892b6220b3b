/*
 * Turns a stream of random numbers and a build request into the traits of one chicken: breed, sex,
 * age, size, form, plumage tone and body warps. What is asked for wins over what is drawn, and the
 * form then steers skeleton, sculpting and feathers. The order of the draws is part of the result,
 * so moving or adding one changes the birds that existing seeds give.
 */
import type { Random } from '../../core/noise.ts'
import { QUALITY, type BuildOptions } from '../../core/quality.ts'
import type { SpeciesParams } from '../../core/species.ts'
import { bell } from '../../kit/dice.ts'
import type { ChickenForm } from './form.ts'
import { chickenJoints } from './skeleton.ts'

/** `below`: drawn for numbers below it. Kilograms, and the body plumage's girth. */
const BREEDS = {
  red: { below: 0.3, hen: 2, cock: 3, fluff: 1 },
  leghorn: { below: 0.48, hen: 1.8, cock: 2.5, fluff: 0.95 },
  australorp: { below: 0.63, hen: 2.6, cock: 3.6, fluff: 1.06 },
  barred: { below: 0.78, hen: 2.8, cock: 3.6, fluff: 1.05 },
  buff: { below: 0.9, hen: 3, cock: 3.8, fluff: 1.14 },
  speckled: { below: 1, hen: 3, cock: 3.8, fluff: 1.05 },
}
export type ChickenBreed = keyof typeof BREEDS
export const CHICKEN_BREEDS = Object.keys(BREEDS) as ChickenBreed[]

export interface ChickenParams extends SpeciesParams {
  sex: 'male' | 'female'
  age: string
  breed: ChickenBreed
  form: ChickenForm
  /** Brightness of the plumage. */
  tone: number
  /** Without down: nothing then fills a chick's flanks where its wings lie. */
  downless: boolean
}

/**
 * Own keys alone count, so an inherited name such as toString is no breed.
 */
const isBreed = (name: string | undefined): name is ChickenBreed =>
  name !== undefined && Object.hasOwn(BREEDS, name)

export function variation(
  random: Random,
  { sex: askedSex, age: askedAge, variant, quality }: BuildOptions,
): ChickenParams {
  // Drawn also when they are asked for, so that the same seed stays the same bird in all else.
  const [, , , , , byBreed, bySex, byAge] = Array.from({ length: 8 }, random)
  // The first threshold above the draw wins, so the table must keep rising: 0.5 passes red and
  // leghorn and picks australorp. With a last threshold of 1, a draw below 1 finds a breed.
  const breed = isBreed(variant) ? variant : CHICKEN_BREEDS.find((name) => byBreed < BREEDS[name].below)!
  const sex = askedSex || (bySex < 0.34 ? 'male' : 'female')
  const age = askedAge || (byAge < 0.08 ? 'juvenile' : 'adult')
  const isChick = age === 'juvenile'
  // Drawn for chicks as well, whose size doesn't use it.
  const weight = BREEDS[breed][sex === 'male' ? 'cock' : 'hen'] * (1 + 0.1 * bell(random))
  // Weight grows with the cube of length, and 2 kg stands for size 1: a buff cock of 3.8 kg comes
  // out at 1.2386.
  const size = isChick ? 0.3 * (1 + 0.06 * bell(random)) : Math.cbrt(weight / 2)
  // Chicks share the one CHICK object, so writing to a chick's form would change the others too.
  const form = isChick ? CHICK : adultForm(random, sex, breed)
  const tone = 1 + 0.08 * bell(random)
  const warps: ChickenParams['warps'] = isChick
    ? []
    : [
        { type: 'legs', k: 1 + 0.035 * bell(random), top: 0.09 },
        {
          type: 'scaleAbout',
          c: chickenJoints(form).headOrigin,
          k: 1 + 0.03 * bell(random),
          r0: 0.03,
          r1: 0.06,
        },
        { type: 'girth', k: 1 + 0.04 * bell(random), cy: 0.18, z0: -0.12, z1: 0.1, fade: 0.04 },
      ]
  const downless = QUALITY[quality].shells === 0
  return { sex, age, size, breed, variant: breed, form, tone, warps, downless, minThick: 0.001 }
}

const CHICK: ChickenForm = {
  chick: true,
  fluff: 1.1,
  headK: 1.75,
  legK: 0.72,
  femurK: 0.7,
  tarK: 0.72,
  hipK: 0.74,
  neckK: 0.42,
  billK: 0.6,
  eyeK: 1.05,
  toeK: 0.85,
  toeR: 1.15,
  wingK: 0.52,
  priK: 0.25,
  recK: 0.08,
  fwK: 0.45,
}

/**
 * Bell draws happen in the order the properties are written, so reordering them reshuffles a
 * seed's bird. A hen leaves sickles unset, which keeps the long tail feathers off her.
 */
function adultForm(random: Random, sex: string, breed: ChickenBreed): ChickenForm {
  const leghorn = breed === 'leghorn'
  const fluff = BREEDS[breed].fluff * (1 + 0.03 * bell(random))
  if (sex !== 'male') {
    return {
      fluff,
      headK: 1.12,
      up: leghorn ? 5 : 0,
      spur: 0,
      comb: leghorn ? 1.3 : 1,
      combH: (leghorn ? 1.9 : 1) * (1 + 0.12 * bell(random)),
      combFlop: leghorn ? 0.9 : 0,
      wattle: (leghorn ? 1.3 : 1) * (1 + 0.12 * bell(random)),
      earlobe: leghorn ? 1.25 : 1,
    }
  }
  // The spur takes its draw without the sign, so it never falls below 0.8.
  return {
    fluff,
    headK: 1.18,
    legK: 1.07,
    hipK: 1.06,
    neckK: 1.14,
    recK: 1.25,
    up: 13,
    tailUp: 30,
    spur: 0.8 + 0.4 * Math.abs(bell(random)),
    sickles: (leghorn ? 1.08 : 1) * (1 + 0.06 * bell(random)),
    comb: 1.45 * (leghorn ? 1.12 : 1),
    combH: 2.2 * (leghorn ? 1.15 : 1) * (1 + 0.08 * bell(random)),
    wattle: 2.1 * (1 + 0.1 * bell(random)),
    earlobe: 1.4,
  }
}
