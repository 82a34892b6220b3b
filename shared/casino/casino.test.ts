/*
 * Checks the casino's pure calculations against fixed values: multipliers, hand totals, the
 * roulette cloth, the simulated spin and the ids of horse bets. The spin is tested by properties
 * over many seeds and by a few exact pockets.
 */
import { expect, test } from 'vitest'
import { handTotal } from './blackjack.ts'
import { aviatorMultiplier, minesMultiplier } from './games.ts'
import { parseHorseSpot } from './horses.ts'
import { ROULETTE_SPOTS } from './roulette-bets.ts'
import { simulateRouletteSpin } from './roulette-spin.ts'
import { pocketOffset } from './roulette-wheel.ts'

// Multipliers are cut, not rounded: 500 ms give e^0.035, about 1.0356, which pays 1.03. Negative
// time counts as zero.
test.each([
  [-5, 1],
  [0, 1],
  [500, 1.03],
  [10_000, 2.01],
  [60_000, 66.68],
])('after %i ms a flight pays %d', (ms, multiplier) => expect(aviatorMultiplier(ms)).toBe(multiplier))

// Aces drop from 11 to 1 one at a time: "A A 9" goes from 31 to 21 and keeps one soft ace, while
// "A A A 10" needs all three, from 43 to 13.
test.each([
  ['A K', 21, true],
  ['A A 9', 21, true],
  ['A 9 5', 15, false],
  ['K Q 5', 25, false],
  ['A A A 10', 13, false],
])('%s counts %i', (hand, total, soft) => {
  expect(handTotal(hand.split(' ').map((r) => ({ r })))).toEqual({ total, soft })
})

test.each([
  [7, 0, 0.97],
  [3, 1, 1.1],
  [3, 5, 1.95],
  [20, 1, 4.84],
  [20, 5, 51536.1],
])('%i mines, %i cells open: %d', (mines, cells, multiplier) => {
  expect(minesMultiplier(mines, cells)).toBe(multiplier)
})

test('the cloth has every spot, and all pay fairly', () => {
  // That is 145 inside spots and 12 outside ones.
  expect(ROULETTE_SPOTS.size).toBe(157)
  for (const { numbers, pays } of ROULETTE_SPOTS.values()) {
    // With the stake included, a spot returns 36 units shared over its numbers: a dozen gives (2 +
    // 1) * 12.
    expect((pays + 1) * numbers.length).toBe(36)
    expect(numbers.toSorted((a, b) => a - b)).toEqual(numbers)
  }
  expect(ROULETTE_SPOTS.get('quatro:0-1-2-3')).toMatchObject({
    pays: 8,
    inside: true,
    label: 'Quatro primeiros 0-1-2-3',
  })
  expect(ROULETTE_SPOTS.get('duzia:2')).toMatchObject({ label: 'Dúzia 2', inside: false, pays: 2 })
  expect(ROULETTE_SPOTS.get('duzia:2')?.numbers.at(0)).toBe(13)
  expect(ROULETTE_SPOTS.get('coluna:1')?.numbers.slice(-2)).toEqual([31, 34])
  expect(ROULETTE_SPOTS.get('vermelho')?.numbers).toHaveLength(18)
})

test('a spin runs smoothly into its pocket, the same for every viewer', () => {
  const pockets = new Set<number>()
  for (let seed = 1; seed <= 60; seed++) {
    // Even the largest product, 4,274,074,020, fits in 32 bits, so the sixty seeds stay distinct.
    const { frames, count, settleFrame, pocket } = simulateRouletteSpin(seed * 71_234_567)
    pockets.add(pocket)
    expect(settleFrame).toBeGreaterThan(120)
    expect(count).toBe(Math.min(3841, settleFrame + 241))

    // The frames lie in one flat array, four numbers to a frame; this picks out the k-th of each.
    const column = (k: number) => Array.from({ length: count }, (_, i) => frames[4 * i + k]!)
    const [angle, radius, , wheel] = [0, 1, 2, 3].map(column) as [number[], number[], number[], number[]]
    // A jump of the angle would be drawn as a lap within one frame.
    expect(Math.max(...angle.slice(1).map((th, i) => Math.abs(th - angle[i]!)))).toBeLessThan(0.5)
    expect(Math.min(...radius)).toBeGreaterThan(0.5)
    expect(Math.max(...radius)).toBeLessThan(0.98)
    // The cosine ignores whole laps, so the ball only has to lie at its pocket's angle relative to
    // the turning wheel, one of 37 equal steps.
    const onWheel = angle[settleFrame]! - wheel[settleFrame]!
    expect(Math.cos(onWheel - (pocket * 2 * Math.PI) / 37)).toBeCloseTo(1, 4)
  }
  expect(pockets.size).toBeGreaterThan(20)
  // Seeds that are equal modulo 2^32 must give the same spin.
  expect(simulateRouletteSpin(7)).toEqual(simulateRouletteSpin(2 ** 32 + 7))
  // Worked out by a second program: viewers with other versions see the same.
  expect([1, 3, 4_000_000_000].map((seed) => simulateRouletteSpin(seed).pocket)).toEqual([32, 35, 14])
})

test('the numbers turn until the draw lies under the ball', () => {
  expect(pocketOffset(0, 0)).toBe(0)
  expect(pocketOffset(5, 32)).toBe(33)
})

// The refused ids have a lane above 5, a wrong number of lanes, the same horse twice or a trailing
// digit.
test.each([
  ['vencedor:0', { kind: 'vencedor', first: 0, second: null }],
  ['exata:5-0', { kind: 'exata', first: 5, second: 0 }],
  ['place:6', null],
  ['place:1-2', null],
  ['exata:3', null],
  ['exata:3-3', null],
  ['exata:1-23', null],
])('reads the bet on horses "%s"', (id, spot) => expect(parseHorseSpot(id)).toEqual(spot))
