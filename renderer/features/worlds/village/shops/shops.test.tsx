/*
 * Renders the shop panel with canned answers from the server and checks rows, buttons, toasts and
 * requests. `beforeEach` signs in and resets what outlives a test: the answers, the `onClose` mock
 * and part of the farm store. A test then sets its own answers, opens a counter with `openShop`
 * and reads the screen through `row`, `buttonsOf`, `text` and `button`. Many tests are about
 * repeated clicks and keys, where one gesture must not pay twice or hit the row that moves up.
 */
import { act, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { MATERIAL_IDS } from '#shared/world/farm/goods/materials.ts'
import { FARM_TOOL_IDS } from '#shared/world/farm/tools.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { ShopId } from '#shared/world/village.ts'
import { click, clickOn, press, render, settle, toasts, type } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { VillageShopPanel } from './village-shop-panel.tsx'

/**
 * The animal shop test needs both days: the alpaca has a button with its price on the Saturday and
 * none on the Monday.
 */
const SATURDAY = Date.parse('2026-01-17T15:00Z')
const MONDAY = Date.parse('2026-01-19T15:00Z')
const onClose = vi.fn()
/**
 * Plenty of each material, so that a missing one does not disable the button under test.
 */
const MATERIALS = MATERIAL_IDS.map((id) => ({ id, n: 99 }))

/** A counter asks for the farm as it opens; these tests bring their own. */
const serve = (answers: Parameters<typeof answer>[0] = {}) =>
  answer({ 'GET /farm/@me': () => ({ err: '' }), ...answers })

beforeEach(() => {
  // A toast would be gone before a slow machine has looked.
  vi.useFakeTimers()
  enter()
  serve()
  onClose.mockClear()
  // The store is a module's state and outlives a test. The last test reads `ui`, so a map left
  // open by another would spoil it.
  useFarm.setState({ vis: null, ui: null })
})

/**
 * The farm goes into the store before the panel renders, as the default answer to its own request
 * brings none.
 */
async function openShop(id: ShopId, state: Partial<FarmState>) {
  farm.put(testFarm(state))
  await render(<VillageShopPanel id={id} onClose={onClose} />)
}
/**
 * Finds the first row whose bold name begins with `name`. The `!` only quiets the types: without
 * such a row this is undefined, which the first test uses to show that a seed is not on sale.
 */
const row = (name: string) =>
  [...document.querySelectorAll('.item-row')].find((one) =>
    one.querySelector('b')?.textContent?.startsWith(name),
  )!
/**
 * Each button as its label and whether it can be pressed.
 */
const buttonsOf = (name: string) =>
  [...row(name).querySelectorAll('button')].map(({ textContent, disabled }) => [textContent, !disabled])
const text = () => document.querySelector('[role=dialog]')?.textContent
/**
 * The whole label has to match; undefined if there is none.
 */
const button = (name: string) =>
  [...document.querySelectorAll('button')].find((one) => one.textContent === name)

test('the seed house counts only what is good enough, and offers what can be paid', async () => {
  vi.setSystemTime(MONDAY)
  // Asks for quality 1, so of the bag below only the 3 tomatoes at q 2 count, and 3 of 5 are too
  // few.
  const order = { i: 4, item: 'tomate', n: 5, q: 1, pay: 100, mult: 1.25, done: false } as const
  const bag = [
    { id: 'tomate', n: 3, q: 2 },
    { id: 'tomate', n: 4 },
    { id: 'diamante', n: 1 },
  ] as FarmState['bag']
  await openShop('sementes', {
    safra: 2,
    espigas: 9,
    level: 8,
    orders: [order],
    bag,
    stats: { freeDay: '2026-01-19' },
  })
  // textContent runs the parts of a row together without spaces. The pay of 100 shows as 140
  // through the farm's `safra` of 2, and 1.25 as +25%.
  expect(row('5 × Tomate').textContent).toBe('5 × Tomate prata ou melhortem 3 · paga 140 (+25%)Entregar')
  expect(buttonsOf('5 × Tomate')).toEqual([['Entregar', false]])
  expect(text()).toContain('Já pegou as sementes de hoje. Amanhã tem mais!')
  // The sum covers both slots of tomatoes but not the diamond, which is a material.
  expect(text()).toContain('Vender tudo por 44 Espigas')
  // With 9 Espigas one seed for 2 can be paid, but five for 10 are one Espiga short.
  expect(buttonsOf('Rabanete')).toEqual([
    ['1 · 2', true],
    ['5 · 10', false],
    ['10 · 20', false],
  ])
  expect(buttonsOf('Aspersor')).toEqual([['1 · 900', false]])
  expect([row('Fruta-da-lua') !== undefined, row('Estrelinha')]).toEqual([true, undefined])
})

test('a purchase marks its row; a refused one says why and changes nothing', async () => {
  await openShop('sementes', {})
  // Replaces the answers after opening, so only the purchase meets the refusal.
  serve({ 'POST /farm/@me/shop/seeds': () => ({ err: 'A bolsa está cheia' }) })
  await click('5 · 10')
  await settle()
  expect([toasts(), document.querySelector('[data-flash]')]).toEqual([['A bolsa está cheia'], null])
  serve({ 'POST /farm/@me/shop/seeds': () => testFarm({ espigas: 10 }) })
  await click('5 · 10')
  await settle()
  // The toast of the refusal may still be there, hence the last one.
  expect(toasts().at(-1)).toBe('+5 Semente de rabanete na bolsa')
  expect(document.querySelector('[data-flash]')).toBe(row('Rabanete'))
})

test('tapping Enter or a double click buys and sells nothing beside', async () => {
  const bag = [
    { id: 'tomate', n: 1 },
    { id: 'ovo', n: 1 },
  ] as FarmState['bag']
  // Leaves 4 of the 14 Espigas, so five seeds for 10 can no longer be paid and the button ends up
  // disabled.
  const buy = vi.fn(() => testFarm({ espigas: 4, bag }))
  // The sold slot becomes null and the egg keeps position 1, though its row moves up on the
  // screen.
  const sell = vi.fn(() => ({ state: testFarm({ bag: [null, bag[1]!] }), paid: 5 }))
  serve({ 'POST /farm/@me/shop/seeds': buy, 'POST /farm/@me/shop/sell': sell })
  await openShop('sementes', { espigas: 14, bag })

  const five = button('5 · 10')!
  five.focus()
  await act(async () => {
    five.click()
    // Browsers let nothing that is disabled have the focus.
    five.blur()
    // Stands in for a browser: a later attempt to give the focus back to this disabled button has
    // no effect.
    five.focus = () => {}
  })
  await settle()
  // One purchase, and no other button has taken the focus, so the next Enter has nothing to press.
  expect([buy.mock.calls.length, document.activeElement!.closest('button')]).toEqual([1, null])

  await clickOn(row('Tomate').querySelector('button')!, 1)
  await settle()
  // The 2 makes this the second click of a double click. The egg's row now stands where the
  // tomato's was, and must not be sold by it.
  await clickOn(row('Ovo').querySelector('button')!, 2)
  expect(sell).toHaveBeenCalledTimes(1)
  // A fresh single click on the same button does sell.
  await clickOn(row('Ovo').querySelector('button')!, 1)
  expect(sell).toHaveBeenCalledTimes(2)
})

test('a double click orders one enlargement, not the next one, too', async () => {
  // Level, Espigas and materials are ample, so that the second click is not stopped merely by a
  // lack of means.
  const rich = { level: 35, espigas: 1e6, chestLv: 0, bag: MATERIALS }
  const reform = vi.fn(() => testFarm({ ...rich, chestLv: 1 }))
  serve({ 'POST /farm/@me/shop/chest': reform })
  await openShop('marceneiro', rich)
  for (const detail of [1, 2]) {
    // Looked up anew for each click, since the first one changes the farm and with it the row.
    const order = row('Reformar os baús').querySelector('button')!
    await clickOn(order, detail)
    await settle()
  }
  expect(reform).toHaveBeenCalledOnce()
})

test('a double click buys seeds twice, but what is dear once', async () => {
  const rich = { level: 35, espigas: 1e6 }
  // One mock answers both routes, so its calls list the purchases of seeds and supplies in order.
  const buy = vi.fn<(body: object) => FarmState>(() => testFarm(rich))
  serve({ 'POST /farm/@me/shop/seeds': buy, 'POST /farm/@me/shop/supply': buy })
  await openShop('sementes', rich)
  for (const name of ['Rabanete', 'Aspersor'])
    for (const detail of [1, 2]) {
      // Here the second click comes after the first purchase has settled, so being busy is not
      // what stops it.
      await clickOn(row(name).querySelector('button')!, detail)
      await settle()
    }
  // The cheap seeds go through on both clicks, the sprinkler only on the first.
  expect(buy.mock.calls.map(([body]) => body)).toEqual([
    { crop: 'rabanete', n: 1 },
    { crop: 'rabanete', n: 1 },
    { item: 'aspersor', n: 1 },
  ])
})

test('a held Enter exchanges once', async () => {
  // 100 Espigas at a rate of 0.35 give the 35 coins.
  const cash = vi.fn(({ espigas }) => ({
    state: testFarm({ espigas: 600.5 - espigas }),
    paid: 35,
    coins: 35,
  }))
  serve({
    'GET /farm/@me/shop/cash': () => ({ rate: 0.35, bank: 'reduced' }),
    'POST /farm/@me/shop/cash': cash,
  })
  await openShop('caixa', { espigas: 600.5 })
  await settle()
  expect(text()).toContain('Hoje: cada 100 Espigas viram 35 moedas (o banco está apertado e paga menos).')
  // Of the ready amounts, 500 fits into 600.5 Espigas and 1.000 does not, so it has no button.
  expect([button('500')?.disabled, button('1.000')]).toEqual([false, undefined])
  // A negative amount counts as none, and the button asks for a choice instead.
  await type('input', '-3')
  expect(button('Escolha quantas Espigas trocar')?.disabled).toBe(true)
  // The point separates thousands, so this is 1500. It is cut to the whole Espigas at hand, 600 of
  // 600.5, and 600 × 0.35 makes 210.
  await type('input', '1.500')
  expect(button('Entregar 600 Espigas e receber 210 moedas')?.disabled).toBe(false)
  await type('input', '100')
  document.querySelector('input')!.focus()
  // Two presses before the answer can arrive, then the repeats of a held key both before and after
  // it. Only the first may exchange.
  await press('Enter')
  await press('Enter')
  await press('Enter', { repeat: true })
  await settle()
  await press('Enter', { repeat: true })
  await settle()
  expect(cash.mock.calls.map(([body]) => body)).toEqual([{ espigas: 100 }])
  expect(toasts()).toEqual(['100 Espigas viraram 35 moedas'])
})

test('without a quote the cash desk is closed', async () => {
  // A failed request counts as no quote, and the panel shows the desk as closed instead of an
  // error.
  serve({ 'GET /farm/@me/shop/cash': () => Promise.reject(new Error('Sem conexão')) })
  await openShop('caixa', { espigas: 600 })
  await settle()
  expect(text()).toContain('O banco está sem reservas: hoje o Seu Tonico não troca nada.')
})

test('the smithy notices by itself that a tool is done', async () => {
  const forge = { tool: 'enxada', tier: 1, left: 60 } as const
  const tools = { enxada: 0, regador: 4, foice: 0, machado: 0, picareta: 0 }
  const rich = { level: 30, espigas: 1e6, tools }
  // The tools have to be in the bag, as the smithy turns away one that is not.
  const bag = [...FARM_TOOL_IDS, 'pedra', 'fibra'].map((id) => ({ id, n: 99 })) as FarmState['bag']
  // The answer reads this at each request, so changing it later changes what the next request
  // brings.
  let left = 60
  serve({ 'GET /farm/@me': () => testFarm({ ...rich, bag, forge: { ...forge, left } }) })
  await openShop('ferreiro', { ...rich, bag, forge })
  expect(buttonsOf('Enxada de cobre')).toEqual([['Pegar', false]])
  // The sickle has to wait while the hoe is in the forge, however rich the farm is.
  expect(buttonsOf('Foice de cobre')).toEqual([['Melhorar', false]])
  // Tier 4 is the last, so the row has no button.
  expect(row('Regador').textContent).toBe('Regador de irídioNo máximo.')
  left = 0
  // Nothing is clicked here. Within 15 seconds of fake time the panel has to ask for the farm by
  // itself.
  await act(() => vi.advanceTimersByTimeAsync(15_000))
  expect(buttonsOf('Enxada de cobre')).toEqual([['Pegar', true]])
})

test('materials are sold by kind, and boots only once', async () => {
  const bag = [
    { id: 'pedra', n: 3 },
    { id: 'tomate', n: 4 },
    { id: 'pedra', n: 4 },
  ] as FarmState['bag']
  // The boots lie in a chest, not in the bag, and still count as owned.
  await openShop('ferreiro', { level: 20, bag, chests: [{ name: '', slots: [{ id: 'botas', n: 1 }] }] })
  // The two slots of stone make one row: 3 + 4 at 0,2 each.
  expect(row('Pedra').textContent).toBe('Pedra7 × 0,2 = 1,4Vender')
  expect(row('Botas').textContent).toContain('Já tem')
  expect(row('Enxada').textContent).toContain('a ferramenta não está na bolsa')
  const scrap = vi.fn(() => ({ state: testFarm(), paid: 1.4 }))
  serve({ 'POST /farm/@me/shop/scrap': scrap })
  await click('Vender todo o material por 1,4 Espigas')
  await settle()
  // One request names both slots of stone by their place in the bag and skips the tomatoes between
  // them.
  expect(scrap.mock.calls[0]).toEqual([
    {
      items: [
        { i: 0, n: 3 },
        { i: 2, n: 4 },
      ],
    },
    expect.anything(),
  ])
  expect(toasts()).toEqual(['+1,4 Espigas'])
})

// Covers a missing barn, a full one and one with room. The reason stands in the button's title,
// which is empty when nothing is in the way.
test.each([
  [SATURDAY, { level: 0, cap: 0 }, 'Construa o celeiro no Marceneiro', '12.800'],
  [SATURDAY, { level: 1, cap: 0 }, 'Celeiro cheio', '12.800'],
  [MONDAY, { level: 1, cap: 4 }, '', undefined],
])('the animal shop at %i with a barn %o', async (now, barn, why, alpaca) => {
  vi.setSystemTime(now)
  // Only level and capacity change; the rest of the barn comes from the test farm.
  await openShop('animais', { level: 24, espigas: 1e6, barn: { ...testFarm().barn, ...barn } })
  expect([
    row('Galinha').querySelector('button')?.title,
    row('Alpaca').querySelector('button')?.textContent,
  ]).toEqual([why, alpaca])
})

test('a bought building gets its place on the map, then the carpenter is back', async () => {
  const rich = { level: 20, espigas: 1e6 }
  const bag = [{ id: 'madeira', n: 99 }] as FarmState['bag']
  // The bought building arrives in `kits`, where it waits until it has a place on the map.
  serve({ 'POST /farm/@me/shop/kit': () => testFarm({ ...rich, bag, kits: ['banco'] }) })
  await openShop('marceneiro', { ...rich, bag })
  expect(row('Horta').textContent).toContain('A primeira é do Sr. Coruja')
  await act(async () => row('Banco').querySelector('button')!.click())
  await settle()
  expect([text()?.startsWith('Mapa da fazenda'), toasts()]).toEqual([
    true,
    ['Banco de praça: escolha o lugar no mapa'],
  ])
  // The first Escape closes only the map and leads back to the carpenter, where the bench is still
  // waiting; the shop itself stays open.
  await press('Escape')
  expect([text()?.includes('Banco de praça esperando um lugar'), onClose.mock.calls.length]).toEqual([
    true,
    0,
  ])
  // Only the second one leaves the shop.
  await press('Escape')
  expect(onClose).toHaveBeenCalledOnce()
})

test('a building that is granted after its buyer has left the counter opens no map', async () => {
  const rich = { level: 20, espigas: 1e6, bag: [{ id: 'madeira' as const, n: 99 }] }
  // Gets its real function when the request is made, so the test decides when the answer comes.
  let grant = () => {}
  serve({
    'POST /farm/@me/shop/kit': () =>
      new Promise((done) => (grant = () => done(testFarm({ ...rich, kits: ['banco'] })))),
  })
  // Takes the panel away on closing, as a bare mock for `onClose` would not.
  function Village() {
    const [isAtCounter, setAtCounter] = useState(true)
    return isAtCounter && <VillageShopPanel id="marceneiro" onClose={() => setAtCounter(false)} />
  }
  farm.put(testFarm(rich))
  await render(<Village />)
  await act(async () => row('Banco').querySelector('button')!.click())
  // Leaves the counter while the purchase is still under way.
  await press('Escape')
  await act(async () => grant())
  await settle()
  // The buyer still learns of the building through the toast, but `ui` stays null, so no map opens
  // over the village.
  expect([toasts(), useFarm.getState().ui]).toEqual([['Banco de praça: escolha o lugar no mapa'], null])
})
