/**
 * The user's voice on its way into the call. Whoever changes something about it writes the wish into the stores and
 * calls `syncMicrophone`; what is sent follows, one step at a time.
 */
import {
  Track,
  TrackEvent,
  type AudioCaptureOptions,
  type AudioProcessorOptions,
  type LocalAudioTrack,
  type TrackProcessor,
} from 'livekit-client'
import { useMicLevel, type GateLevel } from '#core/call/mic-level.ts'
import { chosenSelfAudio, useCall } from '#core/call/store.ts'
import { myId, useSession } from '#core/session/store.ts'
import { showToast } from '#core/ui/store.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'
import { MicPipeline } from '../audio/mic-pipeline.ts'
import {
  DEFAULT_THRESHOLD_DB,
  micConstraints,
  resolveAudioProfile,
  type MicSettings,
} from '../audio/profile.ts'
import { useBackground } from '../background.ts'
import { isRecording } from '../clips-door.ts'
import { handleDeviceError, lossOf } from '../device-errors.ts'
import { reportStreamDiag } from '../reports/stream-diag.ts'
import { flipMute } from '../self-audio.ts'
import { syncFxTrack } from './fx-track.ts'
import { deviceLane, getLive, isSteady, type Connection } from './live.ts'
import { listenForKey } from './key-fallback.ts'
import { muteTrack } from './muting.ts'
import { plainMicOf } from './tiles.ts'
import { syncState } from './voice-state.ts'

/** The gate holds the voice back a little; a mute that is taken back at once should not cut it. */
const MUTE_AFTER_MS = 80
const SPEAKING_DB = -60

const NO_SETTINGS: MicSettings = {
  inputVolume: 1,
  noise: 'ai',
  noiseStrength: 100,
  echoCancellation: true,
  autoGainControl: true,
  gate: 'auto',
  thresholdDb: DEFAULT_THRESHOLD_DB,
}

let pipeline: MicPipeline | null = null
/** The voice goes out as it was recorded: nothing but mute and the key hold it back. */
let unprocessed = false
/** What the system does to the sound of the open microphone. */
let captured = ''
let held = false
/** The hear-yourself test runs: the microphone is open, but nothing is sent. */
let testing = false

export const audioCfg = (): AudioConfig | undefined => useSession.getState().device?.audio
export const pttMode = (): boolean => audioCfg()?.inputMode === 'ptt'
export const micPipeline = (): MicPipeline | null => pipeline

const settingsNow = (): MicSettings => {
  const audio = audioCfg()
  const settings = audio ? resolveAudioProfile(audio) : NO_SETTINGS
  // Who listens to themselves shouldn't have to hold the key.
  return testing && settings.gate === 'ptt' ? { ...settings, gate: 'auto' } : settings
}

/** How the device is to be opened. */
export const captureOptions = () =>
  micConstraints({ ...settingsNow(), deviceId: audioCfg()?.inputDeviceId }) as AudioCaptureOptions

const processingOf = ({ echoCancellation, autoGainControl, noiseSuppression }: AudioCaptureOptions) =>
  JSON.stringify([echoCancellation, autoGainControl, noiseSuppression])

export function micTrack(): LocalAudioTrack | null {
  const room = getLive()?.room
  return (room && (plainMicOf(room.localParticipant)?.track as LocalAudioTrack | undefined)) ?? null
}

const mayPublish = () => useCall.getState().canPublish.includes('microphone')
const switchedOn = () => !useCall.getState().muted && mayPublish()

/** Whether what the microphone hears may go out. In the pipeline the gate still waits for the voice or the key. */
const speaks = () => switchedOn() && !testing && (held || !unprocessed || !pttMode())

function showSpeaking(now: boolean): void {
  const { speaking, set } = useCall.getState()
  const me = myId()
  if (me && now !== (speaking[me] ?? false)) set({ speaking: { ...speaking, [me]: now } })
}

