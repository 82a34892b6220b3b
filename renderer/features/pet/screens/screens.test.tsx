import { act, useEffect } from 'react'
import { expect, test, vi } from 'vitest'
import { registerDialog } from '#core/ui/dialogs/dialogs.ts'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { fillPlace } from '#core/ui/places.tsx'
import { showsGame } from '#core/ui/play/playing.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { buttons, click, render, settle } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { addPetArea } from '../state/later-rooms.ts'
import { setScene } from '../state/scene.ts'
import { putPet, usePet } from '../state/store.ts'
import { PetOverlayRoot } from './overlay-root.tsx'
import { PetModal } from './pet-modal.tsx'

const Broken = (): never => {
  throw new Error('quebrado')
}
const layout = () => /is-(\w+)/.exec(document.querySelector('.pet-panel')!.className)![1]
const hasTab = (label: string) => document.querySelector(`[role=tab][title=${label}]`) !== null

test('the panel makes room for what later rooms bring, stands once, and closes for an egg', async () => {
  vi.useFakeTimers()
  registerDialog('pet', PetModal)
  putPet(testPet())
  openModal({ kind: 'pet', tab: 'bets' })
  setScene('fazenda')
  await render(<ModalHost />)
  expect([layout(), hasTab('Apostar')]).toEqual(['both', false])

  addPetArea('vila', async () => ({ Screen: () => null, map: () => AREA_MAPS.vila }))
  act(() => setScene('vila'))
  expect(layout()).toBe('rail')
  await click('Abrir o painel')
  expect(layout()).toBe('both')
  act(() => setScene('room'))
  act(() => setScene('vila'))
  expect(layout()).toBe('rail')

  act(() => {
    fillPlace('petBets', () => null)
    openModal({ kind: 'pet', tab: 'bets' })
  })
  expect([layout(), useUi.getState().modals.length]).toEqual(['wide', 1])
  // A visit has taken the pet to a farm.
  act(() => void openModal({ kind: 'pet' }))
  expect([layout(), useUi.getState().modals.length]).toEqual(['rail', 1])
  act(() => putPet(testPet({ phase: 'egg' })))
  expect(useUi.getState().modals).toEqual([])
})

test('a panel that opens while it is open shows its tab and leaves the world beside it alone', async () => {
  const leave = vi.fn()
  const Screen = () => {
    useEffect(() => leave, [])
    return null
  }
  addPetArea('lago', async () => ({ Screen, map: () => AREA_MAPS.lago }))
  registerDialog('pet', PetModal)
  putPet(testPet())
  answer({ 'POST /pets/@me/games': (choice) => ({ id: '1', ...choice }) })
  setScene('room')
  openModal({ kind: 'pet', tab: 'games' })
  await render(<ModalHost />)
  await settle()
  await act(async () => document.querySelector<HTMLElement>('.pet-tile')!.click())
  // The world folds the board away: nobody plays it now.
  await act(async () => setScene('lago'))
  expect(layout()).toBe('rail')
  // Somebody who fishes keeps the whole lake.
  const endFishing = showsGame('dialog')
  await act(async () => openModal({ kind: 'pet', tab: 'visit' }))
  expect(layout()).toBe('rail')
  endFishing()
  await act(async () => openModal({ kind: 'pet', tab: 'visit' }))
  expect(layout()).toBe('both')
  expect(document.querySelector('[role=tab][aria-selected=true]')!.getAttribute('title')).toBe('Visitar')
  expect(useUi.getState().modals).toHaveLength(1)
  expect(leave).not.toHaveBeenCalled()

  const endGame = showsGame('dialog')
  await act(async () => openModal({ kind: 'pet', tab: 'shop' }))
  expect(document.querySelector('[role=tab][aria-selected=true]')!.getAttribute('title')).toBe('Visitar')
  expect(useUi.getState()).toMatchObject({ modals: [{ kind: 'pet' }], toasts: [{ kind: 'info' }] })
  endGame()
})

test('who opens a tab sees it, and its section, whatever lies beside the panel or over it', async () => {
  addPetArea('lago', async () => ({ Screen: () => null, map: () => AREA_MAPS.lago }))
  registerDialog('pet', PetModal)
  registerDialog('settings', () => null)
  putPet(testPet())
  localStorage.setItem('kiv.pet.roomFull', '1')
  useUi.setState({ modals: [] })
  await render(<ModalHost />)
  for (const scene of ['room', 'lago'] as const) {
    setScene(scene)
    for (const [tab, expected] of [
      ['shop', 'both'],
      [undefined, 'rail'],
    ] as const) {
      await act(async () => void openModal({ kind: 'pet', tab }))
      expect([scene, layout()]).toEqual([scene, expected])
      if (tab) await act(async () => void useUi.getState().closeModal())
    }
    await act(async () => void openModal({ kind: 'settings' }))
    await act(async () => void openModal({ kind: 'pet', tab: 'shop', section: 'specials' }))
    await settle()
    expect([layout(), useUi.getState().modals.length]).toEqual(['both', 1])
    expect(buttons()).toContain('Voltar à Loja')
    await act(async () => void useUi.getState().closeModal())
  }
})

test('a pet whose first record was lost comes with the next', async () => {
  vi.useFakeTimers()
  usePet.setState({ pet: null })
  answer({ 'GET /pets/@me': () => testPet({ phase: 'naming' }) })
  await render(<PetOverlayRoot />)
  await act(() => vi.advanceTimersByTimeAsync(15_000))
  expect(usePet.getState().pet?.phase).toBe('naming')
})

test('a double click on a tile presses nothing in the section that it opens', async () => {
  registerDialog('pet', PetModal)
  putPet(testPet({ coins: 100_000 }))
  openModal({ kind: 'pet', tab: 'shop' })
  await render(<ModalHost />)
  await settle()
  const tile = buttons('.pet-tile').find((name) => name.startsWith('Especiais'))!
  await click(tile, 0, 1)
  await click('15.000', 0, 2)
  expect(buttons()).not.toContain('Confirmar?')
  await click('15.000', 0, 1)
  expect(buttons()).toContain('Confirmar?')
})

test('a scene or a button that fails leaves the rest of the panel, and the way back to the room', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.useFakeTimers()
  fillPlace('petBets', () => <p>mesas</p>)
  fillPlace('petBetsHead', Broken)
  addPetArea('campo', async () => ({ Screen: Broken, map: () => AREA_MAPS.campo }))
  registerDialog('pet', PetModal)
  putPet(testPet())
  openModal({ kind: 'pet', tab: 'bets' })
  await render(<ModalHost />)
  expect(document.querySelector('.pet-panel')!.textContent).toContain('mesas')
  expect(document.body.textContent).not.toContain('Algo deu errado')

  await click('Mostrar mascote')
  await act(async () => setScene('campo'))
  expect(document.querySelector('.pet-panel')!.textContent).toContain('Algo deu errado em mascote')
  await click('Voltar ao cômodo')
  expect(document.body.textContent).not.toContain('Algo deu errado')
})
