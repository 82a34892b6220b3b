import { act, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import type { OwnedFurniture, PetHome } from '#shared/pet/records.ts'
import type { PlacedItem } from '#shared/pet/room.ts'
import { buttons, click, render, settle, toasts, type } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer } from '../../../../../test/signed-in.ts'
import { putPet, useActivePet } from '../../state/store.ts'
import { goToStorey } from '../storeys.tsx'
import { FireTintPicker } from './handles.tsx'
import { type RoomLayout, restacked, withPiece } from './layout.ts'
import { RoomEditor } from './room-editor.tsx'

const furniture = ['sofa', 'cacto', 'relogio'].map((item, at) => ({ id: `${at + 1}`, item, variant: item }))
const petWith = (home: Partial<PetHome> = {}) => testPet({ furniture, home: { ...testPet().home, ...home } })
const standing = (itemId: string, more: Partial<PlacedItem> = {}): PlacedItem => ({
  ...{ itemId, item: 'sofa', variant: 'sofa', slot: 'assento', x: 100, y: 130, z: 0 },
  ...more,
})
const inRoom = () =>
  [...document.querySelectorAll('[data-item]')].map((piece) => piece.getAttribute('data-item')!).sort()
const clickShelf = (at: number) =>
  act(async () => document.querySelectorAll<HTMLElement>('.room-shelf > button')[at].click())

function Editor() {
  return <RoomEditor pet={useActivePet()!} />
}

/** Each save waits until the test lets it through, or refuses it. */
async function openEditor(home?: Partial<PetHome>, onServer = home) {
  const saves: { placed: PlacedItem[]; end: (isAccepted: boolean | Error) => Promise<void> }[] = []
  const asked = answer({
    'PUT /pets/@me/room/layout': ({ placed }: { placed: PlacedItem[] }) =>
      new Promise((resolve, reject) => {
        const stored = petWith({ placed: placed.map(({ itemId }) => standing(itemId)) })
        const end = (result: boolean | Error) => {
          if (result === true) resolve(stored)
          else reject(result || new ApiError(409, 'CONFLICT', 'Essa peça não está mais no seu inventário'))
          return settle()
        }
        saves.push({ placed, end })
      }),
    'POST /pets/@me/room/floor': () => petWith({ storeys: { at: 1, count: 2, home: 0 } }),
    'GET /pets/@me': () => petWith(onServer),
  })
  putPet(petWith(home))
  await render(<Editor />)
  return { saves, asked }
}

test('quick changes build on each other, and the storey changes only after the last is saved', async () => {
  const { saves, asked } = await openEditor()
  await clickShelf(0)
  await clickShelf(1)
  expect(saves.map(({ placed }) => placed)).toEqual([[{ itemId: '1', x: 120, y: 140, z: 1000 }]])
  await saves[0].end(true)
  expect(inRoom()).toEqual(['1', '2'])

  await clickShelf(2)
  void goToStorey(1)
  await saves[1].end(true)
  expect(saves[2].placed.map(({ itemId }) => itemId)).toEqual(['1', '2', '3'])
  expect(asked).not.toContain('POST /pets/@me/room/floor')
  await saves[2].end(true)
  expect(asked.at(-1)).toBe('POST /pets/@me/room/floor')
  expect(inRoom()).toEqual([])
})

test('new pieces stand side by side', () => {
  let layout: RoomLayout = testPet().home
  for (const item of ['sofa', 'sofa', 'cacto', 'tapete-redondo'])
    layout = withPiece(layout, { id: `${layout.placed.length}`, item, variant: '' } as OwnedFurniture)
  expect(layout.placed.map(({ x }) => x)).toEqual([120, 52, 200, 120])
})

test('a refused save is told, and the room is the stored one again', async () => {
  const { saves } = await openEditor({ placed: [standing('1')] })
  await clickShelf(1)
  await click('Diminuir')
  await saves[0].end(false)
  expect([inRoom(), saves.length, toasts().at(-1)]).toEqual([
    ['1'],
    1,
    'Essa peça não está mais no seu inventário',
  ])
})

