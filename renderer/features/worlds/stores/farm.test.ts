import { beforeEach, expect, test } from 'vitest'
import { ApiError, networkError } from '#core/net/errors.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { useUi } from '#core/ui/store.ts'
import { testFarm } from '../../../../test/farm.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import '../register.ts'
import * as farm from './farm-actions.ts'
import { useFarm } from './farm.ts'

beforeEach(async () => {
  enter()
  await runSignOutSteps({ token: null, signal: new AbortController().signal, revoked: false })
})

const held = () => useFarm.getState()
/** What a farm is told by. */
const shown = () => held().s?.espigas

/** Answers to each path in the order in which the test gives them. */
function answerByHand() {
  const waiting = new Map<string, (reply: unknown) => void>()
  const wait = (_: unknown, path: string) => new Promise((resolve) => waiting.set(path, resolve))
  const paths = ['refill', 'shop/free', 'shop/sell', 'harvest'].map((path) => `POST /farm/@me/${path}`)
  const all = ['GET /farm/@me', 'GET /farm/visit/state', 'POST /farm/visit/harvest', ...paths]
  answer(Object.fromEntries(all.map((path) => [path, wait])))
  return async (path: string, reply: unknown) => {
    await expect.poll(() => waiting.has(path)).toBe(true)
    waiting.get(path)!(reply)
    waiting.delete(path)
    await new Promise((resolve) => setTimeout(resolve))
  }
}

test('a new state keeps what it repeats, so that nothing is built again', () => {
  const builds = [{ k: 'horta', x: 51, y: 19, r: 0 } as const]
  const state = { cleared: [3, 7], builds, tilled: [5] }
  farm.put(testFarm(state))
  const before = held()
  farm.put(structuredClone(testFarm({ ...state, cleared: [7, 3], espigas: 9 })))
  const { c, l, cv, s } = held()
  expect([c, l, cv, s!.tilled]).toEqual([before.c, before.l, before.cv, before.s!.tilled])
  expect([
    c === before.c,
    l === before.l,
    cv === before.cv,
    s!.tilled === before.s!.tilled,
    s!.espigas,
  ]).toEqual([true, true, true, true, 9])
  farm.put(testFarm({ ...state, builds: [{ ...builds[0], r: 1 }] }))
  expect([held().c === c, held().l === l, held().l.builds[0].r]).toEqual([true, false, 1])
})

test('an answer never shows an older farm than the one on screen', async () => {
  const reply = answerByHand()
  farm.put(testFarm({ espigas: 1 }))
  const loaded = farm.load()
  const sold = farm.sell([{ i: 6, n: 1 }])
  await reply('/farm/@me/shop/sell', { state: testFarm({ espigas: 2 }), paid: 1 })
  await reply('/farm/@me', testFarm({ espigas: 1 }))
  await Promise.all([loaded, sold])
  expect(shown()).toBe(2)

  const first = farm.refill()
  const second = farm.free()
  await reply('/farm/@me/shop/free', testFarm({ espigas: 4 }))
  await reply('/farm/@me/refill', testFarm({ espigas: 3 }))
  expect([await first, await second, shown()]).toEqual([true, true, 4])
  // Nobody knows which of the two was done last.
  await reply('/farm/@me', testFarm({ espigas: 5 }))
  expect(shown()).toBe(5)

  // Nor when only the requests have passed each other.
  const [third, fourth] = [farm.refill(), farm.free()]
  await reply('/farm/@me/refill', testFarm({ espigas: 7 }))
  await reply('/farm/@me/shop/free', testFarm({ espigas: 6 }))
  await reply('/farm/@me', testFarm({ espigas: 7 }))
  expect([await third, await fourth, shown()]).toEqual([true, true, 7])
})

test("a visit's farm and the user's own are never taken for each other", async () => {
  const reply = answerByHand()
  farm.put(testFarm({ espigas: 1 }))
  const mine = farm.plot('harvest', 5, true)
  const visit = farm.startVisit('2', 'Bruno', testFarm({ espigas: 500 }))
  await reply('/farm/@me/harvest', { state: testFarm({ espigas: 2 }) })
  await mine
  // It was asked before the harvest.
  await reply('/farm/@me', testFarm({ espigas: 1 }))
  await visit
  expect([shown(), held().gs?.espigas]).toEqual([500, 2])

  const theirs = farm.plot('harvest', 5, true)
  const loaded = farm.load()
  const ended = farm.endVisit()
  expect([shown(), held().vis, held().gs]).toEqual([2, null, null])
  await reply('/farm/visit/harvest', { state: testFarm({ espigas: 501 }) })
  await reply('/farm/visit/state', testFarm({ espigas: 502 }))
  await theirs
  expect(shown()).toBe(2)
  await reply('/farm/@me', testFarm({ espigas: 3 }))
  await Promise.all([loaded, ended])
  expect(shown()).toBe(3)
})

test("a guest's work on the own farm shows without a request", async () => {
  farm.put(testFarm({ espigas: 1 }))
  await dispatchGatewayEvent('PET_FX', testFarm({ espigas: 2 }))
  expect(shown()).toBe(2)
})

test.each([
  ['409', () => Promise.reject(new ApiError(409, '', 'A visita já terminou'))],
  ['404', () => Promise.reject(new ApiError(404, '', 'A visita já terminou'))],
  ['an answer', () => ({ err: 'A visita já terminou' })],
])('a visit that ended unheard, told by %s, gives way to the own farm', async (_, refuse) => {
  farm.put(testFarm({ espigas: 1 }))
  answer({
    'GET /farm/@me': () => testFarm({ espigas: 1 }),
    'GET /farm/visit/state': refuse,
  })
  await farm.startVisit('2', 'Bruno', testFarm({ espigas: 500 }))
  await farm.load()
  expect([shown(), held().vis, useUi.getState().toasts.at(-1)?.text]).toEqual([
    1,
    null,
    'A visita já terminou',
  ])
})

test('a gift whose answer was lost leaves the bag of its guest', async () => {
  const gift = { id: 'milho', n: 3 } as const
  const bag = [gift] as (typeof gift | null)[]
  answer({
    'GET /farm/@me': () => testFarm({ bag: [...bag] }),
    'GET /farm/visit/state': () => testFarm(),
    'POST /farm/visit/donate': () => {
      bag[0] = null
      throw networkError()
    },
  })
  await farm.startVisit('2', 'Bruno', testFarm())
  expect(held().gs?.bag).toEqual([gift])
  await farm.donate(0)
  expect(held().gs?.bag).toEqual([null])
})

test('a refusal is told, whichever way it comes, and shows what has changed elsewhere', async () => {
  farm.put(testFarm())
  const refuse = () => ({ err: 'A bolsa está cheia' })
  const fail = () => {
    throw new Error('Chegue mais perto')
  }
  answer({
    'POST /farm/@me/refill': refuse,
    'POST /farm/@me/shop/free': fail,
    'POST /farm/@me/hit': refuse,
    'GET /farm/@me': () => testFarm({ espigas: 7 }),
  })
  expect([await farm.refill(), await farm.free(), await farm.h(1, 'foice')]).toEqual([false, false, refuse()])
  const toasts = useUi.getState().toasts.map(({ text }) => text)
  expect(toasts).toEqual(['A bolsa está cheia', 'Chegue mais perto'])
  await expect.poll(shown).toBe(7)
})

test('the next account finds no farm', async () => {
  farm.put(testFarm())
  farm.open('bag')
  await runSignOutSteps({ token: null, signal: new AbortController().signal, revoked: false })
  expect([held().s, held().ui, held().l.cleared.size]).toEqual([null, null, 0])
})
