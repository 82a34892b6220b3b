import { expect, test } from 'vitest'
import { runnerChunk } from '#shared/party/levels/runner.ts'
import { RUNNER_RULES } from '#shared/party/runner-rules.ts'
import { testMatch } from '../../test-match.ts'
import { corre } from './index.ts'

const { SILENT_MS, SOLO_MS } = RUNNER_RULES

function start(options: Parameters<typeof testMatch>[1]) {
  const game = testMatch(corre, options)
  const seen = () => game.view().corre!
  game.until(() => seen().phase === 'play')
  const run = (id: string, x: number, dead = false) => game.move(id, 'corre', { x, y: 0, dead })
  return { ...game, seen, run }
}

test('the silent are out, the last one has a minute, and the furthest wins', () => {
  const game = start({ people: ['1', '2', '3'], rounds: 2 })
  const { seed } = game.seen()
  game.run('1', 90.9)
  game.run('1', 80, true)
  expect(() => game.run('1', 500)).toThrow()
  const took = game.until(() => {
    game.run('2', 70)
    return game.seen().solo
  })
  expect([took, game.seen().dead]).toEqual([SILENT_MS, ['1', '3']])
  expect(game.until(() => game.seen().phase === 'over' || game.run('2', 75))).toBe(SOLO_MS)
  expect(game.seen().got).toEqual({ 1: 90, 2: 75, 3: 0 })

  game.until(() => game.match.round === 2)
  expect(game.seen()).toMatchObject({ pts: { 1: 90, 2: 75 }, dist: { 1: 0 }, dead: [] })
  expect(game.seen().seed).not.toBe(seed)
  expect(game.match.wins).toEqual({ 1: 1, 2: 0, 3: 0 })
})

test('a spot gives its power once, and the wave spares the far and the invincible', () => {
  const game = start({ people: ['1', '2', '3', '4'] })
  const spots = Array.from({ length: 600 }, (_, index) => runnerChunk(game.seen().seed, index).pw).flat()
  const pick = (id: string, power: string) =>
    game.move(id, 'corre/pick', { ...spots.find(({ k }) => k === power)! })
  pick('1', 'wave')
  expect(() => pick('2', 'wave')).toThrow('não está mais')
  expect(() => pick('1', 'inv')).toThrow('já tem')
  pick('2', 'inv')
  for (const [id, x] of Object.entries({ 1: 100, 2: 101, 3: 85, 4: 117 })) game.run(id, x)
  game.move('2', 'corre/use', {})
  game.move('1', 'corre/use', {})
  expect(game.fx).toEqual([
    { k: 'poder', id: '2', p: 'inv' },
    { k: 'onda', by: '1', x: 100, to: ['3'] },
  ])
  expect([game.seen().held, Object.keys(game.seen().slow)]).toEqual([{}, ['3']])
})

test.each([1, 2, 3])('seed %i: guests race a person, and stop soon after the last one', (seed) => {
  const game = start({ people: ['1'], guests: ['7', '8', '9'], seed })
  game.until(() => game.seen().dead.length || game.run('1', 1))
  const reached = game.seen().dist[game.seen().dead[0]]
  expect(reached).toBeGreaterThanOrEqual(119)
  expect(reached).toBeLessThan(560)
  game.run('1', 1, true)
  expect(game.until(() => game.seen().phase === 'over')).toBeLessThan(15_000)
})
