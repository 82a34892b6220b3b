import { createStore } from '#core/state/store.ts'
import { isRecord, readStoredRecord, writeStored } from '#core/state/stored.ts'
import { clamp } from '#shared/numbers.ts'

export interface VoiceFxParams {
  /** Semitones, −12 to 12. */
  pitch: number
  /** The other effects go from 0 to 1. */
  robot: number
  echo: number
  cave: number
  radio: number
}

export interface VoiceEffect {
  id: string
  name: string
  p: VoiceFxParams
  /** Saved by the user. */
  mine?: true
}

export const NO_FX: VoiceFxParams = { pitch: 0, robot: 0, echo: 0, cave: 0, radio: 0 }

export const VOICE_FX_PRESETS: readonly VoiceEffect[] = [
  { id: 'esquilo', name: 'Esquilo', p: { ...NO_FX, pitch: 7 } },
  { id: 'gigante', name: 'Gigante', p: { ...NO_FX, pitch: -6, cave: 0.25 } },
  { id: 'robo', name: 'Robô', p: { ...NO_FX, pitch: -2, robot: 0.9 } },
  { id: 'radio', name: 'Rádio velho', p: { ...NO_FX, radio: 1 } },
  { id: 'caverna', name: 'Caverna', p: { ...NO_FX, cave: 0.75, echo: 0.3 } },
  { id: 'alien', name: 'Alienígena', p: { ...NO_FX, pitch: 4, robot: 0.45, echo: 0.25 } },
  { id: 'monstro', name: 'Monstro', p: { ...NO_FX, pitch: -9, radio: 0.35, cave: 0.2 } },
]

interface VoiceFxState {
  /** `live` for the draft, else the id of a preset or saved effect; null when off. */
  on: string | null
  /** What was on last, to switch it back on. */
  last: string | null
  draft: VoiceFxParams
  mine: VoiceEffect[]
  /** The user hears everybody's plain voice and uses no effect. */
  block: boolean
  /** The hear-yourself test runs; not stored. */
  hearing: boolean
}

const STORAGE_KEY = 'kiv.vfx'
export const VOICE_FX_LIMITS = { SAVED: 3, NAME_MAX: 24 }

/** Makes parameters of whatever the storage holds: a number out of range would reach the user's ears. */
function readParams(value: unknown): VoiceFxParams {
  const read = isRecord(value) ? value : {}
  const params = { ...NO_FX }
  for (const key of Object.keys(NO_FX) as (keyof VoiceFxParams)[]) {
    const given = read[key]
    if (typeof given !== 'number' || !Number.isFinite(given)) continue
    const [low, high] = key === 'pitch' ? [-12, 12] : [0, 1]
    params[key] = clamp(given, low, high)
  }
  return params
}

const readId = (value: unknown) => (typeof value === 'string' && value ? value : null)

function readSaved(value: unknown): VoiceEffect[] {
  if (!Array.isArray(value)) return []
  return value
    .filter((effect) => readId(effect?.id) && typeof effect.name === 'string')
    .slice(0, VOICE_FX_LIMITS.SAVED)
    .map(({ id, name, p }) => ({ id, name, p: readParams(p), mine: true }))
}

function load(): VoiceFxState {
  const stored = readStoredRecord(STORAGE_KEY)
  return {
    on: readId(stored.on),
    last: readId(stored.last),
    draft: readParams(stored.draft),
    mine: readSaved(stored.mine),
    block: Boolean(stored.block),
    hearing: false,
  }
}

export const useVoiceFx = createStore<VoiceFxState>(load)

useVoiceFx.subscribe(({ hearing: _hearing, ...choice }) => writeStored(STORAGE_KEY, choice))

const findEffect = (id: string | null, mine: readonly VoiceEffect[]) =>
  [...VOICE_FX_PRESETS, ...mine].find((effect) => effect.id === id)

/** What changes the user's voice now; null when nothing does. */
export function activeFxParams({ on, block, draft, mine }: VoiceFxState): VoiceFxParams | null {
  if (!on || block) return null
  return on === 'live' ? draft : (findEffect(on, mine)?.p ?? null)
}

export function activeFxName({ on, block, mine }: VoiceFxState): string | null {
  if (!on || block) return null
  return on === 'live' ? 'Personalizado' : (findEffect(on, mine)?.name ?? null)
}

export const voiceFxActions = {
  setBlock: (block: boolean) => useVoiceFx.setState({ block }),

  pick(id: string): void {
    const effect = findEffect(id, useVoiceFx.getState().mine)
    if (effect) useVoiceFx.setState({ on: id, last: id, draft: { ...effect.p } })
  },

  tweak(changes: Partial<VoiceFxParams>): void {
    useVoiceFx.setState(({ draft }) => ({ on: 'live', last: 'live', draft: { ...draft, ...changes } }))
  },

  toggle: (on: boolean) => useVoiceFx.setState(({ last }) => ({ on: on ? (last ?? 'live') : null })),

  /** Saves the draft. Answers what is wrong, or null. */
  save(given: string): string | null {
    const { mine, draft } = useVoiceFx.getState()
    if (mine.length >= VOICE_FX_LIMITS.SAVED)
      return `Você já tem ${VOICE_FX_LIMITS.SAVED} salvos. Apague um para salvar outro.`
    const name = given.trim().slice(0, VOICE_FX_LIMITS.NAME_MAX)
    if (!name) return 'Dê um nome ao efeito'
    const id = `m${Date.now().toString(36)}`
    const effect: VoiceEffect = { id, name, p: { ...draft }, mine: true }
    useVoiceFx.setState({ mine: [...mine, effect], on: id, last: id })
    return null
  },

  remove(id: string): void {
    useVoiceFx.setState(({ mine, on, last }) => ({
      mine: mine.filter((effect) => effect.id !== id),
      on: on === id ? null : on,
      last: last === id ? null : last,
    }))
  },
}

// For tests that drive the program: what an effect does to a tone of 440 Hz.
if (globalThis.navigator?.webdriver)
  Object.assign(window, {
    __vfxProbe: async (params: Partial<VoiceFxParams>) =>
      (await import('./voice-fx-graph.ts')).measurePitch(params),
  })