test('what could not be sent stays, and goes out again together with what came meanwhile', async () => {
  vi.useFakeTimers()
  const { saves, asked } = await openEditor()
  await clickShelf(0)
  await saves[0].end(networkError())
  await clickShelf(1)
  await saves[1].end(networkError())
  void goToStorey(1)
  await settle()
  await saves[2].end(networkError())
  expect([inRoom(), asked.includes('POST /pets/@me/room/floor')]).toEqual([['1', '2'], false])
  await act(() => vi.advanceTimersByTimeAsync(5000))
  await saves.at(-1)!.end(true)
  expect(saves.at(-1)!.placed.map(({ itemId }) => itemId)).toEqual(['1', '2'])
  expect([inRoom(), toasts().at(-1)]).toEqual([
    ['1', '2'],
    'Ainda não deu para salvar. Vou continuar tentando.',
  ])
})

test('a change is saved on its own storey, though another computer has led the pet away', async () => {
  const storeys = { at: 1, count: 2, home: 0 }
  const { saves, asked } = await openEditor({ storeys }, { storeys: { ...storeys, at: 0 } })
  await clickShelf(0)
  expect(asked).toEqual(['GET /pets/@me', 'POST /pets/@me/room/floor', 'PUT /pets/@me/room/layout'])
  await saves[0].end(true)
})

test('what is still in line when somebody signs out is not asked for whoever comes next', async () => {
  let arrive = () => {}
  const asked = answer({
    'POST /pets/@me/room/floor': () => new Promise((resolve) => (arrive = () => resolve(petWith()))),
  })
  putPet(petWith())
  api.token = 'ana'
  void goToStorey(1)
  void goToStorey(0)
  await settle()
  api.token = 'bruno'
  arrive()
  await settle()
  expect(asked).toEqual(['POST /pets/@me/room/floor'])
})

test('a full room takes no more', async () => {
  const { saves } = await openEditor({ placed: Array.from({ length: 14 }, (_, at) => standing(`9${at}`)) })
  await clickShelf(1)
  expect([saves, toasts().at(-1)]).toEqual([[], 'Cabem até 14 móveis no cômodo. Guarde algum antes.'])
})

test('the size bar of a fire, which also has a colour, goes with its selection', async () => {
  await openEditor({ placed: [standing('1', { item: 'lareira-cristal' })] })
  const press = (selector: string) =>
    act(async () =>
      ['pointerdown', 'pointerup'].forEach((type) =>
        document
          .querySelector(selector)!
          .dispatchEvent(new MouseEvent(type, { clientX: 500, bubbles: true })),
      ),
    )
  await press('[data-item]')
  expect(buttons('.item-scale-value')).toHaveLength(1)
  await press('.room-preview')
  expect(buttons('.item-scale-value')).toHaveLength(0)
})

test('a fire keeps the colour that was the last thing chosen before the click elsewhere', async () => {
  vi.useFakeTimers()
  const tint = vi.fn(() => testPet())
  answer({ 'POST /pets/@me/luxury/tint': tint })
  const fire = standing('1', { item: 'lareira-cristal' })
  function Picker() {
    const [isOpen, setOpen] = useState(true)
    return (
      <>
        {isOpen && <FireTintPicker wrap={document.body} piece={fire} onTry={() => {}} />}
        <button onClick={() => setOpen(false)}>Fora</button>
      </>
    )
  }
  await render(<Picker />)
  for (const color of ['#ff0000', '#00ff00']) await type('input', color)
  await click('Fora')
  await act(() => vi.advanceTimersByTimeAsync(350))
  expect(tint).toHaveBeenCalledExactlyOnceWith({ itemId: '1', color: '#00ff00' }, expect.anything())
})

test('a picture is stacked among what hangs, whatever stands on the floor', () => {
  const placed = [
    standing('1', { z: 1005 }),
    standing('2', { slot: 'parede', z: 2 }),
    standing('3', { slot: 'janela', z: 7 }),
  ]
  const { home } = petWith({ placed })
  expect(restacked(home, '2', 'front').placed[1].z).toBe(8)
  expect(restacked(home, '3', 'back').placed[2].z).toBe(1)
})
