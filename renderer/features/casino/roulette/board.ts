// Where the spots lie on the cloth. The numbers stand in twelve columns of three, beside the zero.
import { ROULETTE_SPOTS, type RouletteSpot } from '#shared/casino/roulette-bets.ts'

type Point = readonly [x: number, y: number]

export const CELL = 58
/** The left edge of the numbers, and the lower one. */
const LEFT = 56
const BOTTOM = 3 * CELL
const RIGHT = LEFT + 12 * CELL

const column = (n: number): number => Math.floor((n - 1) / 3)
const row = (n: number): number => 2 - ((n - 1) % 3)

/** The upper left corner of a number's cell. */
export const cellOf = (n: number): Point => [LEFT + CELL * column(n), CELL * row(n)]
const ZERO: Point = [28, 87]
const centreOf = (n: number): Point => {
  const [x, y] = cellOf(n)
  return n === 0 ? ZERO : [x + CELL / 2, y + CELL / 2]
}

interface OutsideCell {
  id: string
  x: number
  y: number
  w: number
  h: number
  /** None: a diamond in the colour's own. */
  text?: string
}

export const BOARD_OUTSIDE_CELLS: readonly OutsideCell[] = [
  { id: 'coluna:3', x: 752, y: 0, w: 52, h: 58, text: '2:1' },
  { id: 'coluna:2', x: 752, y: 58, w: 52, h: 58, text: '2:1' },
  { id: 'coluna:1', x: 752, y: 116, w: 52, h: 58, text: '2:1' },
  { id: 'duzia:1', x: 56, y: 174, w: 232, h: 40, text: '1ª dúzia' },
  { id: 'duzia:2', x: 288, y: 174, w: 232, h: 40, text: '2ª dúzia' },
  { id: 'duzia:3', x: 520, y: 174, w: 232, h: 40, text: '3ª dúzia' },
  { id: 'baixo', x: 56, y: 214, w: 116, h: 40, text: '1 a 18' },
  { id: 'par', x: 172, y: 214, w: 116, h: 40, text: 'Par' },
  { id: 'vermelho', x: 288, y: 214, w: 116, h: 40 },
  { id: 'preto', x: 404, y: 214, w: 116, h: 40 },
  { id: 'impar', x: 520, y: 214, w: 116, h: 40, text: 'Ímpar' },
  { id: 'alto', x: 636, y: 214, w: 116, h: 40, text: '19 a 36' },
]

/** Where a spot's chips lie. */
export function spotAnchor({ id, kind, numbers }: RouletteSpot): Point {
  const cell = BOARD_OUTSIDE_CELLS.find((outside) => outside.id === id)
  if (cell) return [cell.x + cell.w / 2, cell.y + cell.h / 2]
  const [first, second] = numbers
  /** The line to the right of the first number. */
  const lineX = LEFT + CELL * (column(first) + 1)
  if (kind === 'pleno') return centreOf(first)
  if (kind === 'transversal') return [centreOf(first)[0], BOTTOM]
  if (kind === 'linha') return [lineX, BOTTOM]
  if (kind === 'quadrado') return [lineX, CELL * row(first)]
  if (kind === 'trio') return [LEFT, second === 1 ? 2 * CELL : CELL]
  if (kind === 'quatro') return [LEFT, BOTTOM]
  if (first === 0) return [LEFT, centreOf(second)[1]]
  return second === first + 3 ? [lineX, centreOf(first)[1]] : [centreOf(first)[0], CELL * row(first)]
}

export const ANCHORS: ReadonlyMap<string, Point> = new Map(
  [...ROULETTE_SPOTS.values()].map((spot) => [spot.id, spotAnchor(spot)]),
)
const INSIDE = [...ROULETTE_SPOTS.values()].filter(({ inside }) => inside)

/** Just under the numbers lie streets and lines, not yet the dozens. */
const STREET_REACH = 9
const REACH = 30

/** The spot under a point: near a line or corner the bet on its neighbours, else the number itself. */
export function spotAtPoint(x: number, y: number): string | null {
  const isOnStreets = Math.abs(y - BOTTOM) < STREET_REACH && x < RIGHT
  const outside = BOARD_OUTSIDE_CELLS.find(
    (cell) =>
      x >= cell.x &&
      x < cell.x + cell.w &&
      y >= cell.y &&
      y < cell.y + cell.h &&
      !(cell.y >= BOTTOM && isOnStreets),
  )
  if (outside) return outside.id
  if (x < 44) return y <= BOTTOM ? 'pleno:0' : null
  if (x > RIGHT + 6 || y > BOTTOM + 12) return null
  let nearest: string | null = null
  let reach = REACH
  for (const { id, kind } of INSIDE) {
    const [anchorX, anchorY] = ANCHORS.get(id)!
    const distance = Math.hypot(x - anchorX, y - anchorY) * (kind === 'pleno' ? 0.5 : 1)
    if (distance >= reach) continue
    reach = distance
    nearest = id
  }
  return nearest
}
