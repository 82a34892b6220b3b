/*
 * Plays aviator, mines and blackjack through their routes against a freshly opened demo, and
 * checks phases, refusals and balances. The clock is held, so rounds move on when a test calls
 * pass, and chance is pinned by replacing the app's random. Balances are traced from the demo's
 * start: 500 chips for ana, 200 for bruno, none for caio.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { AVIATOR_BETTING_MS } from '#shared/casino/games.ts'
import type { BlackjackTable, MinesGame } from '#shared/casino/records.ts'
import { mulberry32 } from '#shared/random.ts'
import { openDemo, type TestClient } from '../test-client.ts'
import { purseOf } from '../wallet/wallet.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // Without the hold, real time would move the rounds between two requests.
  demo.server.app.clock.hold()
})
afterEach(() => demo.close())

const pass = (ms: number) => demo.server.app.clock.advance(ms)
const chips = (client: TestClient) => purseOf(demo.server.app, client.id)!.chips
/** Every draw of chance from now on. */
const chance = (value: number) => (demo.server.app.random = () => value)

test('a flight pays who leaves it in time, each by their own multiplier and once', async () => {
  const { ana, bruno, caio } = demo
  // It crashes at 1.94x.
  chance(0.5)
  await ana.call('GET', '/bets/state')
  const bet = (client: TestClient, autoCashout: number | null) =>
    client.call('POST', '/bets/aviator', { bet: 10, autoCashout })
  // The stake leaves at once: 500 - 10 = 490.
  expect((await bet(ana, null)).body).toMatchObject({ coins: 490, state: { phase: 'betting' } })
  expect((await bet(ana, null)).body.error.message).toBe('Você já apostou neste voo')
  expect((await bet(caio, null)).body.error.message).toBe('Você não tem fichas suficientes')
  await bet(bruno, 1.94)
  // Still in the betting phase, so there is no flight to leave.
  expect((await ana.call('POST', '/bets/aviator/cashout')).status).toBe(409)

  pass(AVIATOR_BETTING_MS + 5000)
  const cashOut = () => ana.call('POST', '/bets/aviator/cashout')
  const { body } = await cashOut()
  // While the plane flies, the crash point must not reach a client, even one who is already out.
  expect(body.state).not.toHaveProperty('crash')
  // 490 + 14.1: ten chips left the flight at 1.41x.
  expect(body.coins).toBe(504.1)
  // A second cashout answers with the same balance and pays nothing more.
  expect((await cashOut()).body.coins).toBe(504.1)
  expect((await bet(caio, null)).body.error.message).toContain('já decolou')
  pass(5000)
  // An automatic cashout set to exactly the crash point still pays: 190 + 10 × 1.94 = 209.4.
  expect([chips(ana), chips(bruno)]).toEqual([504.1, 209.4])
  expect((await ana.call('GET', '/bets/state')).body.aviator).toMatchObject({ phase: 'crashed', crash: 1.94 })
})

test('mines stay hidden until the end; the last safe cell pays by itself', async () => {
  const { ana } = demo
  const ask = async (path: string, body?: object) =>
    (await ana.call('POST', `/bets/mines${path}`, body)).body as MinesGame
  // Twenty mines in 25 cells leave five safe ones.
  const start = () => ask('', { bet: 10, mines: 20 })
  chance(0.5)
  const { id, board } = await start()
  expect(board).toBeNull()
  expect(await start()).toMatchObject({ error: { message: expect.stringContaining('jogo aberto') } })
  // Cashing out needs at least one revealed cell.
  expect(await ask(`/${id}/cashout`)).toMatchObject({
    error: { message: expect.stringContaining('uma casa') },
  })

  const steps: MinesGame[] = []
  // Goes on after the mine is hit: later reveals must still answer with the lost game, and cost
  // nothing beyond the stake of 10.
  for (let cell = 0; cell < 25; cell++) steps.push(await ask(`/${id}/reveal`, { cell }))
  const end = steps.at(-1)!
  expect(end.status).toBe('lost')
  expect(end.board).toHaveLength(20)
  expect(chips(ana)).toBe(490)

  // By the same chance they lie there again.
  const again = await start()
  let last = again
  // Only the five safe cells are opened. The fifth ends the game without a cashout call, paying 10
  // × 51536.1.
  for (let cell = 0; cell < 25; cell++)
    if (!end.board!.includes(cell)) last = await ask(`/${again.id}/reveal`, { cell })
  expect(last).toMatchObject({ status: 'cashed', multiplier: 51536.1, payout: 515_361 })
})

