// The three games for two, behind one set of functions: for the machine's screens and for the server's duels.
import { COLUMNS, connectFourMove, connectFourResult, dropDisc, ROWS } from './connect-four.ts'
import { BOXES, boxesClosedBy, dotsMove, freeEdges } from './dots.ts'
import type { TableGameDifficulty, VersusGameId } from './games.ts'
import { type BoardState, type Move, otherSide, type Owner, whoOwnsMore } from './records.ts'
import { ticTacToeMove, ticTacToeResult } from './tic-tac-toe.ts'

const CELLS = { velha: 9, quatro: ROWS * COLUMNS, pontinhos: BOXES * BOXES }

export const newBoard = (game: VersusGameId): BoardState => ({
  board: Array<Owner>(CELLS[game]).fill(0),
  lines: game === 'pontinhos' ? [] : undefined,
  turn: 1,
  winner: 0,
})

function drawEdge({ board, lines = [], turn }: BoardState, edge: string): BoardState | null {
  if (!freeEdges(lines).includes(edge)) return null
  const closed = boxesClosedBy(lines, edge)
  const owners = board.map((owner, box) => (closed.includes(box) ? turn : owner))
  return {
    board: owners,
    lines: [...lines, edge],
    turn: closed.length ? turn : otherSide(turn),
    winner: owners.includes(0) ? 0 : whoOwnsMore(owners),
  }
}

/** The state after a move of the side whose turn it is; null for a move that the rules don't allow. */
export function playMove(game: VersusGameId, state: BoardState, move: Move): BoardState | null {
  if (state.winner) return null
  if (game === 'pontinhos') return drawEdge(state, String(move))
  if (typeof move !== 'number' || state.board[move] !== 0) return null
  const board = [...state.board]
  const turn = otherSide(state.turn)
  if (game === 'velha') {
    board[move] = state.turn
    return { board, turn, winner: ticTacToeResult(board) }
  }
  if (move >= COLUMNS) return null
  dropDisc(board, move, state.turn)
  return { board, turn, winner: connectFourResult(board) }
}

/** For the side whose turn it is. */
export function machineMove(
  game: VersusGameId,
  { board, lines = [], turn }: BoardState,
  difficulty: TableGameDifficulty,
  random: () => number,
): Move {
  if (game === 'pontinhos') return dotsMove(lines, difficulty, random)
  const asSecond = turn === 2 ? board : board.map((owner) => owner && otherSide(owner))
  return (game === 'velha' ? ticTacToeMove : connectFourMove)(asSecond, difficulty, random)
}
