import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { estante } from './estante.ts'

test('a round gives nothing away before the reveal, and pays the quick more', () => {
  const game = testMatch(estante, { people: ['1', '2', '3'] })
  const reach = (phase: string) => game.until(() => game.state().phase === phase)
  reach('show')
  const { items, pieces: early } = game.view().shelf!
  expect(early).toBeUndefined()
  reach('sort')
  const { pieces, start, ...rest } = game.view().shelf!
  expect(Object.keys(rest).sort()).toEqual(['done', 'phase', 'round', 'sortAt', 'totals'])
  const solved = start!.map((_, place) => pieces!.findIndex(({ k }) => k === items![place]?.k))

  expect(() => game.move('1', 'shelf', { a: solved.with(0, solved[1]), done: true })).toThrow('um lugar só')
  game.advance(7500)
  game.move('1', 'shelf', { a: solved, done: true })
  game.move('1', 'shelf', { a: start!, done: false })
  game.move('2', 'shelf', { a: solved, done: false })
  reach('reveal')
  expect(game.view().shelf!.res).toEqual({
    1: { hits: 8, pts: 24 },
    2: { hits: 8, pts: 8 },
    3: { hits: 0, pts: 0 },
  })
  game.until()
  expect(game.match.placing()).toEqual([['1'], ['2'], ['3']])
  expect(game.match.scoreless()).toEqual(['3'])
})

test.each([1, 2, 3, 4])('seed %i: no piece starts at home, and guests finish by themselves', (seed) => {
  const game = testMatch(estante, { people: ['1'], guests: ['7'], rounds: 2, seed })
  for (const [round, fallen] of [
    [1, 3],
    [2, 4],
  ]) {
    game.until(() => game.match.round === round && game.state().phase === 'reveal')
    const { start, res, done } = game.view().shelf!
    expect(start!.slice(8).filter((piece) => piece >= 0)).toHaveLength(fallen)
    expect(res![1].hits).toBe(0)
    expect(res![7].hits).toBeOneOf([3, 4, 5, 6, 7])
    expect(done).toEqual(['7'])
  }
})
