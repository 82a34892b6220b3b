import type { Rarity } from './rarities.ts'
import type { PetPiece } from './records.ts'

/** What a box holds: an `item` in a `variant`, or an `accessory`. */
export interface BoxPrize {
  item?: string
  variant?: string
  accessory?: string
  rarity: Rarity
  unique: boolean
}

/** Of the black market: a piece, or `qty` of a `battle` item. */
export interface MarketOffer extends Omit<BoxPrize, 'rarity'> {
  rarity?: Rarity
  slot: number
  battle?: string
  qty?: number
  /** In percent. */
  discount?: number
  /** As it is charged: with the crisis. */
  price: number
  sold: boolean
}

export function pieceOfGoods({ item, variant = '', accessory }: Partial<BoxPrize>): PetPiece | undefined {
  if (item) return { kind: 'item', item, variant }
  return accessory ? { kind: 'accessory', accessory } : undefined
}
