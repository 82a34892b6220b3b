import { accentFold } from '#shared/accents.ts'
import type { ArtMode } from '#shared/call-games/drawing.ts'

const HINTS_MAX = 3
const LETTERS_PER_HINT = 3

const comparable = (text: string) => accentFold(text).replace(/[\s-]/g, '')

/** `close`: one letter too many, too few or wrong. */
export function judgeGuess(guess: string, word: string): 'hit' | 'close' | 'miss' {
  const [short, long] = [comparable(guess), comparable(word)].sort((a, b) => a.length - b.length)
  if (short === long) return 'hit'
  let same = 0
  while (short[same] === long[same]) same++
  return short.slice(same + Number(short.length === long.length)) === long.slice(same + 1) ? 'close' : 'miss'
}

/** The places in a word that a mask hides. */
export const lettersOf = (word: string): number[] =>
  Array.from(word.matchAll(/[\p{L}\d]/gu), ({ index }) => index)

export const maskOf = (word: string, opened: number[]): string =>
  word.replace(/[\p{L}\d]/gu, (letter, at: number) => (opened.includes(at) ? letter : '_'))

export const hintsMaxOf = (word: string, mode: ArtMode): number =>
  mode === 'sem_dica' ? 0 : Math.min(HINTS_MAX, Math.floor(lettersOf(word).length / LETTERS_PER_HINT))

export const hitPoints = (earlierHits: number, hints: number) => ({
  guesser: Math.max(3, 10 - earlierHits - hints),
  drawer: earlierHits ? 1 : 6,
})
