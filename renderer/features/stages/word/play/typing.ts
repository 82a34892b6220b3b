import { accentFold } from '#shared/accents.ts'
import type { WordRow } from '#shared/call-games/word-view.ts'
import type { TypedRow } from '../client.ts'

const NAMED_KEYS = {
  ' ': 'power',
  Enter: 'enter',
  Backspace: 'back',
  Delete: 'del',
  ArrowLeft: 'left',
  ArrowRight: 'right',
  Home: 'home',
  End: 'end',
}

/** One of `NAMED_KEYS`' values, or a letter from a to z. */
export type WordKey = string

/** What a key of the keyboard means here: "Á" types a. */
export function wordKeyOf(key: string): WordKey | null {
  if (Object.hasOwn(NAMED_KEYS, key)) return NAMED_KEYS[key as keyof typeof NAMED_KEYS]
  const letter = accentFold(key)
  return /^[a-z]$/.test(letter) ? letter : null
}

/** The first empty cell after `from`, going round; in a full row, one to the right. */
export function nextEmptyCell(cells: readonly string[], from: number): number {
  const after = cells.indexOf('', from + 1)
  const empty = after < 0 ? cells.indexOf('') : after
  return empty < 0 ? Math.min(cells.length - 1, from + 1) : empty
}

/** The row after a letter or an editing key. */
export function afterKey({ cells, cur }: TypedRow, key: WordKey): TypedRow {
  const last = cells.length - 1
  const at = Math.min(cur, last)
  const left = Math.max(0, at - 1)
  switch (key) {
    case 'back': {
      const erased = cells[at] ? at : left
      return { cells: cells.with(erased, ''), cur: erased }
    }
    case 'del':
      return { cells: cells.with(at, ''), cur: at }
    case 'left':
      return { cells, cur: left }
    case 'right':
      return { cells, cur: Math.min(last, at + 1) }
    case 'home':
      return { cells, cur: 0 }
    case 'end':
      return { cells, cur: last }
    default: {
      const written = cells.with(at, key)
      return { cells: written, cur: nextEmptyCell(written, at) }
    }
  }
}

const MARKS_WORST_FIRST = ['x', 'y', 'g']

/** The best mark that each letter has had. */
export function keyColours(rows: readonly WordRow[]): Record<string, string> {
  const best: Record<string, string> = {}
  for (const { w: letters, m: marks } of rows) {
    Array.from(letters).forEach((letter, at) => {
      if (MARKS_WORST_FIRST.indexOf(marks[at]) > MARKS_WORST_FIRST.indexOf(best[letter]))
        best[letter] = marks[at]
    })
  }
  return best
}
