import { lerp } from '#shared/numbers.ts'
import type { Pose } from '#shared/party/poses.ts'
import { type PartyMove, partyMoveSchemas } from '#shared/party/requests.ts'
import type { GameViews } from '#shared/party/views.ts'
import { check, Failure } from '../core/failure.ts'
import type { AnyGameRules } from './games/index.ts'
import { byPlayer, groupsBy, type Guest, type Match, refuse, type RoundResult } from './games/rules.ts'

/** Where a game is played: in a call, or in a test. */
export interface Venue {
  now: () => number
  random: () => number
  isGuest: (userId: string) => boolean
  fx: (fx: object) => void
  pose: (guestId: string, pose: Pose, to?: (userId: string) => boolean) => void
}

const TICK_MS = 50
const MOST_EXTRA_ROUNDS = 2
/** More than any sum of places, so that these only decide between equal wins. */
const WIN_MERIT = 1000

/** One game through its rounds. */
export class RunningMatch implements Match {
  dt = 0
  players: string[]
  round = 0
  rounds: number
  endsAt: number | null = null
  /** Rounds added to break a tie. */
  extra = 0
  readonly wins: Record<string, number>
  /** How each finished round ended. */
  readonly results: RoundResult[] = []
  isOver = false
  /** The round's, as the rules keep it. */
  state: unknown

  private readonly rules: AnyGameRules
  private readonly venue: Venue
  private tickedAt = 0
  private guests = new Map<string, () => void>()

  constructor(rules: AnyGameRules, venue: Venue, players: string[], rounds: number) {
    this.rules = rules
    this.venue = venue
    this.players = players
    this.rounds = rounds
    this.wins = byPlayer(players, () => 0)
    this.beginRound()
  }

  get now(): number {
    return this.venue.now()
  }

  get nextTickAt(): number {
    return this.tickedAt + (this.rules.tickMs ?? TICK_MS)
  }

  random = () => this.venue.random()
  between = (low: number, high: number) => lerp(low, high, this.random())
  seed = () => 1 + Math.floor(this.random() * 1_000_000)
  lasts = (ms: number) => void (this.endsAt = this.now + ms)
  isPast = (graceMs = 0) => this.endsAt !== null && this.now >= this.endsAt + graceMs
  isGuest = (userId: string) => this.venue.isGuest(userId)
  hasPeople = (userIds: Iterable<string>) => [...userIds].some((id) => !this.isGuest(id))
  fx = (fx: object) => this.venue.fx(fx)
  finish = (result: RoundResult) => void (this.results[this.round - 1] ??= result)

  tick(): void {
    this.dt = (this.now - this.tickedAt) / 1000
    this.tickedAt = this.now
    this.rules.tick(this.state, this)
    for (const act of this.guests.values()) if (!this.isRoundOver) act()
    this.moveOn()
  }

  move(userId: string, move: PartyMove, body: unknown): object | void {
    const answer = this.take(userId, move, body)
    this.moveOn()
    return answer
  }

  drop(userId: string): void {
    this.players = this.players.filter((id) => id !== userId)
    this.guests.delete(userId)
    this.rules.drop(this.state, this, userId)
    this.moveOn()
  }

  viewFor(readerId: string): GameViews {
    return this.rules.view(this.state, this, readerId)
  }

  /** By rounds won, then by the sum of places. */
  placing(): string[][] {
    const placeIn = ({ groups }: RoundResult, id: string) => {
      const at = groups.findIndex((group) => group.includes(id))
      return groups.slice(0, at < 0 ? undefined : at).flat().length
    }
    const places = (id: string) => this.results.reduce((sum, result) => sum + placeIn(result, id), 0)
    return groupsBy(this.players, (id) => this.wins[id] * WIN_MERIT - places(id))
  }

  /** In a game that counts something, those who have nothing to show. */
  scoreless(): string[] {
    if (!this.results.some(({ counts }) => counts)) return []
    return this.players.filter((id) => !this.wins[id] && !this.results.some(({ counts }) => counts?.[id]))
  }

  private get isRoundOver(): boolean {
    return this.results.length >= this.round
  }

  private take(userId: string, move: PartyMove, body: unknown): object | void {
    const rule = this.rules.moves[move]
    if (!rule || this.isRoundOver) refuse()
    if (!this.players.includes(userId)) refuse('Você está assistindo este jogo')
    return rule(this.state, this, userId, check(partyMoveSchemas[move], body ?? {}) as never)
  }

  private beginRound(): void {
    this.round++
    this.endsAt = null
    this.tickedAt = this.now
    this.state = this.rules.begin(this, this.state)
    this.guests = new Map(
      this.players
        .filter(this.isGuest)
        .map((id) => [id, this.rules.guest(this.state, this, this.handsOf(id))]),
    )
  }

  private handsOf(id: string): Guest {
    return {
      id,
      pose: (pose, to) => this.venue.pose(id, pose, to),
      play: (move, body) => {
        try {
          this.take(id, move, body)
          return true
        } catch (error) {
          if (error instanceof Failure) return false
          throw error
        }
      },
    }
  }

  private moveOn(): void {
    if (this.isOver || !this.isRoundOver) return
    const { groups, winners = groups[0] ?? [] } = this.results[this.round - 1]
    for (const id of winners) this.wins[id]++
    if (this.round === this.rounds) {
      const [leaders] = groupsBy(this.players, (id) => this.wins[id])
      this.isOver = leaders.length === 1 || this.extra === MOST_EXTRA_ROUNDS
      if (this.isOver) return
      this.rounds++
      this.extra++
    }
    this.beginRound()
  }
}
