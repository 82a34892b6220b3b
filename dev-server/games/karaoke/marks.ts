import type { KaraokeResult, LiveScore } from '#shared/call-games/karaoke-view.ts'
import {
  type KaraokeMode,
  type LyricLine,
  lyricLineWords,
  tokenizeLyric,
} from '#shared/call-games/karaoke.ts'
import type { HeardWordsRequest } from '#shared/protocol/requests/call-games.ts'
import type { Song } from '../../songs/songs.ts'

const [SAID, SUNG] = [1, 2]
const RECENT_SECONDS = 10
const LINES_PER_TURN = 2
const BY_HEART_BONUS = 1.2

/** A word of the song on one singer's sheet. */
export interface SheetWord {
  token: string
  line: number
  from: number
  to: number
  isMine: boolean
  mark: number
}

/** Who sings each line; null is everybody. Undefined in a mode without turns. */
export function dealLines(lines: LyricLine[], singers: string[], mode: KaraokeMode) {
  if (mode !== 'revezamento' && mode !== 'coro') return undefined
  const texts = lines.map(({ x }) => lyricLineWords(x).join(' '))
  let dealt = 0
  return texts.map((text) => {
    const isRefrain = texts.indexOf(text) !== texts.lastIndexOf(text)
    if (!text || (mode === 'coro' && isRefrain)) return null
    return singers[Math.floor(dealt++ / LINES_PER_TURN) % singers.length]
  })
}

/** `mine` says of each line whether it is this singer's. */
export const emptySheet = ({ words }: Song, mine: boolean[]): SheetWord[] =>
  words.flatMap(({ text, line, aside, notes }) =>
    (aside ? [] : lyricLineWords(text)).map((token) => {
      return { token, line, from: notes[0].from, to: notes.at(-1)!.to, isMine: mine[line], mark: 0 }
    }),
  )

/** Marks what was heard by `seconds` into the song. True when a mark has risen. */
export function markHeard(sheet: SheetWord[], heard: HeardWordsRequest, seconds: number): boolean {
  const soFar = sheet.filter(({ isMine, from }) => isMine && from <= seconds)
  const below = (mark: number, token: string) =>
    soFar.filter((word) => word.token === token && word.mark < mark)
  let hasRisen = false
  function raise(word: SheetWord | undefined, mark: number): void {
    if (!word) return
    word.mark = mark
    hasRisen = true
  }
  for (const token of tokenizeLyric(heard.f?.join(' ') ?? '')) {
    const recent = below(SAID, token).filter(({ to }) => to >= seconds - RECENT_SECONDS)
    raise(recent.at(-1), SAID)
  }
  heard.w?.forEach((text, at) => {
    const line = heard.wl?.[at] ?? -1
    for (const token of tokenizeLyric(text)) {
      const open = below(SUNG, token)
      raise(line < 0 ? open.at(-1) : open.find((word) => word.line === line), SUNG)
    }
  })
  return hasRisen
}

const hitsOf = (words: SheetWord[]) => words.reduce((sum, { mark }) => sum + mark, 0) / SUNG

export function liveOf(sheet: SheetWord[], lines: LyricLine[]): LiveScore {
  const mine = sheet.filter(({ isMine }) => isMine)
  const progress = lines.map((_, line) => {
    const words = mine.filter((word) => word.line === line)
    const share = hitsOf(words) / words.length
    return share === 1 ? 2 : share >= 0.5 ? 1 : 0
  })
  const [h, n] = [hitsOf(mine), mine.length]
  return { s: n && Math.round((100 * h) / n), h, n, p: progress, m: sheet.map(({ mark }) => mark).join('') }
}

export function resultOf(
  id: string,
  sheet: SheetWord[],
  lines: LyricLine[],
  mode: KaraokeMode,
): KaraokeResult {
  const { s, h, n, p } = liveOf(sheet, lines)
  const mine = sheet.filter(({ isMine }) => isMine)
  let run = 0
  return {
    id,
    score: s,
    pts: mode === 'memoria' ? Math.round(s * BY_HEART_BONUS) : s,
    hit: h,
    words: n,
    streak: Math.max(0, ...mine.map(({ mark }) => (run = mark ? run + 1 : 0))),
    full: p.filter((progress) => progress === 2).length,
    lines: new Set(mine.map(({ line }) => line)).size,
  }
}
