/*
 * Plays the bets through real requests against a test call and a clock that is moved by hand.
 * Balances are read in cents before and after, so each scenario can prove where the stakes went.
 * The payout split is also checked alone, without a server.
 */
import { afterEach, expect, test } from 'vitest'
import { CALL_BET_LIMITS, type CallPool } from '#shared/call-games/call-bets.ts'
import { endCall } from '../calls/voice-states.ts'
import type { TestClient } from '../test-client.ts'
import { purseOf } from '../wallet/wallet.ts'
import { payoutsOf } from './bets.ts'
import { openCall } from './test-call.ts'

let close: (() => Promise<void>) | undefined
afterEach(() => close?.())

/**
 * Opens a call and lets Ana offer a bet with three answers for ten minutes. The balances are noted
 * before that, and centsGained compares against them in the order Ana, Bruno, Caio, whether or not
 * they are in the call.
 */
async function openBet(stake: number, ...where: Parameters<typeof openCall>) {
  const call = await openCall(...where)
  const { app, ana, bruno, caio } = call
  close = call.close
  const coins = () => [ana, bruno, caio].map(({ id }) => Math.round(purseOf(app, id)!.coins * 100))
  const before = coins()
  const asked = { title: 'Quem ganha?', options: ['Eu', 'Você', 'Ninguém'], stake, minutes: 10 }
  const { id } = (await ana.call('POST', '/call-pools', asked)).body
  return {
    ...call,
    move: (who: TestClient, path: string, body?: object) =>
      who.call('POST', `/call-pools/${id}/${path}`, body),
    bet: async (): Promise<CallPool> => (await ana.call('GET', '/call-pools')).body[0],
    centsGained: () => coins().map((cents, at) => cents - before[at]),
  }
}

// In the second row four stakes of 1.01 make 404 cents for three winners: 134 each, and the two
// left over go to the first two. In the third nobody picked 0, so the stakes return.
test.each([
  [[0, 1], 10, [20, 0]],
  [[0, 1, 0, 0], 1.01, [1.35, 0, 1.35, 1.34]],
  [[1, 2], 2.5, [2.5, 2.5]],
])('the picks %j at %d pay %j when the first answer is right', (picks, stake, payouts) => {
  expect(payoutsOf({ entries: picks.map((pick) => ({ userId: '', pick })), stake, winner: 0 })).toEqual(
    payouts,
  )
})

test('a bet takes each stake once, votes when all have joined, and pays the pot once', async () => {
  const { ana, bruno, caio, move, centsGained } = await openBet(10.01, 'Sala', 'ana', 'bruno', 'caio')
  await move(ana, 'join', { pick: 0 })
  expect((await move(ana, 'join', { pick: 1 })).status).toBe(409)
  // Answers are numbered 0 to 2. The refusal comes before the charge, so Bruno can still join
  // afterwards.
  expect((await move(bruno, 'join', { pick: 3 })).status).toBe(404)
  await move(bruno, 'join', { pick: 1 })
  expect((await move(ana, 'cancel')).status).toBe(409)
  // Caio is the last one in the call to join, which closes the entries at once instead of after
  // ten minutes.
  expect((await move(caio, 'join', { pick: 0 })).body.status).toBe('voting')
  expect(centsGained()).toEqual([-1001, -1001, -1001])
  await move(bruno, 'vote', { choice: 1 })
  for (const who of [ana, caio, bruno]) await move(who, 'vote', { choice: 0 })
  expect((await move(bruno, 'vote', { choice: 0 })).status).toBe(409)
  // The pot is 3003 cents for two winners: Ana joined first and gets 1502, Caio 1501, each less
  // the 1001 staked.
  expect(centsGained()).toEqual([501, -1001, 500])
})

test('nobody joins without the coins or from outside the call', async () => {
  // Only Ana and Caio are in the call. A failed charge must leave no entry behind.
  const { bruno, caio, move, bet } = await openBet(600, 'Sala', 'ana', 'caio')
  expect((await move(caio, 'join', { pick: 0 })).body.error.message).toMatch('moedas suficientes')
  expect((await move(bruno, 'join', { pick: 0 })).status).toBe(409)
  expect((await bet()).entries).toEqual([])
})

type Open = Awaited<ReturnType<typeof openBet>>
test.each<[string, (open: Open) => unknown]>([
  ['alone', ({ app }) => app.clock.advance(10 * 60_000)],
  ['cancel', ({ ana, move }) => move(ana, 'cancel')],
  ['same', ({ bruno, move }) => move(bruno, 'join', { pick: 0 })],
  [
    'cancel',
    async ({ ana, bruno, move }) => {
      await move(bruno, 'join', { pick: 1 })
      // Voting -1 asks to undo the bet, and here both bettors agree.
      for (const who of [ana, bruno]) await move(who, 'vote', { choice: -1 })
    },
  ],
  [
    'stuck',
    async ({ app, bruno, move }) => {
      await move(bruno, 'join', { pick: 1 })
      app.clock.advance(CALL_BET_LIMITS.STUCK_MS)
    },
  ],
  [
    'empty',
    ({ app, ana, bruno }) => {
      // The wait starts afresh with the second departure, so it is counted from the moment the
      // call is empty.
      for (const { id } of [ana, bruno]) endCall(app, id)
      app.clock.advance(CALL_BET_LIMITS.EMPTY_MS)
    },
  ],
])('a bet undone as "%s" gives every stake back', async (voidReason, happen) => {
  const open = await openBet(7.5, 'Sala', 'ana', 'bruno')
  await open.move(open.ana, 'join', { pick: 0 })
  await happen(open)
  expect(await open.bet()).toMatchObject({ status: 'done', voidReason })
  // Timers of the bet may still be pending. Going past them shows that none pays the stakes back a
  // second time.
  open.app.clock.advance(2 * CALL_BET_LIMITS.STUCK_MS)
  expect(open.centsGained()).toEqual([0, 0, 0])
})

test('house players spread over the answers, and follow the vote of the person', async () => {
  const { app, ana, move, bet, centsGained } = await openBet(10, 'Varanda', 'ana')
  await move(ana, 'join', { pick: 0 })
  // Gives the house players time to join, which completes the entries and starts the voting.
  app.clock.advance(5000)
  await move(ana, 'vote', { choice: 1 })
  // The house reads the vote when it is done thinking, so it follows this second choice and not
  // the first.
  await move(ana, 'vote', { choice: 0 })
  app.clock.advance(5000)
  expect(await bet()).toMatchObject({ status: 'done', winner: 0 })
  // Ana can gain only if some house player picked another answer, which is what the spreading is
  // for.
  expect(centsGained()[0]).toBeGreaterThan(0)
})
