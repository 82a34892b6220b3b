import { afterEach, beforeEach, expect, test } from 'vitest'
import type { StallsState } from '#shared/pet/stalls.ts'
import { openDemo } from '../test-client.ts'
import { vault } from '../wallet/vault.ts'
import { purseOf } from '../wallet/wallet.ts'
import { HOUR, MINUTE, SECOND } from './numbers.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  demo.server.app.clock.hold()
})
afterEach(() => demo.close())

const post = (path: string, body = {}, who = demo.bruno) => who.call('POST', `/pets/@me/stalls/${path}`, body)
const look = async () => (await demo.bruno.call('GET', '/pets/@me/stalls')).body as StallsState
const coins = () => purseOf(demo.server.app, demo.bruno.id)!.coins
const pass = (ms: number) => demo.server.app.clock.advance(ms)

test('a stall opens after a minute, earns into its pot, and rests while that is full or the bank is empty', async () => {
  await post('buy', { stallType: 'doces', slotIndex: 3 })
  expect((await look()).stalls).toMatchObject([{ isUnderConstruction: true, constructionRemainingSec: 60 }])
  expect((await post('minigame/start', { stallType: 'doces' })).status).toBe(409)
  pass(MINUTE + HOUR)
  expect(await look()).toMatchObject({
    nextPrice: 40,
    totalCoinsInPots: 6,
    stalls: [{ slotIndex: 3, stockPct: 75, coinsInPot: 6, estimatedRemainingSec: 3 * 3600 }],
  })
  vault(demo.server.app).balance = 0
  pass(HOUR)
  expect(await look()).toMatchObject({ totalCoinsInPots: 6, bankHealth: { status: 'depleted' } })
  vault(demo.server.app).balance = 1e6
  await look()
  pass(24 * HOUR)
  const [stall] = (await look()).stalls
  expect(stall).toMatchObject({ isPotFull: true, coinsInPot: 20 })
  expect(stall.stockPct).toBeCloseTo(100 / 6)
})

test('collecting pays once, less the tax', async () => {
  await post('buy', { stallType: 'doces', slotIndex: 0 })
  await post('buy', { stallType: 'pesca', slotIndex: 1 })
  pass(MINUTE + HOUR)
  const before = coins()
  expect((await post('doces/collect')).body).toMatchObject({ collected: 5.4, tax: 0.6, taxPct: 10 })
  expect((await post('collect-all')).body).toMatchObject({ collected: 5.4, stalls: { totalCoinsInPots: 0 } })
  expect((await post('collect-all')).body).toMatchObject({ collected: 0 })
  expect(coins() - before).toBeCloseTo(10.8)
  expect((await post('flores/collect')).status).toBe(404)
})

test('no stall is bought twice, on a taken place or without the coins', async () => {
  await post('buy', { stallType: 'doces', slotIndex: 0 })
  const before = coins()
  expect((await post('buy', { stallType: 'doces', slotIndex: 1 })).status).toBe(409)
  expect((await post('buy', { stallType: 'pesca', slotIndex: 0 })).status).toBe(409)
  expect((await post('buy', { stallType: 'pesca', slotIndex: 8 })).status).toBe(400)
  expect(coins()).toBe(before)
})

test('a game restocks once, for whoever began it last, and not before it can be over', async () => {
  await post('buy', { stallType: 'doces', slotIndex: 0 })
  pass(MINUTE + 3 * HOUR)
  const first = (await post('minigame/start', { stallType: 'doces' })).body
  const { sessionId, ...rest } = (await post('minigame/start', { stallType: 'doces' })).body
  expect(rest).toEqual({ gameKind: 'organizar', stallType: 'doces', level: 1 })
  const complete = (id: string, score: number, who = demo.bruno) =>
    post('minigame/complete', { sessionId: id, score }, who)
  expect((await complete(sessionId, 100)).status).toBe(409)
  pass(5 * SECOND)
  expect((await complete(sessionId, 101)).status).toBe(400)
  expect((await complete(first.sessionId, 100)).status).toBe(409)
  expect((await complete(sessionId, 100, demo.ana)).status).toBe(409)
  const { status, body } = await complete(sessionId, 45)
  expect([status, body.stockAdded, Math.round(body.newStockPct)]).toEqual([200, 50, 75])
  expect((await complete(sessionId, 45)).status).toBe(409)
})
