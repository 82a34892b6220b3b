import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { press, render } from '../../../../../test/dom.tsx'
import { OwlTalk } from './owl-talk.tsx'

beforeEach(() => void vi.useFakeTimers())

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const shown = () => {
  const [tag, words, foot] = document.querySelector('.fm-talk button')!.children
  return [tag, words.firstChild, foot].map((part) => part!.textContent)
}

async function talk() {
  const onDone = vi.fn()
  const behind = vi.fn()
  addEventListener('keydown', behind)
  await render(<OwlTalk pages={['A'.repeat(45), 'Até logo']} onDone={onDone} />)
  return { onDone, behind }
}

test('he types; a key completes the page, then turns it, and no other part of the screen hears it', async () => {
  const { onDone, behind } = await talk()
  await pass(22 * 5)
  expect(shown()).toEqual(['Sr. Coruja', 'A'.repeat(10), '1/2'])
  await press(' ', { code: 'Space' })
  expect(shown()[1]).toHaveLength(45)
  await press(' ', { code: 'Space', repeat: true })
  expect(shown()[2]).toBe('1/2')
  await press('Enter', { code: 'Enter' })
  await pass(22 * 4)
  expect([shown()[1], onDone.mock.calls.length]).toEqual(['Até logo', 0])
  await press('f', { code: 'KeyF' })
  expect([onDone.mock.calls.length, behind.mock.calls.length]).toEqual([1, 0])
})

test('Escape ends the talk like its last page', async () => {
  const { onDone } = await talk()
  const event = await press('Escape', { code: 'Escape' })
  expect([onDone.mock.calls.length, event.defaultPrevented]).toEqual([1, true])
})
