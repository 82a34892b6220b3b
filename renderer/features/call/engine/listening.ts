/** What the user hears of the others: one gain for every received track. */
import { Track, type RemoteAudioTrack, type RemoteParticipant, type RemoteTrack } from 'livekit-client'
import { useCall } from '#core/call/store.ts'
import { SpeakingMonitor } from '../audio/speaking-monitor.ts'
import { userIdOf } from '../identity.ts'
import { isUserMuted, outputVolume, screenVolume, userVolume } from '../preferences.ts'
import type { Connection } from './live.ts'

interface Playing {
  gain: GainNode
  element: HTMLMediaElement
  userId: string
  screen: boolean
}
const playing = new Map<RemoteTrack, Playing>()
let monitor: SpeakingMonitor | null = null

function volumeOf({ userId, screen }: Pick<Playing, 'userId' | 'screen'>): number {
  if (useCall.getState().deafened || isUserMuted(userId, screen)) return 0
  return screen ? screenVolume(userId) * outputVolume() : userVolume(userId)
}

function applyVolumes(only?: string): void {
  for (const entry of playing.values()) {
    if (only !== undefined && entry.userId !== only) continue
    const { gain } = entry
    gain.gain.setTargetAtTime(volumeOf(entry), gain.context.currentTime, 0.02)
  }
}
export const applyUserVolume = (userId: string): void => applyVolumes(userId)
export const applyAllVolumes = (): void => applyVolumes()

useCall.subscribe(({ deafened }, before) => {
  if (deafened !== before.deafened) applyVolumes()
})

export function startListening({ signal }: Connection): void {
  monitor = new SpeakingMonitor((identity, speaking) => {
    const { speaking: others, set } = useCall.getState()
    set({ speaking: { ...others, [identity]: speaking } })
  })
  const mine = monitor
  signal.addEventListener('abort', () => {
    mine.close()
    if (monitor === mine) monitor = null
    for (const track of [...playing.keys()]) stopPlaying(track)
  })
}

export function play(track: RemoteAudioTrack, { identity }: RemoteParticipant, { audio }: Connection): void {
  const entry = { userId: userIdOf(identity), screen: track.source === Track.Source.ScreenShareAudio }
  // The client's own volume starts loud and fades: somebody who is deafened would hear the first words.
  const gain = new GainNode(audio, { gain: volumeOf(entry) })
  const voice = new AnalyserNode(audio, { fftSize: 1024 })
  track.setWebAudioPlugins(entry.screen ? [gain] : [voice, gain])
  const element = track.attach()
  element.dataset.identity = identity
  element.hidden = true
  document.body.append(element)
  playing.set(track, { ...entry, gain, element })
  if (!entry.screen) monitor?.add(identity, voice)
}

/** A voice reaches its gain only while its silent element plays, and that stops for good when the output device fails. */
export function playOn(): void {
  for (const { element } of playing.values()) if (element.paused) element.load()
}

export function stopPlaying(track: RemoteTrack): void {
  track.detach()
  const entry = playing.get(track)
  // The client may have detached it already, and then no longer names the element.
  entry?.element.remove()
  entry?.gain.disconnect()
  playing.delete(track)
}

/** The participant's voice has gone, unless another track of it is received. The client still lists the one that went. */
export function voiceGone(participant: RemoteParticipant, gone: RemoteTrack): void {
  const voices = [...participant.audioTrackPublications.values()]
  const heard = voices.some(
    ({ source, track }) => source === Track.Source.Microphone && track && track !== gone,
  )
  if (!heard) monitor?.remove(participant.identity)
}
