import { onChannelsGone } from '#core/entities/gone.ts'
import { onSignOut } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { onLeaving } from '#core/ui/navigation/leaving.ts'
import { showToast } from '#core/ui/store.ts'
import { deviceErrorText, openUserMedia } from '#features/call/index.ts'
import { formatDuration } from '#shared/durations.ts'
import { encodeWaveform, resampleWaveform, VOICE_BITRATE, VOICE_MAX_MS } from './waveform.ts'
import { sendMessage } from '../delivery.ts'

interface VoiceRecorder {
  /** For whom it records; null when idle. */
  channelId: string | null
  phase: 'idle' | 'starting' | 'rec' | 'paused' | 'sending'
  /** Milliseconds recorded before the present run. */
  acc: number
  /** When the present run began; null while nothing is recorded. */
  since: number | null
}

const IDLE: VoiceRecorder = { channelId: null, phase: 'idle', acc: 0, since: null }
const SHORTEST_MS = 700
const LEVEL_MS = 50
const TYPES = [
  'audio/webm;codecs=opus',
  'audio/ogg;codecs=opus',
  'audio/mp4;codecs=mp4a.40.2',
  'audio/mp4',
  'audio/webm',
]

/** One recording for the whole window; it goes on while other channels are shown. */
export const useVoiceRecorder = createStore<VoiceRecorder>(() => IDLE)
const state = useVoiceRecorder.getState

onLeaving(() => state().phase !== 'idle')
onChannelsGone((channelIds) => {
  const { channelId } = state()
  if (channelId && channelIds.includes(channelId)) discardRecording()
})
onSignOut(() => discardRecording())

export const recordedMs = ({ acc, since }: VoiceRecorder): number =>
  acc + (since === null ? 0 : performance.now() - since)

/** How loud each twentieth of a second was, from 0 to 1. Drawn at every frame, so no store holds it. */
export const recorderLevels: number[] = []

interface Recording {
  recorder: MediaRecorder
  type: string
  chunks: Blob[]
  /** All chunks are there. */
  stopped: Promise<void>
}

/** Ends the microphone of the present recording, also one that opens only later. */
let ending: AbortController | null = null
let recording: Recording | null = null

export async function startVoiceRecording(channelId: string): Promise<void> {
  const { phase, channelId: other } = state()
  if (phase !== 'idle') {
    if (other !== channelId) showToast('Você já está gravando uma mensagem de voz em outra conversa')
    return
  }
  if (!globalThis.MediaRecorder || !navigator.mediaDevices?.getUserMedia) {
    showToast('Este navegador não grava áudio', 'error')
    return
  }
  useVoiceRecorder.setState({ ...IDLE, channelId, phase: 'starting' })
  ending = new AbortController()
  const { signal } = ending
  try {
    const stream = await openUserMedia({ audio: microphone() }, signal)
    recording = record(stream)
    signal.addEventListener('abort', watchLevels(stream))
    useVoiceRecorder.setState({ phase: 'rec', since: performance.now() })
  } catch (error) {
    // Deleted while the microphone was being opened.
    if (signal.aborted) return
    discardRecording()
    showToast(deviceErrorText(error, 'o microfone'), 'error')
  }
}

function microphone(): MediaTrackConstraints {
  const deviceId = useSession.getState().device?.audio.inputDeviceId
  return {
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
    channelCount: 1,
    ...(deviceId && { deviceId: { ideal: deviceId } }),
  }
}

function record(stream: MediaStream): Recording {
  const type = TYPES.find((candidate) => MediaRecorder.isTypeSupported(candidate)) ?? ''
  const recorder = new MediaRecorder(stream, {
    ...(type && { mimeType: type }),
    audioBitsPerSecond: VOICE_BITRATE,
  })
  const chunks: Blob[] = []
  recorder.ondataavailable = ({ data }) => {
    if (data.size) chunks.push(data)
  }
  const stopped = new Promise<void>((resolve) => {
    recorder.onstop = () => {
      // An unplugged microphone stops it, too; what was said until then can still be sent.
      if (recording?.recorder === recorder && state().phase === 'rec') {
        holdClock()
        showToast('O microfone parou. Envie ou apague o que já foi gravado.', 'error')
      }
      resolve()
    }
  })
  recorder.start(1000)
  return { recorder, type, chunks, stopped }
}

