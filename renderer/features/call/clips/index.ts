/** The last minute, ready to be kept: when the recorder runs, on what, and where its clips go. */
import type { Room } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { isWindowHidden } from '#core/graphics/frames.ts'
import { myId, useSession } from '#core/session/store.ts'
import { newest } from '#core/state/newest.ts'
import { useBackground } from '../background.ts'
import type { ClipRecorder } from './recorder.ts'
import type { Clip } from './recording.ts'
import { clipsEnabled, clipsSupported, saveClipsEnabled } from './switch.ts'

let recorder: ClipRecorder | null = null
let room: Room | null = null
/** The recorder can see the application's window, so it goes on without a call. */
let recordsApp = false
/** The capture of the window has ended by itself; another one would fare no better until the window shows anew. */
let captureLost = false
/** Nobody looks at the window: it is out of sight, or the user has left the computer. */
const absence = { hidden: isWindowHidden(), idle: false }
const isUnseen = () => absence.hidden || absence.idle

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

/** A call has a button for clips. Elsewhere only a shortcut can ask for one, and few people have set it up. */
const canBeAsked = () =>
  useCall.getState().channelId !== null ||
  useSession
    .getState()
    .device?.shortcuts.customList.some(({ action, enabled, vk }) => action === 'clip' && enabled && vk)
const isWanted = () => clipsEnabled() && clipsSupported() && myId() !== undefined && canBeAsked()

async function openRecorder(): Promise<ClipRecorder | null> {
  let opened: ClipRecorder | null = null
  try {
    const { ClipRecorder } = await import('./recorder.ts')
    opened = new ClipRecorder(room)
    await opened.start()
    return opened
  } catch (error) {
    console.warn('Clipes indisponíveis:', error)
    opened?.stop()
    return null
  }
}

/** Starts what is missing, or stops what is no longer wanted. A recorder that runs is left alone. */
export const startClips: () => Promise<void> = newest(async () => {
  if (!isWanted()) return stop()
  const capture = isUnseen() || recorder?.hasCapture ? null : await captureApp()
  const started = recorder ?? (capture || room ? await openRecorder() : null)
  // All of this may have changed meanwhile.
  if (!started || !isWanted() || (!capture && !room && !recordsApp)) {
    capture?.stop()
    return started?.stop()
  }
  recorder = started
  started.setRoom(room)
  if (capture) {
    recordsApp = true
    started.setCapture(capture)
    capture.addEventListener('ended', () => {
      captureLost = true
      recordsApp = false
      if (!room) stop()
    })
  }
  started.setUnseen(isUnseen())
  useCall.setState({ clipsActive: true })
})

function stop(): void {
  recorder?.stop()
  recorder = null
  recordsApp = false
  useCall.setState({ clipsActive: false })
}

// The next account must not find in its clips what this one saw.
useSession.subscribe(({ user, device }, before) => {
  if (before.user && user?.id !== before.user.id) stop()
  if (device !== before.device) void startClips()
})

useCall.subscribe(({ channelId }, before) => {
  if (channelId !== before.channelId) void startClips()
})

/** The call's room once it is connected, null when the call has ended. From here on the clips that others send are received. */
export function setClipRoom(next: Room | null): void {
  room = next
  recorder?.setRoom(next)
  if (!isWanted() || !(next || recordsApp)) stop()
  if (next) void import('./sharing.ts').then(({ listenClips }) => listenClips(next)).catch(() => {})
}

function seen(change: Partial<typeof absence>): void {
  Object.assign(absence, change)
  recorder?.setUnseen(isUnseen())
  if (isUnseen()) return
  captureLost = false
  void startClips()
}
talvio.onBackground((hidden) => seen({ hidden }))
talvio.onIdle((idle) => seen({ idle }))
// Somebody watches a window that the host takes for a hidden one.
useBackground.subscribe(({ paused }) => !paused && seen({ hidden: false }))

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
  if (!recorder) await startClips()
  if (!recorder) throw new Error(whyNoClips())
  return recorder.makeClip()
}

export const mixIntoClip = (track: MediaStreamTrack): void => recorder?.mixExtra(track)

export async function shareClip(blob: Blob, name: string, seconds: number): Promise<void> {
  const { sendClip } = await import('./sharing.ts')
  await sendClip(room, blob, name, seconds)
}
