import { WORD_RULES } from '#shared/call-games/word.ts'

/** For the chooser, from everybody who finds the word. */
export const CHOOSER_POINTS = 10

/** Greens first; then yellows from the left, each using up one of the word's remaining letters. Both are folded. */
export function markGuess(guess: string, word: string): string {
  const remaining = Array.from(word).filter((letter, at) => letter !== guess[at])
  const marks = Array.from(guess, (letter, at) => {
    if (letter === word[at]) return 'g'
    if (!remaining.includes(letter)) return 'x'
    remaining.splice(remaining.indexOf(letter), 1)
    return 'y'
  })
  return marks.join('')
}

export const solverPoints = (earlierSolvers: number, rowsUsed: number): number =>
  Math.max(40, 100 - 15 * earlierSolvers) + 2 * (WORD_RULES.ROWS - rowsUsed)
