import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from '../../../test/dom.tsx'
import { EmojiPicker } from './emoji-picker.tsx'
import { recentEmojis } from './recent.ts'

test('Enter takes the first one found, and the text that gets the focus then gets no line break', async () => {
  const onPick = vi.fn()
  await render(<EmojiPicker anchor={document.body} onPick={onPick} onClose={() => {}} />)
  const field = document.querySelector<HTMLInputElement>('.emoji-picker input')!
  expect(document.activeElement).toBe(field)
  await act(async () => {
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field, 'Abacaxí')
    field.dispatchEvent(new Event('input', { bubbles: true }))
  })
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true })
  await act(async () => void field.dispatchEvent(enter))
  expect([onPick.mock.calls, recentEmojis(), enter.defaultPrevented]).toEqual([[['🍍']], ['🍍'], true])
})
