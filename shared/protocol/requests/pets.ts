import * as z from 'zod'
import { ACCESSORIES, accessorySlot } from '#shared/pet/accessories.ts'
import { PET_FOODS } from '#shared/pet/foods.ts'
import { HOUSE_FLOORS } from '#shared/pet/house.ts'
import { LUX_FRAMES, LUX_TRAILS } from '#shared/pet/luxury.ts'
import { cleanPetName, petNameError } from '#shared/pet/name.ts'
import { LOOT_BOXES } from '#shared/pet/prices.ts'
import { RELATION_ACTIONS } from '#shared/pet/relations.ts'
import { ROOM_EXPANSION, roomFurnitureCap } from '#shared/pet/room.ts'
import { STALL_TYPE_IDS } from '#shared/pet/stalls.ts'
import {
  PET_TABLE_GAMES,
  TABLE_GAME_LEVELS,
  TABLE_GAME_RESULTS,
  VERSUS_GAMES,
} from '#shared/pet/table-games/games.ts'
import { idOf, ids, idSchema, integer, isDistinct, knownId, oneOf } from '../fields.ts'

const TRADE_PIECES_MAX = 6

const REPEATED_PIECE = 'A mesma peça aparece duas vezes'

const accessoryIdSchema = idOf(ACCESSORIES)

/** All taps on the egg so far. */
export const petTapsSchema = z.object({ total: integer(0, 1000) })

export const petActionSchema = z.object({
  action: z.enum(['pet', 'feed', 'sleep', 'wake']),
  foodId: idOf(PET_FOODS).optional(),
})

export const petNameSchema = z.object({
  name: z
    .string()
    .overwrite(cleanPetName)
    .refine((name) => !petNameError(name), {
      error: ({ input }) => petNameError(input as string) ?? undefined,
    }),
})

/** All that the pet is to wear. */
export const wornAccessoriesSchema = z.object({
  accessories: z
    .array(accessoryIdSchema)
    .refine((worn) => isDistinct(worn.map(accessorySlot)), 'Só cabe um acessório em cada lugar'),
})

/** The swats that this request counts. */
export const pestHitSchema = z.object({ hit: integer(1, 4) })

/** A point in the room; `flip` mirrors what stands there. */
export const positionSchema = z.object({ x: z.number(), y: z.number(), flip: z.boolean().optional() })

const placedSchema = z.object({
  itemId: idSchema,
  x: z.number(),
  y: z.number(),
  z: integer(-100_000, 100_000),
  s: z.number().min(0.1).max(5).optional(),
})

export const roomLayoutSchema = z
  .object({
    placed: z.array(placedSchema).max(roomFurnitureCap(ROOM_EXPANSION.max)),
    floor: idSchema.nullable(),
    wall: idSchema.nullable(),
    mailbox: positionSchema.optional(),
  })
  .refine(
    ({ placed, floor, wall }) =>
      isDistinct([...placed.map(({ itemId }) => itemId), floor, wall].filter((id) => id !== null)),
    { error: REPEATED_PIECE, path: ['placed'] },
  )

const fraction = z.number().min(0).max(1)

export const roomViewSchema = z.object({ z: fraction, x: fraction, locked: z.boolean() })

export const storeySchema = z.object({ at: integer(0, HOUSE_FLOORS.max - 1) })

export const buyBoxSchema = z.object({ box: idOf(LOOT_BOXES) })

/** One of the black market's three offers. */
export const marketBuySchema = z.object({ slot: integer(0, 2) })

const tradeOfferSchema = z.object({
  /** The ids of owned pieces of furniture. */
  items: ids(TRADE_PIECES_MAX).refine(isDistinct, REPEATED_PIECE),
  accessories: z.array(accessoryIdSchema).max(TRADE_PIECES_MAX).refine(isDistinct, REPEATED_PIECE),
})
/** What one side puts into a trade. */
export type TradeOffer = z.input<typeof tradeOfferSchema>

export const offerTradeSchema = z.object({ toId: idSchema, give: tradeOfferSchema })

/** `want` is what the answering side gives in return. */
export const counterTradeSchema = z.object({ want: tradeOfferSchema })

export const visitSchema = z.object({ hostId: idSchema })

export const socialActionSchema = z.object({ action: z.enum(RELATION_ACTIONS), targetId: idSchema })

export const startTableGameSchema = z.object({
  game: idOf(PET_TABLE_GAMES),
  difficulty: oneOf(TABLE_GAME_LEVELS.map(({ id }) => id)),
})

/** A game against another pet in the room. */
export const startVersusSchema = startTableGameSchema.extend({ targetId: idSchema })

export const finishTableGameSchema = z.object({ result: z.enum(TABLE_GAME_RESULTS) })

export const duelInviteSchema = z.object({ targetId: idSchema, game: z.enum(VERSUS_GAMES) })

/** A cell, a column or an edge. Whether the board has it is for the game's rules. */
export const duelMoveSchema = z.object({ move: z.union([integer(0, 41), z.string().regex(/^[hv]\d\d$/)]) })

/** Null puts a trail or a frame away. */
export const luxuryUseSchema = z.object({
  trail: z.enum(LUX_TRAILS).nullish(),
  frame: z.enum(LUX_FRAMES).nullish(),
  callPet: z.boolean().optional(),
})
export type LuxuryUseRequest = z.input<typeof luxuryUseSchema>

export const tintSchema = z.object({ itemId: idSchema, color: z.string().regex(/^#[0-9a-f]{6}$/) })
export type TintRequest = z.input<typeof tintSchema>

export const stallTypeSchema = knownId(STALL_TYPE_IDS)

export const startRestockSchema = z.object({ stallType: stallTypeSchema })

export const buyStallSchema = z.object({ stallType: stallTypeSchema, slotIndex: integer(0, 7) })

export const completeRestockSchema = z.object({ sessionId: idSchema, score: integer(0, 100) })
