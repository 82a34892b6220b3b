import { expect, test } from 'vitest'
import { clampToBank } from './bank.ts'
import { ROULETTE_SPOTS } from './roulette-bets.ts'
import { ANNOUNCED_BETS, ROULETTE_TABLES, spotLimit, wheelNeighbors } from './roulette-tables.ts'
import { findSportsMarket, poolOdds } from './sports.ts'

test.each(ANNOUNCED_BETS)('the chips of $id cover exactly its numbers', ({ numbers, chips }) => {
  expect(new Set(chips.flatMap(({ spot }) => ROULETTE_SPOTS.get(spot)!.numbers))).toEqual(new Set(numbers))
})

test.each([
  ['pleno:17', [10, 25, 50]],
  ['linha:1-2-3-4-5-6', [60, 150, 300]],
  ['duzia:1', [100, 200, 500]],
])('%s takes at most %j', (id, limits) => {
  expect(ROULETTE_TABLES.map((table) => spotLimit(ROULETTE_SPOTS.get(id)!, table.limits))).toEqual(limits)
})

test('neighbours go round the wheel', () => {
  expect([wheelNeighbors(0), wheelNeighbors(26, 1), wheelNeighbors(37)]).toEqual([
    [3, 26, 0, 32, 15],
    [3, 26, 0],
    [],
  ])
})

test.each([
  ['b', 100, 2.35],
  ['c', 0, 1],
  ['constructor', 100, 4.6],
])('on %s a stake of %i pays %d', (option, stake, odds) => {
  expect(poolOdds({ a: 300, b: 100 }, option, stake, 10)).toBeCloseTo(odds)
})

test('what every object has is no market', () => expect(findSportsMarket('constructor')).toBeUndefined())

test('a pet in the bank stays on its floor', () => {
  expect([clampToBank(0, 300), clampToBank(240.5, 200.4)]).toEqual([
    { x: 28, y: 262 },
    { x: 241, y: 200 },
  ])
})
