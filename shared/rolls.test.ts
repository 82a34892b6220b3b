/*
 * Checks who wins a round of picks, and which roll requests the schema lets through.
 */
import { expect, test } from 'vitest'
import { rollSchema } from './protocol/requests/rolls.ts'
import { rpsResult } from './rolls.ts'

test.each([
  [0, 1, -1],
  [2, 0, -1],
  [1, 0, 1],
  [2, 2, 0],
])('pick %i against %i gives %i', (first, second, result) => {
  expect(rpsResult(first, second)).toBe(result)
})

// The range may come reversed, as from 10 to 1, but a blank option fails even when the list has
// two entries.
test.each([
  [{ k: 'dado' }, true],
  [{ k: 'dado', sides: 1 }, false],
  [{ k: 'dado', sides: 1001 }, false],
  [{ k: 'escolher', options: ['pizza'] }, false],
  [{ k: 'escolher', options: ['pizza', ' \n'] }, false],
  [{ k: 'numero', min: 10, max: 1 }, true],
  [{ k: 'ship', a: '1' }, false],
  [{ k: 'outro' }, false],
])('a roll %j is valid: %s', (body, valid) => {
  expect(rollSchema.safeParse(body).success).toBe(valid)
})
