import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import type { Pet } from '#shared/pet/records.ts'
import { toasts } from '../../../../test/dom.tsx'
import { testPet, testResult } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { isFuture } from './care-state.ts'
import { setServerTime } from './clock.ts'
import { pickPetPhrase } from './phrases.ts'
import { act, petRequest } from './requests.ts'
import { setScene, setShopOpen, useMarketNav } from './scene.ts'
import { expectBalance, loadPet, patchPet, putPet, usePet } from './store.ts'
import { showExpeditionReturn } from './walk-return.ts'

const signOut = () => runSignOutSteps({ token: null, signal: new AbortController().signal })
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms)
const coins = () => usePet.getState().pet?.coins

beforeEach(async () => {
  vi.useFakeTimers()
  await signOut()
  putPet(testPet())
})

test('what was opened in a scene is closed with it, and with the panel', () => {
  setScene('market')
  openModal({ kind: 'pet' })
  for (const leave of [() => setScene('room'), () => useUi.getState().closeModal()]) {
    setShopOpen(true)
    leave()
    expect(useMarketNav.getState().shopOpen).toBe(false)
  }
})

test('a load that a purchase overtook brings no coins back, but shows its find', async () => {
  const waiting: ((pet: Pet) => void)[] = []
  answer({ 'GET /pets/@me': () => new Promise((resolve) => waiting.push(resolve)) })
  void loadPet()
  await pass()
  patchPet({ coins: 40 })
  waiting[0](testPet({ coins: 100, found: 'laco' }))
  await pass()
  expect([coins(), usePet.getState().found]).toEqual([40, 'laco'])
  waiting[1](testPet({ coins: 40, hunger: 5 }))
  await pass()
  expect(usePet.getState().pet?.hunger).toBe(5)
})

test.each([
  ['its own balance', 90, 0],
  ['a later gain', 120, 1],
])('after a held answer and %s the server is asked only if in doubt', async (_, announced, loads) => {
  const asked = answer({
    'POST /pets/@me/room/expand': () => testPet({ coins: 90 }),
    'GET /pets/@me': () => testPet({ coins: announced }),
  })
  void petRequest('post', '/pets/@me/room/expand', {}, () => 1400)
  await pass(1000)
  expect(coins()).toBe(100)
  patchPet({ coins: announced })
  await pass(400)
  expect([coins(), asked.length - 1]).toEqual([announced, loads])
})

test('a sale’s balance that a later change has overtaken gives way to the server’s', async () => {
  answer({ 'GET /pets/@me': () => testPet({ coins: 130 }) })
  const putBalance = expectBalance()
  patchPet({ coins: 130 })
  putBalance({ coins: 150 })
  await pass()
  expect(coins()).toBe(130)
})

test('a lost answer is told, and the screen ends up with what the server did', async () => {
  answer({
    'POST /pets/@me/room/expand': () => Promise.reject(networkError('Sem rede')),
    'GET /pets/@me': () => testPet({ coins: 90 }),
  })
  expect(await petRequest('post', '/pets/@me/room/expand')).toBeNull()
  await pass()
  expect([coins(), toasts().at(-1)]).toEqual([90, 'Sem rede'])
})

test('the next account gets neither a held answer nor a find that was on its way', async () => {
  answer({ 'POST /pets/@me/room/expand': () => testPet() })
  void petRequest('post', '/pets/@me/room/expand', {}, () => 1400)
  showExpeditionReturn({ kind: 'accessory', accessory: 'laco' })
  await pass(1000)
  await signOut()
  await pass(10_000)
  expect(usePet.getState()).toMatchObject({ pet: null, found: null, returned: null })
})

test('what the pet brings home is shown after the game that the user is in', async () => {
  const endGame = showsGame('dialog')
  showExpeditionReturn({ kind: 'accessory', accessory: 'laco' })
  await pass(60_000)
  expect(usePet.getState().found).toBeNull()
  endGame()
  await pass(2000)
  expect(usePet.getState().found).toBe('laco')
})

const on = (at: number) => testPet({ home: { ...testPet().home, storeys: { at, count: 2, home: 0 } } })
test.each([
  ['on the home storey, once', () => on(0), [0, 1]],
  ['where the pet is, if the way home fails', () => Promise.reject(networkError()), [1, 1]],
])('a session begins %s', async (_, goHome, storeys) => {
  answer({ 'GET /pets/@me': () => on(1), 'POST /pets/@me/room/floor': goHome })
  for (const storey of storeys) {
    await loadPet()
    expect(usePet.getState().pet?.home.storeys?.at).toBe(storey)
  }
})

test.each([
  [{ refused: 'cooldown' }, { speech: { text: 'Acabei de acordar!' }, mood: 'idle' }],
  [{ refused: 'Agora não dá' }, { speech: { text: 'Agora não dá' }, mood: 'sad' }],
  [
    { leveledUp: true, xpGained: 5 },
    { speech: { text: 'Subi para o nível 7! Obrigado por cuidar de mim.' }, floats: [{ text: '+5 XP' }] },
  ],
  [
    { leveledUp: true, evolved: true, pet: testPet({ stage: 2 }) },
    { speech: null, evolving: { from: 1, to: 2 } },
  ],
])('the answer %# to an action is shown', async (outcome, shown) => {
  answer({ 'POST /pets/@me/actions': () => testResult(outcome) })
  await act('sleep')
  expect(usePet.getState()).toMatchObject(shown)
})

test('a pet does not repeat itself, and a walk tells its coins as an amount', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  expect(pickPetPhrase('constructor', '')).toBe('Oi, seu amigo aqui!')
  expect(pickPetPhrase('idle', 'Zé', 'Oi, Zé aqui!')).toBe('Que conversa animada hoje.')
  showExpeditionReturn({ kind: 'coins', coins: 3.6 })
  await pass(1700)
  expect(usePet.getState()).toMatchObject({
    speech: { text: 'Achei 3,60 moedas no caminho!' },
    floats: [{ text: '+3,60 moedas' }],
  })
})

test.each([300_000, -3_600_000])('a clock set by %i ms changes nothing that the server times', (by) => {
  const now = Date.now()
  setServerTime(now)
  // From a world that kept the page busy.
  setServerTime(now - 3000)
  vi.setSystemTime(now + by)
  const inMs = (ms: number) => isFuture(new Date(now + ms).toISOString())
  expect([inMs(2000), inMs(-2000)]).toEqual([true, false])
})
