import type { Pose } from '#shared/party/poses.ts'
import type { PartyMove, PartyMoveBody } from '#shared/party/requests.ts'
import type { GameViews } from '#shared/party/views.ts'
import { Failure } from '../../core/failure.ts'

export interface RoundResult {
  /** Best first; the players of a group share their place. Whoever is missing shares the last one. */
  groups: string[][]
  /** Who wins the round; without it, the first group. */
  winners?: string[]
  /** In games that count something. Who wins no round and never counts above 0 gains nothing. */
  counts?: Record<string, number>
}

/** What a game's rules know of the party. */
export interface Match {
  /** Party time, which stands still in a pause. */
  readonly now: number
  /** Seconds between the last two ticks. */
  readonly dt: number
  readonly random: () => number
  /** Who plays this game, without those who were dropped. */
  readonly players: readonly string[]
  /** From 1. A tie makes `rounds` grow. */
  readonly round: number
  readonly rounds: number
  /** By player, the finished rounds that they won. */
  readonly wins: Readonly<Record<string, number>>
  /** The end of the phase, as the screens count it down. */
  endsAt: number | null
  /** Sets `endsAt` so far from now. */
  lasts: (ms: number) => void
  /** Whether `endsAt` lies at least so far back. */
  isPast: (graceMs?: number) => boolean
  between: (low: number, high: number) => number
  /** A new one for a level: 1 or more. */
  seed: () => number
  isGuest: (userId: string) => boolean
  /** Whether any of these is a person. Without one, guests should get the round over with. */
  hasPeople: (userIds: Iterable<string>) => boolean
  /** To everybody inside. */
  fx: (fx: object) => void
  /** After the round's last phase. The next round, or the result, follows at once. */
  finish: (result: RoundResult) => void
}

/** The hands of a player whom the server plays. */
export interface Guest {
  readonly id: string
  /** Through the checks and rules that take a person's move. False when it is refused. */
  play: <Move extends PartyMove>(move: Move, body: PartyMoveBody<Move>) => boolean
  /** Shows the robot to everybody in the call, or to those whom `to` takes. */
  pose: (pose: Pose, to?: (userId: string) => boolean) => void
}

/** A game. `State` is that of one round. */
export interface GameRules<State> {
  /** Between ticks; 50 without it. A game in which nothing walks does with more, and passes faster under held time. */
  tickMs?: number
  /** `before` is the last round's state, for what goes on through the game. */
  begin(match: Match, before: State | undefined): State
  /** Ends phases. Each must end by itself, also when nobody sends anything. */
  tick(state: State, match: Match): void
  /** By path. Only the game's players get here, with a checked body, and never in a pause. What a move returns is its answer. */
  moves: {
    [Move in PartyMove]?: (
      state: State,
      match: Match,
      userId: string,
      body: PartyMoveBody<Move>,
    ) => object | void
  }
  /** The game's part of the view, such as `{ mira: … }`, for a player or a watcher. */
  view(state: State, match: Match, readerId: string): GameViews
  /** A player has gone for good, and is no longer in `match.players`. At least two are left. */
  drop(state: State, match: Match, userId: string): void
  /** Called for each guest at the beginning of a round. Gives what that guest does after every tick. */
  guest(state: State, match: Match, guest: Guest): () => void
}

/** The player reads the text. */
export function refuse(text = 'Agora não dá'): never {
  throw new Failure(409, text)
}

/** Highest first; equal ones together. */
export function groupsBy(userIds: Iterable<string>, merit: (userId: string) => number): string[][] {
  const ids = [...userIds]
  const merits = [...new Set(ids.map(merit))].sort((a, b) => b - a)
  return merits.map((value) => ids.filter((id) => merit(id) === value))
}

/** A record with an entry for each player. */
export const byPlayer = <T>(userIds: readonly string[], value: (userId: string, index: number) => T) =>
  Object.fromEntries(userIds.map((id, index) => [id, value(id, index)]))
