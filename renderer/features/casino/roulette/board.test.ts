import { expect, test } from 'vitest'
import { ROULETTE_SPOTS } from '#shared/casino/roulette-bets.ts'
import { ANCHORS, spotAtPoint } from './board.ts'

test.each([
  ['the zero', 40, 100, 'pleno:0'],
  ['below the zero', 40, 200, null],
  ['under the first column', 85, 179, 'transversal:1-2-3'],
  ['further down', 85, 194, 'duzia:1'],
  ['a corner', 114, 116, 'quadrado:1-2-4-5'],
  ['near the middle of 17', 56 + 58 * 5 + 35, 92, 'pleno:17'],
  ['the first four', 56, 174, 'quatro:0-1-2-3'],
  ['the end of a row', 780, 170, 'coluna:1'],
  ['off the cloth', 900, 20, null],
])('%s', (_, x, y, spot) => expect(spotAtPoint(x, y)).toBe(spot))

test('every chip lies where a click would lay it', () => {
  for (const { id } of ROULETTE_SPOTS.values()) expect(spotAtPoint(...ANCHORS.get(id)!)).toBe(id)
})
