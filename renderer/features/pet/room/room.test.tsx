import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import type { ActivePet } from '#shared/pet/records.ts'
import { buttons, click, render, settle } from '../../../../test/dom.tsx'
import { testPet, testResult } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { usePetCompanion } from '../state/companion.ts'
import { useMailOpen } from '../mail/store.ts'
import { putPet } from '../state/store.ts'
import { photoFileName } from './photo/capture.ts'
import { PetRoomView } from './room-view.tsx'

beforeEach(() => {
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(480)
})

const { home } = testPet()
const pest = { id: '1', seconds: 40, count: 4, killed: 0 }
const find = (selector: string) => document.querySelector<HTMLElement>(selector)

async function show(pet: Partial<ActivePet>): Promise<void> {
  putPet(testPet(pet))
  await render(<PetRoomView variant="panel" />)
}

async function dragRoom(pixels: number): Promise<void> {
  for (const [type, clientX] of [
    ['pointerdown', 0],
    ['pointermove', pixels],
    ['pointerup', pixels],
  ] as const)
    act(() => void find('.room-art')!.dispatchEvent(new MouseEvent(type, { clientX, bubbles: true })))
  await settle()
}

test.each([
  { pixels: 160, locked: false, saved: [0.056] },
  { pixels: 3, locked: false, saved: [] },
  { pixels: 160, locked: true, saved: [] },
])(
  'a drag of $pixels px on a zoomed room (locked: $locked) saves $saved',
  async ({ pixels, locked, saved }) => {
    const pans: number[] = []
    answer({ 'PUT /pets/@me/room/view': (view) => (pans.push(view.x), testPet({ home: { ...home, view } })) })
    await show({ home: { ...home, view: { z: 1, x: 0.5, locked } } })
    await dragRoom(pixels)
    expect(pans).toEqual(saved)
  },
)

test('the keyboard reaches the mailbox, the only way to the letters', async () => {
  await show({ mailUnread: 2 })
  await click('Correio: 2 cartas novas')
  expect(useMailOpen.getState().open).toBe(true)
})

test('the pet sits on its throne, but not while it walks', async () => {
  const throne = {
    itemId: '1',
    item: 'trono-luxo',
    variant: 'ouro',
    slot: 'assento',
    x: 60,
    y: 130,
    z: 0,
    s: 1.2,
  } as const
  await show({ home: { ...home, placed: [throne] } })
  expect(find('.is-seated')!.style).toMatchObject({ left: '25%', width: '158px' })
  act(() => usePetCompanion.setState({ action: 'leave' }))
  expect([find('.is-seated'), find('.pet-throne-front')]).toEqual([null, null])
  act(() => usePetCompanion.setState({ action: 'none' }))
})

test.each([
  { id: '2', isCounted: true, flying: '013013' },
  { id: '3', isCounted: false, flying: '01230123' },
])(
  'a hit (counted: $isCounted) leaves $flying flying in two views of the room',
  async ({ id, isCounted, flying }) => {
    vi.useFakeTimers()
    const counted = testResult({ pet: testPet({ pest: { ...pest, id, killed: 1 } }) })
    answer({
      [`POST /pets/@me/pest/${id}/hit`]: () => (isCounted ? counted : Promise.reject(new Error('Sem rede'))),
      'GET /pets/@me': () => testPet({ pest: { ...pest, id } }),
    })
    await show({ pest: { ...pest, id } })
    await render(<PetRoomView variant="dock" />)
    act(() => find('.pest-2')!.click())
    await act(() => vi.advanceTimersByTimeAsync(1000))
    expect([...document.querySelectorAll('.pest')].map(({ className }) => className.at(-1)).join('')).toBe(
      flying,
    )
  },
)

test('a pet on a walk leaves only its sign', async () => {
  await show({ pest, boost: { id: '1', seconds: 30 }, expedition: { until: '2999-01-01T09:05' } })
  expect([find('.pet-away-sign')!.textContent, buttons()]).toEqual([
    'Fui passear! Volto às 09:05',
    ['Correio'],
  ])
})

test.each([
  ['Mel e Bolota · Cômodo', 'Mel-e-Bolota-Cômodo.png'],
  ['· ../ ·', 'comodo.png'],
])('the photo of "%s" is %s', (caption, name) => expect(photoFileName(caption)).toBe(name))
