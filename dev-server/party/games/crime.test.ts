import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { crime } from './crime.ts'

/** The seed makes "1" the villain, and the light is out. */
function inTheDark() {
  const game = testMatch(crime, { people: ['1', '2', '3'], seed: 7 })
  const reach = (phase: string) => game.until(() => game.state().phase === phase)
  reach('hide')
  const board = game.view('1').crime!.board!
  const where = (isEmpty: boolean) => board.flatMap((piece, place) => (piece < 0 === isEmpty ? [place] : []))
  return { game, reach, filled: where(false), empty: where(true) }
}

test('only the villain sees and swaps in the dark, each place once, and the game makes up for the rest', () => {
  const { game, reach, filled, empty } = inTheDark()
  const swap = (id: string, a: number, b: number) => () => game.move(id, 'crime/swap', { a, b })
  swap('1', filled[0], empty[0])()
  expect(swap('1', filled[1], empty[0])).toThrow('já foi trocada')
  expect(swap('1', empty[1], empty[2])).toThrow('vazios')
  expect(swap('2', filled[1], filled[2])).toThrow('Agora não dá')
  expect(game.view('2').crime).not.toHaveProperty('board')
  reach('guess')
  expect(game.view('2').crime!.swaps).toEqual([])
  expect(new Set(game.view('1').crime!.swaps!.flat()).size).toBe(6)
})

test.each([
  {
    moves: [
      [0, 1],
      [2, 3],
      [4, 5],
    ],
    points: 6,
    ok: 6,
    winner: '2',
  },
  {
    moves: [
      [0, 1],
      [2, 4],
    ],
    points: 4,
    ok: 2,
    winner: '2',
  },
  {
    moves: [
      [0, 1],
      [2, 9],
    ],
    points: 3,
    ok: 2,
    winner: '1',
  },
  {
    moves: [
      [0, 1],
      [0, 1],
    ],
    points: 1,
    ok: 0,
    winner: '1',
  },
])('moves $moves give $points points, and $winner wins', ({ moves, points, ok, winner }) => {
  const { game, reach, filled } = inTheDark()
  for (const at of [0, 2, 4]) game.move('1', 'crime/swap', { a: filled[at], b: filled[at + 1] })
  expect(reach('guess')).toBeLessThan(2000)
  for (const [a, b] of moves)
    expect(game.move('2', 'crime/move', { a: filled[a], b: filled[b] })).toEqual({ ok: true })
  reach('reveal')
  expect(game.view('2').crime).toMatchObject({ res: { 2: points, 3: 0 }, oks: { 2: ok } })
  game.until()
  expect(game.match.placing()[0]).toEqual([winner])
})

test('any of the people may be the first villain', () => {
  const firstWith = (seed: number) => testMatch(crime, { seed }).state().villain
  expect([1, 7].map(firstWith)).toEqual(['2', '1'])
})

test('a guest is the first villain, and a villain who leaves holds nobody up', () => {
  const game = testMatch(crime, { people: ['1'], guests: ['7', '8'], rounds: 2 })
  expect(game.state().villain).toBe('8')
  game.until(() => game.match.round === 2 && game.state().phase === 'hide')
  expect(game.state().villain).toBe('1')
  game.match.drop('1')
  game.until(() => game.state().phase === 'reveal')
  expect(game.view('7').crime!.moves).toEqual({ 7: 3, 8: 3 })
  game.until()
})
