/*
 * Plays the shops through their request paths in a world opened at a fixed moment, so that
 * festival, weekly crop and fair are known. The helpers of openShops read a farm, set it up and
 * post an action. Each test opens and closes a world of its own, and those about the smith and the
 * fair also move the app's clock forward.
 */
import { expect, test } from 'vitest'
import { farmXpForLevel } from '#shared/world/farm/levels.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { TestClient } from '../../../test-client.ts'
import { vault } from '../../../wallet/vault.ts'
import { openWorlds } from '../../test-world.ts'

/** A Saturday of the pumpkin's festival, in the radish's week. */
const FAIR = '2026-01-10T15:00Z'

async function openShops() {
  const worlds = await openWorlds(FAIR)
  const farmOf = async (who: TestClient): Promise<FarmState> => (await who.call('GET', '/farm/@me')).body
  // Sets up a farm directly, without the shops' checks, so a test can start at the level and
  // wealth it needs.
  const wish = (who: TestClient, body: object) => who.call('POST', '/dev/farm', body)
  /** The answer, or why there is none. */
  async function at(who: TestClient, path: string, body?: object) {
    const answer = await who.call('POST', `/farm/@me/${path}`, body)
    // Successes and refusals come back as plain values, so a test can compare either with one
    // expect.
    return answer.status === 200 ? answer.body : answer.body.error.message
  }
  return { ...worlds, farmOf, wish, at }
}

test('a purchase takes level, Espigas and materials, and a refusal nothing', async () => {
  const { caio, farmOf, wish, at, close } = await openShops()
  await wish(caio, { xp: farmXpForLevel(5), espigas: 4000 })
  await wish(caio, { give: { id: 'madeira', n: 99 } })
  // Taken after the wishes and before the refusals, so that one comparison afterwards shows
  // whether any of them left a trace.
  const before = await farmOf(caio)
  // Each row fails at a different check. The medicine costs 99 × 120 = 11,880 against 4000 in
  // hand; the celeiro kit gets past level and Espigas and fails on materials, after the copy has
  // already paid.
  const refused: [path: string, body: object | undefined, text: string][] = [
    ['shop/seeds', { crop: 'tomate', n: 1 }, 'Isso abre no nível 6 de fazendeiro'],
    ['shop/seeds', { crop: 'fruta_lua', n: 1 }, 'Fruta-da-lua só se planta depois de virar a safra'],
    ['shop/care', { item: 'remedio', n: 99 }, 'Faltam Espigas: isso custa 11.880'],
    ['shop/kit', { k: 'horta' }, 'A primeira horta é presente do Sr. Coruja'],
    ['shop/kit', { k: 'celeiro' }, 'Falta na bolsa: 40× Pedra'],
    ['shop/animal', { sp: 'galinha' }, 'Primeiro construa o celeiro: fale com o Marceneiro'],
    ['shop/barn', undefined, 'O celeiro ainda não foi construído'],
    ['shop/forge', { tool: 'enxada' }, 'Falta na bolsa: 10× Pedra'],
    ['shop/forge/claim', undefined, 'Não há ferramenta sua na forja'],
  ]
  // The path stands on both sides so that a failing row names itself.
  for (const [path, body, text] of refused) expect([path, await at(caio, path, body)]).toEqual([path, text])
  expect(await farmOf(caio)).toEqual(before)

  // Five seeds at 12 make 60, and 4000 - 60 = 3940.
  expect(await at(caio, 'shop/seeds', { crop: 'milho', n: 5 })).toMatchObject({ espigas: 3940 })
  const { espigas, chest, bag } = await at(caio, 'shop/chest')
  // The chest upgrade takes 500 more, 3940 - 500 = 3440, and 20 of the 99 madeira, which leaves
  // the 79 below.
  expect([espigas, chest.length]).toEqual([3440, 28])
  expect(bag).toEqual(
    expect.arrayContaining([
      { id: 'madeira', n: 79 },
      { id: 's_milho', n: 5 },
    ]),
  )
  await close()
})

