export const TABLE_CHIP_VALUES = [1, 5, 10, 25, 50, 100] as const

const TONES = ['#9a97a6', '#dc2f2f', '#2563eb', '#15964f', '#f0741a', '#1f1b26']

/** The colour of the largest chip that the amount holds. */
export const chipTone = (amount: number): string =>
  TONES[
    Math.max(
      0,
      TABLE_CHIP_VALUES.findLastIndex((value) => value <= amount),
    )
  ]!
