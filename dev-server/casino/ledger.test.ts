/*
 * Tests the ledger directly, below the games: stakes, settlements, refunds and changes, with their
 * effect on purse, moves, feed, presence and vault. The first test plays random moves and watches
 * the total of all money; the others follow single bets with exact sums. Each starts from a new
 * demo, where ana holds 500 chips.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { BetsState } from '#shared/casino/records.ts'
import { mulberry32 } from '#shared/random.ts'
import { presenceOf } from '../people/people.ts'
import { openDemo } from '../test-client.ts'
import { vault } from '../wallet/vault.ts'
import { purseOf } from '../wallet/wallet.ts'
import { announce, bookOf, changeStake, refund, settle, stake } from './ledger.ts'
import { allMoney, moveAtRandom } from './test-moves.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => void (demo = await openDemo()))
afterEach(() => demo.close())

const chips = (userId: string) => purseOf(demo.server.app, userId)!.chips

test('thousands of moves create and lose no cent', () => {
  const { app } = demo.server
  const people = [demo.ana.id, demo.bruno.id, demo.caio.id]
  const before = allMoney(app)
  // Seeded, so a failing move number comes back on the next run.
  app.random = mulberry32(7)
  for (let move = 0; move < 3000; move++) {
    moveAtRandom(app, people[move % people.length])
    // Every fourth move lets up to three seconds pass, so that timed work also runs between moves.
    if (move % 4 === 0) app.clock.advance(app.random() * 3000)
    // Compared after each move rather than at the end, to point at the one that broke the sum.
    expect(allMoney(app), `after move ${move}`).toBe(before)
  }
})

test('a bet is paid once, cut down to cents, and told to who has the casino open', async () => {
  const { server, ana, bruno } = demo
  const { app } = server
  // Fetching the state is what makes him a watcher of the feed.
  await bruno.call('GET', '/bets/state')
  const bet = stake(app, { userId: ana.id, game: 'mines', amount: 10 })
  expect(await bruno.next('BET_FEED')).toMatchObject({ id: bet.id, status: 'playing', bet: 10 })
  // Cut, not rounded: 11.559 would otherwise become 11.56.
  expect(settle(app, bet, 11.559, 1.15)).toBe(11.55)
  // Settling again returns 0 and leaves the purse alone: 500 - 10 + 11.55 = 501.55.
  expect(settle(app, bet, 11.559)).toBe(0)
  expect(await bruno.next('BET_FEED')).toMatchObject({ status: 'won', payout: 11.55, multiplier: 1.15 })
  expect(chips(ana.id)).toBe(501.55)
  expect(bookOf(app, ana.id).moves.slice(-2)).toMatchObject([
    { kind: 'in', amount: -10 },
    { kind: 'out', amount: 11.55 },
  ])
})

test("a day's result is shown until the day is over", () => {
  const { server, ana } = demo
  const { app } = server
  const shown = () => presenceOf(app, ana.id).gambling
  settle(app, stake(app, { userId: ana.id, game: 'mines', amount: 10 }), 0)
  expect(shown()).toMatchObject({ game: 'mines' })
  // A full day reaches past the next midnight whatever the hour the test runs at.
  app.clock.advance(24 * 60 * 60_000)
  expect(shown()).toBeNull()
})

test('a quiet stake can change and go without a trace', () => {
  const { server, ana } = demo
  const { app } = server
  const moves = bookOf(app, ana.id).moves.length
  const bet = stake(app, { userId: ana.id, game: 'roulette', amount: 20, quiet: true })
  changeStake(app, bet, 35, true)
  // The refused raise must leave the stake at 35, so the purse still holds 500 - 35 = 465.
  expect(() => changeStake(app, bet, 900, true)).toThrow('fichas suficientes')
  expect(chips(ana.id)).toBe(465)
  refund(app, bet)
  // Nobody was told of this stake, so its refund leaves the moves as they were.
  expect([chips(ana.id), bookOf(app, ana.id).moves.length]).toEqual([500, moves])

  const kept = stake(app, { userId: ana.id, game: 'roulette', amount: 20, quiet: true })
  // Once announced, the stake is in the book, and a refund has to add a move back instead of
  // erasing it.
  announce(app, kept)
  refund(app, kept)
  expect(bookOf(app, ana.id).moves.slice(moves)).toMatchObject([
    { amount: -20 },
    { kind: 'back', amount: 20 },
  ])
})

test('the bank pays a win that empties its vault', () => {
  const { server, ana } = demo
  vault(server.app).balance = 5
  settle(server.app, stake(server.app, { userId: ana.id, game: 'mines', amount: 1 }), 100)
  // 500 - 1 + 100 = 599: the player gets the full win, and the vault stops at 0 rather than going
  // negative.
  expect([vault(server.app).balance, chips(ana.id)]).toEqual([0, 599])
})

test('the demo has a month behind it and a feed of tonight', async () => {
  const { ana, caio } = demo
  const { body } = await ana.call('GET', '/bets/state')
  const { coins, feed } = body as BetsState
  // The demo plays 61 rounds of hers, 30 of the evening and 6 of tonight, 97 in all, so 60 entries
  // show the feed being cut.
  expect([coins, feed.length, feed[0].name]).toEqual([500, 60, 'Rafa'])
  // Her sale is still unfetched: the chips are gone and the coins wait on the tray.
  expect((await ana.call('GET', '/bets/cashier')).body.pending).toMatchObject([
    { kind: 'sell', amount: 148.5 },
  ])
  expect((await caio.call('GET', '/bets/cashier')).body).toMatchObject({ chips: 0, pending: [] })
})
