import { lerp } from '#shared/numbers.ts'

// The weather and the rivers' banks come from these, so every client and the server need the same numbers.

/** From 0 to 1, slow at both ends. */
export const smoothstep = (t: number): number => t * t * (3 - 2 * t)

/** From 0 to 1, with no likeness between neighbours. */
export function hash2(x: number, y: number): number {
  const scattered = Math.sin(127.1 * x + 311.7 * y) * 43758.5453
  return scattered - Math.floor(scattered)
}

/** From 0 to 1, changing smoothly from one whole coordinate to the next. */
export function valueNoise(x: number, y: number): number {
  const column = Math.floor(x)
  const row = Math.floor(y)
  const across = smoothstep(x - column)
  const above = lerp(hash2(column, row), hash2(column + 1, row), across)
  const below = lerp(hash2(column, row + 1), hash2(column + 1, row + 1), across)
  return lerp(above, below, smoothstep(y - row))
}

/** From 0 to 1: layers of noise, each finer and fainter than the one before. */
export function fbm(x: number, y: number, octaves = 3): number {
  let sum = 0
  let amplitudes = 0
  for (let octave = 0, amplitude = 0.5, frequency = 1; octave < octaves; octave++) {
    sum += valueNoise(x * frequency, y * frequency) * amplitude
    amplitudes += amplitude
    amplitude /= 2
    frequency *= 2.03
  }
  return sum / amplitudes
}
