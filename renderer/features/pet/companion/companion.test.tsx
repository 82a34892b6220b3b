import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { render } from '../../../../test/dom.tsx'
import { testPet, testResult } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { usePetCompanion } from '../state/companion.ts'
import { PET_PHRASES } from '../state/phrases.ts'
import { putPet, usePet } from '../state/store.ts'
import { EnergyDrink } from './energy-drink.tsx'
import { EvolutionScene } from './evolution-scene.tsx'
import { usePetCompanionLoop } from './loop.ts'
import { usePettingGesture } from './petting.ts'

function Companion() {
  usePetCompanionLoop()
  return <div id="pet" {...usePettingGesture()} />
}

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(async () => {
  vi.useFakeTimers()
  putPet(testPet())
  await render(<Companion />)
})

const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString()

test('the pet knocks the microphone over, and storms out for ever longer when it is toggled too often', async () => {
  const toggle = (times: number) => {
    for (let done = 0; done < times; done++) useCall.setState(({ muted }) => ({ muted: !muted }))
  }
  act(() => useCall.setState({ channelId: '1', status: 'connected', muted: false }))
  toggle(1)
  await pass(650)
  expect(usePetCompanion.getState()).toMatchObject({ action: 'none', micDown: true, silly: true })
  await pass(8000)

  for (const awayMs of [6000, 12_000, 24_000, 24_000]) {
    toggle(4)
    await pass(1600 + awayMs - 1)
    expect(usePetCompanion.getState().action).toBe('gone')
    await pass(1601)
    expect(usePetCompanion.getState().action).toBe('none')
  }
  toggle(4)
  useCall.setState({ channelId: null, status: 'idle' })
  await pass(2000)
  expect(usePetCompanion.getState()).toMatchObject({ action: 'none', angry: false, inCall: false })
})

test('a pest is announced, and leaves by itself', async () => {
  putPet(testPet({ pest: { id: '1', seconds: 5, count: 4, killed: 0 } }))
  expect(PET_PHRASES.pest).toContain(usePet.getState().speech?.text)
  await pass(6000)
  expect(usePet.getState().pet?.pest).toBeNull()
})

test('an energy drink is gone after its time, also where nobody looked at the room', async () => {
  const boosted = testPet({ boost: { id: '9', seconds: 30 } })
  putPet(boosted)
  const room = createRoot(document.createElement('div'))
  await act(async () => room.render(<EnergyDrink pet={boosted} />))
  await act(async () => room.unmount())
  await pass(30_000)
  expect(usePet.getState().pet?.boost).toBeUndefined()
})

test('a walk that is due is asked for, and again only after a pause', async () => {
  const away = testPet({ expedition: { until: inSeconds(3) } })
  const asked = answer({ 'GET /pets/@me': () => away })
  putPet(away)
  await pass(17_000)
  expect(asked).toHaveLength(1)
  await pass(2000)
  expect(asked).toHaveLength(2)
})

test('stroking pets it again once the cooldown has run out, without a new record', async () => {
  const asked = answer({ 'POST /pets/@me/actions': () => testResult() })
  // As a fast display tells of it.
  const stroke = () =>
    [1, -1, 1, -1, 1, -1]
      .flatMap((step) => [step, step, step])
      .forEach((movementX) =>
        document
          .querySelector('#pet')!
          .dispatchEvent(Object.assign(new Event('pointermove', { bubbles: true }), { movementX })),
      )
  putPet(testPet({ cooldowns: { pet: 30 } }))
  stroke()
  expect([usePet.getState().mood, asked]).toEqual(['love', []])
  await pass(30_000)
  stroke()
  expect(asked).toHaveLength(1)
})

test('an evolution takes no key from the battle that has begun over it', async () => {
  const scene = <EvolutionScene pet={testPet() as ActivePet} from={1} to={2} />
  await render(scene)
  await render(<Modal label="Batalha" />)
  await pass(5000)
  expect(document.querySelector('.evolution .btn')).not.toBeNull()
  expect(document.activeElement!.closest('[aria-label=Batalha]')).not.toBeNull()
})
