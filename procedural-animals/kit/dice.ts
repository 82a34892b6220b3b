import type { Random } from '../core/noise.ts'

/** From −1 to 1, mostly near 0. Always three draws. */
export const bell = (random: Random): number => (random() + random() + random() - 1.5) / 1.5

/** Seeds what a coat places by chance, whatever else was drawn before. */
export const coatSeed = (random: Random): number => Math.floor(random() * 1_000_000)
