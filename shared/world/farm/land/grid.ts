import { clamp } from '#shared/numbers.ts'
import type { Point } from '../../geometry.ts'
import { FARM_FIELD } from './map.ts'

// Tiles are numbered row by row, and so are the corners between them, on which the automatic seeders stand.

export const TILE_SIZE = 10
export const FARM_COLS = 88
export const FARM_ROWS = 69
export const FARM_TILES = FARM_COLS * FARM_ROWS
export const CORNER_COLS = FARM_COLS + 1
export const FARM_CORNERS = CORNER_COLS * (FARM_ROWS + 1)

/** -1 outside the grid. */
export const tileIndex = (column: number, row: number): number =>
  column >= 0 && column < FARM_COLS && row >= 0 && row < FARM_ROWS ? row * FARM_COLS + column : -1

/** The map point at a column and row, which need not be whole. */
export const gridPoint = (column: number, row: number): Point => ({
  x: FARM_FIELD.x0 + column * TILE_SIZE,
  y: FARM_FIELD.y0 + row * TILE_SIZE,
})

/** -1 outside the grid. */
export const tileAt = ({ x, y }: Point): number =>
  tileIndex(Math.floor((x - FARM_FIELD.x0) / TILE_SIZE), Math.floor((y - FARM_FIELD.y0) / TILE_SIZE))

export const tileCenter = (tile: number): Point =>
  gridPoint((tile % FARM_COLS) + 0.5, Math.floor(tile / FARM_COLS) + 0.5)

/** The nearest one; -1 outside the grid. */
export function cornerAt({ x, y }: Point): number {
  // Adding 0 turns the -0 of a point just outside the edge into 0.
  const column = Math.round((x - FARM_FIELD.x0) / TILE_SIZE) + 0
  const row = Math.round((y - FARM_FIELD.y0) / TILE_SIZE)
  return column >= 0 && column <= FARM_COLS && row >= 0 && row <= FARM_ROWS ? row * CORNER_COLS + column : -1
}

export const gridCornerPoint = (corner: number): Point =>
  gridPoint(corner % CORNER_COLS, Math.floor(corner / CORNER_COLS))

type Offset = readonly [columns: number, rows: number]

const tilesAround = (column: number, row: number, offsets: readonly Offset[]) =>
  offsets.map(([dx, dy]) => tileIndex(column + dx, row + dy)).filter((tile) => tile >= 0)

// oxfmt-ignore
const AROUND_CORNER: readonly Offset[] = [[-1, -1], [0, -1], [-1, 0], [0, 0]]

export const cornerTiles = (corner: number): number[] =>
  tilesAround(corner % CORNER_COLS, Math.floor(corner / CORNER_COLS), AROUND_CORNER)

function square(radius: number): Offset[] {
  const steps = Array.from({ length: 2 * radius + 1 }, (_, i) => i - radius)
  return steps.flatMap((dy) => steps.map((dx): Offset => [dx, dy]))
}

/** What one use of a tool works on, by its tier. */
// oxfmt-ignore
export const AREA_SHAPES: readonly (readonly Offset[])[] = [
  [[0, 0]],
  [[0, 0], [1, 0], [-1, 0], [0, 1], [0, -1]],
  square(1),
  square(2).filter(([dx, dy]) => Math.abs(dx) + Math.abs(dy) <= 2),
  square(2),
]

export function areaTiles(tile: number, tier: number, allowed: ReadonlySet<number>): number[] {
  const shape = AREA_SHAPES[clamp(tier, 0, AREA_SHAPES.length - 1)]
  return tilesAround(tile % FARM_COLS, Math.floor(tile / FARM_COLS), shape).filter((worked) =>
    allowed.has(worked),
  )
}
