export const MEADOW_FLOWER_COLORS = ['#f9a8d4', '#fde68a', '#ffffff', '#c4b5fd', '#fca5a5', '#fdba74']

export interface MeadowFlower {
  x: number
  y: number
  /** Its scale. */
  s: number
  c: string
  sway: boolean
  /** By how many seconds it sways ahead of the others. */
  d: number
}

const FLOWERS = 64
/** Where the eggs lie: no flower hides them. */
const EGG_PLACES = [384, 800, 1216]

/** Always the same field, from the farthest flower to the nearest. */
export function meadowFlowers(): MeadowFlower[] {
  let state = 20260421
  const next = () => (state = (state * 1664525 + 1013904223) % 2 ** 32) / 2 ** 32
  const flowers: MeadowFlower[] = []
  while (flowers.length < FLOWERS) {
    const [x, y] = [1600 * next(), 90 + 440 * next()]
    if (y > 130 && y < 330 && EGG_PLACES.some((place) => Math.abs(x - place) < 110)) continue
    flowers.push({
      x,
      y,
      s: 0.6 + (0.9 * y) / 540 + 0.3 * next(),
      c: MEADOW_FLOWER_COLORS[Math.floor(6 * next())],
      sway: flowers.length % 3 === 0,
      d: 3 * next(),
    })
  }
  return flowers.sort((a, b) => a.y - b.y)
}
