import { clamp } from '#shared/numbers.ts'
import { createStore } from '#core/state/store.ts'
import { isRecord, readStoredRecord, writeStored } from '#core/state/stored.ts'

interface Place {
  on: boolean
  /** Shares of the free space left of and above the piece, 0 to 1. */
  ax: number
  ay: number
  /** 0.6 to 2 */
  size: number
  /** Opacity, 0.2 to 1. */
  alpha: number
}
export interface VoicePiece extends Place {
  only: 'all' | 'speaking'
  /** The user stands in the list, too. */
  self: boolean
  names: boolean
}
export interface VideoPiece extends Place {
  /** A frame for everybody, or one that goes to whoever speaks. */
  mode: 'each' | 'speaker'
  dir: 'row' | 'col'
  /** The user's own camera, too; never for screens. */
  self?: boolean
}
export interface OverlaySettings {
  on: boolean
  /** The monitor's id; null for the main one. */
  display: string | null
  /** No pieces while the program itself is in front. */
  hideOnApp: boolean
  voice: VoicePiece
  cams: VideoPiece
  screens: VideoPiece
  reacts: Place
}

export const OVERLAY_PIECES = ['voice', 'cams', 'screens', 'reacts'] as const
export type OverlayPieceId = (typeof OVERLAY_PIECES)[number]

const place = (ax: number, ay: number) => ({ ax, ay, size: 1, alpha: 1 })
export const OVERLAY_DEFAULTS: OverlaySettings = {
  on: true,
  display: null,
  hideOnApp: true,
  voice: { on: true, ...place(0, 0.06), only: 'all', self: true, names: true },
  cams: { on: false, ...place(1, 0.06), mode: 'each', dir: 'col', self: false },
  screens: { on: false, ...place(0, 1), mode: 'speaker', dir: 'row' },
  reacts: { on: true, ...place(1, 1) },
}

export const OVERLAY_MIN_SIZE = 0.6
export const OVERLAY_MAX_SIZE = 2

const RANGES: Record<string, [number, number]> = {
  ax: [0, 1],
  ay: [0, 1],
  size: [OVERLAY_MIN_SIZE, OVERLAY_MAX_SIZE],
  alpha: [0.2, 1],
}
const CHOICES: Record<string, string[]> = {
  only: ['all', 'speaking'],
  mode: ['each', 'speaker'],
  dir: ['row', 'col'],
}

const fieldsOf = (value: unknown) => (isRecord(value) ? value : {})

/** Whether a stored value can stand for a field of a piece, and as what. */
function readField(key: string, value: unknown, standard: unknown): unknown {
  const range = RANGES[key]
  if (range) return typeof value === 'number' && Number.isFinite(value) ? clamp(value, ...range) : standard
  const fits = CHOICES[key]?.includes(value as string) ?? typeof value === 'boolean'
  return fits ? value : standard
}

/** Makes settings of whatever the storage holds. */
export function normalizeOverlaySettings(stored: unknown): OverlaySettings {
  const { on, hideOnApp, display, ...pieces } = fieldsOf(stored)
  const read = Object.fromEntries(
    OVERLAY_PIECES.map((id) => {
      const piece = fieldsOf(pieces[id])
      const fields = Object.entries(OVERLAY_DEFAULTS[id])
      return [id, Object.fromEntries(fields.map(([key, value]) => [key, readField(key, piece[key], value)]))]
    }),
  ) as unknown as Pick<OverlaySettings, OverlayPieceId>
  return {
    on: typeof on === 'boolean' ? on : OVERLAY_DEFAULTS.on,
    hideOnApp: typeof hideOnApp === 'boolean' ? hideOnApp : OVERLAY_DEFAULTS.hideOnApp,
    display: typeof display === 'string' ? display : null,
    ...read,
  }
}

const KEY = 'kiv.ovl'
const SAVE_MS = 150

/** What floats over a game, and where. Kept on this computer. */
export const useOverlaySettings = createStore<OverlaySettings>(() =>
  normalizeOverlaySettings(readStoredRecord(KEY)),
)

let saving: ReturnType<typeof setTimeout> | undefined
function save(): void {
  if (saving === undefined) return
  clearTimeout(saving)
  saving = undefined
  writeStored(KEY, useOverlaySettings.getState())
}
// A slider and a dragged piece change it many times a second.
useOverlaySettings.subscribe(() => {
  clearTimeout(saving)
  saving = setTimeout(save, SAVE_MS)
})
globalThis.addEventListener?.('pagehide', save)

export const setOverlaySettings = (
  patch: Partial<Pick<OverlaySettings, 'on' | 'display' | 'hideOnApp'>>,
): void => useOverlaySettings.setState(patch)

export const patchOverlayPiece = <Id extends OverlayPieceId>(
  id: Id,
  patch: Partial<OverlaySettings[Id]>,
): void =>
  useOverlaySettings.setState(
    (settings) => ({ [id]: { ...settings[id], ...patch } }) as Partial<OverlaySettings>,
  )

/** Everything as it came, but for the main switch and the monitor. */
export function resetOverlayLayout(): void {
  const { on, display } = useOverlaySettings.getState()
  useOverlaySettings.setState({ ...OVERLAY_DEFAULTS, on, display })
}
