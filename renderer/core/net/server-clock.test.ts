import { expect, test, vi } from 'vitest'
import { localMoment, serverOffset } from './server-clock.ts'

test.each([
  ['comes late', -3_000, 0, 0],
  ['comes sooner than all before', 20, 0, 20],
  ['comes after the server was set back', -300_000, 0, -300_000],
])('what %s', (_, ahead, known, offset) => {
  vi.useFakeTimers()
  expect(serverOffset(performance.now() + ahead, known)).toBe(offset)
})

test("a moment of the server's stays as far ahead when this computer's clock is set", () => {
  vi.useFakeTimers()
  const offset = serverOffset(5e11)
  vi.setSystemTime(1e12)
  expect(localMoment(5e11 + 60_000, offset)).toBe(1e12 + 60_000)
})
