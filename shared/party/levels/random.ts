import { mulberry32 } from '#shared/random.ts'

export type Random = () => number

export const towerRandom = mulberry32

/** Seed 0 counts as 1. */
export const bridgeRandom = (seed: number): Random => mulberry32(seed >>> 0 || 1)

/** Seed 0 counts as 1. */
export const runnerRandom = bridgeRandom

/** Spreads neighbouring numbers over all 32 bits. */
export const scatter = (seed: number): number => Math.imul(seed, 0x9e3779b1)
