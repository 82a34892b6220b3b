/** What the user wants to hear and see of others. Kept on this computer alone. */
import { useSession } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredRecord, writeStored } from '#core/state/stored.ts'
import { clamp } from '#shared/numbers.ts'
import { companionOf } from './identity.ts'

/** Each by identity. */
const useChoices = createStore(() => ({
  'kiv.mutedUsers': readStoredRecord('kiv.mutedUsers'),
  'kiv.hiddenVideos': readStoredRecord('kiv.hiddenVideos'),
  'kiv.screenVolumes': readStoredRecord('kiv.screenVolumes'),
}))
type Choice = keyof ReturnType<typeof useChoices.getState>

const choice = (key: Choice, identity: string): unknown => useChoices.getState()[key][identity]

function choose(key: Choice, identity: string, value: boolean | number | undefined): void {
  if (choice(key, identity) === value) return
  const next = { ...useChoices.getState()[key], [identity]: value }
  useChoices.setState({ [key]: next })
  writeStored(key, next)
}

/** A shared screen is silent with its owner, unless something else was chosen for it alone since then. */
export const isUserMuted = (userId: string, screen = false): boolean =>
  Boolean((screen ? choice('kiv.mutedUsers', companionOf(userId)) : null) ?? choice('kiv.mutedUsers', userId))
export function saveUserMuted(userId: string, on: boolean, screen = false): void {
  const alone = companionOf(userId)
  if (screen) return choose('kiv.mutedUsers', alone, on)
  choose('kiv.mutedUsers', userId, on || undefined)
  // Or one that was let through would go on sounding.
  if (on && !isUserMuted(userId, true)) choose('kiv.mutedUsers', alone, undefined)
}

export const isVideoHidden = (userId: string): boolean => Boolean(choice('kiv.hiddenVideos', userId))
export const saveVideoHidden = (userId: string, on: boolean): void =>
  choose('kiv.hiddenVideos', userId, on || undefined)

export function screenVolume(userId: string): number {
  const volume = choice('kiv.screenVolumes', userId)
  return typeof volume === 'number' ? clamp(volume, 0, 2) : 1
}
export const saveScreenVolume = (userId: string, volume: number): void =>
  choose('kiv.screenVolumes', userId, clamp(volume, 0, 2))

/** What the user has taken from themselves. It holds for ever: unless it shows, it passes for a fault weeks later. */
export function useOwnSilence(userId: string, screen = false): { isSilent: boolean; isHidden: boolean } {
  const voice = useSession((s) => s.device?.audio.userVolumes[userId] ?? 1)
  return useChoices(() => ({
    isSilent: isUserMuted(userId, screen) || (screen ? screenVolume(userId) : voice) === 0,
    isHidden: isVideoHidden(userId),
  }))
}

const audio = () => useSession.getState().device?.audio

/** Gains: 0 silences, 1 leaves the level as it is. */
export const outputVolume = (): number => audio()?.outputVolume ?? 1
export function userVolume(userId: string): number {
  return isUserMuted(userId) ? 0 : (audio()?.userVolumes[userId] ?? 1) * outputVolume()
}
