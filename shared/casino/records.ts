import type { PetAppearance } from '#shared/pet/appearance.ts'
import type { BlackjackCard } from './blackjack.ts'
import type { CasinoGame } from './games.ts'
import type { RaceCard } from './horses.ts'

// Moments are the server's, in milliseconds; amounts are chips. In the answers of the games `coins` means chips, too.

/** One bet in everybody's feed. A later entry with the same id takes its place. */
export interface BetFeedEntry {
  id: string
  game: CasinoGame
  userId: string
  name: string
  /** `push`: the stake came back. */
  status: 'playing' | 'won' | 'push' | 'lost'
  bet: number
  payout: number | null
  /** Of a win, where the game has one. */
  multiplier?: number | null
}

/** Where one plays in rounds: `playingAt` is the table on which the reader has chips and that they haven't left. */
export interface RoundsLobby {
  tables: { id: string; players: number }[]
  playingAt: string | null
}

/** `GET /bets/state` */
export interface BetsState {
  coins: number
  feed: BetFeedEntry[]
  tables: BlackjackTableEntry[]
  /** The blackjack table where the reader has a seat. */
  seatedAt: string | null
  aviator: AviatorRound
  roulette: RoundsLobby
  horses: RoundsLobby
  mines?: MinesGame | null
}

export interface AviatorPlayer {
  userId: string
  name: string
  bet: number
  /** The multiplier; null in the air. */
  cashout: number | null
  payout: number | null
}

export interface AviatorRound {
  phase: 'betting' | 'flying' | 'crashed'
  players: AviatorPlayer[]
  /** Where past flights ended, newest first. */
  history: number[]
  /** Known once it has crashed. */
  crash?: number
  bettingEndsAt?: number
  startAt?: number
  serverNow: number
}

export interface MinesGame {
  id: string
  status: 'playing' | 'cashed' | 'lost'
  bet: number
  mines: number
  /** Safe cells that are open. */
  revealed: number[]
  /** The mines; known at the end. */
  board?: number[] | null
  multiplier: number
  /** What the next safe cell would bring. */
  next: number
  payout?: number | null
  coins?: number
}

export interface BlackjackTableEntry {
  id: string
  name: string
  /** Index into `BLACKJACK_DEALERS`. */
  dealer: number
  players: number
}

export type BlackjackStatus =
  | 'idle'
  | 'bet'
  | 'playing'
  | 'stood'
  | 'bust'
  | 'blackjack'
  | 'won'
  | 'lost'
  | 'push'

export interface BlackjackHand {
  /** All that lies on it, doubled or not. */
  bet: number
  cards: BlackjackCard[]
  status: BlackjackStatus
  payout?: number | null
}

/** How a player's pet looks, where it is drawn at a table. */
export interface PlayerLook {
  appearance?: PetAppearance | null
  accessories?: readonly string[]
}

export interface BlackjackSeat extends BlackjackHand, PlayerLook {
  seat: number
  userId: string
  name: string
  /** The reader's own chips. */
  coins?: number
  doubled: boolean
  splitHand: BlackjackHand | null
  /** 1: the split hand is being played. */
  activeHand?: 0 | 1
}

export interface BlackjackTable {
  id: string
  name: string
  dealer: number
  /** Five; null is free. */
  seats: (BlackjackSeat | null)[]
  phase: 'waiting' | 'betting' | 'dealing' | 'playing' | 'dealer' | 'settled'
  activeSeat: number | null
  /** Null lies face down. */
  dealerCards: (BlackjackCard | null)[]
  deadline?: number | null
  serverNow: number
}

export interface TableReaction {
  id: string
  tableId: string
  userId: string
  userName: string
  emoji: string
  seatIndex: number | null
  isSpectator: boolean
  timestamp: number
}

/** `BET_KICKED`: the dealer has taken the reader's seat away. */
export interface KickNotice {
  tableId: string
  dealer: string
  message: string
}

export interface TableBet {
  spot: string
  amount: number
}

export interface TablePlayer extends PlayerLook {
  userId: string
  name: string
  /** Index of a colour. */
  color: number
  bets: TableBet[]
  total: number
  /** Null until the result. */
  payout: number | null
  ready: boolean
}

export interface TableLimits {
  /** The values of the table's chips. */
  chips: readonly number[]
  /** For each number of an inside spot of the roulette, or for an exacta. */
  maxInside: number
  /** For any other spot; none takes more. */
  maxOutside: number
  /** For all of one player's stakes in one round. */
  maxTotal: number
}

interface TableRoundBase {
  id: string
  phase: 'idle' | 'betting' | 'running' | 'result'
  round: number
  /** When betting closes; null before the countdown. */
  deadline: number | null
  limits: TableLimits
  /** What the bank can pay for the whole table in one round. */
  cap: number
  /** What the bets on the table could cost it. */
  exposure?: number
  players: TablePlayer[]
  runStartedAt?: number | null
  runMs?: number | null
  serverNow: number
}

export interface RouletteRound extends TableRoundBase {
  game: 'roulette'
  /** Past numbers, newest first. */
  history: number[]
  result: { seed: number; number: number } | null
}

export interface HorsesRound extends TableRoundBase {
  game: 'horses'
  info: RaceCard
  /** The lanes as they come in. */
  result: { seed: number; order: number[] } | null
}

/** One round of a roulette table or a race track. */
export type TableRound = RouletteRound | HorsesRound
export type RoundGame = TableRound['game']

/** Given at the cashier and not yet fetched. `buy` brings chips, `sell` coins. */
export interface PendingExchange {
  id: string
  kind: 'buy' | 'sell'
  amount: number
}

export interface CashierState {
  chips: number
  coins: number
  pending: PendingExchange[]
}

export type BetMoveKind = 'in' | 'out' | 'back' | 'buy' | 'sell'

/** Chips that came or went. The amounts of `in` and `sell` are negative. */
export interface BetMove {
  id: string
  kind: BetMoveKind
  game: CasinoGame | null
  label?: string
  at: number
  amount: number
}

export interface GameSummary {
  game: CasinoGame
  rounds: number
  won: number
  staked: number
  returned: number
  net: number
}

/** `GET /bets/history` */
export interface BetsSummary extends Omit<GameSummary, 'game'> {
  best: number
  worst: number
  /** In bets without a result. */
  open: number
  bought: number
  sold: number
  byGame: GameSummary[]
  /** Oldest first; `d` such as "2026-03-09", in São Paulo. */
  daily: { d: string; net: number }[]
}