test('two people share a table, its turns and its end', async () => {
  const { ana, bruno } = demo
  const at = async (client: TestClient, what: string, body?: object) => {
    const answer = await client.call('POST', `/bets/blackjack/neon/${what}`, body)
    // Some answers wrap the table and others are the table itself. A refusal has no table, so its
    // error comes through the second branch.
    return (answer.body.table ?? answer.body) as BlackjackTable & { error?: { message: string } }
  }
  const look = async () => (await ana.call('GET', '/bets/blackjack/neon')).body as BlackjackTable
  expect((await at(ana, 'bet', { amount: 10 })).error?.message).toContain('Sente-se')
  await at(ana, 'sit')
  // Sitting down twice must not take a second seat, as the list of seats below shows.
  await at(ana, 'sit')
  await at(bruno, 'sit')
  expect((await look()).seats.map((seat) => seat?.coins)).toEqual([
    500,
    undefined,
    undefined,
    undefined,
    undefined,
  ])
  // One table per person: the refusal names the one she already sits at.
  expect((await ana.call('POST', '/bets/blackjack/real/sit')).body.error.message).toContain('Mesa Neon')

  // Taken back before the cards, a bet leaves no trace.
  await at(bruno, 'bet', { amount: 5 })
  await at(bruno, 'leave')
  expect(chips(bruno)).toBe(200)
  expect((await look()).phase).toBe('waiting')
  await at(bruno, 'sit')

  // A fixed seed gives the same cards on each run, which the turns checked below depend on.
  demo.server.app.random = mulberry32(11)
  await at(ana, 'bet', { amount: 10 })
  expect((await at(bruno, 'bet', { amount: 10 })).phase).toBe('betting')
  pass(1000)
  const dealt = await look()
  // The dealer's second card is there but sent as null, so clients cannot read it early.
  expect([dealt.phase, dealt.dealerCards.length, dealt.dealerCards[1]]).toEqual(['dealing', 2, null])
  pass(1500)
  expect(await look()).toMatchObject({ phase: 'playing', activeSeat: 0 })
  expect((await at(bruno, 'action', { action: 'hit' })).error?.message).toBe('Agora não é a sua vez')
  expect(await at(ana, 'action', { action: 'stand' })).toMatchObject({ activeSeat: 1 })
  bruno.close()
  // Waits until the server has noticed the closed connection. Going offline alone must not pass
  // the turn on.
  while ((await ana.next('PRESENCE_UPDATE')).status !== 'offline');
  expect((await look()).activeSeat).toBe(1)
  // Who goes away stands, and is paid.
  await at(bruno, 'leave')
  expect((await look()).phase).toBe('dealer')
  pass(5000)
  const end = await look()
  expect(end.phase).toBe('settled')
  const [mine, theirs] = end.seats
  // Both staked 10, from 500 and 200, so whatever the cards paid comes on top of 490 and 190.
  expect([chips(ana), chips(bruno)]).toEqual([490 + mine!.payout!, 190 + theirs!.payout!])
  pass(4000)
  // After the pause the table is cleared: she keeps her seat, and the one who left is gone from
  // his.
  expect((await look()).seats.map((seat) => seat?.status)).toEqual(['idle', ...Array(4).fill(undefined)])

  // Two minutes without a bet cost her the seat.
  pass(120_000)
  expect(await ana.next('BET_KICKED')).toMatchObject({ tableId: 'neon', dealer: 'Duquesa' })
  expect((await ana.call('GET', '/bets/state')).body.seatedAt).toBeNull()
})
