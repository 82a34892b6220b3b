import type { ActivityView } from './activities.ts'
import type { ArtMode, StoredStroke, Stroke } from './drawing.ts'

export type TurnPhase = 'choose' | 'draw' | 'reveal'
export type StepPhase = 'write' | 'pdraw' | 'describe'
export type ArtPhase = 'lobby' | TurnPhase | StepPhase | 'album' | 'end'

export interface ArtConfig {
  mode: ArtMode
  /** A place in `ART_CATEGORIES`. */
  category: number
  /** The time to draw. */
  seconds: number
  /** The points that win. */
  target: number
}

export interface ArtPlayer {
  id: string
  score: number
  /** Has guessed this turn's word or, in a phone chain, handed in this step. */
  got: boolean
  gone: boolean
  /** The points of this turn. */
  gain: number
}

/** What a step of the phone chain hands in. */
export interface StepAnswer {
  text?: string
  drawing?: Stroke[]
}

export interface ChainEntry extends StepAnswer {
  /** Its author. */
  u: string
  kind: 'text' | 'drawing'
}

export interface ArtTask {
  kind: 'write' | 'draw' | 'describe'
  prompt?: string
  drawing?: Stroke[]
}

export interface ArtAlbum {
  owner: string
  chain: number
  chains: number
  /** Those shown so far, of `total`. */
  entries: ChainEntry[]
  total: number
}

export interface ArtView extends ActivityView {
  phase: ArtPhase
  endsAt?: number | null
  players: ArtPlayer[]
  hostId: string
  config: ArtConfig

  turn?: number
  drawerId?: string
  /** For the drawer alone. */
  choices?: string[]
  /** For the drawer in `draw`, for everybody in `reveal`. */
  word?: string | null
  /** The word with `_` for each hidden letter. */
  mask?: string
  hints?: number
  hintsMax?: number
  mySkip?: boolean
  skipVotes?: number
  skipNeeded?: number

  /** Absent for who only watches a phone chain. */
  task?: ArtTask
  mine?: { text?: string }
  done?: boolean
  step?: number
  steps?: number
  album?: ArtAlbum
}

export interface ArtFeedItem {
  /** Unique within the feed. */
  k: string | number
  kind: 'chat' | 'sys' | 'hit' | 'close'
  /** Whom the line is about. */
  u?: string
  text: string
  /** Talk of those who know the word. */
  inner?: boolean
}

/** What an `ART` event brings besides views and notes. */
export type ArtMove =
  | { t: 'feed'; item: ArtFeedItem }
  | { t: 'draw'; s: StoredStroke }
  | { t: 'undo'; id: string }
  | { t: 'clear' }

export const isTurnPhase = (phase: ArtPhase): phase is TurnPhase =>
  phase === 'choose' || phase === 'draw' || phase === 'reveal'
export const isStepPhase = (phase: ArtPhase): phase is StepPhase =>
  phase === 'write' || phase === 'pdraw' || phase === 'describe'
