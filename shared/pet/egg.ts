import type { PaletteId } from './palettes.ts'

export const EGG_SHAPES = ['classico', 'redondo', 'alto'] as const
export const EGG_PATTERNS = ['spots', 'speckles', 'stars', 'stripes', 'geometric', 'marks', 'swirl'] as const

export type EggShape = (typeof EGG_SHAPES)[number]
export type EggPattern = (typeof EGG_PATTERNS)[number]

export interface Egg {
  palette: PaletteId
  shape: EggShape
  /** Lays out the pattern and orders the cracks. */
  seed: number
  pattern: EggPattern
  sparkle: boolean
}

/** The share of the taps from which stages 1 to 4 begin. */
const HATCH_STAGES_FROM = [0.08, 0.36, 0.68, 1]

/** How far an egg has cracked: 0 is whole, 4 has hatched. */
export function hatchStage(taps: number, required: number): number {
  const progress = required > 0 ? taps / required : 1
  return HATCH_STAGES_FROM.filter((from) => progress >= from).length
}
