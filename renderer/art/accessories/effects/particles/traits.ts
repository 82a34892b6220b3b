import { particleHash } from '../../../kit/index.ts'

/** Each trait has a salt of its own, or the large particles would also be the slow ones. */
const SALTS = { size: 5, start: 6, end: 7, wobble: 8, sway: 9, tumble: 11, loop: 12 }

/** A particle's own value of a trait, from `base` to `base + spread`. */
export const trait = (seed: number, name: keyof typeof SALTS, base: number, spread: number) =>
  base + spread * particleHash(seed, SALTS[name])
