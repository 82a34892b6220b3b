import type { ArtConfig, ArtFeedItem, ArtMove, ArtPhase, ArtPlayer } from '#shared/call-games/art-view.ts'
import type { StoredStroke } from '#shared/call-games/drawing.ts'
import type { Room } from '../../activities/room.ts'
import type { Chains } from './phone.ts'
import type { Turn } from './turns.ts'

export interface ArtGame {
  phase: ArtPhase
  config: ArtConfig
  players: ArtPlayer[]
  endsAt: number | null
  /** What cancels the timers of this phase. */
  timers: (() => void)[]
  strokes: StoredStroke[]
  /** The words that were drawn in this game. */
  drawn: string[]
  /** Lines so far. The feed outlives a game, so its keys must too. */
  feedLines: number
  /** A guessing game has the one, a phone chain the other. */
  turn?: Turn
  chains?: Chains
}

export type ArtRoom = Room<ArtGame>

export const newGame = (config: ArtConfig, feedLines = 0): ArtGame => ({
  phase: 'lobby',
  config,
  players: [],
  endsAt: null,
  timers: [],
  strokes: [],
  drawn: [],
  feedLines,
})

export const present = (game: ArtGame): ArtPlayer[] => game.players.filter(({ gone }) => !gone)
export const playerOf = (game: ArtGame, userId: string) => present(game).find(({ id }) => id === userId)

/** Ends the timers of the phase before. */
export function beginPhase(room: ArtRoom, phase: ArtPhase, ms?: number): void {
  for (const cancel of room.state.timers.splice(0)) cancel()
  room.forgetThoughts()
  Object.assign(room.state, { phase, endsAt: ms ? room.app.clock.now() + ms : null })
}

/** A timer that ends with the phase. */
export function inPhaseAfter(room: ArtRoom, ms: number, work: (room: ArtRoom) => void): void {
  room.state.timers.push(room.after(ms, () => work(room)))
}

export function addToFeed(room: ArtRoom, line: Omit<ArtFeedItem, 'k'>, to?: string[]): void {
  room.send<ArtMove>({ t: 'feed', item: { ...line, k: ++room.state.feedLines } }, to)
}
