/** The roulette wheel. Lengths are in radii of the bowl, angles in radians and counter-clockwise. */

/** The numbers of the pockets by increasing angle. */
export const WHEEL_ORDER: readonly number[] = [
  0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14, 31, 9, 22,
  18, 29, 7, 28, 12, 35, 3, 26,
]
export const POCKET_COUNT = WHEEL_ORDER.length
export const POCKET_ANGLE = (2 * Math.PI) / POCKET_COUNT

export const RED_NUMBERS: readonly number[] = [
  1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36,
]

export const BALL_RADIUS = 0.026
/** Outside this radius the track rises towards the rim; inside lies the flat ring of pockets. */
export const BALL_SLOPE_R = 0.62
/** Where a ball at rest lies. */
export const POCKET_R = 0.545

/** Studs on the slope that throw the ball off its course; `r` is their distance from the centre. */
export const DEFLECTORS = Array.from({ length: 8 }, (_, k) => {
  const angle = (k * Math.PI) / 4 + Math.PI / 8
  const r = k % 2 === 0 ? 0.77 : 0.86
  return { x: r * Math.cos(angle), y: r * Math.sin(angle), r }
})

export function pocketColor(number: number): 'green' | 'red' | 'black' {
  if (number === 0) return 'green'
  return RED_NUMBERS.includes(number) ? 'red' : 'black'
}

/** The height of the bowl's surface. */
export function bowlHeight(r: number): number {
  if (r <= BALL_SLOPE_R) return 0
  const u = Math.min((r - BALL_SLOPE_R) / 0.38, 1)
  return (0.17 * (0.25 * u + 0.375 * u * u)) / 0.625
}

/** By how many pockets the numbers must be turned for the drawn number to lie where the ball rests. */
export function pocketOffset(pocket: number, number: number): number {
  return (WHEEL_ORDER.indexOf(number) - pocket + POCKET_COUNT) % POCKET_COUNT
}
