import { pickOne } from '../../random.ts'
import type { TableGameDifficulty } from './games.ts'
import { DRAW, otherSide, type Owner, type Side, type Winner } from './records.ts'

export const ROWS = 6
export const COLUMNS = 7
const CENTRE = 3
/** Good columns first: the search then cuts off sooner. */
const CONNECT_FOUR_ORDER = [3, 2, 4, 1, 5, 0, 6]

const MACHINE = {
  1: { depth: 2, secondBest: 0 },
  2: { depth: 3, secondBest: 0.2 },
  3: { depth: 5, secondBest: 0.14 },
}
const EASY_BLIND_CHANCE = 0.3
const WIN = 10_000
/** Beyond this value the game is decided. */
const FORCED = 9000
const CENTRE_WORTH = 3
/** By the number of discs in a window that only one side is in. */
const MACHINE_WORTH = [0, 0, 2, 6, 0]
const PERSON_WORTH = [0, 0, -2, -8, 0]

const DIRECTIONS = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
]

/** Every four cells in a line. */
const WINDOWS = Array.from({ length: ROWS * COLUMNS }, (_, cell) => cell).flatMap((cell) =>
  DIRECTIONS.filter(([down, across]) => {
    const lastColumn = (cell % COLUMNS) + 3 * across
    return Math.floor(cell / COLUMNS) + 3 * down < ROWS && lastColumn >= 0 && lastColumn < COLUMNS
  }).map(([down, across]) => [0, 1, 2, 3].map((step) => cell + step * (down * COLUMNS + across))),
)

/** Changes the board. Gives the row where the disc lands, or −1 for a full column. */
export function dropDisc(board: Owner[], column: number, player: Side): number {
  let row = ROWS - 1
  while (row >= 0 && board[row * COLUMNS + column]) row--
  if (row >= 0) board[row * COLUMNS + column] = player
  return row
}

export const connectFourLine = (board: readonly Owner[]): number[] | undefined =>
  WINDOWS.find((cells) => board[cells[0]] && cells.every((cell) => board[cell] === board[cells[0]]))

export function connectFourResult(board: readonly Owner[]): Winner {
  const line = connectFourLine(board)
  if (line) return board[line[0]]
  return board.includes(0) ? 0 : DRAW
}

/** From the machine's side. */
function connectFourScore(board: readonly Owner[]): number {
  let score = 0
  for (let row = 0; row < ROWS; row++) if (board[row * COLUMNS + CENTRE] === 2) score += CENTRE_WORTH
  for (const cells of WINDOWS) {
    const discs = [0, 0, 0]
    for (const cell of cells) discs[board[cell]]++
    if (!discs[1] || !discs[2]) score += PERSON_WORTH[discs[1]] + MACHINE_WORTH[discs[2]]
  }
  return score
}

function connectFourNegamax(
  board: Owner[],
  depth: number,
  alpha: number,
  beta: number,
  player: Side,
): number {
  const result = connectFourResult(board)
  if (result) return result === DRAW ? 0 : (WIN + depth) * (result === player ? 1 : -1)
  if (depth === 0) return connectFourScore(board) * (player === 2 ? 1 : -1)
  let best = -Infinity
  for (const column of CONNECT_FOUR_ORDER) {
    const row = dropDisc(board, column, player)
    if (row < 0) continue
    best = Math.max(
      best,
      -connectFourNegamax(board, depth - 1, -beta, -Math.max(alpha, best), otherSide(player)),
    )
    board[row * COLUMNS + column] = 0
    if (best >= beta) break
  }
  return best
}

/** The column that the machine, side 2, takes. */
export function connectFourMove(
  board: readonly Owner[],
  difficulty: TableGameDifficulty,
  random: () => number,
): number {
  const candidates = CONNECT_FOUR_ORDER.filter((column) => !board[column])
  if (difficulty === 1 && random() < EASY_BLIND_CHANCE) return pickOne(random, candidates)
  const { depth, secondBest } = MACHINE[difficulty]
  const [best, ...others] = candidates
    .map((column) => {
      const tried = [...board]
      dropDisc(tried, column, 2)
      return { column, value: -connectFourNegamax(tried, depth - 1, -Infinity, Infinity, 1) }
    })
    .sort((one, other) => other.value - one.value)
  const slips = best.value < FORCED && random() < secondBest
  return ((slips && others.find(({ value }) => value > -FORCED)) || best).column
}
