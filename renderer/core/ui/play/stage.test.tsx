import { expect, test, vi } from 'vitest'
import { layDialog, press, render } from '../../../../test/dom.tsx'
import { focusBack } from '../layers/keyboard.ts'
import { Stage } from './stage.tsx'

test('a game that opens has the keyboard, unless somebody is in the middle of a sentence', async () => {
  const page = await render(<textarea />)
  const chat = page.querySelector('textarea')!
  chat.focus()
  await press('a')
  await render(<Stage />)
  expect(document.activeElement).toBe(chat)
  await press('Enter')
  await render(<Stage className="next" />)
  expect(document.activeElement?.className).toBe('play-stage next')

  // Under the dialog that it was chosen in, a browser refuses it the focus.
  const close = layDialog()
  const refuse = vi.spyOn(HTMLElement.prototype, 'focus').mockImplementation(() => {})
  await render(<Stage className="chosen" />)
  refuse.mockRestore()
  ;(document.activeElement as HTMLElement).blur()
  close()
  focusBack()
  expect(document.activeElement?.className).toBe('play-stage chosen')
})
