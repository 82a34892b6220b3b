import { expect, test } from 'vitest'
import { round2 } from './numbers.ts'
import { fnv1a, mulberry32 } from './random.ts'

test.each([
  [2.675, 2.68],
  [-3.455, -3.45],
  [0.125, 0.13],
  [0.004999999999999999, 0],
  [-0.001, 0],
])('%d to two places is %d', (value, expected) => expect(round2(value)).toBe(expected))

test('seeds wrap at 32 bits', () => {
  const draws = (state: number) => Array.from({ length: 3 }, mulberry32(state))
  expect(draws(2 ** 32 + 5)).toEqual(draws(5))
  expect(draws(-1)).toEqual(draws(2 ** 32 - 1))
  // The first numbers that the published generator gives for the state 0.
  expect(draws(0)).toEqual([0.26642920868471265, 0.0003297457005828619, 0.2232720274478197])
})

test('texts hash by the published vectors', () => {
  expect(['', 'a', 'foobar'].map((text) => fnv1a(text))).toEqual([0x811c9dc5, 0xe40c292c, 0xbf9cf968])
})
