import * as z from 'zod'
import { BATTLE_ITEMS } from '#shared/battle/items.ts'
import { ALL_SKILLS } from '#shared/battle/skills/catalog.ts'
import { ACCESSORIES } from '#shared/pet/accessories.ts'
import { LUXURY_ITEMS } from '#shared/pet/luxury.ts'
import { AUCTION_PRICE_MAX } from '#shared/pet/prices.ts'
import { idOf, idSchema, integer, plain } from '../fields.ts'

// This file loads all the skills: a page takes only its types.

const price = integer(1, AUCTION_PRICE_MAX)

export const auctionSaleSchema = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('item'), itemId: idSchema, price }),
  z.object({ kind: z.literal('accessory'), accessory: idOf(ACCESSORIES), price }),
  z.object({ kind: z.literal('battle'), battle: idOf(BATTLE_ITEMS), qty: integer(1, 99).default(1), price }),
  z.object({ kind: z.literal('stone'), stoneId: idSchema, price }),
  z.object({ kind: z.literal('scroll'), skill: idOf(ALL_SKILLS), price }),
])
export type AuctionSaleRequest = z.input<typeof auctionSaleSchema>

/** `variant` is the colour of a piece of furniture. */
export const luxuryBuySchema = z.object({ id: idOf(LUXURY_ITEMS), variant: plain(1, 40).optional() })
export type LuxuryBuyRequest = z.input<typeof luxuryBuySchema>

const point = z.object({ x: z.number(), y: z.number() })

/** Where the pet is going or, with `stop`, where it stopped. `from` is where it is now. */
export const bankMoveSchema = point.extend({ stop: z.boolean().optional(), from: point.optional() })
export type BankMoveRequest = z.input<typeof bankMoveSchema>
