/** Numbers in [0, 1). */
export type Random = () => number

/** The Mulberry32 generator: the same seed gives the same animal on every thread. */
export function mulberry32(seed: number): Random {
  let state = seed >>> 0
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

/** A hash of whole coordinates, in [0, 1). */
export function hash3(x: number, y: number, z: number): number {
  let h = Math.imul(x, 2376512323) ^ Math.imul(y, 3625334849) ^ Math.imul(z, 3407524639)
  h = Math.imul(h ^ (h >>> 13), 1540483477)
  return ((h ^ (h >>> 15)) >>> 0) / 2 ** 32
}

const ease = (f: number) => f * f * (3 - 2 * f)

/** Between four corners of the lattice. */
function noiseInSquare(i: number, j: number, k: number, u: number, v: number): number {
  const from = hash3(i, j, k)
  const to = hash3(i, j + 1, k)
  const low = from + (hash3(i + 1, j, k) - from) * u
  const high = to + (hash3(i + 1, j + 1, k) - to) * u
  return low + (high - low) * v
}

/** Smooth noise in [0, 1) with a feature per unit of length. */
export function valueNoise3(x: number, y: number, z: number): number {
  const i = Math.floor(x)
  const j = Math.floor(y)
  const k = Math.floor(z)
  const u = ease(x - i)
  const v = ease(y - j)
  const w = ease(z - k)
  const near = noiseInSquare(i, j, k, u, v)
  const far = noiseInSquare(i, j, k + 1, u, v)
  return near + (far - near) * w
}

/** Value noise at several scales, in [0, 1). */
export function fbmNoise3(x: number, y: number, z: number, octaves = 4): number {
  let sum = 0
  let weights = 0
  let amplitude = 0.5
  let frequency = 1
  for (let octave = 0; octave < octaves; octave++) {
    sum +=
      amplitude *
      valueNoise3(x * frequency + 17.3 * octave, y * frequency - 9.1 * octave, z * frequency + 3.7 * octave)
    weights += amplitude
    amplitude *= 0.5
    frequency *= 2.03
  }
  return sum / weights
}
