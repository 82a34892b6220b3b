import { act } from 'react'
import { expect, test } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { useUi } from '../store.ts'
import { ToastStack } from './toast-stack.tsx'

test('a toast that comes over a pressed button lets presses through until the mouse moves', async () => {
  const page = await render(
    <>
      <button>Comprar</button>
      <ToastStack />
    </>,
  )
  const mouse = (type: string, clientX: number, target: EventTarget = page.querySelector('button')!) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'mouse', clientX }))
  const passes = () => document.querySelector('.toast-stack')!.hasAttribute('data-passes')
  await act(async () => useUi.getState().toast('Comprado'))
  mouse('pointerdown', 100)
  mouse('pointermove', 102)
  expect(passes()).toBe(true)
  mouse('pointermove', 140)
  expect(passes()).toBe(false)
  mouse('pointerdown', 140, document.querySelector('.toast')!)
  expect(passes()).toBe(false)
  // The press has opened a frame, which the mouse moves in.
  mouse('pointerdown', 140)
  dispatchEvent(new Event('blur'))
  expect(passes()).toBe(false)
})
