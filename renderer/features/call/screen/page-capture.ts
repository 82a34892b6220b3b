/** Sharing through the page itself: the host or the browser hands over a picture, the call's client sends it. */
import { Track, type LocalTrack } from 'livekit-client'
import { showToast } from '#core/ui/store.ts'
import { chosenVideoCodec } from '../engine/codec.ts'
import type { Connection } from '../engine/live.ts'
import { openDevice } from '../open-device.ts'
import { startBasicStats } from './page-stats.ts'
import { pagePreset } from './presets.ts'
import type { Share } from './share.ts'

const picture = ({ quality }: Share): MediaTrackConstraints => {
  const { width, height, fps } = pagePreset(quality)
  return { width: { ideal: width }, height: { ideal: height }, frameRate: { ideal: fps } }
}

const capture = (options: DisplayMediaStreamOptions, signal: AbortSignal) =>
  openDevice(() => navigator.mediaDevices.getDisplayMedia(options), signal)

export async function captureFromHost(share: Share): Promise<MediaStream> {
  await talvio.screen.select(share.sourceId, false)
  const stream = await capture({ video: picture(share), audio: false }, share.signal)
  const tell = () => showToast('A transmissão parou: a janela ou tela foi fechada.', 'error')
  stream.getVideoTracks()[0]?.addEventListener('ended', tell, { signal: share.signal })
  return stream
}

export async function captureFromBrowser(share: Share): Promise<MediaStream> {
  const sound = { echoCancellation: false, noiseSuppression: false, autoGainControl: false }
  const options = {
    video: picture(share),
    audio: { ...sound, restrictOwnAudio: true, suppressLocalAudioPlayback: false },
    selfBrowserSurface: 'exclude',
    systemAudio: 'include',
    windowAudio: 'window',
    surfaceSwitching: 'include',
  }
  const stream = await capture(options, share.signal)
  const [video] = stream.getVideoTracks()
  if (!video) throw new Error('sem vídeo')
  const [audio] = stream.getAudioTracks()
  const { displaySurface } = video.getSettings()
  const { restrictOwnAudio } = (audio?.getSettings() ?? {}) as { restrictOwnAudio?: boolean }
  if (audio && displaySurface !== 'browser' && !restrictOwnAudio) {
    // The others would hear themselves.
    audio.stop()
    stream.removeTrack(audio)
    showToast(
      'Este navegador não consegue separar o som do Bramblo: a tela vai sem som. Compartilhe uma aba para levar o som dela.',
    )
  }
  return stream
}

export async function publishCapture(
  { room: { localParticipant } }: Connection,
  { quality, signal }: Share,
  stream: MediaStream,
): Promise<void> {
  const { contentHint, bitrate, fps, degradationPreference } = pagePreset(quality)
  const [video] = stream.getVideoTracks()
  const [audio] = stream.getAudioTracks()
  const published: LocalTrack[] = []
  const takeDown = () => {
    for (const track of published.splice(0)) localParticipant.unpublishTrack(track).catch(() => {})
  }
  signal.addEventListener('abort', takeDown)
  const publish = async (...args: Parameters<typeof localParticipant.publishTrack>) => {
    const { track } = await localParticipant.publishTrack(...args)
    if (track) published.push(track)
    if (signal.aborted) takeDown()
    signal.throwIfAborted()
  }
  video!.contentHint = contentHint
  await publish(video!, {
    source: Track.Source.ScreenShare,
    videoCodec: chosenVideoCodec,
    simulcast: false,
    screenShareEncoding: { maxBitrate: bitrate, maxFramerate: fps, priority: 'high' },
    degradationPreference,
  })
  if (audio) await publish(audio, { source: Track.Source.ScreenShareAudio, dtx: false, red: false })
  startBasicStats(published[0]!, signal)
}
