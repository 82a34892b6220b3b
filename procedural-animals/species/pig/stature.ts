import { isPiglet, type PigParams } from './variation.ts'

/** How sex and age change a pig's shape: factors on widths, and metres. */
export interface Stature {
  piglet: boolean
  trunk: number
  neck: number
  head: number
  legs: number
  /** By how much a piglet's trunk is less deep. */
  slim: number
}

export function stature({ age, boar, fat }: PigParams): Stature {
  const piglet = isPiglet({ age })
  return {
    piglet,
    trunk: (1 + 0.05 * boar) * fat,
    neck: 1 + 0.25 * boar,
    head: 1 + 0.08 * boar,
    legs: (1 + 0.1 * boar) * (piglet ? 1.05 : 1),
    slim: piglet ? 0.03 : 0,
  }
}
