/*
 * Plays rounds of roulette and horses through the routes of a demo server whose clock stands still
 * until a test moves it. The tests follow chips, deadlines and phases from the first bet to the
 * payout. The last one needs no table: it draws many races from a fixed seed and compares what the
 * bets return with the odds.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { horseOdds, parseHorseSpot } from '#shared/casino/horses.ts'
import type { HorsesRound, RouletteRound } from '#shared/casino/records.ts'
import { ROULETTE_SPOTS } from '#shared/casino/roulette-bets.ts'
import { mulberry32 } from '#shared/random.ts'
import { openDemo, type TestClient } from '../test-client.ts'
import { vault } from '../wallet/vault.ts'
import { purseOf } from '../wallet/wallet.ts'
import { drawCard, drawOrder } from './horses.ts'
import { ROUNDS } from './numbers.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // From here on time passes only through `pass`, so deadlines can be compared to the second.
  demo.server.app.clock.hold()
})
afterEach(() => demo.close())

const NEON = '/bets/roulette/neon'
const pass = (ms: number) => demo.server.app.clock.advance(ms)
const chips = (client: TestClient) => purseOf(demo.server.app, client.id)!.chips
const round = async (client: TestClient, path = NEON) =>
  (await client.call('GET', path)).body as RouletteRound
/**
 * Sends the whole set of bets, which replaces what the person had on the table.
 */
const put = (client: TestClient, bets: Record<string, number>, path = NEON) =>
  client.call('PUT', `${path}/bets`, {
    bets: Object.entries(bets).map(([spot, amount]) => ({ spot, amount })),
  })
const ready = (client: TestClient, path = NEON) => client.call('POST', `${path}/ready`)
const secondsLeft = async (client: TestClient) => {
  const { deadline, serverNow } = await round(client)
  // Null while no countdown runs.
  return deadline && (deadline - serverNow) / 1000
}

test('two people share a table, and each is paid for the number that all see', async () => {
  const { ana, bruno } = demo
  expect((await ready(ana)).body.error.message).toBe('Ponha uma ficha na mesa primeiro')
  await put(ana, { vermelho: 10, 'pleno:17': 5 })
  // The second set replaces the first, so 'pleno:17' is gone and 45 of the 500 chips lie on the
  // table, not 60.
  expect((await put(ana, { vermelho: 20, preto: 20, 'pleno:0': 5 })).body).toMatchObject({ coins: 455 })
  await ready(ana)
  pass(4000)
  // Ana's ready began a countdown of 10 s, of which 4 have passed.
  expect(await secondsLeft(ana)).toBe(6)
  await put(bruno, { 'duzia:2': 30 })
  // Bruno's new chip starts the countdown afresh, so that the others can answer it.
  expect(await secondsLeft(ana)).toBe(10)
  await ready(bruno)
  // Now both are ready, and the 10 s shrink to 3.
  expect(await secondsLeft(bruno)).toBe(3)
  pass(3000)

  const running = await round(ana)
  const { number } = running.result!
  expect(running).toMatchObject({ phase: 'running', deadline: null, runMs: ROUNDS.spinMs })
  // Neither the purse nor the last numbers may tell before the ball does.
  pass(ROUNDS.spinMs - 100)
  // Just before the end the purses still lack the stakes: 500 − 45 and 200 − 30.
  expect([chips(ana), chips(bruno)]).toEqual([455, 170])
  expect((await round(ana)).history).toEqual(running.history)
  expect((await put(ana, {})).body.error.message).toContain('Apostas fechadas')

  pass(100)
  const worth = (spot: string, amount: number) => {
    const { numbers, pays } = ROULETTE_SPOTS.get(spot)!
    return numbers.includes(number) ? amount * (pays + 1) : 0
  }
  // The number isn't fixed by the test, so the expected payouts are worked out from the one drawn.
  const won = [worth('vermelho', 20) + worth('preto', 20) + worth('pleno:0', 5), worth('duzia:2', 30)]
  const result = await round(bruno)
  expect(result.players.map(({ payout }) => payout)).toEqual(won)
  expect([chips(ana), chips(bruno)]).toEqual([455 + won[0], 170 + won[1]])
  expect(result.history[0]).toBe(number)
  pass(ROUNDS.resultMs)
  expect(await round(ana)).toMatchObject({ phase: 'betting', round: 2, players: [], result: null })
})

