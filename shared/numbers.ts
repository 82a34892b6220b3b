/** To two places, halves upward. Generated levels and prices depend on exactly this rounding. */
export function round2(value: number): number {
  // Adding 0 turns -0 into 0, which would be shown as "-0".
  return Math.round(value * 100) / 100 + 0
}

/** To one place, halves upward. */
export function round1(value: number): number {
  return Math.round(value * 10) / 10 + 0
}

/** Amounts of coins and chips are kept to cents. */
export const roundCents = round2

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max)
}

export function lerp(a: number, b: number, t: number): number {
  return a + (b - a) * t
}
