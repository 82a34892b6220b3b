import { expect, test, vi } from 'vitest'
import { whileAlive } from './electron.ts'

test('a slow download goes on for as long as something arrives, and a silent one ends', async () => {
  vi.useFakeTimers()
  let arrive = () => {}
  const download = whileAlive(60_000, (signal, alive) => {
    arrive = alive
    return new Promise((_done, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
  })
  const end = vi.fn()
  download.catch(end)
  for (let minute = 0; minute < 120; minute++) {
    await vi.advanceTimersByTimeAsync(59_000)
    arrive()
  }
  expect(end).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(end.mock.lastCall![0].message).toBe('nada mais chegou em 60 segundos')
})
