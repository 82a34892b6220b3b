import { mulberry32, type Random } from '../core/noise.ts'

/** From −1 to 1, mostly near 0. Always three draws. */
export const bell = (random: Random): number => (random() + random() + random() - 1.5) / 1.5

/** From −1 to 1, all alike. */
export const signed = (random: Random): number => 2 * random() - 1

export const chance = (random: Random, share: number): boolean => random() < share

/** One of some values, by their weights. Always one draw. */
export function pickWeighted<Value>(
  random: Random,
  weighted: readonly (readonly [value: Value, weight: number])[],
): Value {
  let left = random() * weighted.reduce((sum, [, weight]) => sum + weight, 0)
  for (const [value, weight] of weighted) {
    left -= weight
    if (left <= 0) return value
  }
  return weighted.at(-1)![0]
}

/** Seeds what a coat places by chance, whatever else was drawn before. */
export const coatSeed = (random: Random): number => Math.floor(random() * 1_000_000)

/** How a seed becomes another one: shifted, multiplied and flipped. */
type Mix = readonly [shift: number, factor: number, mask: number]

/** Dice for a choice of its own, which so doesn't depend on what else is asked for or drawn. */
export function diceApart(seed: number, [shift, factor, mask]: Mix, skipped = 3): Random {
  const random = mulberry32(Math.imul(seed + shift, factor) ^ mask)
  for (let i = 0; i < skipped; i++) random()
  return random
}