test('season, festival, week and mastery raise a price; nothing is sold or delivered twice', async () => {
  const { ana, farmOf, wish, at, close } = await openShops()
  await wish(ana, { safra: 1 })
  const { bag, orders, espigas, stats } = await farmOf(ana)
  const i = bag.findIndex((slot) => slot?.id === 'rabanete')
  const gem = bag.findIndex((slot) => slot?.id === 'diamante')
  // The two counters divide the goods between them: a material is refused here, and a crop is
  // refused by shop/scrap.
  expect(await at(ana, 'shop/sell', { items: [{ i: gem, n: 1 }] })).toBe('Esse balcão não compra isso')
  expect(await at(ana, 'shop/scrap', { items: [{ i, n: 1 }] })).toBe('Esse balcão não compra isso')
  const twice = [
    { i, n: 1 },
    { i, n: 1 },
  ]
  // This text is none of sell's own. Its loop would take both entries, since the second finds what
  // the first left in the slot.
  expect(await at(ana, 'shop/sell', { items: twice })).toContain('aparece duas vezes')

  const delivered = await at(ana, 'orders/deliver', { i: 0 })
  // 1.2 is the multiplier of one safra; the festival that raises the sale below leaves the order
  // alone.
  expect(delivered.espigas).toBe(espigas + orders[0]!.pay * 1.2)
  expect(await at(ana, 'orders/deliver', { i: 0 })).toBe('Essa encomenda já foi entregue')
  const sold = await at(ana, 'shop/sell', { items: [{ i, n: 4 }] })
  // Four at 3, for one season, two stars, the festival and the week.
  expect(sold.paid).toBe(18.58)
  // Counts pieces, not requests, so one sale of four adds 4.
  expect(sold.state.stats.sold).toBe(stats.sold! + 4)
  // The slot now holds fewer than four, or nothing, and the same request is refused instead of
  // selling what is left.
  expect(await at(ana, 'shop/sell', { items: [{ i, n: 4 }] })).toBe('A bolsa mudou: confira e venda de novo')
  await close()
})

test('the smith keeps a tool until it is done', async () => {
  const { caio, app, farmOf, wish, at, close } = await openShops()
  await wish(caio, { xp: farmXpForLevel(2), espigas: 100 })
  for (const id of ['pedra', 'fibra']) await wish(caio, { give: { id, n: 20 } })
  const { forge, bag, tools, espigas } = await at(caio, 'shop/forge', { tool: 'enxada' })
  // The hoe has left the bag, but its tier stays 0 until it is fetched. The price was 100 - 70 =
  // 30 Espigas.
  expect([forge, bag[0], tools.enxada, espigas]).toEqual([
    { tool: 'enxada', tier: 1, left: 120 },
    null,
    0,
    70,
  ])
  expect(await at(caio, 'shop/forge', { tool: 'foice' })).toBe('Enxada de cobre ainda está com o Seu Bento')
  // Of the 120 seconds one is left, which is still too early; the next advance brings the wait to
  // exactly 0.
  app.clock.advance(119_000)
  expect(await at(caio, 'shop/forge/claim')).toBe('Ainda não está pronta: volte daqui a pouco')
  app.clock.advance(1000)
  await at(caio, 'shop/forge/claim')
  expect(await at(caio, 'shop/forge/claim')).toBe('Não há ferramenta sua na forja')
  // Espigas stay at 70, as fetching costs nothing.
  expect(await farmOf(caio)).toMatchObject({ forge: null, tools: { enxada: 1 }, espigas: 70 })
  await close()
})

test('the cash desk pays what the bank can, and the fair sells two animals a week', async () => {
  const { ana, app, wish, at, close } = await openShops()
  const quote = async () => (await ana.call('GET', '/farm/@me/shop/cash')).body
  expect(await quote()).toEqual({ rate: 0.1, bank: 'healthy' })
  const { paid, coins, state } = await at(ana, 'shop/cash', { espigas: 150 })
  // 150 Espigas at 0.1 make 15 coins, on top of 20,000, and leave 50,000 - 150 = 49,850.
  expect([paid, coins, state.espigas]).toEqual([15, 20_015, 49_850])
  // An empty vault brings the rate to 0, so the same exchange that just worked is refused.
  vault(app).balance = 0
  expect(await quote()).toEqual({ rate: 0, bank: 'depleted' })
  expect(await at(ana, 'shop/cash', { espigas: 150 })).toContain('O banco está sem reservas')

  await wish(ana, { xp: farmXpForLevel(24) })
  const buy = () => at(ana, 'shop/animal', { sp: 'alpaca' })
  await buy()
  expect(await buy()).toMatchObject({ espigas: 49_850 - 2 * 12_800 })
  // After two purchases 24,250 Espigas remain, enough for a third at 12,800, so it is the weekly
  // limit that refuses.
  expect(await buy()).toBe('A feira vende no máximo 2 bichos por semana: volte na próxima')
  // Two days after Saturday is Monday. The fair's days are checked before its weekly limit, hence
  // the other text.
  app.clock.advance(2 * 86_400_000)
  expect(await buy()).toBe('Alpaca só se compra na feira de animais, no fim de semana')
  await close()
})
