import { clamp } from '#shared/numbers.ts'
import { SOUNDBOARD_LIMITS } from '#shared/protocol/limits.ts'
import { encodeWav } from '#shared/wav.ts'
import { playBuffer, soundContext } from './playback.ts'

const READING_RATE = 44_100
const SAVED_RATE = 32_000

/** All in seconds. */
export const LONGEST_CUT = SOUNDBOARD_LIMITS.MAX_MS / 1000
const SHORTEST_CUT = 0.3

export interface Cut {
  start: number
  end: number
}

/** What dragging each part of the trimmer by some seconds makes of a cut, in a sound of that duration. */
export const CUT_DRAGS = {
  whole({ start, end }: Cut, by: number, duration: number): Cut {
    const moved = clamp(start + by, 0, duration - (end - start))
    return { start: moved, end: moved + (end - start) }
  },
  start({ start, end }: Cut, by: number, duration: number): Cut {
    const moved = clamp(start + by, 0, Math.max(0, end - Math.min(SHORTEST_CUT, duration)))
    return { start: moved, end: Math.min(end, moved + LONGEST_CUT) }
  },
  end({ start, end }: Cut, by: number, duration: number): Cut {
    const moved = clamp(end + by, start + Math.min(SHORTEST_CUT, duration), duration)
    return { start: Math.max(start, moved - LONGEST_CUT), end: moved }
  },
}

export async function decodeSoundFile(file: Blob): Promise<AudioBuffer> {
  return new OfflineAudioContext(1, 1, READING_RATE).decodeAudioData(await file.arrayBuffer())
}

/** Returns the function that stops it. */
export function previewSoundRange(
  buffer: AudioBuffer,
  offset: number,
  duration: number,
  gain: number,
): () => void {
  const source = playBuffer(soundContext(), buffer, gain, { offset, duration })
  return () => source.stop()
}

export async function renderTrimmedWav(buffer: AudioBuffer, offset: number, duration: number): Promise<Blob> {
  const audio = new OfflineAudioContext(1, Math.max(1, Math.floor(duration * SAVED_RATE)), SAVED_RATE)
  const source = new AudioBufferSourceNode(audio, { buffer })
  source.connect(audio.destination)
  source.start(0, offset, duration)
  const samples = (await audio.startRendering()).getChannelData(0)
  return new Blob([encodeWav(samples, SAVED_RATE)], { type: 'audio/wav' })
}
