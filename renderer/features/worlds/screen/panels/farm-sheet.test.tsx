import { expect, test, vi } from 'vitest'
import { click, press, render } from '../../../../../test/dom.tsx'
import { FarmSheet } from './farm-sheet.tsx'

test('a sheet keeps the pointer from the world and closes with Escape', async () => {
  const toWorld = vi.fn()
  const close = vi.fn()
  await render(
    <div onPointerDown={toWorld} onClick={toWorld} onWheel={toWorld}>
      <FarmSheet title="Fogão" onClose={close}>
        <button type="button">Cozinhar</button>
      </FarmSheet>
    </div>,
  )
  const button = document.querySelector('[role=dialog] button:not(.modal-close)')!
  button.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  button.dispatchEvent(new Event('wheel', { bubbles: true }))
  await click('Cozinhar')
  expect(toWorld).not.toHaveBeenCalled()
  await press('Escape')
  expect(close).toHaveBeenCalledOnce()
})
