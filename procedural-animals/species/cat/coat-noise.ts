import { fbmNoise3, mulberry32, valueNoise3 } from '../../core/noise.ts'
import type { Vec3 } from '../../core/vec.ts'

/** What differs from cat to cat in the course of its patterns. All noise is between 0 and 1. */
export interface CoatNoise {
  /** Where this cat's noise begins: 0 to 100. */
  offset: number
  /** `frequency`: features in a metre. */
  at: (point: Vec3, frequency: number, shift?: number) => number
  flat: (a: number, b: number) => number
}

export function coatNoise(coatSeed = 0): CoatNoise {
  const offset = 100 * mulberry32(1337 + coatSeed)()
  return {
    offset,
    at: ([x, y, z], frequency, shift = 0) =>
      fbmNoise3(x * frequency + offset + shift, y * frequency - shift, z * frequency + 0.5 * offset, 3),
    flat: (a, b) => valueNoise3(a + offset, b - 0.7 * offset, 1.3 * offset),
  }
}
