import { pickOne } from '../../random.ts'
import type { TableGameDifficulty } from './games.ts'
import { DRAW, otherSide, type Owner, type Side, type Winner } from './records.ts'

const TIC_TAC_TOE_LINES = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
  [0, 3, 6],
  [1, 4, 7],
  [2, 5, 8],
  [0, 4, 8],
  [2, 4, 6],
]

/** How often the machine thinks before it moves. */
const ACCURACY = { 1: 0.35, 2: 0.72, 3: 0.86 }
const WIN = 10

export const ticTacToeLine = (board: readonly Owner[]): number[] | undefined =>
  TIC_TAC_TOE_LINES.find(
    ([first, second, third]) =>
      board[first] && board[first] === board[second] && board[first] === board[third],
  )

export function ticTacToeResult(board: readonly Owner[]): Winner {
  const line = ticTacToeLine(board)
  if (line) return board[line[0]]
  return board.includes(0) ? 0 : DRAW
}

/** What the board is worth to side 2. It is changed on the way, and left as it was. */
function ticTacToeMinimax(board: Owner[], mover: Side, depth: number): number {
  const result = ticTacToeResult(board)
  if (result) return result === DRAW ? 0 : result === 2 ? WIN - depth : depth - WIN
  let best = mover === 2 ? -Infinity : Infinity
  for (let cell = 0; cell < board.length; cell++) {
    if (board[cell]) continue
    board[cell] = mover
    const value = ticTacToeMinimax(board, otherSide(mover), depth + 1)
    board[cell] = 0
    best = mover === 2 ? Math.max(best, value) : Math.min(best, value)
  }
  return best
}

/** The cell that the machine, side 2, takes. */
export function ticTacToeMove(
  board: readonly Owner[],
  difficulty: TableGameDifficulty,
  random: () => number,
): number {
  const empty = [...board.keys()].filter((cell) => !board[cell])
  if (random() > ACCURACY[difficulty]) return pickOne(random, empty)
  const values = empty.map((cell) => ticTacToeMinimax(board.with(cell, 2), 1, 0))
  const best = Math.max(...values)
  return pickOne(
    random,
    empty.filter((_, at) => values[at] === best),
  )
}
