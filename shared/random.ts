// Server and clients generate the same levels, spins and looks from the same seeds, so every step here wraps
// at 32 bits. Multiply seeds with Math.imul: a plain product loses its low bits once it passes 2^53.

/** A Mulberry32 generator: each call gives the next number in [0, 1). Only the low 32 bits of `state` count. */
export function mulberry32(state: number): () => number {
  let word = state | 0
  return () => {
    word = (word + 0x6d2b79f5) | 0
    let z = Math.imul(word ^ (word >>> 15), word | 1)
    z ^= z + Math.imul(z ^ (z >>> 7), z | 61)
    return ((z ^ (z >>> 14)) >>> 0) / 4294967296
  }
}

/** The unsigned 32-bit FNV-1a hash of the text's UTF-16 units; a salt gives the same text another number. */
export function fnv1a(text: string, salt = 0): number {
  let hash = 2166136261 ^ salt
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619)
  return hash >>> 0
}

/** The index of one of the weights, heavier ones more often; -1 when rounding leaves none. */
export function weightedPick(random: () => number, weights: readonly number[]): number {
  let rest = random() * weights.reduce((sum, weight) => sum + weight, 0)
  return weights.findIndex((weight) => (rest -= weight) <= 0)
}

/** One of the items, each as likely as any other. */
export const pickOne = <T>(random: () => number, items: readonly T[]): T =>
  items[Math.floor(random() * items.length)]

/** A copy in a random order. */
export function shuffled<T>(random: () => number, items: readonly T[]): T[] {
  const mixed = [...items]
  for (let at = mixed.length - 1; at > 0; at--) {
    const other = Math.floor(random() * (at + 1))
    ;[mixed[at], mixed[other]] = [mixed[other], mixed[at]]
  }
  return mixed
}
