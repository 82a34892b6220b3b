/*
 * Checks the casino's requests: chip exchange, history queries and the moves of the games. One
 * shared stake rule serves the aviator, blackjack and mines, while the roulette and the race take
 * a list of spots with limits of their own. Balances and the state of a round are not looked at
 * here.
 */
import * as z from 'zod'
import { TABLE_REACTIONS } from '#shared/casino/blackjack.ts'
import { CASINO_GAMES, MAX_BET, MIN_BET, MINES_CELLS, MINES_MAX } from '#shared/casino/games.ts'
import { amount, integer, knownId, plain, queryInteger } from '../fields.ts'

const bet = amount(MIN_BET, MAX_BET)

/** Coins for chips, or back. */
export const cashierSchema = z.object({ kind: z.enum(['buy', 'sell']), amount: amount(0.01, 10_000_000) })
export type CashierRequest = z.input<typeof cashierSchema>

/**
 * An empty query gives the last 30 days of all games, as `days` falls back to 30 and `game` stays
 * undefined.
 */
export const betHistorySchema = z.object({
  game: z.enum(CASINO_GAMES).optional(),
  days: queryInteger(0, 3650).default(30),
})

export const betMovesSchema = betHistorySchema.extend({
  kind: z.enum(['in', 'out', 'back', 'buy', 'sell']).optional(),
  offset: queryInteger(0, 100_000).default(0),
})

/**
 * `autoCashout` may be null or left out; 1 is refused, since the lowest target is 1.01.
 */
export const aviatorBetSchema = z.object({
  bet,
  /** The multiplier at which the server cashes out by itself. */
  autoCashout: z.number().min(1.01).max(50).nullish(),
})
export type AviatorBetRequest = z.input<typeof aviatorBetSchema>

export const blackjackBetSchema = z.object({ amount: bet })
export type BlackjackBetRequest = z.input<typeof blackjackBetSchema>

export const blackjackActionSchema = z.object({ action: z.enum(['hit', 'stand', 'double', 'split']) })
export type BlackjackActionRequest = z.input<typeof blackjackActionSchema>

export const blackjackReactionSchema = z.object({ emoji: knownId(TABLE_REACTIONS) })

/**
 * `spot` is checked for length only, so the game must still match it to a real spot.
 */
const spotBetSchema = z.object({
  spot: plain(1, 40),
  amount: z.number().positive('Precisa ser maior que zero').max(100_000),
})

/** All of one player's bets in one round of the roulette or the race. */
export const tableBetsSchema = z.object({ bets: z.array(spotBetSchema).max(200) })

export const startMinesSchema = z.object({ bet, mines: integer(1, MINES_MAX) })
export type StartMinesRequest = z.input<typeof startMinesSchema>

/**
 * Cells count from 0, hence the last valid one is `MINES_CELLS - 1`.
 */
export const revealMineSchema = z.object({ cell: integer(0, MINES_CELLS - 1) })
export type RevealMineRequest = z.input<typeof revealMineSchema>
