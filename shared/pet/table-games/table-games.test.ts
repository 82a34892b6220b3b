import { expect, test } from 'vitest'
import { mulberry32 } from '../../random.ts'
import { machineMove, newBoard, playMove } from './boards.ts'
import { type VersusGameId, VERSUS_GAMES } from './games.ts'
import { flipCard, memoryMove, type MemoryState, newMemory, settleCards } from './memory.ts'
import type { BoardState, Move } from './records.ts'

const after = (game: VersusGameId, moves: Move[]) =>
  moves.reduce<BoardState | null>((state, move) => state && playMove(game, state, move), newBoard(game))

test.each<[VersusGameId, Move[], Partial<BoardState> | null]>([
  ['velha', [0, 3, 1, 4, 2], { winner: 1 }],
  ['velha', [0, 1, 2, 4, 3, 5, 7, 6, 8], { winner: 3 }],
  ['velha', [0, 3, 1, 4, 2, 5], null],
  ['velha', [4, 4], null],
  ['velha', [9], null],
  ['velha', ['h00'], null],
  ['quatro', [0, 1, 1, 2, 2, 3, 2, 3, 3, 5, 3], { winner: 1 }],
  // Four cells that follow each other only around the board's edge.
  ['quatro', [0, 5, 1, 6, 5, 3, 6], { winner: 0 }],
  ['quatro', [0, 0, 0, 0, 0, 0, 0], null],
  ['quatro', [7], null],
  [
    'pontinhos',
    ['h00', 'h10', 'v00', 'h01', 'h11', 'v02', 'v01'],
    { turn: 1, board: [1, 1, 0, 0, 0, 0, 0, 0, 0] },
  ],
  ['pontinhos', ['h00', 'h00'], null],
  ['pontinhos', ['h99'], null],
])('%s after %j', (game, moves, state) => {
  expect(after(game, moves)).toEqual(state && expect.objectContaining(state))
})

test.each<[string, VersusGameId, Move[], Move]>([
  ['blocks', 'velha', [0, 4, 1], 2],
  ['wins, also as the first side', 'velha', [0, 3, 1, 4], 2],
  ['blocks', 'quatro', [0, 6, 1, 6, 2], 3],
  ['wins before it blocks', 'quatro', [0, 6, 0, 6, 1, 6, 0], 6],
  ['takes a box', 'pontinhos', ['h00', 'h10', 'v00'], 'v01'],
])('the hard machine %s in %s', (_, game, moves, move) => {
  expect(machineMove(game, after(game, moves)!, 3, () => 0.5)).toBe(move)
})

test.each(VERSUS_GAMES)(
  'in %s the machine plays legal moves to the end, and the hard one beats the easy',
  (game) => {
    const random = mulberry32(7)
    const wins = [0, 0, 0, 0]
    for (let round = 0; round < 6; round++) {
      let state = newBoard(game)
      while (!state.winner)
        state = playMove(game, state, machineMove(game, state, state.turn === 1 ? 1 : 3, random))!
      wins[state.winner]++
    }
    expect(wins[2]).toBeGreaterThan(wins[1])
  },
)

test('the memory machine takes a pair that it recalls, but no more in a row than its difficulty allows', () => {
  const turnOver = (state: MemoryState, cards: number[]) => settleCards(cards.reduce(flipCard, state))
  const deck = [0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5]
  const shown = [
    [0, 1],
    [2, 3],
    [6, 7],
  ].reduce(turnOver, { ...newMemory(1, () => 0), deck })
  expect(memoryMove(shown, 1, () => 0)).toEqual([0, 6])
  const taken = turnOver(shown, [0, 6])
  expect([taken.turn, taken.owners[6]]).toEqual([2, 2])
  expect(memoryMove(taken, 1, () => 0)).toEqual([4, 5])
  expect(memoryMove(taken, 3, () => 0)).toEqual([1, 7])
})
