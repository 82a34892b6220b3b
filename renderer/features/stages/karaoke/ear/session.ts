// The recognition of one song: words as they come, each stretch once more after it has passed, both to the server.
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import type { HeardWords } from '#shared/call-games/karaoke-ear.ts'
import type { KaraokeSong } from '#shared/call-games/karaoke-view.ts'
import { type LyricLine, lyricVocabulary, singableLines } from '#shared/call-games/karaoke.ts'
import { secondsSince, useKaraoke } from '../store.ts'
import { type KaraokeMic, micErrorText, startKaraokeMic } from './mic.ts'
import {
  checkWindow,
  lagEstimate,
  lagSamples,
  likelyVocabulary,
  lineVocabulary,
  uniqueWords,
} from './stretches.ts'

const BATCH_MS = 1500
const BATCH_WORDS = 400
/** The server refuses a whole batch for one longer word. */
const WORD_LETTERS = 40
const SCHEDULE_MS = 400
/** The newest samples have not reached the ear yet. */
const IN_FLIGHT_SECONDS = 0.4
const SHORTEST_CHECK_SECONDS = 0.5
const GROUP_SECONDS = 6
const GROUP_LEAD_SECONDS = 0.2
const LAG_SAMPLES_KEPT = 25
const LAST_CHECKS_MS = 4500
const NO_LINE = -1

interface EarSession {
  song: KaraokeSong
  /** The song's time 0 on the server's clock. */
  startAt: number
  /** Fires when the session ends, however far it has got. */
  life: AbortController
  mic: KaraokeMic | null
  /** For each line, whether it is the user's. */
  mine: boolean[]
  /** With times: the user's lines that are still to be checked. */
  order: number[]
  /** Without: what was heard since the last check. */
  group: { from: number; to: number; words: string[] } | null
  unique: Map<string, LyricLine>
  lag: number[]
  /** Settles when all checks so far are in `checked`, in the order in which they were asked for. */
  queue: Promise<void>
  /** These two wait for the next batch. */
  free: string[]
  checked: { word: string; line: number }[]
  /** The music is over, and the last checks are under way. */
  isEnding: boolean
  timers: ReturnType<typeof setTimeout>[]
}

let running: EarSession | null = null

/** Also while it loads. */
export const isEarRunning = (): boolean => running !== null

/** Nothing happens when it already runs for this round. */
export async function startEar(song: KaraokeSong, startAt: number, assign?: (string | null)[] | null) {
  if (running?.song.id === song.id && running.startAt === startAt) return
  stopEar()
  const mine = singableLines(song.lines, assign, myId() ?? '')
  const session: EarSession = {
    song,
    startAt,
    life: new AbortController(),
    mic: null,
    mine,
    order: [...mine.keys()].filter((line) => song.synced && mine[line] && song.lines[line].t !== null),
    group: null,
    unique: uniqueWords(song.lines),
    lag: [],
    queue: Promise.resolve(),
    free: [],
    checked: [],
    isEnding: false,
    timers: [],
  }
  running = session
  const fail = (error: unknown) => {
    stopEar()
    useKaraoke.setState({ ear: 'error', earErr: micErrorText(error) })
  }
  useKaraoke.setState({ ear: 'loading', earErr: null, part: '' })
  try {
    session.mic = await startKaraokeMic({
      vocab: lyricVocabulary(song.lines),
      clock: () => secondsSince(startAt),
      isOn: () => useKaraoke.getState().mic,
      onWords: (words) => takeWords(session, words),
      onLost: fail,
      signal: session.life.signal,
    })
  } catch (error) {
    if (running === session) fail(error)
    return
  }
  if (running !== session) return
  useKaraoke.setState({ ear: 'on' })
  session.timers.push(setInterval(() => flushHeard(session), BATCH_MS))
  if (song.synced) session.timers.push(setInterval(() => checkPassedLines(session), SCHEDULE_MS))
}

export function stopEar(): void {
  if (!running) return
  running.life.abort()
  running.timers.forEach((timer) => clearTimeout(timer))
  running = null
  useKaraoke.setState({ ear: 'off', lvl: 0, part: '' })
}

function takeWords(session: EarSession, { text, ws, from, to }: HeardWords): void {
  if (to <= 0) return
  const words = text.split(' ').filter(Boolean)
  session.free.push(...words)
  if (session.song.synced) {
    session.lag = [...session.lag, ...lagSamples(ws, session.unique)].slice(-LAG_SAMPLES_KEPT)
    return
  }
  const { group } = session
  session.group = { from: group?.from ?? from, to, words: [...(group?.words ?? []), ...words] }
  if (to - session.group.from >= GROUP_SECONDS) checkGroup(session)
}

function queueCheck(session: EarSession, from: number, to: number, vocab: string[], line: number): void {
  if (!session.mic || to - from < SHORTEST_CHECK_SECONDS) return
  const answer = session.mic.check(Math.max(0, from), to, vocab)
  session.queue = session.queue.then(async () => {
    const words = await answer
    session.checked.push(...words.map((word) => ({ word, line })))
  })
}

/** With the song's `end`, also the lines that had only begun by then. */
function checkPassedLines(session: EarSession, end?: number): void {
  if (session.isEnding && end === undefined) return
  const { song, order } = session
  const heardUntil = secondsSince(session.startAt) - IN_FLIGHT_SECONDS
  const lag = lagEstimate(session.lag, useKaraoke.getState().nudge)
  while (order.length) {
    const { from, to } = checkWindow(song.lines, order[0], lag)
    if (end === undefined ? to > heardUntil : from >= end) return
    const line = order.shift()!
    queueCheck(session, from, Math.min(to, end ?? to), lineVocabulary(song.lines, line), line)
  }
}

function checkGroup(session: EarSession): void {
  const { group, song, mine } = session
  if (!group) return
  session.group = null
  const progress = useKaraoke.getState().live[myId() ?? '']?.p ?? []
  const vocab = likelyVocabulary(song.lines, mine, progress, group.words)
  queueCheck(session, group.from - GROUP_LEAD_SECONDS, group.to, vocab, NO_LINE)
}

function flushHeard(session: EarSession): void {
  const view = useKaraoke.getState().v
  if (running !== session || !view || view.phase === 'count') return
  const cut = (word: string) => word.slice(0, WORD_LETTERS)
  const free = session.free.splice(0, BATCH_WORDS)
  const checked = session.checked.splice(0, BATCH_WORDS)
  if (!free.length && !checked.length) return
  const batch = {
    f: free.map(cut),
    w: checked.map(({ word }) => cut(word)),
    wl: checked.map(({ line }) => line),
  }
  api.post(`/karaoke/${view.channelId}/heard`, batch).catch(() => {})
}

/** The music is over: what is left is checked and sent, once. */
export async function finalEarFlush(): Promise<void> {
  const session = running
  if (!session || session.isEnding) return
  session.isEnding = true
  const end = secondsSince(session.startAt)
  await session.mic?.flush()
  if (running !== session) return
  if (session.song.synced) checkPassedLines(session, end)
  else checkGroup(session)
  const patience = new Promise((over) => session.timers.push(setTimeout(over, LAST_CHECKS_MS)))
  await Promise.race([session.queue, patience])
  flushHeard(session)
}
