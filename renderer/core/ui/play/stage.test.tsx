import { expect, test } from 'vitest'
import { press, render } from '../../../../test/dom.tsx'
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
})
