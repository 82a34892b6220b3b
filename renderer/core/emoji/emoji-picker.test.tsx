import { expect, test, vi } from 'vitest'
import { press, render, type } from '../../../test/dom.tsx'
import { EmojiPicker } from './emoji-picker.tsx'
import { recentEmojis } from './recent.ts'

test('Enter takes the first one found, and the text that gets the focus then gets no line break', async () => {
  const onPick = vi.fn()
  await render(<EmojiPicker anchor={document.body} onPick={onPick} onClose={() => {}} />)
  expect(document.activeElement).toBe(document.querySelector('.emoji-picker input'))
  await type(document.activeElement!, 'Abacaxí')
  const enter = await press('Enter')
  expect([onPick.mock.calls, recentEmojis(), enter.defaultPrevented]).toEqual([[['🍍']], ['🍍'], true])
})
