/** The last minute, ready to be kept: when the recorder runs, on what, and where its clips go. */
import type { Room } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { myId, useSession } from '#core/session/store.ts'
import type { ClipRecorder } from './recorder.ts'
import type { Clip } from './recording.ts'
import { clipsEnabled, clipsSupported, saveClipsEnabled } from './switch.ts'

let recorder: ClipRecorder | null = null
let starting: Promise<void> | null = null
let room: Room | null = null
let hidden = false
/** The capture of the window has ended by itself; another one would fare no better. */
let captureLost = false

/** The application's own window; none in a browser, and where the system refuses. */
async function captureApp(): Promise<MediaStreamTrack | null> {
  if (captureLost) return null
  try {
    const chromeMediaSourceId = await talvio.clips.sourceId()
    if (!chromeMediaSourceId) return null
    const mandatory = {
      chromeMediaSource: 'desktop',
      chromeMediaSourceId,
      maxWidth: 1920,
      maxHeight: 1080,
      maxFrameRate: 30,
    }
    const video = { mandatory } as MediaTrackConstraints
    const capture = await navigator.mediaDevices.getUserMedia({ audio: false, video })
    return capture.getVideoTracks()[0] ?? null
  } catch {
    return null
  }
}

const wanted = () => clipsEnabled() && myId() !== undefined

async function bootClips(): Promise<void> {
  if (recorder || !wanted() || !clipsSupported()) return
  const capture = await captureApp()
  if (!wanted() || (!capture && !room)) return capture?.stop()
  let started: ClipRecorder | null = null
  try {
    const { ClipRecorder } = await import('./recorder.ts')
    started = new ClipRecorder(room, capture)
    await started.start()
  } catch (error) {
    console.warn('Clipes indisponíveis:', error)
    started?.stop()
    return capture?.stop()
  }
  // All of this may have changed meanwhile.
  if (!wanted() || (!capture && !room)) return started.stop()
  started.setRoom(room)
  started.setHidden(hidden)
  recorder = started
  useCall.setState({ clipsActive: true })
  capture?.addEventListener('ended', () => {
    if (recorder !== started) return
    captureLost = true
    stop()
    void startClips()
  })
}

function stop(): void {
  recorder?.stop()
  recorder = null
  useCall.setState({ clipsActive: false })
}

// The next account must not find in its clips what this one saw.
useSession.subscribe(({ user }, { user: before }) => {
  if (before && user?.id !== before.id) stop()
})

/** Starts the recorder, once; one that runs is left alone. */
export const startClips = (): Promise<void> =>
  (starting ??= bootClips().finally(() => {
    starting = null
  }))

/**
 * The call's room once it is connected, null when the call has ended. A recorder of the application window goes on
 * without a room, one of the call alone stops; the clips that others send are received from here on.
 */
export function setClipRoom(next: Room | null): void {
  room = next
  recorder?.setRoom(next)
  if (!next && recorder && !recorder.recordsApp) stop()
  if (next) void import('./sharing.ts').then(({ listenClips }) => listenClips(next)).catch(() => {})
}

/** The window is in the background, so it shows nothing worth recording. */
export function setClipsHidden(next: boolean): void {
  hidden = next
  recorder?.setHidden(next)
}

export const recording = (): boolean => recorder !== null

export function setClipsEnabled(on: boolean): void {
  saveClipsEnabled(on)
  captureLost = false
  if (on) void startClips()
  else stop()
}

export const clipBufferedSeconds = (): number => recorder?.bufferedSeconds ?? 0

function whyNoClips(): string {
  if (!clipsSupported())
    return 'Este navegador não consegue gravar clipes. Use o app para Windows ou o Chrome/Edge.'
  if (!clipsEnabled()) return 'Os clipes estão desligados em Configurações › Voz e vídeo.'
  const { platform = 'web' } = useSession.getState().appInfo ?? {}
  return platform === 'web'
    ? 'Na versão web os clipes gravam só a call: entre numa call primeiro.'
    : 'O gravador de clipes não está ativo'
}

export async function makeClip(): Promise<Clip> {
  await starting
  if (!recorder) throw new Error(whyNoClips())
  return recorder.makeClip()
}

export const mixIntoClip = (track: MediaStreamTrack): void => recorder?.mixExtra(track)

export async function shareClip(blob: Blob, name: string, seconds: number): Promise<void> {
  const { sendClip } = await import('./sharing.ts')
  await sendClip(room, blob, name, seconds)
}
