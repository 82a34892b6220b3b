/*
 * Checks the odds of the flights and the worth of blackjack hands on the bare functions, without a
 * server.
 */
import { expect, test } from 'vitest'
import { mulberry32 } from '#shared/random.ts'
import { drawCrash } from './aviator.ts'
import { worthOf } from './blackjack-round.ts'

test('flights return 97 % of the stakes, whatever one aims for', () => {
  const random = mulberry32(5)
  const flights = Array.from({ length: 100_000 }, () => drawCrash(random))
  expect([drawCrash(() => 0), drawCrash(() => 0.999_999)]).toEqual([1, 100])
  // For an aim of 2, about 48.5 % of the flights must get that far: 2 × 0.485 = 0.97. The
  // precision of 1.5 allows about 0.016 either way.
  for (const aim of [1.01, 2, 10])
    expect((aim * flights.filter((crash) => crash >= aim).length) / flights.length).toBeCloseTo(0.97, 1.5)
})

/**
 * Takes ranks only, as in 'A K', and gives each card the same suit.
 */
const cards = (text: string) => text.split(' ').map((r) => ({ r, s: 'S' as const }))
test.each([
  ['blackjack', 'A K', '10 9', 2.5],
  ['blackjack', 'A K', 'A Q', 1],
  ['stood', '7 7 7', 'A Q', 0],
  ['stood', 'A K', '7 7 7', 1],
  ['stood', '10 8', '10 7', 2],
  ['stood', '10 2', '10 6 9', 2],
  ['bust', '10 6 9', '10 6 9', 0],
] as const)('a hand that %s with %s against %s returns %d times its stake', (status, mine, theirs, worth) => {
  expect(worthOf({ status, cards: cards(mine) }, cards(theirs))).toBe(worth)
})
