/*
 * Runs a short trial of the microphone against one shown phrase and keeps its progress in the
 * store's `mt`. A trial goes from loading through recording and a second recognition to done, or
 * to an error. One abort controller stands for the capture under way: aborting it ends that
 * capture and turns its late answers into no-ops. No trial starts while a song's ear runs or the
 * player is held.
 */
import { wallTime } from '#core/graphics/frames.ts'
import type { HeardWords } from '#shared/call-games/karaoke-ear.ts'
import { lyricLineWords, lyricVocabulary, tokenizeLyric } from '#shared/call-games/karaoke.ts'
import { pickOne } from '#shared/random.ts'
import { holdsPlayer } from '../player.ts'
import { type MicTest, useKaraoke } from '../store.ts'
import { type KaraokeMic, micErrorText, startKaraokeMic } from './mic.ts'
import { isEarRunning } from './session.ts'

export const MIC_TEST_MS = 7000
export const MIC_TEST_PHRASES = [
  'Hoje a noite é nossa e ninguém vai dormir cedo',
  'Eu vou cantar mais alto que todo mundo aqui',
  'Solta o som que hoje eu estou inspirado',
  'A gente canta junto até o sol nascer',
  'Esse microfone é meu e ninguém me segura',
]

let lastPhrase = ''
let running: AbortController | null = null
let timer: ReturnType<typeof setTimeout> | undefined

const isSinging = () => isEarRunning() || holdsPlayer()

function newPhrase(): string {
  // With the last phrase left out, four of the five remain to pick from.
  const others = MIC_TEST_PHRASES.filter((phrase) => phrase !== lastPhrase)
  return (lastPhrase = pickOne(Math.random, others))
}

export function newMicTest(): void {
  if (!isSinging()) useKaraoke.setState({ mt: { st: 'off', phrase: newPhrase(), got: [], at: 0 } })
}

export async function startMicTest(): Promise<void> {
  if (isSinging()) return
  const shown = useKaraoke.getState().mt
  // A phrase left waiting in `off` is kept; after a result or an error comes a new one.
  const phrase = shown?.st === 'off' ? shown.phrase : newPhrase()
  endCapture()
  running = new AbortController()
  const { signal } = running
  useKaraoke.setState({ mt: { st: 'loading', phrase, got: [], at: 0 }, part: '', lvl: 0 })

  const vocab = lyricVocabulary([{ x: phrase }])
  const begun = wallTime()
  const clock = () => (wallTime() - begun) / 1000
  // Grows through the whole trial, so the second recognition can add words but take none back.
  const heard = new Set<string>()
  function show(change: Partial<MicTest>, text = ''): void {
    if (signal.aborted) return
    for (const word of tokenizeLyric(text)) heard.add(word)
    const got = lyricLineWords(phrase).map((word) => heard.has(word))
    useKaraoke.setState(({ mt }) => ({ mt: mt && { ...mt, got, ...change } }))
  }
  function end(change: Partial<MicTest>, text?: string): void {
    if (signal.aborted) return
    // Has to come before `endCapture`, whose abort makes `show` do nothing.
    show(change, text)
    endCapture()
    useKaraoke.setState({ part: '', lvl: 0 })
  }
  async function finish(mic: KaraokeMic): Promise<void> {
    show({ st: 'checking' })
    await mic.flush()
    end({ st: 'done' }, (await mic.check(0, clock(), vocab)).join(' '))
  }

  const fail = (error: unknown) => end({ st: 'error', err: micErrorText(error) })
  try {
    const onWords = ({ text }: HeardWords) => show({}, text)
    const mic = await startKaraokeMic({ vocab, clock, signal, onWords, onLost: fail })
    // A stop during the wait has already cleared the timer, so going on would set a new one for a
    // dead capture.
    signal.throwIfAborted()
    show({ st: 'rec', at: wallTime() })
    timer = setTimeout(() => void finish(mic), MIC_TEST_MS)
  } catch (error) {
    fail(error)
  }
}

function endCapture(): void {
  clearTimeout(timer)
  running?.abort()
  running = null
}

/** `clear` also closes its dialog. */
export function stopMicTest(clear = false): void {
  endCapture()
  const { mt } = useKaraoke.getState()
  if (mt && (clear || mt.st !== 'done'))
    useKaraoke.setState({ mt: clear ? null : { ...mt, st: 'off' }, part: '', lvl: 0 })
}
