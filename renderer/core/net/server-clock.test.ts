import { expect, test, vi } from 'vitest'
import { serverOffset } from './server-clock.ts'

test.each([
  ['comes late', -3_000, 0, 0],
  ['comes sooner than all before', 20, 0, 20],
  ['comes after this clock was set ahead', -300_000, 0, -300_000],
  ['comes after this clock was set back', 3_600_000, 0, 3_600_000],
])('what %s', (_, ahead, known, offset) => {
  vi.useFakeTimers({ now: 1e12 })
  expect(serverOffset(1e12 + ahead, known)).toBe(offset)
})
