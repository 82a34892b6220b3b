import { useSession } from '#core/session/store.ts'
import { openUserMedia } from '#features/call/index.ts'
import type { HeardWords } from '#shared/call-games/karaoke-ear.ts'
import { EAR_FAILED, useKaraoke } from '../store.ts'
import { listenToEar, loadKaraokeEar, nextFromEar, postToEar, waitEar } from './frame.ts'

/** What the recognition says for a sound that is none of its words. */
const UNKNOWN = '[unk]'
const SAMPLE_RATE = 16_000
const BLOCK_SAMPLES = 4096
const STARTED_MS = 30_000
const FLUSH_MS = 1500
const CHECK_MS = 45_000
const LEAST_CONFIDENCE = 0.4
const [RISING, FALLING, VISIBLE_STEP] = [0.35, 0.12, 0.015]

interface MicOptions {
  vocab: string[]
  /** Seconds. */
  clock: () => number
  /** While it says no, nothing is sent. */
  isOn?: () => boolean
  onWords: (words: HeardWords) => void
  /** The microphone was pulled out, and no other can take over. */
  onLost: (error: unknown) => void
  /** Ends the capture, also one that is still opening. */
  signal: AbortSignal
}

export interface KaraokeMic {
  /** Waits for the words in progress. */
  flush: () => Promise<void>
  /** Has a stretch recognised again, and gives the words of it that are certain enough. */
  check: (from: number, to: number, vocab: string[]) => Promise<string[]>
}

/** All captures share the one frame: a `stop` from any but the last to start would end that one. */
let lastStarted: AbortSignal | null = null
let lastCheckId = 0

export const micErrorText = (error: unknown): string =>
  error instanceof DOMException && error.name === 'NotAllowedError'
    ? 'O app não tem permissão para o microfone'
    : EAR_FAILED

const knownWords = (text = '') => text.replaceAll(UNKNOWN, ' ').replace(/\s+/g, ' ').trim()

/** Streams the microphone to the ear, and keeps the store's `lvl` and `part`. After a failure, fire the signal. */
export async function startKaraokeMic(options: MicOptions): Promise<KaraokeMic> {
  const { vocab, isOn = () => true, onWords, signal } = options
  await loadKaraokeEar()
  const stream = await openMicrophone(signal)
  signal.throwIfAborted()
  const context = openContext()
  // Until `started`, what the frame says belongs to an earlier capture.
  let isRunning = false
  const stopListening = listenToEar((event) => {
    if (event.type === 'words' && isRunning) {
      const { ws = [], from = 0, to = 0 } = event
      onWords({ text: knownWords(event.text), ws, from, to })
      useKaraoke.setState({ part: '' })
    } else if (event.type === 'partial' && isRunning && isOn())
      useKaraoke.setState({ part: knownWords(event.text) })
  })
  signal.addEventListener('abort', () => {
    stopListening()
    context.close().catch(() => {})
    if (lastStarted === signal) postToEar({ cmd: 'stop' })
  })

  const started = waitEar('started', STARTED_MS, signal)
  lastStarted = signal
  postToEar({ cmd: 'start', sr: context.sampleRate, vocab: [...vocab, UNKNOWN] })
  await started
  signal.throwIfAborted()
  isRunning = true
  streamBlocks(context, stream, { ...options, isOn })

  return {
    async flush() {
      if (signal.aborted) return
      const answer = nextFromEar(({ type }) => type === 'words', FLUSH_MS, signal)
      postToEar({ cmd: 'flush' })
      await answer
    },
    async check(from, to, allowed) {
      if (signal.aborted) return []
      const id = ++lastCheckId
      const answer = nextFromEar((event) => event.type === 'checked' && event.id === id, CHECK_MS, signal)
      postToEar({ cmd: 'check', id, from, to, vocab: [...allowed, UNKNOWN] })
      const event = await answer
      const words = (event?.type === 'checked' && event.words) || []
      return words.filter(({ w, c }) => c >= LEAST_CONFIDENCE && w !== UNKNOWN).map(({ w }) => w)
    },
  }
}

function openMicrophone(signal: AbortSignal): Promise<MediaStream> {
  const audio = {
    deviceId: useSession.getState().device?.audio.inputDeviceId || undefined,
    echoCancellation: true,
    // It takes a held note for noise.
    noiseSuppression: false,
    autoGainControl: true,
    channelCount: 1,
  }
  return openUserMedia({ audio, video: false }, signal)
}

function openContext(): AudioContext {
  try {
    return new AudioContext({ sampleRate: SAMPLE_RATE })
  } catch {
    return new AudioContext()
  }
}

function streamBlocks(context: AudioContext, stream: MediaStream, options: Required<MicOptions>): void {
  const { clock, isOn, onLost, signal } = options
  const processor = context.createScriptProcessor(BLOCK_SAMPLES, 1, 1)
  let level = 0
  processor.onaudioprocess = ({ inputBuffer }) => {
    const pcm = inputBuffer.getChannelData(0).slice()
    level = isOn() ? smoothed(level, levelOf(pcm)) : 0
    if (Math.abs(level - useKaraoke.getState().lvl) > VISIBLE_STEP) useKaraoke.setState({ lvl: level })
    if (isOn()) postToEar({ cmd: 'audio', pcm, at: clock() - pcm.length / context.sampleRate }, [pcm.buffer])
  }
  // A processor only runs on the way to the output.
  const silence = context.createGain()
  silence.gain.value = 0
  processor.connect(silence).connect(context.destination)
  context.resume().catch(() => {})
  signal.addEventListener('abort', () => {
    processor.onaudioprocess = null
    processor.disconnect()
  })

  const listenTo = (opened: MediaStream) => {
    const source = context.createMediaStreamSource(opened)
    source.connect(processor)
    signal.addEventListener('abort', () => source.disconnect())
    const goOn = () =>
      openMicrophone(signal)
        .then(listenTo)
        .catch((error: unknown) => signal.aborted || onLost(error))
    opened.getAudioTracks()[0]!.addEventListener('ended', goOn, { signal })
  }
  listenTo(stream)
}

function levelOf(samples: Float32Array): number {
  const stride = 4
  let sum = 0
  for (let at = 0; at < samples.length; at += stride) sum += samples[at] ** 2
  return Math.min(1, 4 * Math.sqrt(sum / (samples.length / stride)))
}

/** Quick to rise, slow to fall. */
function smoothed(old: number, level: number): number {
  const gap = Math.sqrt(level) - old
  return old + gap * (gap > 0 ? RISING : FALLING)
}
