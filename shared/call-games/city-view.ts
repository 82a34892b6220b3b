import type { ActivityView } from './activities.ts'
import type { CityRole } from './city.ts'

export type CityPhase = 'lobby' | 'roles' | 'night' | 'dawn' | 'day' | 'vote' | 'verdict' | 'end'
export type NightKind = 'kill' | 'save' | 'check'

/** Both in seconds. */
export interface CityConfig {
  talk: number
  vote: number
}

export interface CityPlayer {
  id: string
  alive: boolean
  /** Only where the reader may know it. */
  role?: CityRole
  cause?: 'night' | 'vote' | 'left'
  outDay?: number
}

/** The reader's task tonight; without `kind` they sleep. */
export interface CityNight {
  kind?: NightKind
  pick?: string
  done?: boolean
  /** The other killers. */
  team?: { id: string; pick?: string }[]
  /** Whom the doctor protected last night. */
  blocked?: string
}

export interface CityCheck {
  id: string
  killer: boolean
  day: number
}

export interface CityView extends ActivityView {
  phase: CityPhase
  endsAt?: number | null
  day: number
  players: CityPlayer[]
  hostId: string
  config: CityConfig
  role?: CityRole
  night?: CityNight
  checks?: CityCheck[]
  /** `saved` was attacked and protected, `healed` only protected. */
  dawn?: { died?: string; saved?: string; healed?: string }
  verdict?: { out?: string; tie?: boolean }
  /** By voter: a player, or `NOBODY_TARGET`. */
  votes?: Record<string, string>
  /** Those who ask to vote before the talk's time is over. */
  skip?: { mine: boolean; votes: number; need: number }
  /** The reader's voice is blocked in the call. */
  gagged?: boolean
  winner?: 'town' | 'killers'
}

export function canPickPlayer(
  { phase, players, night, checks = [] }: Omit<CityView, keyof ActivityView>,
  me: string,
  target: CityPlayer,
): boolean {
  if (!target.alive || !players.some(({ id, alive }) => id === me && alive)) return false
  if (phase === 'vote') return target.id !== me
  if (phase !== 'night' || !night?.kind) return false
  if (night.kind === 'save') return target.id !== night.blocked
  if (target.id === me) return false
  if (night.kind === 'kill') return target.role !== 'assassino'
  return !night.done && !checks.some(({ id }) => id === target.id)
}
