import { expect, test } from 'vitest'
import { afterKey, keyColours, wordKeyOf } from './typing.ts'

/** "ca|_a": the cursor stands on the cell after the bar. */
const row = (text: string) => ({
  cells: Array.from(text.replace('|', ''), (cell) => cell.replace('_', '')),
  cur: text.indexOf('|'),
})

test.each([
  ['|____', 'É', 'e|___'],
  ['c|_s_', 'a', 'cas|_'],
  ['_a_|_', 'ç', '|_a_c'],
  ['c|asa', 'o', 'co|sa'],
  ['cas|a', 'o', 'cas|o'],
  ['ca|__', 'Backspace', 'c|___'],
  ['c|asa', 'Backspace', 'c|_sa'],
  ['|_asa', 'Backspace', '|_asa'],
  ['ca|sa', 'Delete', 'ca|_a'],
  ['cas|a', 'ArrowRight', 'cas|a'],
  ['cas|a', 'Home', '|casa'],
])('%s and %s make %s', (before, key, after) =>
  expect(afterKey(row(before), wordKeyOf(key)!)).toEqual(row(after)),
)

test.each(['1', '.', 'Tab', 'Dead', '😀', 'constructor'])('%s is no key of the game', (key) =>
  expect(wordKeyOf(key)).toBeNull(),
)

test('a key keeps the best mark that its letter has had', () => {
  const rows = [
    { w: 'ara', m: 'gyx' },
    { w: 'mar', m: 'xyg' },
  ]
  expect(keyColours(rows)).toEqual({ a: 'g', r: 'g', m: 'x' })
})
