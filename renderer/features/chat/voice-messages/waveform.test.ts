import { expect, test } from 'vitest'
import { formatDuration } from '#shared/durations.ts'
import { decodeWaveform, encodeWaveform, resampleWaveform } from './waveform.ts'

test('a waveform survives its journey', () => {
  expect(encodeWaveform([0, 1, 0.5, 2, -1])).toBe('AP-A_wA')
  expect(decodeWaveform('AP-A_wA')).toEqual([0, 1, 128 / 255, 1, 0])
  expect([decodeWaveform('é'), decodeWaveform('')]).toEqual([[], []])
})

test('a recording of any length gives 48 bars from its peaks', () => {
  expect(resampleWaveform([])).toEqual(Array(48).fill(0))
  const long = Array.from({ length: 72_000 }, (_, at) => (at === 71_999 ? 0.2 : 0))
  const bars = resampleWaveform(long)
  expect([bars.length, bars[0], bars[47]]).toEqual([48, 0.06, 1])
  expect(resampleWaveform([0.01])[47]).toBeCloseTo(0.06 + 0.2 * 0.94)
})

test.each([
  [-5, '0:00'],
  [999, '0:00'],
  [65_000, '1:05'],
  [3_599_999, '59:59'],
  [3_600_000, '1:00:00'],
])('%i ms read %s', (ms, text) => expect(formatDuration(ms)).toBe(text))
