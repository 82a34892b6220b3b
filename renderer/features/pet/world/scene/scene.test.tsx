import { act, memo } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import type { WorldRoom } from '#shared/world/room.ts'
import { click, press, render, toasts } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import { addPetArea, petAreas } from '../../state/later-rooms.ts'
import { useMarketNav } from '../../state/scene.ts'
import { say } from '../../state/speech.ts'
import { onWorldRoom } from '../walking/actions.ts'
import { AreaScene } from './area-scene.tsx'

const drawn = vi.hoisted(() => ({ figures: 0, backdrops: 0 }))
vi.mock('#art/pet/walker-pet.tsx', () => ({
  WalkerPet: memo(() => {
    drawn.figures++
    return null
  }),
}))

function Backdrop() {
  drawn.backdrops++
  return null
}

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

/** Ana's pet and Bruno's in the field; the server takes its word for every walk. */
async function openField(more: Parameters<typeof answer>[0] = {}) {
  let mine = testWalker()
  const room = () =>
    structuredClone(testRoom('campo', mine, testWalker({ userId: '2', name: 'Bruno', x: 60, tx: 60 })))
  const asked = answer({
    'POST /world/enter': room,
    'POST /world/move': ({ x, y, from }): WorldRoom => {
      mine = testWalker({ ...from, tx: x, ty: y, since: wallTime() + AHEAD_MS })
      return room()
    },
    ...more,
  })
  await render(<AreaScene area="campo" variant="panel" pet={testPet()} backdrop={<Backdrop />} />)
  await pass(200)
  return { moves: () => asked.filter((what) => what === 'POST /world/move'), room }
}

const placeOf = (name: string) => {
  const labels = [...document.querySelectorAll<HTMLElement>('.wld-label')]
  return labels.find((label) => label.textContent === name)!.style.translate
}

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-01-01T12:30Z') })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  enter()
  for (const id of ['campo', 'feira'] as const)
    addPetArea(id, async () => ({ Screen: () => null, map: () => FLAT_AREAS[id] }))
  await petAreas.get('campo')!.load()
})

test('away from its room, too, the pet says what it doesn’t want', async () => {
  await openField()
  const said = () => document.querySelector('.wld-label .speech-bubble')?.textContent
  act(() => say('Mas eu nem estou com sono!'))
  expect(said()).toBe('Mas eu nem estou com sono!')
  await pass(4200)
  expect(said()).toBeUndefined()
})

test('a pet that walks straight moves without being drawn again, and neither is anything else', async () => {
  const { moves, room } = await openField()
  await press('d', { code: 'KeyD' })
  await pass(200)
  const start = placeOf('Você')
  Object.assign(drawn, { figures: 0, backdrops: 0 })
  await pass(1000)
  act(() => onWorldRoom(room()))
  await pass(1000)
  expect(placeOf('Você')).not.toBe(start)
  expect(drawn).toEqual({ figures: 0, backdrops: 0 })
  expect(moves()).toEqual(['POST /world/move'])
  act(() => void dispatchEvent(new Event('blur')))
  await pass(100)
  expect(moves()).toHaveLength(2)
})

test('an exit is taken by who comes back to it or asks for it, and a refusal is told once', async () => {
  const go = vi.fn(() => {
    throw new Error('A feira está cheia')
  })
  await openField({ 'POST /world/go': go })
  // It has arrived within the exit's circle.
  await pass(2000)
  expect(go).not.toHaveBeenCalled()
  await click('Voltar à feira')
  await pass(2000)
  expect([go.mock.calls.length, toasts()]).toEqual([1, ['A feira está cheia']])

  go.mockImplementation((): never => testRoom('feira', testWalker({ y: 124 })) as never)
  await press('w', { code: 'KeyW' })
  await pass(500)
  act(() => void dispatchEvent(new Event('blur')))
  expect(go).toHaveBeenCalledOnce()
  await click('Voltar à feira')
  await pass(1000)
  expect([go.mock.calls.length, useMarketNav.getState().scene]).toEqual([2, 'stalls'])
})

test('a name that rose over another one comes down once that has left', async () => {
  await openField()
  const [name] = document.querySelectorAll<HTMLElement>('.wld-label > div')
  name.style.setProperty('--lift', '30px')
  act(() => onWorldRoom(testRoom('campo', testWalker())))
  expect(name.style.getPropertyValue('--lift')).toBe('0px')
})
