export const TAU = Math.PI * 2
/** From degrees to radians. */
export const DEG = Math.PI / 180

/** NaN passes through. */
export const clamp = (x: number, lo: number, hi: number): number => (x < lo ? lo : x > hi ? hi : x)

export const lerp = (a: number, b: number, t: number): number => a + (b - a) * t

/** Falls when `e0` is above `e1`; they must differ. */
export function smoothstep(e0: number, e1: number, x: number): number {
  const r = clamp((x - e0) / (e1 - e0), 0, 1)
  return r * r * (3 - 2 * r)
}

/** The smaller of two distances, rounded over where they differ by less than `k`. A `k` of 0 keeps the edge. */
export function smoothMin(a: number, b: number, k: number): number {
  const low = Math.min(a, b)
  if (k <= 0) return low
  const h = Math.max(k - Math.abs(a - b), 0) / k
  return low - (h * h * k) / 4
}
