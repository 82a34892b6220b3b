import { expect, test } from 'vitest'
import { farmDurationText, formatEspigas } from './amounts.ts'

test.each([
  [0, '1 min'],
  [30, '1 min'],
  [3600, '1 h'],
  [3601, '1 h 1 min'],
  [5400, '1 h 30 min'],
  [7199, '2 h'],
])('%i seconds read %s', (seconds, text) => {
  expect(farmDurationText(seconds)).toBe(text)
})

test('Espigas have a point between thousands and cents only where there are some', () => {
  expect([5000, 1234.5, 0.256].map(formatEspigas)).toEqual(['5.000', '1.234,5', '0,26'])
})
