import { wallTime } from '#core/graphics/frames.ts'
import { errorText, isAnswerLost } from '#core/net/errors.ts'
import { nameInCall } from '#core/call/person-in-call.ts'
import { myId } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { agreeing } from '#core/text/agreeing.ts'
import { plural } from '#core/text/amounts.ts'
import { activityClient, localDeadline } from '#features/activities/index.ts'
import type { WordGuessAnswer, WordMove, WordRankEntry, WordView } from '#shared/call-games/word-view.ts'
import { findWordPower, type WordPower } from '#shared/call-games/word.ts'

const REPORT_MS = 100
const EFFECT_GRACE_MS = 50

export interface TypedRow {
  /** A letter or an empty text for each cell. */
  cells: string[]
  cur: number
}

/** The power `k` that `from` threw at the user. */
export interface PowerEffect {
  id: number
  k: WordPower
  from: string
  until: number
}

type Tone = 'ok' | 'bad' | 'fx'

interface WordState {
  /** The server's view. */
  v: WordView | null
  /** The phase's deadline on this computer's clock. */
  d: number | null
  /** By user: the row `d` that they are typing, its cursor `c`, and when that was heard. */
  ty: Record<string, { d: string; c: number; at: number }>
  fx: PowerEffect[]
  /** The user's row being typed. */
  e: TypedRow
  /** The secret word that they are choosing. */
  secret: string
  msg: { text: string; at: number; tone: Tone } | null
}

export const emptyRow = (length: number): TypedRow => ({ cells: Array<string>(length).fill(''), cur: 0 })

const OUTSIDE: WordState = { v: null, d: null, ty: {}, fx: [], e: emptyRow(0), secret: '', msg: null }
export const useWord = createStore<WordState>(() => OUTSIDE)

const effectTimers = new Map<WordPower, ReturnType<typeof setTimeout>>()
let lastEffectId = 0
let reportTimer: ReturnType<typeof setTimeout> | undefined
let lastReport = ''

const client = activityClient<WordView, WordMove>('word', storeView, { onEvent: onMove })
export const { apply: applyWordView, load: loadWord, onEvent: onWord } = client

function storeView(view: WordView | null, previous: WordView | null): void {
  if (view?.phase !== 'play') endPlay()
  if (!view) return useWord.setState(OUTSIDE)
  const isNewPhase = view.phase !== previous?.phase
  const isNewStep = isNewPhase || view.turn !== previous?.turn
  useWord.setState({ v: view, d: localDeadline(view), ty: {}, ...(isNewStep && { secret: '' }) })

  if (view.phase === 'play' && view.len && (isNewStep || useWord.getState().e.cells.length !== view.len)) {
    lastReport = ''
    useWord.setState({ e: emptyRow(view.len) })
  }

  if (!previous) return
  if (view.phase === 'choose' && view.chooserId === myId() && isNewStep) playCue('cue2', 0.16)
  if (view.phase === 'play' && isNewPhase) playCue('cue1', 0.1)
  if (view.phase === 'end' && isNewPhase) playCue('cue3', 0.16)
}

function endPlay(): void {
  clearTimeout(reportTimer)
  reportTimer = undefined
  for (const timer of effectTimers.values()) clearTimeout(timer)
  useWord.setState({ fx: OUTSIDE.fx })
}

function onMove(move: WordMove): void {
  const now = wallTime()
  if (move.t === 'type') {
    return useWord.setState(({ ty }) => ({ ty: { ...ty, [move.u]: { d: move.d, c: move.c, at: now } } }))
  }
  const power = findWordPower(move.k)
  if (!power) return
  const effect = { id: ++lastEffectId, k: power.id, from: move.from, until: now + power.ms }
  playCue('nope', 0.12)
  useWord.setState(({ fx }) => ({
    fx: [...fx.filter(({ k, until }) => k !== power.id && until > now), effect],
  }))
  wordNote(`${nameInCall(move.from)} jogou ${power.name} em você!`, 'fx')
  const wearOff = () => useWord.setState(({ fx }) => ({ fx: fx.filter((other) => other !== effect) }))
  clearTimeout(effectTimers.get(power.id))
  effectTimers.set(power.id, setTimeout(wearOff, power.ms + EFFECT_GRACE_MS))
}

export function wordNote(text: string, tone: Tone = 'bad'): void {
  useWord.setState({ msg: { text, at: wallTime(), tone } })
}

export const openWord = () => client.open()
export const closeWord = () => client.close()
export const { configure: configWord, start: startWord } = client
export const joinWord = () => client.send('POST', '/join')
/** The user stays to watch. */
export const leaveWord = () => client.send('POST', '/leave')
export const againWord = () => client.send('POST', '/again')
export const passWord = () => client.send('POST', '/pass')
export const wordRanking = () => client.quietly<WordRankEntry[]>('GET', '/ranking')

/** Gives the text of a refusal, or null. */
export const pickWord = (word: string) => client.attempt('/pick', { w: word })

/** A text is a refusal. */
export const guessWord = (word: string): Promise<WordGuessAnswer | string | null> =>
  client.request<WordGuessAnswer>('POST', '/guess', { w: word }).catch(async (error) => {
    if (isAnswerLost(error)) await loadWord()
    return errorText(error)
  })

export async function wordPower(power: WordPower): Promise<{ hit: number } | null> {
  const answer = await client.send<{ hit: number }>('POST', '/power', { k: power })
  if (!answer || !useWord.getState().v) return answer
  const name = findWordPower(power)?.name ?? 'Poder'
  wordNote(
    answer.hit
      ? `${name} ${agreeing(name, 'jogado', 'jogada')} em ${plural(answer.hit, 'pessoa', 'pessoas')}!`
      : 'Ninguém para atingir agora (o poder foi gasto).',
    'ok',
  )
  return answer
}

/** Keeps the row, and lets the chooser see it: quick typing goes out as one report. */
export function typeWord(cells: string[], cur: number): void {
  useWord.setState({ e: { cells, cur } })
  reportTimer ??= setTimeout(reportRow, REPORT_MS)
}

function reportRow(): void {
  reportTimer = undefined
  const { v: view, e: row } = useWord.getState()
  if (view?.phase !== 'play' || !view.mine || view.mine.done) return
  const draft = row.cells.map((cell) => cell || ' ').join('')
  const report = `${draft}|${row.cur}`
  if (report === lastReport) return
  lastReport = report
  void client.queue('/type', { d: draft, c: row.cur })
}
