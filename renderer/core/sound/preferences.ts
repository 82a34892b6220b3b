import { clamp } from '#shared/numbers.ts'
import { PACK_NAMES, type PackName } from './packs.ts'

interface SoundPreferences {
  pack: PackName
  volume: number
  enabled: boolean
}
/** Where a player keeps its preferences. */
export interface PreferencesPlace {
  key?: string
  /** The page's local storage when absent. */
  storage?: Pick<Storage, 'getItem' | 'setItem'>
}

const DEFAULT_KEY = 'uisfx:preferences'

/** From 0 to 1; what is no finite number gives the fallback. */
export const unit = (value: unknown, fallback: number): number =>
  typeof value === 'number' && Number.isFinite(value) ? clamp(value, 0, 1) : fallback

/** The stored fields that are valid. */
export function readPreferences({ key = DEFAULT_KEY, storage }: PreferencesPlace): Partial<SoundPreferences> {
  try {
    const stored = JSON.parse((storage ?? localStorage).getItem(key) ?? '{}') ?? {}
    const pack = PACK_NAMES.find((name) => name === stored.pack)
    return {
      ...(pack && { pack }),
      ...(typeof stored.volume === 'number' && { volume: unit(stored.volume, 1) }),
      ...(typeof stored.enabled === 'boolean' && { enabled: stored.enabled }),
    }
  } catch {
    return {}
  }
}

export function savePreferences(
  { key = DEFAULT_KEY, storage }: PreferencesPlace,
  preferences: SoundPreferences,
): void {
  try {
    const place = storage ?? localStorage
    place.setItem(key, JSON.stringify(preferences))
  } catch {
    // Full or forbidden storage: the choice lasts as long as the page.
  }
}