function onMicLevel(level: GateLevel): void {
  useMicLevel.setState({ level })
  showSpeaking(level.open && level.level > SPEAKING_DB && !useCall.getState().muted)
}

function openPipeline({ signal }: Connection): MicPipeline {
  const opened = new MicPipeline(settingsNow())
  opened.setSending(false)
  opened.setPtt(held)
  opened.onLevel = (level) => {
    if (!signal.aborted) onMicLevel(level)
  }
  opened.onTrouble = (event, detail) => {
    const yes = (value: boolean) => (value ? 'sim' : 'não')
    const context = `fundo: ${yes(useBackground.getState().paused)} · clipes: ${yes(isRecording())}`
    reportStreamDiag(event, `${detail} · ${context}`)
  }
  signal.addEventListener('abort', () => {
    opened.close()
    if (pipeline === opened) pipeline = null
  })
  return opened
}

/** Puts the pipeline between the device and the call. It outlives the track, which the client may open anew. */
function processor(connection: Connection): TrackProcessor<Track.Kind.Audio, AudioProcessorOptions> {
  return {
    name: 'bramblo-mic',
    async init({ track }) {
      connection.signal.throwIfAborted()
      pipeline ??= openPipeline(connection)
      await pipeline.setInput(track)
      // A copy, since the client stops what it was given.
      this.processedTrack = pipeline.track.clone()
    },
    restart: async ({ track }) => pipeline?.setInput(track),
    async destroy() {
      this.processedTrack?.stop()
    },
  }
}

function tellMissingAi(): void {
  if (pipeline?.aiUnavailable && settingsNow().noise === 'ai')
    showToast('A supressão de ruído por IA não pôde ser carregada neste computador.', 'error')
}

/** The client notices it after some seconds, and goes on by itself when the sound is back. */
function tellSystemMute(): void {
  if (!useCall.getState().muted)
    showToast(
      'Ninguém está ouvindo você: o seu microfone está mudo no Windows ou no próprio aparelho.',
      'error',
    )
}

/** Opens and publishes the microphone. It stays silent until the lane lets the voice through. */
async function openMicrophone(connection: Connection): Promise<void> {
  const { room, signal } = connection
  const options = captureOptions()
  unprocessed = false
  const [track] = (await room.localParticipant.createTracks({ audio: options })) as LocalAudioTrack[]
  if (!track) return
  const stop = () => track.stop()
  if (signal.aborted) return stop()
  signal.addEventListener('abort', stop)
  track.on(TrackEvent.UpstreamPaused, tellSystemMute)
  await track.mute()
  captured = processingOf(options)
  try {
    await track.setProcessor(processor(connection))
    tellMissingAi()
  } catch (error) {
    if (signal.aborted) return
    console.error('Processamento do microfone indisponível; usando o áudio sem processamento:', error)
    unprocessed = true
    pipeline?.close()
    pipeline = null
  }
  if (signal.aborted) return
  try {
    await room.localParticipant.publishTrack(track, { source: Track.Source.Microphone })
  } catch (error) {
    track.stop()
    throw error
  }
}

async function silence(track: LocalAudioTrack): Promise<void> {
  pipeline?.setSending(false)
  if (track.isMuted) return
  if (!unprocessed) await new Promise((done) => setTimeout(done, MUTE_AFTER_MS))
  if (!speaks()) await muteTrack(track)
}

