import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { buttons, click, press, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { BuildPlanner } from './build-planner.tsx'

const CLEARED = FARM_DEBRIS.map(({ id }) => id)
const onClose = vi.fn()

beforeEach(() => {
  // A toast would be gone before a slow machine has looked.
  vi.useFakeTimers()
  enter()
  onClose.mockClear()
  useFarm.setState({ vis: null })
  // A tile is ten pixels wide and high.
  vi.spyOn(HTMLCanvasElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 880, 690))
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null)
})

async function openPlanner(state: Partial<FarmState>, isMoving = false) {
  farm.put(testFarm({ cleared: CLEARED, ...state }))
  farm.plan(null, isMoving)
  await render(<BuildPlanner onClose={onClose} />)
}
const verdict = () => document.querySelector('.planner-verdict')?.textContent
const pressTile = (column: number, row: number) =>
  act(async () => {
    const at = { clientX: 10 * column + 5, clientY: 10 * row + 5, bubbles: true }
    document.querySelector('canvas')!.dispatchEvent(new MouseEvent('click', at))
  })

test('what waits is marked, turned and built, and the next kind follows', async () => {
  const build = vi.fn(({ k, x, y, r }) =>
    testFarm({ cleared: CLEARED, kits: ['banco'], builds: [{ k, x, y, r }] }),
  )
  answer({ 'POST /farm/@me/build': build })
  await openPlanner({ kits: ['horta', 'banco'] })
  await pressTile(0, 0)
  expect([toasts().length, verdict()]).toEqual([1, 'Passe o mouse no mapa'])
  await pressTile(60, 30)
  await press('r', { code: 'KeyR' })
  expect(verdict()).toBe('Construir aqui?')
  await press('Enter')
  await settle()
  expect(build.mock.calls.map(([body]) => body)).toEqual([{ k: 'horta', x: 54, y: 28, r: 1 }])
  expect([toasts().at(-1), buttons('.planner-waiting [aria-pressed=true]')]).toEqual([
    'Obra pronta: horta no lugar!',
    ['Banco de praça2 × 1 quadrados'],
  ])
})

test('moving costs Espigas, and Escape takes back one step after the other', async () => {
  const move = vi.fn(() => ({ err: 'Faltam Espigas' }))
  answer({ 'POST /farm/@me/build/move': move })
  await openPlanner({ espigas: 94, builds: [{ k: 'horta', x: 50, y: 28, r: 0 }] }, true)
  await pressTile(52, 29)
  await pressTile(56, 30)
  expect(toasts()).toEqual(['A obra já está aí: escolha outro lugar ou gire'])
  // Over its old place.
  await pressTile(57, 31)
  expect(verdict()).toBe('Faltam Espigas: a mudança custa 95')
  await click('Mudar para cá · 95')
  expect(move).not.toHaveBeenCalled()

  const steps = () => [buttons('.planner-answer button').length, buttons('.planner-chosen button').length]
  await press('Escape')
  expect(steps()).toEqual([0, 1])
  await press('Escape')
  expect([steps(), onClose.mock.calls.length]).toEqual([[0, 0], 0])
  await press('Escape')
  expect(onClose).toHaveBeenCalledOnce()
})

test('behind a building of a newer version the chosen one is moved', async () => {
  const moved: unknown[] = []
  answer({ 'POST /farm/@me/build/move': (body) => (moved.push(body), { err: 'Hoje não' }) })
  const builds = [
    { k: 'novidade' as never, x: 60, y: 40, r: 0 },
    { k: 'horta', x: 50, y: 28, r: 0 },
  ] as const
  await openPlanner({ espigas: 95, builds: [...builds] }, true)
  await pressTile(52, 29)
  await pressTile(57, 31)
  await click('Mudar para cá · 95')
  expect(moved).toMatchObject([{ i: 1 }])
})

test('a dialog over the planner has its keys for itself', async () => {
  const build = vi.fn(() => testFarm())
  answer({ 'POST /farm/@me/build': build })
  await openPlanner({ kits: ['horta'] })
  await pressTile(60, 30)
  const close = vi.fn()
  await render(
    <Modal title="Buscar" onClose={close}>
      <input autoFocus />
    </Modal>,
  )
  const taken = [await press('r', { code: 'KeyR' }), await press('Enter')].map((key) => key.defaultPrevented)
  await press('Escape')
  expect([taken, build.mock.calls.length, close.mock.calls.length, verdict()]).toEqual([
    [false, false],
    0,
    1,
    'Construir aqui?',
  ])
})
