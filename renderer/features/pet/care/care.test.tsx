import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { click, render } from '../../../../test/dom.tsx'
import { testPet, testResult } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { setScene, useMarketNav } from '../state/scene.ts'
import { patchPet, putPet, useActivePet } from '../state/store.ts'
import { PetCarePanel } from './care-panel.tsx'
import { FeedModal } from './feed-modal.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => void vi.useFakeTimers())

function Care() {
  return <PetCarePanel pet={useActivePet()!} openTab={() => {}} />
}
const texts = (selector: string) =>
  [...document.querySelectorAll(selector)].map(({ textContent }) => textContent)
const states = () => texts('.pet-tile .play-tag')

test.each([
  [{ sleeping: true }, ['Pronto', 'Dormindo', 'Dormindo']],
  [{ expedition: { until: '2999-01-01' } }, ['Passeando', 'Passeando', 'Passeando']],
  [{ home: { ...testPet().home, buildingUntil: '2999-01-01' } }, ['Pronto', 'Construindo', 'Construindo']],
])('the care buttons tell what state %# allows', async (state, shown) => {
  putPet(testPet(state))
  await render(<Care />)
  expect(states()).toEqual(shown)
})

test('a cooldown counts on through a change of the balance', async () => {
  putPet(testPet({ cooldowns: { feed: 95 } }))
  await render(<Care />)
  expect(states()[1]).toBe('Em 2 min')
  await pass(35_000)
  act(() => patchPet({ coins: 7 }))
  expect(states()[1]).toBe('Em 60 s')
  await pass(60_000)
  expect(states()[1]).toBe('Pronto')
})

test('a double click puts the pet to bed, and does not wake it', async () => {
  const asked: string[] = []
  answer({
    'POST /pets/@me/actions': ({ action }) => {
      asked.push(action)
      return testResult({ pet: testPet({ sleeping: action === 'sleep' }) })
    },
  })
  putPet(testPet())
  await render(<Care />)
  for (const detail of [1, 2]) {
    await click(`Energia: ${testPet().energy}%`, 0, detail)
    await pass()
  }
  expect([asked, states()[2]]).toEqual([['sleep'], 'Dormindo'])
})

test('each stroke counts, also while the one before has no answer', async () => {
  const asked = answer({ 'POST /pets/@me/actions': () => new Promise(() => {}) })
  putPet(testPet())
  await render(<Care />)
  for (const detail of [1, 2, 3]) await click(`Felicidade: ${testPet().happiness}%`, 0, detail)
  expect(asked).toHaveLength(3)
})

test('a double click sends the pet for a walk from its room, and does not call it back', async () => {
  const away = { expedition: { until: '2999-01-01' } }
  const asked = answer({ 'POST /pets/@me/expedition': () => testPet(away) })
  putPet(testPet())
  await render(<Care />)
  setScene('market')
  await click('Mandar passear', 0, 1)
  expect(useMarketNav.getState().scene).toBe('room')
  await pass(10_000)
  await click('Chamar de volta', 0, 2)
  expect(asked).toEqual(['POST /pets/@me/expedition'])
})

test('the feed dialog asks for the crisis, and sells one meal at a time', async () => {
  const asked = answer({ 'GET /bank/state': () => ({ crisis: true }) })
  putPet(testPet({ coins: 5 }))
  await render(<FeedModal pet={testPet()} onClose={() => {}} />)
  await pass()
  expect(texts('.item-foot .amount')).toEqual(['3,60', '6', '9,60'])
  expect(texts('[title="Moedas insuficientes"]')).toHaveLength(2)
  await click('Comprar')
  expect(texts('.item-foot button:disabled')).toEqual(['Dando…', 'Comprar', 'Comprar'])
  expect(asked.at(-1)).toBe('POST /pets/@me/actions')
})
