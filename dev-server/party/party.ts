import { PARTY_GAMES, type PartyGame } from '#shared/party/games.ts'
import type { PartyConfig } from '#shared/party/requests.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyPause, PartyPhase, PartyPlayer, PartyResult } from '#shared/party/views.ts'
import type { Room } from '../activities/room.ts'
import type { RunningMatch } from './match.ts'

export interface Pause extends Omit<PartyPause, 'ask' | 'go'> {
  /** When the question and the countdown end, in server time: party time stands still. */
  askUntil?: number
  goAt?: number
}

export interface Party {
  phase: PartyPhase
  config: PartyConfig
  players: PartyPlayer[]
  away: string[]
  wait: string[]
  ready: string[]
  idx: number
  /** Games still to be drawn before any comes again. */
  bag: PartyGame[]
  game?: PartyGame
  cast?: string[]
  roster?: string[]
  match?: RunningMatch
  last?: PartyResult
  /** When the rules or the result came on screen, in party time. */
  since: number
  /** All pauses together. */
  lag: number
  pause?: Pause
  /** The party's one timer, in server time. */
  alarm?: { at: number; cancel: () => void }
}

export type PartyRoom = Room<Party>

export const newParty = (): Party => ({
  phase: 'lobby',
  config: { count: PARTY_RULES.COUNTS[0], games: [...PARTY_GAMES] },
  players: [],
  away: [],
  wait: [],
  ready: [],
  idx: 0,
  bag: [],
  since: 0,
  lag: 0,
})

export const partyTime = ({ app, state }: PartyRoom): number => state.pause?.at ?? app.clock.now() - state.lag

export const isPlayer = (party: Party, userId: string): boolean =>
  party.players.some(({ id }) => id === userId)

/** The players who have not left. */
export const present = ({ players, away }: Party): string[] =>
  players.map(({ id }) => id).filter((id) => !away.includes(id))

export const without = (userIds: string[], userId: string): string[] => userIds.filter((id) => id !== userId)

export const isFull = ({ players, wait }: Party): boolean =>
  players.length + wait.length >= PARTY_RULES.PLAYERS_MAX

export function seat(party: Party, id: string): void {
  let color = 0
  while (party.players.some((player) => player.color === color)) color++
  party.players.push({ id, color, score: 0, firsts: 0 })
}

export function seatWaiting(party: Party): void {
  for (const id of party.wait.splice(0)) seat(party, id)
}

export function unseat(party: Party, userId: string): void {
  party.players = party.players.filter(({ id }) => id !== userId)
}
