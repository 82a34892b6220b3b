// Drawings take their scatter from these, never from chance: a drawing is the same for everyone, each time.

/** In [0, 1). */
function scramble(angle: number): number {
  const value = Math.sin(angle) * 43758.5453
  return value - Math.floor(value)
}

/** One particle gets several unrelated numbers from several salts. */
export const particleHash = (index: number, salt: number) => scramble(127.1 * index + 311.7 * salt)

export const sinHash = (n: number) => particleHash(n, 1)

/** In [-0.5, 0.5). */
export const centredHash = (n: number) => scramble(127.1 * n) - 0.5

export const floatHash = (n: number) => scramble(91.7 * n + 17.3)

export const jitterHash = (n: number) => scramble(91.7 * n + 13.1)

export const hash01 = (n: number) => scramble(12.9898 * n + 4.1414)

/** In [0, 1), from whole numbers: the same on every machine. */
export function variantHash(a: number, b: number): number {
  // Plain products would lose their lowest bits.
  const mixed = (Math.imul(a, 374761393) + Math.imul(b, 668265263)) >>> 0
  const n = Math.imul(mixed ^ (mixed >>> 13), 1274126177) >>> 0
  return ((n ^ (n >>> 16)) >>> 0) / 2 ** 32
}
