import type { SheepParams } from './variation.ts'

/** Factors on a sheep's widths, 1 for a ewe of no muscle. */
export interface Build {
  girth: number
  neck: number
  limb: number
  /** How much it is a heavy ram, 0 to 1. */
  heavy: number
}

export const buildOf = ({ heavy, muscle }: SheepParams): Build => ({
  girth: 1 + 0.1 * heavy + 0.08 * muscle,
  neck: 1 + 0.25 * heavy,
  limb: 1 + 0.1 * heavy,
  heavy,
})
