import type { KitId } from '../kits.ts'
import type { Rarity } from '../rarities.ts'
import type { RoomSlot } from './slots.ts'

/** Each is written #rrggbb. An item's drawing decides what they paint; a tint replaces the third. */
export type VariantColors = readonly [string, string, string]

export interface FurnitureVariant {
  id: string
  name: string
  c: VariantColors
}

export interface FurnitureRow {
  id: string
  name: string
  slot: RoomSlot
  rarity: Rarity
  /** "Feio de propósito": worth half. */
  ugly?: true
  /** Overrules the rarity where it is given: ask `isUniqueItem`, not this field. */
  unique?: boolean
  kit?: KitId
  /** Where a buyer may choose, the first is preselected. */
  variants: readonly FurnitureVariant[]
}
