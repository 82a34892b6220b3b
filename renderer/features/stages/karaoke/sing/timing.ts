// Where a song stands. Times are seconds of the lyrics: those of the song, plus the user's nudge.
import type { KaraokeSong, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { secondsSince, useKaraoke } from '../store.ts'

type Lyrics = Pick<KaraokeSong, 'synced' | 'lines'>

export const SHORTEST_INTRO = 3
/** From one line's start to the next; the first `LINE_SECONDS` of it are still sung. */
const SHORTEST_PAUSE = 10
const LINE_SECONDS = 5

const lineTimes = ({ synced, lines }: Lyrics): number[] =>
  synced ? lines.flatMap(({ x, t }) => (x && t !== null ? t : [])) : []

export const firstLyricTime = (song: Lyrics): number => lineTimes(song)[0] ?? 0

export const songSeconds = ({ startAt }: KaraokeView): number =>
  startAt ? Math.max(0, secondsSince(startAt)) : 0

/** -1 where no line is being sung. */
export function currentLyricLine(view: KaraokeView): number {
  if (!view.song?.synced || !view.startAt || view.phase !== 'sing') return -1
  const time = songSeconds(view) + useKaraoke.getState().nudge
  return view.song.lines.findLastIndex(({ x, t }) => x && t !== null && t <= time)
}

export interface LyricBreak {
  kind: 'intro' | 'pause'
  from: number
  to: number
}

export function lyricBreak(song: Lyrics, time: number): LyricBreak | null {
  const times = lineTimes(song)
  const next = times.findIndex((start) => start > time)
  if (next < 0) return null
  const to = times[next]
  if (next === 0) return to >= SHORTEST_INTRO ? { kind: 'intro', from: 0, to } : null
  const from = times[next - 1] + LINE_SECONDS
  return to - times[next - 1] >= SHORTEST_PAUSE && time >= from ? { kind: 'pause', from, to } : null
}
