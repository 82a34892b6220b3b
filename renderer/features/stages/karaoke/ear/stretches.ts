// Which stretch of a song is heard a second time, and which words may be expected in it.
import type { HeardWords } from '#shared/call-games/karaoke-ear.ts'
import { type LyricLine, lyricLineWords, lyricVocabulary, tokenizeLyric } from '#shared/call-games/karaoke.ts'

const [LEAD_SECONDS, TAIL_SECONDS, LONGEST_SECONDS] = [2.5, 1.5, 25]
const LAST_LINE_SECONDS = 8
/** Over so many seconds the words of a line are taken to be spread. */
const SUNG_LINE_SECONDS = 3
const TELLING_LETTERS = 4
const WILDEST_LAG = 40
const ENOUGH_LAG_SAMPLES = 6
const LIKELY = { LINES_BACK: 2, LINES: 10, SHARED_WORDS: 2, LETTERS: 3 }

/** The line of each longer word that stands in only one: hearing it tells where the singer is. */
export function uniqueWords(lines: LyricLine[]): Map<string, LyricLine> {
  const found = new Map<string, LyricLine[]>()
  for (const line of lines)
    for (const word of new Set(lyricLineWords(line.x)))
      if (word.length >= TELLING_LETTERS) found.set(word, [...(found.get(word) ?? []), line])
  return new Map([...found].filter(([, all]) => all.length === 1).map(([word, [line]]) => [word, line]))
}

/** Seconds by which these words came before their time in the lyrics. */
export function lagSamples(heard: HeardWords['ws'], unique: Map<string, LyricLine>): number[] {
  return heard.flatMap(({ w, t }) => {
    const [token] = tokenizeLyric(w)
    const line = unique.get(token)
    if (!line) return []
    const words = lyricLineWords(line.x)
    const sample = (line.t ?? 0) + (words.indexOf(token) / words.length) * SUNG_LINE_SECONDS - t
    return Math.abs(sample) < WILDEST_LAG ? sample : []
  })
}

export const lagEstimate = (samples: number[], nudge: number): number =>
  samples.length < ENOUGH_LAG_SAMPLES ? nudge : samples.toSorted((a, b) => a - b)[samples.length >> 1]

export function checkWindow(lines: LyricLine[], line: number, lag: number): { from: number; to: number } {
  const start = lines[line].t ?? 0
  const end = lines.slice(line + 1).find(({ t }) => t !== null && t > start)?.t ?? start + LAST_LINE_SECONDS
  const from = start - lag - LEAD_SECONDS
  return { from, to: Math.min(end - lag + TAIL_SECONDS, from + LONGEST_SECONDS) }
}

/** The words of a line and of its two neighbours. */
export function lineVocabulary(lines: LyricLine[], line: number): string[] {
  const before = lines.slice(0, line).findLast(({ x }) => x)
  const after = lines.slice(line + 1).find(({ x }) => x)
  return lyricVocabulary([lines[line], before, after].filter((one) => one !== undefined))
}

/** Without times: the singer's lines from where they have got to, and those that sound like what was heard. */
export function likelyVocabulary(lines: LyricLine[], mine: boolean[], progress: number[], heard: string[]) {
  const first = progress.findLastIndex((done) => done >= 1) - LIKELY.LINES_BACK
  const own = [...lines.keys()].filter((line) => mine[line])
  const ahead = own.filter((line) => line >= first).slice(0, LIKELY.LINES)
  const clues = new Set(tokenizeLyric(heard.join(' ')).filter((word) => word.length >= LIKELY.LETTERS))
  const soundsAlike = (line: number) =>
    new Set(lyricLineWords(lines[line].x).filter((word) => clues.has(word))).size >= LIKELY.SHARED_WORDS
  return lyricVocabulary(
    own.filter((line) => ahead.includes(line) || soundsAlike(line)).map((line) => lines[line]),
  )
}
