/*
 * Checks the history routes against the demo's month and against a small book planted by hand. The
 * first test ties summary, moves and balance together; the second pins the clock to test day
 * borders and filters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { BetMove, BetsSummary } from '#shared/casino/records.ts'
import { openDemo } from '../test-client.ts'
import { bookOf, settle, stake } from './ledger.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => void (demo = await openDemo()))
afterEach(() => demo.close())

const summary = async (query: string) =>
  (await demo.ana.call('GET', `/bets/history?${query}`)).body as BetsSummary
const allMoves = async (query: string) => {
  const moves: BetMove[] = []
  // The offset is the number of moves held so far, so pages join without gap or overlap.
  for (let more = true; more;) {
    const page = await demo.ana.call('GET', `/bets/history/moves?${query}&offset=${moves.length}`)
    moves.push(...page.body.moves)
    more = page.body.more
  }
  return moves
}
const sum = (amounts: number[]) => Math.round(amounts.reduce((all, one) => all + one, 0) * 100) / 100

test('the history adds up to the balance, by game, day and move', async () => {
  const { app } = demo.server
  // Left unsettled: it must show as open and stay out of the 61 rounds and the net.
  stake(app, { userId: demo.ana.id, game: 'mines', amount: 12 })
  const all = await summary('days=0')
  expect(all).toMatchObject({ rounds: 61, net: 148.5, open: 12, bought: 500, sold: 148.5 })
  expect(sum(all.byGame.map(({ net }) => net))).toBe(148.5)
  expect(sum(all.daily.map(({ net }) => net))).toBe(148.5)
  const moves = await allMoves('days=0')
  expect(new Set(moves.map(({ id }) => id)).size).toBe(moves.length)
  // 500 bought + 148.5 net - 148.5 sold - 12 still at stake = 488.
  expect(sum(moves.map(({ amount }) => amount))).toBe(488)
  expect((await demo.ana.call('GET', '/bets/state')).body.coins).toBe(488)
})

test('a day begins at midnight in São Paulo, and filters join', async () => {
  const { app } = demo.server
  const now = Date.parse('2026-03-10T01:00:00-03:00')
  app.clock = { ...app.clock, now: () => now }
  const book = bookOf(app, demo.ana.id)
  // The planted rounds get no moves, so the two lists can be told apart below.
  book.moves.length = 0
  book.played = [
    {
      id: '1',
      userId: '1',
      game: 'mines',
      amount: 5,
      payout: 0,
      at: Date.parse('2026-03-03T23:59:59-03:00'),
    },
    {
      id: '2',
      userId: '1',
      game: 'mines',
      amount: 5,
      payout: 5,
      at: Date.parse('2026-03-04T00:00:00-03:00'),
    },
  ]
  // Settled at the pinned moment, with a gain of 6 - 2 = 4.
  settle(app, stake(app, { userId: demo.ana.id, game: 'roulette', amount: 2 }), 6)
  const week = await summary('days=7')
  // Seven days back from the 10th begin on the 4th, so the round one second before midnight falls
  // out. The round that returned its stake counts as played, not won.
  expect(week).toMatchObject({ rounds: 2, won: 1, best: 4, worst: 0 })
  expect(week.daily.map(({ d }) => d.slice(-2)).join(' ')).toBe('04 05 06 07 08 09 10')
  expect((await summary('days=7&game=mines')).rounds).toBe(1)
  expect(await allMoves('days=7&game=mines')).toEqual([])
  // A payout move holds all 6 returned, not the gain of 4.
  expect(await allMoves('days=7&game=roulette&kind=out')).toMatchObject([{ amount: 6 }])
})
