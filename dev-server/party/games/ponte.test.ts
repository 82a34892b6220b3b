import { expect, test } from 'vitest'
import { BRIDGE_FINISH_Z, bridgePath } from '#shared/party/levels/bridge.ts'
import { testMatch } from '../test-match.ts'
import { ponte } from './ponte.ts'

test('arrivals score by place, and the others rank by how far they walked, not by how far they fell', () => {
  const game = testMatch(ponte, { people: ['1', '2', '3', '4'] })
  const finish = { x: 0, z: BRIDGE_FINISH_Z }
  game.move('4', 'ponte', finish)
  game.until(() => game.state().phase === 'play')
  game.move('4', 'ponte', { ...finish, fell: true })
  game.move('3', 'ponte', bridgePath(game.state().seed).pts[40])
  for (const id of ['2', '1', '2']) game.move(id, 'ponte', finish)
  expect(game.view().ponte).toMatchObject({ done: ['2', '1'], pts: { 1: 3, 2: 4 }, falls: { 4: 1 } })
  expect(game.until(() => game.state().phase === 'over')).toBe(25_000)
  game.until()
  expect(game.match.placing()).toEqual([['2'], ['1'], ['3'], ['4']])
})

test('a guest who never slips walks across', () => {
  const game = testMatch(ponte, { people: ['1'], guests: ['7'] })
  game.venue.random = () => 0.5
  game.until()
  expect(game.state().done).toEqual(['7'])
  expect(game.poses[7].z).toBeGreaterThan(BRIDGE_FINISH_Z)
})
