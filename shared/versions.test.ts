/*
 * Pins the sign of the comparison: missing parts and parts without digits count as 0.
 */
import { expect, test } from 'vitest'
import { compareVersions } from './versions.ts'

test.each([
  ['1.10.0', '1.9', 1],
  ['1.2', '1.2.0', 0],
  ['2.0', '10.0', -1],
  ['1.x', '1.0', 0],
])('version %s against %s: %i', (a, b, result) => {
  expect(Math.sign(compareVersions(a, b))).toBe(result)
})
