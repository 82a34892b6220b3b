import type { ActivityView } from '#shared/call-games/activities.ts'
import {
  canPickPlayer,
  type CityCheck,
  type CityConfig,
  type CityNight,
  type CityPhase,
  type CityPlayer,
  type CityView,
  type NightKind,
} from '#shared/call-games/city-view.ts'
import type { CityRole } from '#shared/call-games/city.ts'
import type { Room } from '../../activities/room.ts'

const NIGHT_KINDS: Partial<Record<CityRole, NightKind>> = {
  assassino: 'kill',
  medico: 'save',
  detetive: 'check',
}

export interface CityGame extends Pick<CityView, 'dawn' | 'verdict' | 'winner'> {
  phase: CityPhase
  config: CityConfig
  day: number
  players: CityPlayer[]
  /** Tonight's, by who picked, the latest last. */
  picks: Map<string, string>
  lastProtected?: string
  checks: CityCheck[]
  /** By voter. */
  votes: Map<string, string>
  skips: Set<string>
  endsAt: number | null
  cancelTimer?: () => void
}

export type CityRoom = Room<CityGame>

export const newGame = (config: CityConfig = { talk: 120, vote: 30 }): CityGame => ({
  phase: 'lobby',
  config,
  day: 1,
  players: [],
  picks: new Map(),
  checks: [],
  votes: new Map(),
  skips: new Set(),
  endsAt: null,
})

export const playerOf = (game: CityGame, userId?: string) => game.players.find(({ id }) => id === userId)
export const living = (game: CityGame): CityPlayer[] => game.players.filter(({ alive }) => alive)
export const skipsNeeded = (game: CityGame): number => Math.floor(living(game).length / 2) + 1

export function isGagged(game: CityGame, userId: string): boolean {
  if (game.phase === 'night' || game.phase === 'vote') return true
  return game.phase !== 'end' && playerOf(game, userId)?.alive === false
}

function nightOf(game: CityGame, { id, role }: CityPlayer): CityNight {
  const kind = role && NIGHT_KINDS[role]
  const partners = living(game).filter((other) => kind === 'kill' && other.role === role && other.id !== id)
  return {
    kind,
    pick: game.picks.get(id),
    done: game.picks.has(id),
    team: partners.map((partner) => ({ id: partner.id, pick: game.picks.get(partner.id) })),
    blocked: kind === 'save' ? game.lastProtected : undefined,
  }
}

export function viewOf(
  { state: game, hostId }: CityRoom,
  readerId: string,
): Omit<CityView, keyof ActivityView> {
  const { phase, config, day, endsAt, dawn, verdict, winner, skips } = game
  const reader = playerOf(game, readerId)
  const isKnown = ({ id, alive, role }: CityPlayer) =>
    phase === 'end' || !alive || id === readerId || (role === 'assassino' && reader?.role === role)
  return {
    ...{ phase, config, day, endsAt, dawn, verdict, winner, hostId },
    players: game.players.map((player) => ({ ...player, role: isKnown(player) ? player.role : undefined })),
    role: reader?.role,
    night: phase === 'night' && reader?.alive ? nightOf(game, reader) : undefined,
    checks: reader?.role === 'detetive' ? game.checks : [],
    votes: Object.fromEntries(game.votes),
    skip: { mine: skips.has(readerId), votes: skips.size, need: skipsNeeded(game) },
    gagged: isGagged(game, readerId),
  }
}

/** Whom somebody may pick now, by what their own view tells them. */
export function targetsOf(room: CityRoom, userId: string): string[] {
  const view = viewOf(room, userId)
  return view.players.flatMap((player) => (canPickPlayer(view, userId, player) ? player.id : []))
}
