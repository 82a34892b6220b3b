import { expect, test } from 'vitest'
import { bestLag, pearsonCorrelation } from './echo-probe.ts'

// A voice that comes and goes without a pattern.
const voice = Array.from({ length: 100 }, (_, at) => Math.abs(Math.sin(at * at * 0.7)) * 0.2)

test('finds the delay at which a voice comes back', () => {
  const echo = voice.map((_, at) => (at < 6 ? 0.001 : voice[at - 6] * 0.3))
  expect(bestLag(voice, echo, 0)).toEqual({ corr: expect.closeTo(1), lag: 6 })
  expect(bestLag(voice, voice, 0).lag).toBe(0)
  expect(bestLag(voice, voice, 1).corr).toBeLessThan(0.5)
})

test('short and flat lists are like nothing', () => {
  expect(pearsonCorrelation(voice.slice(0, 19), voice)).toBe(0)
  expect(pearsonCorrelation(voice, Array(100).fill(0.125))).toBe(0)
})
