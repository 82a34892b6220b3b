import { expect, test } from 'vitest'
import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import type { BomberPlayer } from '#shared/party/views/bomber.ts'
import { testMatch } from '../../test-match.ts'
import { bomber } from './index.ts'

const { FUSE_MS, INVULN_MS } = BOMBER_RULES

/** A board without bricks, on which "1" has these powers. */
function open(powers: Partial<BomberPlayer> = {}) {
  const game = testMatch(bomber, { people: ['1', '2', '3'] })
  const arena = game.state()
  arena.grid = arena.grid.map((ground) => (ground === '2' ? '0' : ground))
  arena.items.clear()
  Object.assign(arena.players[1], powers)
  game.until(() => arena.phase === 'play')
  return {
    ...game,
    arena,
    seen: () => game.view().bomber!,
    stand: (id: string, x: number, y: number) => game.move(id, 'bomber/me', { x, y }),
    lay: (x: number, y: number) => game.move('1', 'bomber/bomb', { x, y }),
  }
}

test('a chain takes one brick, spares what it hid, burns what lay open, and scores', () => {
  const game = open({ b: 2, f: 4 })
  const { arena } = game
  arena.grid[5] = arena.grid[6] = '2'
  arena.items.set(5, 'kick').set(1, 'fire')
  game.stand('1', 4, 4)
  game.stand('2', 2, 2.4)
  game.lay(3, 0)
  game.advance(1000)
  game.lay(2, 0)
  expect(() => game.lay(8, 8)).toThrow()
  expect(game.seen().items).toEqual([[1, 'fire']])

  game.advance(FUSE_MS - 1000 + 150)
  const { grid, items, bombs, players, pts } = game.seen()
  expect([grid.slice(4, 8), items, bombs]).toEqual(['0020', [[5, 'kick']], []])
  expect([players[2].alive, pts[1]]).toEqual([false, 1])
})

test('a heart holds one blast, but no closing wall', () => {
  const game = open({ heart: 2 })
  game.lay(0, 0)
  game.advance(FUSE_MS + INVULN_MS)
  expect(game.seen().players[1]).toMatchObject({ alive: true, heart: 1 })
  game.until()
  expect(game.match.placing()).toEqual([['2'], ['3'], ['1']])
})

test('a kicked bomb stops before a player, and a thrown one goes round the edge', () => {
  const game = open({ kick: true, glove: true })
  game.lay(1, 0)
  game.move('1', 'bomber/kick', { id: game.seen().bombs[0].id, dx: 1, dy: 0 })
  game.advance(250)
  expect(game.seen().bombs[0]).toMatchObject({ x: 3, slide: { x: 3, dx: 1 } })
  game.advance(1200)
  expect(game.seen().bombs[0]).toMatchObject({ x: 11 })
  expect(game.seen().bombs[0].slide).toBeUndefined()

  game.arena.grid[1] = '2'
  game.stand('1', 10, 0)
  game.move('1', 'bomber/act', { dx: 1, dy: 0 })
  expect(game.seen().bombs[0]).toMatchObject({ x: 2, y: 0, fly: { x: 11, y: 0 } })
})

test('remote bombs wait, and go off oldest first', () => {
  const game = open({ remote: true, b: 2 })
  game.lay(4, 4)
  game.lay(8, 8)
  game.advance(2 * FUSE_MS)
  game.move('1', 'bomber/act', { dx: 0, dy: 1 })
  game.advance(50)
  expect(game.seen().bombs).toMatchObject([{ x: 8, fuse: null }])
})

test.each([1, 2, 3])('seed %i: a guest digs without blowing itself up', (seed) => {
  const game = testMatch(bomber, { people: ['1'], guests: ['7'], seed })
  const bricks = () => game.state().grid.filter((ground) => ground === '2').length
  const atFirst = bricks()
  game.advance(25_000)
  expect(bricks()).toBeLessThan(atFirst - 5)
  expect(game.state().outAt).toEqual({})
})

test('guests get a round without people over with, and ids go on into the next', () => {
  const game = testMatch(bomber, { people: ['1'], guests: ['5', '6', '7', '8', '9'], rounds: 2 })
  expect([game.state().w, game.state().items.size]).toEqual([15, 28])
  game.until(() => game.state().phase === 'play')
  game.move('1', 'bomber/bomb', { x: 0, y: 0 })
  expect(game.until(() => game.state().phase === 'over')).toBeLessThan(10_000)
  expect(game.state().winner).not.toBeNull()
  const { serial } = game.state()
  game.until(() => game.match.round === 2 && game.state().bombs.length)
  expect(Number(game.state().bombs[0].id)).toBeGreaterThan(serial)
})
