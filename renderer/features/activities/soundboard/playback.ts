import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { playOnChosenOutput } from '#core/sound/chosen-output.ts'
import { limitedOutput } from '#core/sound/limiter.ts'
import { callEngine } from '#features/call/index.ts'
import { SOUNDBOARD_LIMITS } from '#shared/protocol/limits.ts'
import type { SoundPlay } from '#shared/sounds.ts'
import { loadSounds, showSoundBurst, useSoundboard } from './store.ts'

const MAX_SOUNDS_PLAYING = 6
const MAX_SECONDS = (SOUNDBOARD_LIMITS.MAX_MS + SOUNDBOARD_LIMITS.MAX_MS_SLACK) / 1000

let context: AudioContext | undefined
let speakers: AudioNode | undefined
let clipMix: MediaStreamAudioDestinationNode | undefined
/** The oldest first. */
const playing = new Set<AudioBufferSourceNode>()
const decoded = new Map<string, Promise<AudioBuffer>>()

export function soundContext(): AudioContext {
  context ??= new AudioContext()
  speakers ??= limitedOutput(context)
  if (context.state === 'suspended') context.resume().catch(() => {})
  void playOnChosenOutput(context)
  return context
}

/** A megabyte may hold minutes of noise, whatever its header claims. */
function shorten(audio: AudioContext, sound: AudioBuffer): AudioBuffer {
  const { numberOfChannels, sampleRate } = sound
  const length = Math.ceil(MAX_SECONDS * sampleRate)
  if (sound.length <= length) return sound
  const short = audio.createBuffer(numberOfChannels, length, sampleRate)
  for (let at = 0; at < numberOfChannels; at++)
    short.copyToChannel(sound.getChannelData(at).subarray(0, length), at)
  return short
}

/** Drops of the same sound share one download; a failed one is tried again by the next. */
function soundBuffer(audio: AudioContext, serverId: string, soundId: string): Promise<AudioBuffer> {
  let buffer = decoded.get(soundId)
  if (!buffer) {
    buffer = api
      .blob(`/servers/${serverId}/sounds/${soundId}/file`)
      .then(async (file) => shorten(audio, await audio.decodeAudioData(await file.arrayBuffer())))
    decoded.set(soundId, buffer)
    buffer.catch(() => decoded.delete(soundId))
  }
  return buffer
}

interface PlayOptions {
  /** Also into the call's clip, this loud. */
  clipGain?: number
  offset?: number
  duration?: number
}

export function playBuffer(
  audio: AudioContext,
  buffer: AudioBuffer,
  gain: number,
  { clipGain, offset = 0, duration }: PlayOptions,
): AudioBufferSourceNode {
  const source = audio.createBufferSource()
  source.buffer = buffer
  const lead = (to: AudioNode, level: number) => {
    const volume = audio.createGain()
    volume.gain.value = level
    source.connect(volume).connect(to)
  }
  lead(speakers!, gain)
  if (clipGain !== undefined && clipMix) lead(clipMix, clipGain)
  source.start(0, offset, duration)
  return source
}

export async function onSoundPlay(
  drop: SoundPlay,
  mixIntoClip: (track: MediaStreamTrack) => unknown,
): Promise<void> {
  const { channelId, serverId, soundId, userId, emoji } = drop
  const isHere = () => useCall.getState().channelId === channelId
  const isAudible = () => isHere() && !useCall.getState().deafened && !callEngine.isUserMuted(userId)
  if (userId && emoji && isHere()) showSoundBurst(userId, emoji)
  if (!isAudible()) return
  try {
    const audio = soundContext()
    const buffer = await soundBuffer(audio, serverId, soundId)
    if (!isAudible()) return
    clipMix ??= audio.createMediaStreamDestination()
    mixIntoClip(clipMix.stream.getAudioTracks()[0])

    const [oldest] = playing
    if (playing.size >= MAX_SOUNDS_PLAYING) stop(oldest)
    const { master, mine } = useSoundboard.getState()
    const volume = drop.volume / 100
    // A clip is for everybody, so the user's own volumes stay out of it.
    const source = playBuffer(audio, buffer, volume * master * (mine[soundId] ?? 1), { clipGain: volume })
    playing.add(source)
    source.addEventListener('ended', () => playing.delete(source))
  } catch {
    // A sound that can't be had is left out.
  }
}

function stop(source: AudioBufferSourceNode): void {
  playing.delete(source)
  source.stop()
}

export function stopAllSounds(): void {
  playing.forEach(stop)
}

/** A running context keeps the sound device busy, silent or not. */
export function restSounds(): void {
  context?.suspend().catch(() => {})
}

/** Fails by throwing: the question that leads here shows why. */
export async function deleteSound(serverId: string, soundId: string): Promise<void> {
  await api.delete(`/servers/${serverId}/sounds/${soundId}`)
  decoded.delete(soundId)
  await loadSounds(serverId)
}
