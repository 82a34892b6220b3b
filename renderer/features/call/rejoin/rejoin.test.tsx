import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { render } from '../../../../test/dom.tsx'

const KEY = 'kiv.voice.lastCall'
const MINUTE = 60_000
const stored = () => JSON.parse(localStorage.getItem(KEY) ?? 'null')

/** The program after a start that finds this record. */
async function start(record: unknown) {
  vi.resetModules()
  vi.useFakeTimers()
  vi.stubGlobal('talvio', { onResume: () => {} })
  localStorage.setItem(KEY, JSON.stringify(record))
  const lastCall = await import('./last-call.ts')
  const { RejoinBar } = await import('./rejoin-bar.tsx')
  const { useCall } = await import('#core/call/store.ts')
  const host = await render(<RejoinBar />)
  return { ...lastCall, useCall, bar: () => host.textContent !== '' }
}

beforeEach(() => localStorage.clear())

test('the way back is offered for five minutes after the call was last seen', async () => {
  const { bar } = await start({ channelId: 'c', at: Date.now() - 4 * MINUTE })
  expect(bar()).toBe(true)
  await act(async () => vi.advanceTimersByTime(MINUTE))
  expect(bar()).toBe(false)
})

test.each([
  ['too old', { channelId: 'c', at: Date.now() - 6 * MINUTE }],
  ['no call', { channelId: 7, at: Date.now() }],
  ['nothing', null],
])('%s is not offered', async (_, record) => expect((await start(record)).bar()).toBe(false))

test('whoever signs out leaves no way back to the next account', async () => {
  const { forgetLastCall } = await start({ channelId: 'c', at: Date.now() })
  forgetLastCall()
  const { RejoinBar } = await import('./rejoin-bar.tsx')
  expect([(await render(<RejoinBar />)).textContent, stored()]).toEqual(['', null])
})

test('a running call is remembered, one that was left is not; joining any ends the offer', async () => {
  const { bar, watchLastCall, useCall } = await start({ channelId: 'old', at: Date.now() })
  watchLastCall()
  const change = (state: object) => act(async () => useCall.setState(state))
  await change({ channelId: 'a', serverId: null, status: 'connecting' })
  expect([bar(), stored().channelId]).toEqual([false, 'old'])
  await change({ status: 'connected' })
  await change({ channelId: 'b' })
  expect(stored()).toEqual({ channelId: 'b', serverId: null, at: Date.now() })
  const { at } = stored()
  await act(async () => vi.advanceTimersByTime(10_000))
  expect(stored().at).toBe(at + 10_000)
  await change({ channelId: null, status: 'idle' })
  expect([bar(), stored()]).toEqual([false, null])
})
