import { expect, test } from 'vitest'
import { testMatch } from '../test-match.ts'
import { mira } from './mira.ts'

const EAST = Math.PI / 2

test('a shot takes the nearest robot in its line, and nobody learns a spot before the firing', () => {
  const game = testMatch(mira, { people: ['1', '2', '3', '4', '5'] })
  game.move('1', 'mira', { x: 0, z: 0, yaw: EAST })
  game.move('2', 'mira', { x: 3, z: 0.4, yaw: 0 })
  game.move('3', 'mira', { x: 6, z: 0, yaw: 0 })
  game.move('4', 'mira', { x: 1, z: 0, yaw: 0, fell: true })
  game.move('5', 'mira', { x: -9.5, z: 0, yaw: EAST })
  expect(Object.keys(game.view().mira!).sort()).toEqual(['alive', 'me', 'phase', 'r', 'round'])

  game.until(() => game.state().phase === 'fire')
  const { shots, alive, nextR } = game.view().mira!
  expect(shots!.filter(({ hit }) => hit)).toEqual([{ by: '1', hit: '2' }])
  expect([alive.length, nextR]).toEqual([5, true])
  expect(() => game.move('3', 'mira', { x: 0, z: 0, yaw: 0 })).toThrow()

  game.until(() => game.state().phase === 'aim')
  expect(game.view('2').mira).toEqual({ phase: 'aim', round: 2, r: 7.2, alive: ['1', '3'] })
  game.move('1', 'mira', { x: 0, z: 0, yaw: EAST })
  game.move('3', 'mira', { x: 2, z: 0, yaw: -EAST })
  game.until(() => game.state().phase === 'fire')
  // Who is hit first doesn't shoot back.
  const [{ by, hit }, ...more] = game.view().mira!.shots!
  expect(more).toEqual([])
  game.until()
  expect(game.match.placing()).toEqual([[by], [hit], ['2'], ['4', '5']])
})

test('a round in which nobody ever hits is shared, and the next begins on the whole platform', () => {
  const game = testMatch(mira, { rounds: 2 })
  while (game.match.round === 1) {
    game.move('1', 'mira', { x: 1, z: 0, yaw: 0 })
    game.move('2', 'mira', { x: -1, z: 0, yaw: 0 })
    const { round } = game.state()
    game.until(() => game.state().round > round)
  }
  expect(game.match.wins).toEqual({ 1: 1, 2: 1 })
  expect(game.view().mira).toMatchObject({ round: 21, r: 9 })
})

test.each([1, 2, 3])('seed %i: guests left alone finish within two shoot-outs', (seed) => {
  const game = testMatch(mira, { people: ['1'], guests: ['7', '8', '9'], seed })
  game.move('1', 'mira', { x: 20, z: 0, yaw: 0, fell: true })
  game.until()
  expect(game.state().round).toBeLessThanOrEqual(3)
  expect(game.match.placing().at(-1)).toEqual(['1'])
})