const settle = deviceLane(async (connection) => {
  let wasAllowed = mayPublish()
  const stopLooking = useCall.subscribe(() => (wasAllowed &&= mayPublish()))
  try {
    if (!micTrack() && (switchedOn() || testing) && isSteady(connection)) await openMicrophone(connection)
    const track = micTrack()
    if (!track || connection.signal.aborted) return
    // The client misses the end of a track that the server took down while it was published, and would send into nothing.
    if (!mayPublish()) {
      await connection.room.localParticipant.unpublishTrack(track)
      return
    }
    const options = captureOptions()
    if (captured !== processingOf(options)) {
      captured = processingOf(options)
      await track.restartTrack(options)
      // To switch on a track that has ended opens its device once more, which nobody would close.
      if (connection.signal.aborted) return
    }
    // In the test only the pipeline keeps the open microphone from the others.
    if (!speaks() && !(testing && pipeline)) return await silence(track)
    const wasMuted = track.isMuted
    await track.unmute()
    if (wasMuted && track.isUpstreamPaused) tellSystemMute()
    // The user may have muted meanwhile; then the next step closes the track as well.
    pipeline?.setSending(speaks())
  } catch (error) {
    // Who is silenced while it opens can't publish it, and may hear of that when they speak again: then it opens anew.
    if (!connection.signal.aborted && wasAllowed) await microphoneFailed(error)
  } finally {
    stopLooking()
  }
})

export async function syncMicrophone(): Promise<void> {
  // A step that takes its time must not keep the voice in the air.
  if (!speaks()) pipeline?.setSending(false)
  await settle()
  await syncFxTrack(pipeline)
}

/** The user fell silent because there is no microphone. */
let isGone = false

/** Shows the microphone as off, since it is: nobody hears the user. */
export async function microphoneFailed(error: unknown): Promise<void> {
  handleDeviceError(error, 'o microfone')
  isGone = error instanceof DOMException && error.name === 'NotFoundError'
  useCall.getState().set({ muted: true })
  pipeline?.setSending(false)
  await micTrack()?.mute()
  void syncState()
}

/** The track fell silent by itself, and no other device took its place. */
export async function microphoneMuted(): Promise<void> {
  const track = micTrack()
  if (track && !useCall.getState().muted) await microphoneFailed(await lossOf(track.getSourceTrackSettings()))
}

/** There is a microphone: who only lacked one speaks on. */
export async function microphoneBack(): Promise<void> {
  const canSpeakOn = isGone && useCall.getState().muted && !chosenSelfAudio().muted && mayPublish()
  isGone = false
  if (!canSpeakOn || testing) return
  flipMute()
  void syncState()
  await syncMicrophone()
}

let stopWatching: (() => void) | null = null

/** Only a host with a global watch hears the key while another program has the focus. */
function watchKey(on: boolean): void {
  if (on === (stopWatching !== null)) return
  void talvio.ptt.setActive(on)
  stopWatching?.()
  const global = useSession.getState().appInfo?.globalPushToTalk
  stopWatching = on ? (global ? () => {} : listenForKey(onPushToTalk)) : null
}

export async function applyAudioSettings(): Promise<void> {
  if (!audioCfg()) return
  const settings = settingsNow()
  watchKey(pttMode() && getLive() !== null)
  await pipeline?.update(settings)
  tellMissingAi()
  if (micTrack()) await syncMicrophone()
}

let release: ReturnType<typeof setTimeout> | undefined

function setHeld(next: boolean): void {
  held = next
  pipeline?.setPtt(next)
  useCall.getState().set({ pttActive: next && pttMode() })
  if (unprocessed) void syncMicrophone()
}

export function onPushToTalk(pressed: boolean): void {
  clearTimeout(release)
  if (pressed) setHeld(true)
  else release = setTimeout(() => setHeld(false), audioCfg()?.pttReleaseMs ?? 150)
}

/** Opens the microphone for the hear-yourself test, or ends it. Nothing is sent while it runs. */
export async function setTesting(on: boolean): Promise<void> {
  testing = on
  // The gate is back in its own mode before anything goes out again.
  await pipeline?.update(settingsNow())
  if (!on) await pipeline?.monitor(false)
  await syncMicrophone()
}

export function startMicrophone(connection: Connection): void {
  connection.signal.addEventListener('abort', () => {
    testing = false
    isGone = false
    useMicLevel.setState({ level: null })
    showSpeaking(false)
    watchKey(false)
    clearTimeout(release)
    held = false
    useCall.getState().set({ pttActive: false })
  })
  void applyAudioSettings()
  void syncMicrophone()
}
