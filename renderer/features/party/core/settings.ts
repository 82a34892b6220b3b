import { createStore } from '#core/state/store.ts'
import { readStoredRecord, writeStored } from '#core/state/stored.ts'

export interface PartySettings {
  /** Volume of the music, 0 to 1. */
  mv: number
  /** Volume of the effects. */
  sv: number
  mute: boolean
  /** Multiplies the speed of looking around. */
  sens: number
  /** First person; anything else is third person. */
  cam: 'fp' | 'tp'
  /** High; anything else is low. */
  gfx: 'hi' | 'lo'
}

const KEY = 'kiv.pt.cfg'
const DEFAULTS: PartySettings = { mv: 0.35, sv: 0.8, mute: false, sens: 1, cam: 'fp', gfx: 'hi' }

export function loadPartySettings(): PartySettings {
  const settings: PartySettings = { ...DEFAULTS, ...readStoredRecord(KEY) }
  // A gain or a camera that has once been NaN never recovers.
  for (const field of ['mv', 'sv', 'sens'] as const)
    if (!Number.isFinite(settings[field])) settings[field] = DEFAULTS[field]
  return settings
}

export const usePartySettings = createStore<PartySettings>(loadPartySettings)

/** The synthesizer and the render core follow the store by themselves. */
export function savePartySettings(changes: Partial<PartySettings>): void {
  usePartySettings.setState(changes)
  writeStored(KEY, usePartySettings.getState())
}
