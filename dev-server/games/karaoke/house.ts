import { pickOne, shuffled } from '#shared/random.ts'
import { SONGS } from '../../songs/songs.ts'
import { hitOf } from './catalogue.ts'
import type { KaraokeRoom } from './night.ts'

const OPENING_SUGGESTIONS = 2
const [WORST_SHARE, BEST_SHARE] = [0.5, 0.9]
const [SOONEST_MS, LATEST_MS] = [200, 1200]

/** The first house players bring a song each, so that somebody alone has only to press start. */
export function bringSong(room: KaraokeRoom, id: string): void {
  if (!room.housePlayers.slice(0, OPENING_SUGGESTIONS).includes(id)) return
  function suggest(): void {
    const queued = room.state.queue.map(({ title }) => title)
    const songs = SONGS.filter(
      ({ title, synced, videos }) => synced && videos.karaoke && !queued.includes(title),
    )
    if (songs.length) room.play(id, '/suggest', hitOf(pickOne(room.app.random, songs)))
  }
  room.think(`suggest:${id}`, suggest, SOONEST_MS, LATEST_MS)
}

/** Each reports a share of their words, a line at a time, just after it has passed. */
export function singAlong(room: KaraokeRoom): void {
  const { random, clock } = room.app
  const { sheets, startAt } = room.state.round!
  for (const id of room.housePlayers) {
    const mine = sheets.get(id)?.filter(({ isMine }) => isMine) ?? []
    const share = WORST_SHARE + random() * (BEST_SHARE - WORST_SHARE)
    const known = new Set(shuffled(random, mine).slice(0, Math.round(share * mine.length)))
    for (const line of new Set(mine.map((word) => word.line))) {
      const words = mine.filter((word) => word.line === line)
      const w = words.filter((word) => known.has(word)).map(({ token }) => token)
      const untilEnd = startAt + words.at(-1)!.to * 1000 - clock.now()
      const report = () => room.play(id, '/heard', { w, wl: w.map(() => line) })
      room.think(`${id}:${line}`, report, untilEnd + SOONEST_MS, untilEnd + LATEST_MS)
    }
  }
}
