/** What the user wants to hear and see of others. Kept on this computer alone. */
import { useSession } from '#core/session/store.ts'
import { readStored, writeStored } from '#core/state/stored.ts'

export type LocalFlag = 'kiv.mutedUsers' | 'kiv.hiddenVideos'
const VOLUMES = 'kiv.screenVolumes'

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
const stored = (key: string) => readStored(key, isRecord) ?? {}

export const localFlag = (key: LocalFlag, userId: string): boolean => Boolean(stored(key)[userId])

export function setLocalFlag(key: LocalFlag, userId: string, on: boolean): void {
  const { [userId]: _, ...others } = stored(key)
  writeStored(key, on ? { ...others, [userId]: true } : others)
}

export const isUserMuted = (userId: string): boolean => localFlag('kiv.mutedUsers', userId)
export const isVideoHidden = (userId: string): boolean => localFlag('kiv.hiddenVideos', userId)

export function screenVolume(userId: string): number {
  const volume = stored(VOLUMES)[userId]
  return typeof volume === 'number' ? Math.min(2, Math.max(0, volume)) : 1
}

export function saveScreenVolume(userId: string, volume: number): void {
  writeStored(VOLUMES, { ...stored(VOLUMES), [userId]: Math.min(2, Math.max(0, volume)) })
}

const audio = () => useSession.getState().device?.audio

/** Gains: 0 silences, 1 leaves the level as it is. */
export const outputVolume = (): number => audio()?.outputVolume ?? 1
export function userVolume(userId: string): number {
  return isUserMuted(userId) ? 0 : (audio()?.userVolumes[userId] ?? 1) * outputVolume()
}
