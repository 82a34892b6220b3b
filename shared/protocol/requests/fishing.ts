import * as z from 'zod'
import { BAIT_IDS, BUCKET_SIZE, ROD_IDS } from '#shared/world/lake/tackle.ts'
import { ids, idSchema, integer, isDistinct, plain } from '../fields.ts'

const rod = z.enum(ROD_IDS)
const bait = z.enum(BAIT_IDS)
const castId = plain(1, 64)
const fraction = z.number().min(0).max(1)

export const fishingBuySchema = z.discriminatedUnion('item', [
  z.object({ item: z.literal('rod'), rod }),
  z.object({ item: z.literal('bait'), bait, qty: integer(1, 99) }),
  z.object({ item: z.literal('bucket') }),
])
export type FishingBuyRequest = z.input<typeof fishingBuySchema>

export const equipRodSchema = z.object({ rod })
export type EquipRodRequest = z.input<typeof equipRodSchema>

/** `aim` is in radians. */
export const castSchema = z.object({ bait, power: fraction, aim: z.number().min(-7).max(7).optional() })
export type CastRequest = z.input<typeof castSchema>

export const hookSchema = z.object({ castId })
export type HookRequest = z.input<typeof hookSchema>

export const finishCastSchema = z.object({
  castId,
  result: z.enum(['caught', 'escaped', 'missed']),
  quality: fraction.default(0),
})
export type FinishCastRequest = z.input<typeof finishCastSchema>

/** Without `fishIds`, the whole bucket. */
export const sellFishSchema = z.object({
  fishIds: ids(BUCKET_SIZE).refine(isDistinct, 'O mesmo peixe aparece duas vezes').optional(),
})
export type SellFishRequest = z.input<typeof sellFishSchema>

export const discardFishSchema = z.object({ fishId: idSchema })
export type DiscardFishRequest = z.input<typeof discardFishSchema>