// In order: an unknown spot, an amount that rounds to 0 cents, too much on one spot, 401 in all
// where 400 may lie, 300 for somebody who has 200, and two amounts that aren't positive.
test.each([
  [{ 'pleno:37': 5 }, 'Aposta inválida'],
  [{ 'pleno:17': 0.001 }, 'Aposta inválida'],
  [{ 'pleno:17': 30 }, 'O máximo nessa aposta é 25 nesta mesa'],
  [{ vermelho: 200, par: 200, alto: 1 }, 'Máximo de 400 por rodada nesta mesa'],
  [{ vermelho: 200, par: 100 }, 'Você não tem fichas suficientes'],
  [{ vermelho: 0 }, 'maior que zero'],
  [{ vermelho: -5 }, 'maior que zero'],
])('%o is refused and changes nothing', async (bets, message) => {
  const { bruno } = demo
  await put(bruno, { preto: 20 })
  expect(JSON.stringify((await put(bruno, bets)).body.error)).toContain(message)
  // The earlier bet must survive the refusal, with its 20 chips still on the table and 180 in the
  // purse.
  expect((await round(bruno)).players[0].bets).toEqual([{ spot: 'preto', amount: 20 }])
  expect(chips(bruno)).toBe(180)
})

test('the bank takes no bet that it could not pay, but always fewer chips', async () => {
  const { server, ana } = demo
  const royale = '/bets/roulette/royale'
  await put(ana, { 'pleno:0': 40 }, royale)
  // An empty vault brings the cap down to its least, 1000. The 40 chips already there risk 40 × 35
  // = 1400. With 50 it would be 1750, more than before and over the cap. With 30 it is 1050, still
  // over the cap but less than before, so it is taken.
  vault(server.app).balance = 0
  expect((await put(ana, { 'pleno:0': 50 }, royale)).body.error.message).toContain('cofre')
  expect((await put(ana, { 'pleno:0': 30 }, royale)).body.table).toMatchObject({ exposure: 1050, cap: 1000 })
})

test('who leaves in time takes the chips along; later they stay and are paid', async () => {
  const { ana } = demo
  const playingAt = async () => (await ana.call('GET', '/bets/state')).body.roulette.playingAt
  await put(ana, { vermelho: 50 })
  await ready(ana)
  expect(await playingAt()).toBe('neon')
  await ana.call('POST', `${NEON}/leave`)
  expect([chips(ana), await secondsLeft(ana), await playingAt()]).toEqual([500, null, null])

  await put(ana, { vermelho: 50, preto: 50, 'pleno:0': 5 })
  await ready(ana)
  pass(ROUNDS.countdownMs)
  await ana.call('POST', `${NEON}/leave`)
  // Once the ball runs, leaving gives nothing back: 500 − 105 = 395. Only the lobby stops naming
  // the table.
  expect([chips(ana), await playingAt()]).toEqual([395, null])
  pass(ROUNDS.spinMs)
  // Red or black gives back 100, which makes 495; zero gives 5 × 36 = 180, which makes 575.
  expect(chips(ana)).toBeGreaterThan(490)
})

test('the regulars bet where somebody watches, but nobody waits for them', async () => {
  const { ana } = demo
  const path = '/bets/horses/vale'
  await round(ana, path)
  pass(ROUNDS.crewMs + 100)
  const { players, deadline } = await round(ana, path)
  expect(players.map(({ name }) => name).toSorted()).toEqual(['Rafa', 'Téo'])
  expect(deadline).toBeNull()
  await put(ana, { 'vencedor:0': 5 }, path)
  await ready(ana, path)
  // Ana is the only person here, so her being ready doesn't shorten the countdown.
  pass(ROUNDS.countdownMs + ROUNDS.raceMs)
  const race = (await round(ana, path)) as unknown as HorsesRound
  const isFirst = race.result!.order[0] === 0
  // 5 chips are 500 cents. The sum is rounded down just as `settle` does it, or the two could
  // differ by a cent.
  const payout = isFirst ? Math.floor(race.info.runners[0].odds.vencedor * 500 + 1e-6) / 100 : 0
  expect(race.players.find(({ userId }) => userId === ana.id)).toMatchObject({ total: 5, payout })
  expect(chips(ana)).toBe(495 + payout)
})

test('every bet on horses returns 92 % in the long run, and no more', () => {
  const random = mulberry32(3)
  const card = drawCard(random)
  const favourite = card.runners.find(({ win }) => win === 0.3)!
  // 0.92 / 0.3 is 3.066…, cut down to 3.06.
  expect(favourite.odds).toEqual({ vencedor: 3.06, place: 1.65 })

  const races = 60_000
  const orders = Array.from({ length: races }, () => drawOrder(random, card))
  const { lane } = favourite
  // The lane beside the favourite's, with 0 following 5.
  const other = (lane + 1) % 6
  for (const [id, isWon] of [
    [`vencedor:${lane}`, ([first]: number[]) => first === lane],
    [`place:${other}`, ([first, second]: number[]) => first === other || second === other],
    [`exata:${lane}-${other}`, ([first, second]: number[]) => first === lane && second === other],
  ] as const) {
    const returned = (orders.filter(isWon).length / races) * horseOdds(card, parseHorseSpot(id)!)
    // One digit allows 0.05 either way, which covers the luck of the draws and the odds being cut
    // down.
    expect(returned, id).toBeCloseTo(0.92, 1)
  }
})
