import { lerp } from '#shared/numbers.ts'
import { smoothstep } from '#shared/world/noise.ts'

type Noise = (x: number, y: number) => number

const scattered = (column: number, row: number, seed: number): number => {
  const value = Math.sin(column * 127.1 + row * 311.7 + seed * 74.7) * 43758.5453
  return value - Math.floor(value)
}

/** Smooth noise from 0 to 1 that repeats after `period` units in both directions. Made once, it is quick to read. */
export function tileNoise(period: number, seed: number): Noise {
  const lattice = Float32Array.from({ length: period * period }, (_, at) =>
    scattered(at % period, Math.floor(at / period), seed),
  )
  const wrapped = (at: number) => ((at % period) + period) % period
  return (x, y) => {
    const column = Math.floor(x)
    const row = Math.floor(y)
    const [west, east] = [wrapped(column), wrapped(column + 1)]
    const [north, south] = [wrapped(row) * period, wrapped(row + 1) * period]
    const across = smoothstep(x - column)
    return lerp(
      lerp(lattice[north + west], lattice[north + east], across),
      lerp(lattice[south + west], lattice[south + east], across),
      smoothstep(y - row),
    )
  }
}

const OCTAVES = 4

/** Four layers of it, each finer and fainter. It repeats after 1 unit. */
export function tileFbm(cells: number, seed: number): Noise {
  const layers = Array.from({ length: OCTAVES }, (_, k) => ({
    noise: tileNoise(cells * 2 ** k, seed + k),
    scale: cells * 2 ** k,
    weight: 0.5 ** (k + 1) / (1 - 0.5 ** OCTAVES),
  }))
  return (x, y) =>
    layers.reduce((sum, { noise, scale, weight }) => sum + noise(x * scale, y * scale) * weight, 0)
}
