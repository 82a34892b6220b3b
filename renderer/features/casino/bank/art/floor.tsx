/*
 * Lays a tiled floor in perspective with a runner down the middle. Edges that lead away from the
 * viewer aim at the point HORIZON, and sizes are measured at TOP, where wall and floor meet, then
 * spread with the distance below the horizon. The tile paths are built once when the module loads,
 * and BankFloor only paints them, from the pale base up to the floor paint over all.
 */
import { path } from '#art/kit/paths.ts'
import { Box, Line, Shape } from '#art/kit/shapes.tsx'
import { bankRandom, Still, useBankPaint } from './paints.tsx'

const HORIZON = { x: 240, y: 100 }
const TOP = 176
const BOTTOM = 270
const TILES = 20
const TILE_W = 480 / TILES

/** The edges of the rows of tiles, each further apart than the last. */
const ROWS = [0, 1, 2, 3, 4].map((row) => HORIZON.y + (TOP - HORIZON.y) / (1 - 0.12 * row)).concat(BOTTOM)

/** A point of the floor: so far to the right where the hall begins. */
const across = (offset: number, y: number) => HORIZON.x + (offset * (y - HORIZON.y)) / (TOP - HORIZON.y)

type Stone = 'black' | 'grey' | 'marble'

function layTiles() {
  const random = bankRandom(7)
  const stones: Record<Stone | 'veins', string> = { black: '', grey: '', marble: '', veins: '' }
  for (const [row, y] of ROWS.slice(0, -1).entries()) {
    const below = ROWS[row + 1]
    for (let tile = 0; tile < TILES; tile++) {
      const [from, to] = [tile, tile + 1].map((at) => (at - TILES / 2) * TILE_W)
      // Odd sums give marble. For even ones tile + 3 * row is even too, so the remainder is 0 or 2
      // and grey alternates with black: in row 0 tile 0 is grey and tile 2 black.
      const stone = (tile + row) % 2 ? 'marble' : (tile + 3 * row) % 4 ? 'black' : 'grey'
      stones[stone] +=
        path`M${across(from, y)} ${y}L${across(to, y)} ${y}L${across(to, below)} ${below}L${across(from, below)} ${below}Z`
      // Other stones skip the draw, so a change to the pattern also shifts the veins of the tiles
      // after it.
      if (stone !== 'marble' || random() >= 0.55) continue
      const at = (u: number, v: number) => {
        const down = y + (below - y) * v
        return path`${across(from + (to - from) * u, down)} ${down}`
      }
      const lean = random() * 0.4
      stones.veins += `M${at(0.15 + lean, 0.06)}L${at(0.3 + lean, 0.4)}L${at(0.25 + lean, 0.62)}L${at(0.5 + lean, 0.94)}`
    }
  }
  return stones
}
const STONES = layTiles()

/** Between two heights, so wide per unit below the horizon. */
const strip = (half: number, from: number, to = BOTTOM) => {
  const x = (side: number, y: number) => HORIZON.x + side * half * (y - HORIZON.y)
  return path`M${x(-1, from)} ${from}L${x(1, from)} ${from}L${x(1, to)} ${to}L${x(-1, to)} ${to}Z`
}
const RUNNER = 0.423

/**
 * The slice leaves the three rows between 186.36 and 246.15, and as row counts from 0 here, the
 * lower edge is ROWS[row + 2].
 */
const DIAMONDS = ROWS.slice(1, -2)
  .map((y, row) => {
    const below = ROWS[row + 2]
    const [middle, half] = [(y + below) / 2, (below - y) * 0.36]
    const reach = 0.15 * (middle - HORIZON.y)
    return path`M${HORIZON.x} ${middle - half}l${reach} ${half}l${-reach} ${half}l${-reach} ${-half}Z`
  })
  .join('')

export function BankFloor() {
  const paint = useBankPaint()
  return (
    <Still>
      <Box y={TOP} w={480} h={BOTTOM - TOP} fill="#f1e5d0" />
      <Shape d={STONES.marble} fill="#f1e5d0" stroke="#c9b491" sw={0.4} />
      <Shape d={STONES.black} fill="#231c22" />
      <Shape d={STONES.grey} fill="#2f2730" />
      <Line d={STONES.veins} stroke="#b59c78" sw={0.7} o={0.7} />
      <Shape d={strip(RUNNER, TOP)} fill="#5e0d1b" stroke="#e9b345" sw={1.8} />
      <Shape
        d={strip(RUNNER * 0.86, 178)}
        fill={paint('rug')}
        stroke="#f2c255"
        sw={1}
        strokeDasharray="5 3"
      />
      <Shape d={DIAMONDS} stroke="#f2c255" sw={1.2} />
      <Box y={TOP} w={480} h={BOTTOM - TOP} fill={paint('floor')} />
    </Still>
  )
}
