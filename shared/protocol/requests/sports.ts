import * as z from 'zod'
import { SPORTS_STAKE_MAX, SPORTS_STAKE_MIN, SPORTS_TICKET_ITEMS_MAX } from '#shared/casino/sports.ts'
import { amount, plain } from '../fields.ts'

/** The ids of markets and bets are longer than other ids. */
const sportsId = z.string('ID inválido').regex(/^[0-9]{1,24}$/, 'ID inválido')

const ticketItemSchema = z.object({
  /** The market. */
  m: sportsId,
  /** The option. */
  o: plain(1, 32),
  /** The stake. */
  a: amount(SPORTS_STAKE_MIN, SPORTS_STAKE_MAX),
})

export const sportsBetSchema = z.object({
  /** Names the ticket, so that sending it again bets nothing more. */
  k: z.string().regex(/^[\w-]{8,64}$/),
  items: z.array(ticketItemSchema).min(1).max(SPORTS_TICKET_ITEMS_MAX),
})
export type SportsBetRequest = z.input<typeof sportsBetSchema>

/** Settled bets whose result was shown. */
export const sportsSeenSchema = z.object({ ids: z.array(sportsId).min(1).max(200) })
