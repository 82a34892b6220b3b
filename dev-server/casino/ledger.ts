// Only this file moves chips for a game. A stake lies on the table, in nobody's purse, until it is settled.
import type { CasinoGame } from '#shared/casino/games.ts'
import type { BetFeedEntry, BetMove, BetMoveKind } from '#shared/casino/records.ts'
import { roundCents } from '#shared/numbers.ts'
import { areaState, type App } from '../core/app.ts'
import { newId } from '../core/ids.ts'
import { isHousePlayer } from '../house/players.ts'
import { countForMissions } from '../pets/hooks.ts'
import { addToVault, vault } from '../wallet/vault.ts'
import { purseOf, transact } from '../wallet/wallet.ts'
import { nameOf } from '../worlds/rooms.ts'
import { putInFeed } from './feed.ts'
import { HOUSE_CHIPS, TABLE_CAP } from './numbers.ts'
import { showGambling } from './gambling.ts'

export interface Bet {
  readonly id: string
  readonly userId: string
  readonly game: CasinoGame
  /** All that lies on it. */
  readonly amount: number
  /** In the history, beside the game's name. */
  readonly label?: string
  /** House players' chips that only make odds: neither history nor feed tells of them. */
  readonly isFiller?: boolean
}

/** A bet with its result. */
export interface PlayedBet extends Bet {
  payout: number
  at: number
}

interface OpenBet extends Bet {
  amount: number
  /** The part of it that history and feed know of. */
  told: number
}

interface Book {
  open: Map<string, OpenBet>
  /** Oldest first, as are `moves`. Refunded ones are no rounds. */
  played: PlayedBet[]
  moves: BetMove[]
}

const books = areaState(() => new Map<string, Book>())

/** What a person has done with their chips. */
export function bookOf(app: App, userId: string): Book {
  let book = books(app).get(userId)
  if (!book) books(app).set(userId, (book = { open: new Map(), played: [], moves: [] }))
  return book
}

/** Chips on all tables. */
export const chipsAtStake = (app: App): number =>
  roundCents(
    [...books(app).values()].reduce(
      (sum, { open }) => sum + [...open.values()].reduce((chips, { amount }) => chips + amount, 0),
      0,
    ),
  )

/** The most that the bank pays at one table in one round. */
export const tableCap = (app: App): number =>
  Math.max(TABLE_CAP.least, Math.floor(vault(app).balance * TABLE_CAP.share))

interface Stake extends Omit<Bet, 'id'> {
  /** It may still be taken back: history and feed learn of it through `announce`. */
  quiet?: boolean
}

/** Takes the chips, or refuses. */
export function stake(app: App, { quiet, ...given }: Stake): Bet {
  const bet: OpenBet = { ...given, id: newId(), amount: 0, told: 0 }
  changeStake(app, bet, given.amount, quiet)
  bookOf(app, bet.userId).open.set(bet.id, bet)
  return bet
}

/** Moves only the difference. */
export function changeStake(app: App, bet: Bet, amount: number, quiet = false): void {
  const open = bet as OpenBet
  const more = roundCents(amount - bet.amount)
  if (more > 0) fillHousePurse(app, bet.userId, more)
  if (more !== 0) transact(app, { userId: bet.userId, chips: -more })
  open.amount = roundCents(amount)
  if (!quiet) announce(app, bet)
}

export function announce(app: App, bet: Bet): void {
  const open = bet as OpenBet
  const more = roundCents(open.amount - open.told)
  if (more === 0 || bet.isFiller) return
  open.told = open.amount
  record(app, bet, 'in', -more)
  tellFeed(app, bet, 'playing', null)
  showGambling(app, bet.userId, bet.game, bookOf(app, bet.userId).played)
}

/** Pays what the bet is worth, the stake included and cut down to cents. Does so once. */
export function settle(app: App, bet: Bet, worth: number, multiplier?: number): number {
  const { open, played } = bookOf(app, bet.userId)
  if (!open.has(bet.id)) return 0
  announce(app, bet)
  // 1.15 × 100 is a little under 115.
  const payout = Math.floor(worth * 100 + 1e-6) / 100
  close(app, bet, payout)
  if (bet.isFiller) return payout
  const net = roundCents(payout - bet.amount)
  if (payout > 0) record(app, bet, net === 0 ? 'back' : 'out', payout)
  played.push({ ...bet, payout, at: app.clock.now() })
  tellFeed(app, bet, net > 0 ? 'won' : net === 0 ? 'push' : 'lost', payout, multiplier)
  showGambling(app, bet.userId, bet.game, played)
  if (net > 0) countForMissions(app, bet.userId, 'casino_wins', 1, bet.game)
  return payout
}

/** Gives the stake back, as if nothing had been played. */
export function refund(app: App, bet: Bet): void {
  const { open } = bookOf(app, bet.userId)
  const told = open.get(bet.id)?.told
  if (told === undefined) return
  close(app, bet, bet.amount)
  if (told === 0) return
  record(app, bet, 'back', told)
  tellFeed(app, bet, 'push', bet.amount)
}

/** What isn't paid out of the stake stays with the bank; what is paid beyond it comes from there. */
function close(app: App, bet: Bet, payout: number): void {
  bookOf(app, bet.userId).open.delete(bet.id)
  addToVault(app, bet.amount - payout)
  if (payout > 0) transact(app, { userId: bet.userId, chips: payout })
}

/** A line of the history: chips that came into the purse or left it. */
export function record(
  app: App,
  { userId, game, label }: { userId: string; game?: CasinoGame; label?: string },
  kind: BetMoveKind,
  amount: number,
): void {
  const move = { id: newId(), kind, game: game ?? null, label, at: app.clock.now(), amount }
  bookOf(app, userId).moves.push(move)
}

function tellFeed(
  app: App,
  { id, game, userId, amount }: Bet,
  status: BetFeedEntry['status'],
  payout: number | null,
  multiplier?: number,
): void {
  putInFeed(app, { id, game, userId, name: nameOf(app, userId), status, bet: amount, payout, multiplier })
}

/** Their chips never run out. The bank, which wins them, lends them. */
function fillHousePurse(app: App, userId: string, needed: number): void {
  if (!isHousePlayer(app, userId) || (purseOf(app, userId)?.chips ?? 0) >= needed) return
  transact(app, { userId, chips: needed + HOUSE_CHIPS })
  addToVault(app, -needed - HOUSE_CHIPS)
}