/** Measures the microphone without playing it; the result stops that. */
function watchLevels(stream: MediaStream): () => void {
  const audio = new AudioContext()
  const analyser = audio.createAnalyser()
  analyser.fftSize = 1024
  audio.createMediaStreamSource(stream).connect(analyser)
  const samples = new Float32Array(analyser.fftSize)

  const timer = setInterval(() => {
    if (state().phase !== 'rec') return
    analyser.getFloatTimeDomainData(samples)
    const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length
    const level = Math.min(1, power ** 0.25 * 1.7)
    // A hidden window's timers run late; each level keeps its place in time.
    const ms = Math.min(recordedMs(state()), VOICE_MAX_MS)
    do recorderLevels.push(level)
    while (recorderLevels.length < Math.floor(ms / LEVEL_MS))
    if (ms < VOICE_MAX_MS) return
    pauseRecording()
    showToast(`Chegou no limite de ${formatDuration(VOICE_MAX_MS)}. Envie ou apague a gravação.`)
  }, LEVEL_MS)
  return () => {
    clearInterval(timer)
    audio.close().catch(() => {})
  }
}

function holdClock(): void {
  if (state().phase === 'rec')
    useVoiceRecorder.setState({ phase: 'paused', acc: recordedMs(state()), since: null })
}

export function pauseRecording(): void {
  if (state().phase !== 'rec') return
  if (recording?.recorder.state === 'recording') recording.recorder.pause()
  holdClock()
}

export function resumeRecording(): void {
  if (state().phase !== 'paused') return
  if (state().acc >= VOICE_MAX_MS) {
    showToast('A gravação já chegou no limite')
  } else if (recording?.recorder.state !== 'paused') {
    showToast('Esta gravação já terminou. Envie ou apague.')
  } else {
    recording.recorder.resume()
    useVoiceRecorder.setState({ phase: 'rec', since: performance.now() })
  }
}

export function discardRecording(): void {
  const { recorder } = recording ?? {}
  recording = null
  if (recorder && recorder.state !== 'inactive') recorder.stop()
  ending?.abort()
  ending = null
  recorderLevels.length = 0
  useVoiceRecorder.setState(IDLE)
}

export async function sendVoiceRecording(): Promise<void> {
  const { phase, channelId } = state()
  const mine = recording
  if ((phase !== 'rec' && phase !== 'paused') || !mine || !channelId) return
  const ms = Math.min(VOICE_MAX_MS, recordedMs(state()))
  if (ms < SHORTEST_MS) {
    discardRecording()
    showToast('Áudio curto demais')
    return
  }
  useVoiceRecorder.setState({ phase: 'sending', acc: ms, since: null })
  if (mine.recorder.state !== 'inactive') mine.recorder.stop()
  await mine.stopped
  // The channel may have gone meanwhile, or the user signed out.
  if (recording !== mine) return
  ending?.abort()
  const wave = encodeWaveform(resampleWaveform(recorderLevels))
  if (sendMessage(channelId, '', [fileOf(mine)], { voice: { ms, wave } })) discardRecording()
  else useVoiceRecorder.setState({ phase: 'paused' })
}

function fileOf({ recorder, type, chunks }: Recording): File {
  const [plainType = ''] = (type || recorder.mimeType || 'audio/webm').split(';')
  const extension = plainType.includes('mp4') ? 'm4a' : plainType.includes('ogg') ? 'ogg' : 'webm'
  return new File(chunks, `mensagem-de-voz.${extension}`, { type: plainType })
}
