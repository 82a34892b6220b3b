import { beforeEach, expect, test, vi } from 'vitest'
import { setWindowHidden } from '../graphics/frames.ts'
import { openModal, showToast, stillHere, useUi } from './store.ts'

const first = useUi.getState()
beforeEach(() => useUi.setState(first))
const ui = () => useUi.getState()

test('a repeated toast is counted and stays its full time from the last call', () => {
  vi.useFakeTimers()
  for (const kind of ['info', 'info', 'error'] as const) {
    showToast('Sem conexão', kind)
    vi.advanceTimersByTime(5000)
  }
  expect(ui().toasts).toMatchObject([{ n: 3, kind: 'error', ms: 9000 }])
  vi.advanceTimersByTime(3999)
  expect(ui().toasts).toHaveLength(1)
  vi.advanceTimersByTime(1)
  expect(ui().toasts).toHaveLength(0)
})

test('a toast waits while nobody sees the window', () => {
  vi.useFakeTimers()
  setWindowHidden(true)
  showToast('A chamada caiu')
  vi.advanceTimersByTime(60_000)
  setWindowHidden(false)
  vi.advanceTimersByTime(5999)
  expect(ui().toasts).toHaveLength(1)
  vi.advanceTimersByTime(1)
  expect(ui().toasts).toHaveLength(0)
})

test('three toasts at most, the oldest goes', () => {
  vi.useFakeTimers()
  for (const text of ['a', 'b', 'c', 'd']) showToast(text, 'success', { label: 'Ver', run() {} })
  expect(ui().toasts.map((toast) => [toast.text, toast.ms])).toEqual([
    ['b', 10_000],
    ['c', 10_000],
    ['d', 10_000],
  ])
})

test('a dialog closes only itself, and only once', () => {
  ui().showContextMenu(0, 0, [])
  const profile = openModal({ kind: 'profile', userId: '1' })
  const settings = openModal({ kind: 'settings' })
  expect(ui().contextMenu).toBeNull()
  expect(ui().closeModal(profile)).toBe(true)
  expect(ui().closeModal(profile)).toBe(false)
  expect(ui().modals.map((modal) => modal.entry)).toEqual([settings])
  expect(ui().closeModal()).toBe(true)
  expect(ui().closeModal()).toBe(false)
})

test('a server remembers its last channel, not its empty view', () => {
  ui().navigate({ kind: 'server', serverId: '1', channelId: '10' })
  const here = stillHere()
  expect(here()).toBe(true)
  ui().navigate({ kind: 'server', serverId: '1', channelId: null })
  expect(here()).toBe(false)
  expect(ui().lastChannelByServer).toEqual({ 1: '10' })
})
