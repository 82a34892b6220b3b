import { isCalf, type CowParams } from './variation.ts'

/** How breed, sex and age make a cow heavier: 0 to 1, and factors on widths. */
export interface Stature {
  beef: number
  bull: number
  calf: boolean
  trunk: number
  neck: number
  head: number
  /** Of the lower legs. */
  legs: number
}

export function stature({ dairy, bull, age }: CowParams): Stature {
  const beef = 1 - dairy
  return {
    beef,
    bull,
    calf: isCalf({ age }),
    trunk: 1 + 0.06 * beef + 0.04 * bull,
    neck: 1 + 0.1 * beef + 0.45 * bull,
    head: 1 + 0.08 * bull,
    legs: 1 + 0.08 * beef + 0.1 * bull,
  }
}
