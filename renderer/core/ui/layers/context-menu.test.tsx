import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { click, press, render } from '../../../../test/dom.tsx'
import { useUi } from '../store.ts'
import { ContextMenu } from './context-menu.tsx'

const ui = () => useUi.getState()

beforeEach(async () => {
  ui().hideContextMenu()
  await render(
    <>
      <button id="opener" type="button">
        Abrir
      </button>
      <ContextMenu />
    </>,
  )
  document.getElementById('opener')!.focus()
})

test('the double click that opens a menu leaves it open, a click beside it closes it', async () => {
  await act(async () => ui().showContextMenu(5, 5, []))
  for (const [detail, isOpen] of [
    [2, true],
    [1, false],
  ] as const) {
    const press = new MouseEvent('mousedown', { bubbles: true, detail })
    await act(async () => void document.querySelector('.context-menu-cover')!.dispatchEvent(press))
    expect(ui().contextMenu !== null).toBe(isOpen)
  }
})

test('the long press that opens a menu leaves it open', async () => {
  await act(async () => ui().showContextMenu(5, 5, []))
  const end = new PointerEvent('contextmenu', { bubbles: true, pointerType: 'touch' })
  await act(async () => void document.querySelector('.context-menu-cover')!.dispatchEvent(end))
  expect(ui().contextMenu).not.toBeNull()
})

test('a menu runs its command after closing and tells of its failure, and runs none when disabled or dismissed', async () => {
  const run = vi.fn(() => expect(ui().contextMenu).toBeNull())
  const slide = vi.fn()
  const open = () =>
    act(async () =>
      ui().showContextMenu(5, 5, [
        { label: 'Perfil', onClick: run },
        { label: 'Expulsar', onClick: run, disabled: true },
        { label: 'Volume', slider: { value: 3, min: 0, max: 9, step: 1, onChange: slide } },
      ]),
    )
  document.body.dispatchEvent(new Event('pointerdown'))
  await open()
  expect(document.activeElement?.className).toBe('context-menu')
  await click('Expulsar')
  expect(ui().contextMenu).not.toBeNull()
  await press('Escape')
  await open()
  await act(async () => window.dispatchEvent(new Event('blur')))
  expect(ui().contextMenu).toBeNull()
  expect(run).not.toHaveBeenCalled()
  await press('Tab')
  await open()
  expect(document.activeElement?.textContent).toBe('Perfil')
  await click('Perfil')
  expect(run).toHaveBeenCalledTimes(1)
  expect(document.activeElement?.id).toBe('opener')

  vi.spyOn(console, 'error').mockImplementation(() => {})
  const failures = [
    new TypeError('Failed to fetch dynamically imported module: app://x'),
    new Error('Unable to preload CSS for ./x.css'),
  ]
  for (const failure of failures) {
    useUi.setState({ toasts: [] })
    const onClick = () => Promise.reject(failure)
    await act(async () => ui().showContextMenu(5, 5, [{ label: 'Batalhar', onClick }]))
    await click('Batalhar')
    expect(ui().toasts).toMatchObject([
      { text: 'Não deu para carregar esta parte do app. Verifique sua conexão e tente de novo.' },
    ])
  }
})
