import type { Random } from '../core/noise.ts'

/** From −1 to 1, mostly near 0. Always three draws. */
export const bell = (random: Random): number => (random() + random() + random() - 1.5) / 1.5

/** Seeds what a coat places by chance, whatever else was drawn before. */
export const coatSeed = (random: Random): number => Math.floor(random() * 1_000_000)

/** One value, by weight. Always one draw, also from a single value. */
export function pickWeighted<T>(
  random: Random,
  choices: readonly (readonly [value: T, weight: number])[],
): T {
  let left = random() * choices.reduce((sum, [, weight]) => sum + weight, 0)
  const [value] = choices.find(([, weight]) => (left -= weight) <= 0) ?? choices.at(-1)!
  return value
}
