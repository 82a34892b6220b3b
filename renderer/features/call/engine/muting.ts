import type { LocalTrack } from 'livekit-client'

const muting = new WeakSet<object>()

export async function muteTrack(track: LocalTrack): Promise<void> {
  muting.add(track)
  await track.mute().finally(() => muting.delete(track))
}

/** A track that falls silent although nobody is muting it has lost its device. */
export const isMuting = (track: object | undefined): boolean => track !== undefined && muting.has(track)
