import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { bomba } from './bomba.ts'

function open(options: Parameters<typeof testMatch>[1]) {
  const game = testMatch(bomba, options)
  const reach = (phase: string) => game.until(() => game.state().phase === phase)
  function runFor(ms: number): void {
    reach('wait')
    const { turn } = game.state()
    game.move(turn, 'bomba', { k: 'go' })
    game.advance(ms)
    game.move(turn, 'bomba', { k: 'stop' })
  }
  return { ...game, reach, runFor }
}

test('the clock adds up over the turns, and blows up who passes the fuse time or never stops', () => {
  const game = open({ people: ['1', '2', '3'] })
  const { order, target } = game.view().bomba!
  game.reach('wait')
  expect(() => game.move(order[1], 'bomba', { k: 'go' })).toThrow('Não é a sua vez')
  game.runFor(target)
  expect(game.view().bomba).toMatchObject({ phase: 'pass', prev: order[0], turn: order[1], acc: target })
  game.runFor(10)
  expect(game.view().bomba).toMatchObject({ phase: 'boom', victim: order[1], last: target + 10 })

  game.reach('prep')
  game.reach('boom')
  expect(game.view().bomba).toMatchObject({ round: 2, victim: order[2], last: null })
  game.until()
  expect(game.match.placing()).toEqual([[order[0]], [order[2]], [order[1]]])
})

test('the turn of a player who is dropped passes on', () => {
  const game = open({ people: ['1', '2', '3'] })
  const [first, second, third] = game.state().order
  game.reach('run')
  game.match.drop(first)
  game.reach('wait')
  expect(game.view().bomba).toMatchObject({ order: [second, third], turn: second })
})

test('guests play it to the end, and lives come back in the next round', () => {
  const game = open({ people: ['1'], guests: ['7', '8'], rounds: 2 })
  game.until(() => game.match.round === 2)
  expect(game.view().bomba).toMatchObject({ round: 3, lives: { 1: 1, 7: 1, 8: 1 }, out: [] })
  game.until()
})
