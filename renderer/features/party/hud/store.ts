import { createStore } from '#core/state/store.ts'

export type BannerTone = 'info' | 'good' | 'bad' | 'hot'

/** What a mode tells its HUD beside the view. */
export interface PartyHudState {
  banner: { text: string; sub?: string; tone: BannerTone; id: number } | null
  /** Blind aim: what the user is doing. */
  me: 'move' | 'watch' | 'fell' | 'locked'
  /** Potato: who is in sight. */
  target: string | null
  /** Potato: the wait before a throw, and before a throw straight back, from 0 to 1. */
  hold: number
  back: number
  aiming: boolean
  /** Shelf: right places revealed so far. */
  count: number | null
  /** Tower: confused, and in somebody else's smoke. */
  dizzy: boolean
  smoke: boolean
  /** Tower: the pistol's recharge; 1 is ready. */
  cd: number
  /** Whom the user watches; empty while flying, null while playing. */
  spec: string | null
  /** A watcher of this game can fly. */
  specFree: boolean
  /** Floor: colours of the sequence done. */
  step: number
  /** Runner: distance and speed. */
  run: { d: number; v: number } | null
  /** Runner: when the camera last jumped. */
  fade: number
}

const INITIAL: PartyHudState = {
  banner: null,
  me: 'move',
  target: null,
  hold: 0,
  back: 1,
  aiming: false,
  count: null,
  dizzy: false,
  smoke: false,
  cd: 1,
  spec: null,
  specFree: true,
  step: 0,
  run: null,
  fade: 0,
}

export const usePartyHud = createStore<PartyHudState>(() => INITIAL)

/** Writes only when a value differs, so a mode may call it at every frame. */
export function setPartyHud(values: Partial<PartyHudState>): void {
  const held = usePartyHud.getState()
  let field: keyof PartyHudState
  for (field in values) if (values[field] !== held[field]) return usePartyHud.setState(values)
}

let banners = 0
let hiding: ReturnType<typeof setTimeout> | undefined

/** The one big message of the moment; it replaces the one before. */
export function showBanner(text: string, tone: BannerTone = 'info', ms = 1600, sub?: string): void {
  usePartyHud.setState({ banner: { text, sub, tone, id: ++banners } })
  clearTimeout(hiding)
  hiding = setTimeout(() => usePartyHud.setState({ banner: null }), ms)
}

export function resetPartyHud(): void {
  clearTimeout(hiding)
  usePartyHud.setState(INITIAL)
}
