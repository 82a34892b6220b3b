/** Of a chip, by its value. */
export const CHIP_COLORS: Readonly<Record<number, string>> = {
  1: '#f4f4f5',
  2: '#facc15',
  5: '#dc2626',
  10: '#2563eb',
  25: '#16a34a',
  50: '#f97316',
  100: '#18181b',
}

/** Of the lightest chip, on which paper doesn't show. */
export const LIGHT_CHIP_STRIPE = '#8b8b95'

/** The colour of the largest chip that an amount would hold. */
export function chipColorFor(amount: number): string {
  const values = Object.keys(CHIP_COLORS).map(Number)
  return CHIP_COLORS[values.findLast((value) => value <= amount) ?? values[0]]
}

/** By a player's `color`. */
export const TABLE_PLAYER_COLORS = [
  '#f43f5e',
  '#3b82f6',
  '#22c55e',
  '#f59e0b',
  '#a855f7',
  '#ec4899',
  '#14b8a6',
  '#f97316',
] as const

export const playerColor = (color: number): string => TABLE_PLAYER_COLORS[color % TABLE_PLAYER_COLORS.length]
