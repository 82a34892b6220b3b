import type { ActivityView } from '#shared/call-games/activities.ts'
import type { PartyGame } from './games.ts'
import type { PartyConfig } from './requests.ts'
import type { RobotLook } from './robots.ts'
import type { BomberView } from './views/bomber.ts'
import type { BombaView } from './views/bomb.ts'
import type { PonteView } from './views/bridge.ts'
import type { CrimeView } from './views/crime.ts'
import type { PisoView } from './views/floor.ts'
import type { CorreView } from './views/runner.ts'
import type { ShelfView } from './views/shelf.ts'
import type { TowerView } from './views/tower.ts'
import type { MiraView } from './views/blind-aim.ts'
import type { PotView } from './views/potato.ts'

/** What each game shows while it is played: a line here, its types in `views/`. */
export interface GameViews {
  pot?: PotView
  mira?: MiraView
  shelf?: ShelfView
  crime?: CrimeView
  piso?: PisoView
  bomba?: BombaView
  ponte?: PonteView
  bomber?: BomberView
  corre?: CorreView
  tower?: TowerView
}

export type PartyPhase = 'lobby' | 'intro' | 'play' | 'result' | 'end'

export interface PartyPlayer {
  id: string
  /** 0 to 7. */
  color: number
  score: number
  /** Games won. */
  firsts: number
}

/** A saved look as the others get it. `d` is the version of the drawn face, absent while none shows. */
export type PartyLook = Omit<RobotLook, 'draw' | 'drawOn'> & { d?: number }

export interface PartyPause {
  /** Party time at which everything stopped. */
  at: number
  /** Absent when the server paused. */
  by?: string
  /** The player whose leaving stopped the party. */
  gone?: string
  /** That player has returned. */
  back?: boolean
  /** Milliseconds left, when the view was sent, to say whether that player returns. */
  ask: number | null
  /** The same until the party goes on. */
  go: number | null
  picks: Record<string, 'go' | 'redo'>
}

export interface PartyRounds {
  n: number
  of: number
  wins: Record<string, number>
  /** How many of the rounds were added to break a tie. */
  extra: number
}

export interface PartyResult {
  game: PartyGame
  tiebreak: boolean
  /** Best first; the players of a group share their place. */
  groups: string[][]
  gained: Record<string, number>
  /** A few words on how each did. */
  stat: Record<string, string>
  /** Who scored nothing. */
  zero: string[]
}

/** Its times are party time, which stands still in a pause. */
export interface PartyView extends ActivityView, GameViews {
  /** By so much party time runs behind the server's. */
  lag?: number
  phase: PartyPhase
  game?: PartyGame
  /** The game's place in the party, from 0. */
  idx: number
  total: number
  hostId: string
  players: PartyPlayer[]
  looks?: Record<string, PartyLook>
  ready: string[]
  /** Who plays this game. */
  cast?: string[]
  /** Who plays the tie-break, when this game is one. */
  roster?: string[]
  /** Players who have left. */
  away: string[]
  /** Watchers who play from the next game on. */
  wait: string[]
  config: PartyConfig
  rnd?: PartyRounds
  endsAt?: number | null
  pause?: PartyPause
  last?: PartyResult
}
