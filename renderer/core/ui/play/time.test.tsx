import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { useRetry, useSecondsLeft } from './time.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a countdown redraws once for each second and leaves no timer at zero', async () => {
  const deadline = Date.now() + 2500
  const drawn = vi.fn()
  function Left() {
    drawn(useSecondsLeft(deadline))
    return null
  }
  await render(<Left />)
  for (let step = 0; step < 16; step++) act(() => void vi.advanceTimersByTime(250))
  expect(drawn.mock.calls.flat()).toEqual([3, 2, 1, 0])
  expect(vi.getTimerCount()).toBe(0)
})

test('what never comes is asked for ever more rarely', async () => {
  const ask = vi.fn()
  function Missing() {
    useRetry(5000, ask)
    return null
  }
  await render(<Missing />)
  act(() => void vi.advanceTimersByTime(3_600_000))
  expect(ask.mock.calls.length).toBe(16)
})
