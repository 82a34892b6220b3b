import type {
  KaraokeConfig,
  KaraokePerson,
  KaraokePhase,
  KaraokeResult,
  KaraokeSong,
  KaraokeView,
} from '#shared/call-games/karaoke-view.ts'
import { singableLines } from '#shared/call-games/karaoke.ts'
import type { Room } from '../../activities/room.ts'
import { songOfRef } from './catalogue.ts'
import { dealLines, emptySheet, liveOf, resultOf, type SheetWord } from './marks.ts'

const COUNT_MS = 5000
/** The singers' last words come up to 6 s after the song. */
const SCORE_MS = 8000

interface Round {
  song: KaraokeSong
  video: string
  videoDuration: number
  startAt: number
  /** When the music ends or was stopped. */
  endAt: number
  assign?: (string | null)[]
  /** By singer, in their order. */
  sheets: Map<string, SheetWord[]>
  results?: KaraokeResult[]
}

export interface Night {
  phase: KaraokePhase
  config: KaraokeConfig
  /** Also those who have left: they may come back. */
  crew: Map<string, KaraokePerson>
  queue: KaraokeSong[]
  pick: string | null
  suggested: number
  round?: Round
  cancelTimer?: () => void
}

export type KaraokeRoom = Room<Night>

export const newNight = (): Night => ({
  phase: 'lobby',
  config: { mode: 'juntos', version: 'karaoke' },
  crew: new Map(),
  queue: [],
  pick: null,
  suggested: 0,
})

export const nextSong = ({ queue, pick }: Night): KaraokeSong | undefined =>
  queue.find(({ id }) => id === pick) ?? queue[0]

export const liveScores = ({ sheets, song }: Round): KaraokeView['live'] =>
  Object.fromEntries([...sheets].map(([id, sheet]) => [id, liveOf(sheet, song.lines)]))

export function viewOf({ state, hostId, people }: KaraokeRoom) {
  const { phase, config, crew, queue, round } = state
  const { song, video, videoDuration, startAt, assign, results } = round ?? {}
  return {
    ...{ phase, hostId, config, queue, song, video, videoDuration, startAt, assign, results },
    people: people.map((id) => crew.get(id)!),
    pick: nextSong(state)?.id,
    singers: [...(round?.sheets.keys() ?? [])],
    live: round ? liveScores(round) : {},
  }
}

function enterPhase(
  room: KaraokeRoom,
  phase: KaraokePhase,
  ms = 0,
  next?: (room: KaraokeRoom) => void,
): void {
  room.state.cancelTimer?.()
  room.forgetThoughts()
  room.state.phase = phase
  room.state.cancelTimer = next && room.after(ms, () => next(room))
}

/** `begun` runs when the music starts. */
export function countIn(room: KaraokeRoom, song: KaraokeSong, begun: (room: KaraokeRoom) => void): void {
  const { state, people } = room
  const recorded = songOfRef(song.videos.original!)
  const assign = dealLines(song.lines, people, state.config.mode)
  const startAt = room.app.clock.now() + COUNT_MS
  state.queue = state.queue.filter((other) => other !== song)
  state.round = {
    song,
    video: recorded.videos[state.config.version] ?? recorded.videos.original,
    videoDuration: recorded.duration,
    startAt,
    endAt: startAt + recorded.duration * 1000,
    assign,
    sheets: new Map(people.map((id) => [id, emptySheet(recorded, singableLines(song.lines, assign, id))])),
  }
  enterPhase(room, 'count', COUNT_MS, () => {
    enterPhase(room, 'sing', recorded.duration * 1000, endSong)
    begun(room)
  })
}

export function endSong(room: KaraokeRoom): void {
  room.state.round!.endAt = room.app.clock.now()
  enterPhase(room, 'score', SCORE_MS, showResults)
}

function showResults(room: KaraokeRoom): void {
  const { config, crew } = room.state
  const round = room.state.round!
  const results = [...round.sheets].map(([id, sheet]) => resultOf(id, sheet, round.song.lines, config.mode))
  round.results = results.sort((one, other) => other.score - one.score)
  for (const { id, score, pts } of results) {
    const person = crew.get(id)!
    person.pts += pts
    person.songs++
    if (results.length > 1 && score > 0 && score === results[0].score) person.wins++
  }
  enterPhase(room, 'end')
}

export function backToLobby(room: KaraokeRoom): void {
  room.state.round = undefined
  enterPhase(room, 'lobby')
}
