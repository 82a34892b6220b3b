/** What the user wants to hear and see of others. Kept on this computer alone. */
import { useSession } from '#core/session/store.ts'
import { readStoredRecord, writeStored } from '#core/state/stored.ts'
import { clamp } from '#shared/numbers.ts'

type LocalFlag = 'kiv.mutedUsers' | 'kiv.hiddenVideos'
const VOLUMES = 'kiv.screenVolumes'

const localFlag = (key: LocalFlag, userId: string): boolean => Boolean(readStoredRecord(key)[userId])

export function setLocalFlag(key: LocalFlag, userId: string, on: boolean): void {
  const { [userId]: _, ...others } = readStoredRecord(key)
  writeStored(key, on ? { ...others, [userId]: true } : others)
}

export const isUserMuted = (userId: string): boolean => localFlag('kiv.mutedUsers', userId)
export const isVideoHidden = (userId: string): boolean => localFlag('kiv.hiddenVideos', userId)

export function screenVolume(userId: string): number {
  const volume = readStoredRecord(VOLUMES)[userId]
  return typeof volume === 'number' ? clamp(volume, 0, 2) : 1
}

export function saveScreenVolume(userId: string, volume: number): void {
  writeStored(VOLUMES, { ...readStoredRecord(VOLUMES), [userId]: clamp(volume, 0, 2) })
}

const audio = () => useSession.getState().device?.audio

/** Gains: 0 silences, 1 leaves the level as it is. */
export const outputVolume = (): number => audio()?.outputVolume ?? 1
export function userVolume(userId: string): number {
  return isUserMuted(userId) ? 0 : (audio()?.userVolumes[userId] ?? 1) * outputVolume()
}
