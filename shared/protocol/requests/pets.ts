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

/** `POST /pets/@me/taps`: all taps on the egg so far. */
export const petTapsSchema = z.object({ total: integer(0, 1000) })

/** `POST /pets/@me/actions` */
export const petActionSchema = z.object({
  action: z.enum(['pet', 'feed', 'sleep', 'wake']),
  foodId: idOf(PET_FOODS).optional(),
})

/** `PUT /pets/@me/name` */
export const petNameSchema = z.object({
  name: z
    .string()
    .overwrite(cleanPetName)
    .refine((name) => !petNameError(name), {
      error: ({ input }) => petNameError(input as string) ?? undefined,
    }),
})

/** `PUT /pets/@me/accessories`: all that the pet is to wear. */
export const wornAccessoriesSchema = z.object({
  accessories: z
    .array(accessoryIdSchema)
    .refine((worn) => isDistinct(worn.map(accessorySlot)), 'Só cabe um acessório em cada lugar'),
})

/** `POST /pets/@me/pest/{id}/hit`: the swats that this request counts. */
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

/** `PUT /pets/@me/room/layout` */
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

/** `PUT /pets/@me/room/view` */
export const roomViewSchema = z.object({ z: fraction, x: fraction, locked: z.boolean() })

/** `POST /pets/@me/room/floor`, `PUT /pets/@me/room/floor-home` and `POST /pets/visits/{visitId}/floor` */
export const storeySchema = z.object({ at: integer(0, HOUSE_FLOORS.max - 1) })

/** `POST /pets/@me/shop/box` */
export const buyBoxSchema = z.object({ box: idOf(LOOT_BOXES) })

/** `POST /pets/@me/market/buy`: one of the black market's three offers. */
export const marketBuySchema = z.object({ slot: integer(0, 2) })

const tradeOfferSchema = z.object({
  /** The ids of owned pieces of furniture. */
  items: ids(TRADE_PIECES_MAX).refine(isDistinct, REPEATED_PIECE),
  accessories: z.array(accessoryIdSchema).max(TRADE_PIECES_MAX).refine(isDistinct, REPEATED_PIECE),
})
/** What one side puts into a trade. */
export type TradeOffer = z.input<typeof tradeOfferSchema>

/** `POST /pets/trades` */
export const offerTradeSchema = z.object({ toId: idSchema, give: tradeOfferSchema })

/** `POST /pets/trades/{tradeId}/counter`: `want` is what the answering side gives in return. */
export const counterTradeSchema = z.object({ want: tradeOfferSchema })

/** `POST /pets/visits` */
export const visitSchema = z.object({ hostId: idSchema })

/** `POST /pets/rooms/{hostId}/social` */
export const socialActionSchema = z.object({ action: z.enum(RELATION_ACTIONS), targetId: idSchema })

/** `POST /pets/@me/games` */
export const startTableGameSchema = z.object({
  game: idOf(PET_TABLE_GAMES),
  difficulty: oneOf(TABLE_GAME_LEVELS.map(({ id }) => id)),
})

/** `POST /pets/rooms/{hostId}/versus`: a game against another pet in the room. */
export const startVersusSchema = startTableGameSchema.extend({ targetId: idSchema })

/** `POST /pets/@me/games/{id}/finish` */
export const finishTableGameSchema = z.object({ result: z.enum(TABLE_GAME_RESULTS) })

/** `POST /pets/pvp/invite` */
export const duelInviteSchema = z.object({ targetId: idSchema, game: z.enum(VERSUS_GAMES) })

/** `POST /pets/pvp/{id}/move`: a cell, a column or an edge. Whether the board has it is for the game's rules. */
export const duelMoveSchema = z.object({ move: z.union([integer(0, 41), z.string().regex(/^[hv]\d\d$/)]) })

/** `POST /pets/@me/luxury/use`: null puts a trail or a frame away. */
export const luxuryUseSchema = z.object({
  trail: z.enum(LUX_TRAILS).nullish(),
  frame: z.enum(LUX_FRAMES).nullish(),
  callPet: z.boolean().optional(),
})
export type LuxuryUseRequest = z.input<typeof luxuryUseSchema>

/** `POST /pets/@me/luxury/tint` */
export const tintSchema = z.object({ itemId: idSchema, color: z.string().regex(/^#[0-9a-f]{6}$/) })
export type TintRequest = z.input<typeof tintSchema>

export const stallTypeSchema = knownId(STALL_TYPE_IDS)

/** `POST /pets/@me/stalls/minigame/start` */
export const startRestockSchema = z.object({ stallType: stallTypeSchema })

/** `POST /pets/@me/stalls/buy` */
export const buyStallSchema = z.object({ stallType: stallTypeSchema, slotIndex: integer(0, 7) })

/** `POST /pets/@me/stalls/minigame/complete` */
export const completeRestockSchema = z.object({ sessionId: idSchema, score: integer(0, 100) })
