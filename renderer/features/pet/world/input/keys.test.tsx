import { beforeEach, expect, test, vi } from 'vitest'
import { act, type ReactNode } from 'react'
import { api } from '#core/net/api.ts'
import { layDialog, press, render, type } from '../../../../../test/dom.tsx'
import { onWorldChat } from '../chat/store.ts'
import { WorldChat } from '../chat/world-chat.tsx'
import { useMoveKeys } from './use-move-keys.ts'

const said: string[] = []

function World({ name, children }: { name: string; children?: ReactNode }) {
  useMoveKeys({
    enabled: true,
    me: () => ({ x: 0, y: 0, left: false, up: false, moving: true }),
    isFloor: ({ x }) => Math.abs(x) < 100,
    move: ({ x }) => said.push(`${name} ${x}`),
    stop: () => said.push(`${name} stops`),
  })
  return (
    <div data-world tabIndex={-1}>
      {children}
    </div>
  )
}

const heard = () => said.splice(0)
const right = () => press('d', { code: 'KeyD' })

beforeEach(() => {
  vi.useFakeTimers()
  heard()
})

test('only the newest world hears the keys, and none behind a dialog or while somebody types', async () => {
  await render(<World name="fair" />)
  await right()
  const bank = await render(
    <World name="bank">
      <input />
    </World>,
  )
  await right()
  expect(heard()).toEqual(['fair 98', 'fair stops', 'bank 98'])

  const closeDialog = layDialog()
  await act(() => vi.advanceTimersByTimeAsync(200))
  expect((await right()).defaultPrevented).toBe(false)
  expect(heard()).toEqual(['bank stops'])

  closeDialog()
  bank.querySelector('input')!.focus()
  await right()
  bank.querySelector('input')!.blur()
  expect(heard()).toEqual([])
  await right()
  expect(heard()).toEqual(['bank 98'])
})

test('who walks on leaves the button they pressed: Space would press it again', async () => {
  const page = await render(
    <World name="farm">
      <button type="button">Baú</button>
    </World>,
  )
  page.querySelector('button')!.focus()
  await right()
  expect(document.activeElement).toBe(page.querySelector('[data-world]'))
})

test('Enter leads into the chat, but not from a button; lines go after ten seconds', async () => {
  vi.spyOn(api, 'request').mockResolvedValue(undefined)
  const page = await render(
    <>
      <button type="button">Comprar</button>
      <WorldChat live />
    </>,
  )
  const field = page.querySelector('input')!
  page.querySelector('button')!.focus()
  await press('Enter', { code: 'Enter' })
  expect(document.activeElement).not.toBe(field)
  page.querySelector('button')!.blur()
  await press('Enter')
  expect(document.activeElement).toBe(field)

  const lines = () => [...page.querySelectorAll('li')].map((line) => line.textContent)
  act(() => {
    // Each comes twice, as an event may.
    for (let n = 2; n <= 19; n++) {
      const id = String(Math.floor(n / 2))
      onWorldChat({ id, userId: '2', name: 'Bruno', text: id })
    }
  })
  expect(lines()).toHaveLength(8)
  expect(lines()[0]).toBe('Bruno 2')
  await act(() => vi.advanceTimersByTimeAsync(10_500))
  expect(lines()).toEqual([])
})

test('the next line is written while one is on its way, and its answer calls nobody back from walking', async () => {
  let arrive = (_error?: Error) => {}
  const send = vi
    .spyOn(api, 'request')
    .mockImplementation(
      () =>
        new Promise((done, fail) => (arrive = (error) => (error ? fail(error) : done(undefined as never)))),
    )
  const page = await render(<WorldChat live />)
  const field = page.querySelector('input')!
  const say = async (text: string) => {
    await type(field, text)
    await act(async () => field.form!.requestSubmit())
  }
  field.focus()
  await say('Oi!')
  await type(field, 'Tudo b')
  field.blur()
  await act(async () => arrive())
  expect([field.value, document.activeElement === field]).toEqual(['Tudo b', false])

  await say('Tudo bem?')
  await act(async () => arrive(new Error('Sem conexão')))
  expect([field.value, send.mock.calls.map(([, , body]) => body)]).toEqual([
    'Tudo bem?',
    [{ text: 'Oi!' }, { text: 'Tudo bem?' }],
  ])
})

test('a slider that was moved keeps the arrows, not the letters', async () => {
  const page = await render(
    <World name="fair">
      <input type="range" />
    </World>,
  )
  page.querySelector('input')!.focus()
  expect((await press('ArrowRight', { code: 'ArrowRight' })).defaultPrevented).toBe(false)
  expect(heard()).toEqual([])
  await right()
  expect(heard()).toEqual(['fair 98'])
})
