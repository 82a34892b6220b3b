/*
 * Plays the awakening from the first dialog to the new egg, with faked server answers and a clock
 * that the tests move by hand. The times passed follow the script and the shortest duration of a
 * choice, so a change to either needs new numbers here. Each test sets its answers before it opens
 * the scene, because the offer is asked for on mounting.
 */
import { act, StrictMode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import { buttons, click, press, render, toasts } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { putPet, usePet } from '../../state/store.ts'
import { useBattle } from '../store.ts'
import { AwakeningCinematic } from './awakening-cinematic.tsx'

const { egg } = testPet()
/**
 * Only b is the user's own pet, so it alone carries the pet's name in its label.
 */
const options = ['a', 'b', 'c'].map((id) => ({ id, egg, isOriginal: id === 'b' }))
/**
 * Runs the due timers and the promises between them; with 0 it only lets pending answers arrive.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const own = 'Ovo de Pipoca: recomeçar juntos'

beforeEach(() => {
  enter()
  vi.useFakeTimers()
  // Without a context the particles start no frame loop.
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null)
  putPet(testPet({ stage: 0, ruptureSeen: false }))
})

/**
 * Strict mode mounts effects twice, so a timer left over from the first time would show up as a
 * doubled step.
 */
const open = async () => {
  await render(
    <StrictMode>
      <AwakeningCinematic />
    </StrictMode>,
  )
  await pass(0)
}

test('the whole scene leads to the eggs, and a choice that fails can be made again', async () => {
  let fails = true
  const chosen: unknown[] = []
  answer({
    'GET /pets/@me': () => usePet.getState().pet,
    'GET /pets/@me/rupture': () => ({ eligible: true, options }),
    'POST /pets/@me/rupture/choose': ({ choice }) => {
      chosen.push(choice)
      if (fails) throw new Error('Não deu')
      return { pet: testPet({ phase: 'egg' } as object) }
    },
  })
  await open()
  // The first dialog can't be closed: Escape leaves it, and the button after it still works.
  await press('Escape')
  await click('Continuar')
  await pass(5000)
  expect(document.body.textContent).toContain('O que é isso?')
  // The eggs are still locked 28,400 ms after the start and can be picked 20 ms later.
  await pass(23_400)
  expect(document.querySelectorAll('.meadow-egg:not([disabled])')).toHaveLength(0)
  await pass(20)
  await click(own)
  // A second click on the same egg lets go of it, which removes the panel with its Voltar button.
  // The third picks it again.
  await click(own)
  expect(buttons()).not.toContain('Voltar')
  await click(own)
  await click('Recomeçar com Pipoca')
  await pass(0)
  expect(toasts()).toEqual(['Não deu'])
  fails = false
  await click('Recomeçar com Pipoca')
  // A quick answer is held back until 900 ms have passed: at 800 the old pet is still there.
  await pass(800)
  expect(usePet.getState().pet?.phase).toBe('active')
  await pass(100)
  expect(usePet.getState()).toMatchObject({ pet: { phase: 'egg' }, scene: true })
  expect(chosen).toEqual(['b', 'b'])
})

test('Escape skips to the meadow, once the scene has begun', async () => {
  answer({ 'GET /pets/@me/rupture': () => ({ eligible: true, options }) })
  await open()
  await click('Continuar')
  await pass(13_000)
  await press('Escape')
  await pass(300)
  expect(document.body.textContent).toContain('Escolha quem vai acompanhar você nesta nova jornada.')
  await pass(800)
  expect(document.querySelectorAll('.meadow-egg:not([disabled])')).toHaveLength(3)
  // Long enough for the whole script to have run out: its remaining steps were cancelled and can't
  // bring the flash back.
  await pass(30_000)
  expect(document.querySelector('.awakening-flash')?.getAttribute('data-state')).toBe('out')
})

test('a pet that need not awaken sees nothing, and may learn', async () => {
  answer({ 'GET /pets/@me/rupture': () => ({ eligible: false, options: [] }) })
  await open()
  expect(buttons()).toEqual([])
  expect(useBattle.getState().isAwakeningOff).toBe(true)
})

test('the scene comes also after a failed question, but not over a game', async () => {
  const endGame = showsGame('call')
  answer({ 'GET /pets/@me/rupture': () => Promise.reject(networkError()) })
  await open()
  expect(toasts()).toHaveLength(1)
  answer({ 'GET /pets/@me/rupture': () => ({ eligible: true, options }) })
  // In this time the offer is asked for again without any action by the user. The game still holds
  // the dialog back, and it appears once the game ends.
  await pass(30_000)
  expect(useBattle.getState().isAwakeningOff).toBe(false)
  expect(buttons()).toEqual([])
  await act(async () => endGame())
  expect(buttons()).toEqual(['Continuar'])
})
