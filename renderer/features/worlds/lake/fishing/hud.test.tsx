/*
 * Drives the HUD as a user would, by the titles of its buttons, against the real store and made-up
 * server answers. The tests cover changing rod and bait, the switch for the sounds, purchases
 * whose answer is lost, and loading the tackle again. They share the store's module state, so it
 * is filled anew before each one.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { putPet, usePet } from '#features/pet/index.ts'
import { buttons, click, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testCast, testFishing } from '../../../../../test/fishing.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { lakeAmbience } from '../../sounds/lake-ambience.ts'
import { FishingPanel } from './hud.tsx'
import { type FishingPhase, IDLE } from './phases.ts'
import * as fishing from './store.ts'

// Replaces just the function that starts the sounds; the rest of the module stays real, so the
// switch's setting is truly stored and can be read back below.
vi.mock(import('../../sounds/lake-ambience.ts'), async (original) => ({
  ...(await original()),
  lakeAmbience: vi.fn(),
}))

const starter = { id: 'iniciante', kind: 'casts', left: 12, max: 30 }
const bamboo = { id: 'bambu', kind: 'casts', left: 120, max: 120 }

beforeEach(() => {
  enter()
  fishing.setBait('minhoca')
  fishing.putFishing(
    testFishing({ rods: [starter, bamboo], rod: starter, baits: { minhoca: 10, larva: 3, neon: 0 } }),
  )
})

const show = (phase: FishingPhase) => render(<FishingPanel phase={phase} onCancel={() => {}} />)

test('rod and bait are changed from their menus, the rod only while no line is out', async () => {
  const equip = vi.fn(() => ({ state: testFishing({ rods: [starter, bamboo], rod: bamboo }) }))
  answer({ 'POST /fishing/@me/equip': equip })
  const panel = await show(IDLE)
  await click('Vara de Iniciante: 12 fisgadas')
  expect(buttons('.fishing-menu button')).toEqual([
    'Vara de Iniciante12 fisgadas',
    'Vara de Bambu120 fisgadas',
  ])
  await click('Vara de Bambu120 fisgadas')
  await settle()
  expect(equip).toHaveBeenCalledWith({ rod: 'bambu' }, '/fishing/@me/equip')
  expect([buttons('.fishing-menu button'), buttons('.item-slot')[0]]).toEqual([
    [],
    'Vara de Bambu: 120 fisgadas',
  ])
  panel.remove()

  // With a line out the rod's slot gets no `onToggle`, which disables its button. The bait may
  // still be changed, hence one disabled button and not two.
  const wait = await show({ kind: 'wait', at: 0, from: { x: 0, y: 0 }, cast: testCast() })
  expect(wait.querySelectorAll('.fishing-change:disabled')).toHaveLength(1)
})

test('the only rod left can be taken in hand', async () => {
  // With no rod in hand, the single entry isn't the chosen one, and that is what gives the slot
  // its menu.
  fishing.putFishing(testFishing({ rods: [bamboo], rod: null }))
  await show(IDLE)
  await click('Sem vara')
  expect(buttons('.fishing-menu button')).toEqual(['Vara de Bambu120 fisgadas'])
})

test('the lake’s sounds come back with those of the hour', async () => {
  // Faking `Date` alone fixes the hour but lets real timers run on. The `true` expected at the end
  // is the night flag worked out from that hour.
  vi.useFakeTimers({ now: Date.parse('2026-01-01T15:00Z'), toFake: ['Date'] })
  await show(IDLE)
  await click('Desligar o som do lago')
  expect(localStorage['kiv.fish.ambient']).toBe('off')
  await click('Ligar o som do lago')
  expect(lakeAmbience).toHaveBeenLastCalledWith(true)
})

test('nothing is paid twice, and a lost answer is asked for', async () => {
  putPet(testPet())
  // Can be replaced later, so that the same route first answers and then fails.
  let reply = () => ({ state: testFishing({ baits: { larva: 5 } }), coins: 96 })
  const asked = answer({
    'POST /fishing/@me/buy': () => reply(),
    'GET /fishing/@me': () => testFishing({ baits: { larva: 10 } }),
  })
  // Both are called before either has an answer: the second gives `false` at once and sends
  // nothing, so one request is on record.
  const held = await act(() => Promise.all([fishing.buyBait('larva', 5), fishing.buyBait('larva', 5)]))
  expect(held).toEqual([true, false])
  expect([asked, usePet.getState().pet]).toMatchObject([['POST /fishing/@me/buy'], { coins: 96 }])

  reply = () => {
    throw networkError()
  }
  // A network error doesn't tell whether the purchase went through. The store reports `false` but
  // fetches the state, which here shows that it did: 5 larvae before, 10 now.
  expect(await act(() => fishing.buyBait('larva', 5))).toBe(false)
  await settle()
  expect(fishing.useFishing.getState()).toMatchObject({ busy: false, state: { baits: { larva: 10 } } })
  expect(toasts()).toEqual(['5 iscas na bolsa.', expect.stringContaining('Não foi possível conectar')])
})

test('when the first question for the tackle has failed, the panel asks again', async () => {
  fishing.useFishing.setState({ state: null })
  answer({ 'GET /fishing/@me': () => testFishing({ rods: [starter], rod: starter }) })
  const panel = await show(IDLE)
  await settle()
  expect(panel.textContent).toContain('Pesca nv.')
})
