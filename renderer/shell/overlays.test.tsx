import { expect, test, vi } from 'vitest'
import { fillPlace } from '#core/ui/places.tsx'
import { buttons, click, render } from '../../test/dom.tsx'
import { Overlays } from './overlays.tsx'

test('an overlay that fails says so, can be put away, and leaves the others alone', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  fillPlace('overlays', () => {
    throw new Error('Quebrou')
  })
  fillPlace('overlays', () => <button type="button">Música</button>)
  await render(<Overlays />)
  expect(document.querySelector('[role=dialog]')?.textContent).toContain('Quebrou')
  await click('Fechar')
  expect(buttons()).toEqual(['Música'])
})
