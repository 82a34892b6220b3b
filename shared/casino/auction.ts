import type { ElementId } from '#shared/battle/elements.ts'
import type { Rarity } from '#shared/pet/rarities.ts'

/** Each person may have so many listings open. */
export const AUCTION_LISTINGS_MAX = 6

/** Of one kind of battle item. */
export const AUCTION_QTY_MAX = 99

/** What is offered. Only the fields of its kind are there. */
export interface AuctionOffer {
  kind: 'item' | 'accessory' | 'battle' | 'stone' | 'scroll'
  item?: string
  variant?: string
  accessory?: string
  /** A battle item, `qty` times. */
  battle?: string
  qty?: number
  /** Of a stone or a scroll. */
  skill?: string
  skillType?: ElementId
}

/** `GET /bank/auction` */
export interface AuctionListing extends AuctionOffer {
  id: string
  /** The reader's own. */
  mine: boolean
  rarity: Rarity
  /** In whole coins. */
  price: number
  sellerName: string
  createdAt: string
}

/** What others paid for such a thing lately. */
export interface AuctionPrice {
  avg: number
  sales: number
}

const SKILL_RARITIES: Partial<Record<string, Rarity>> = {
  comum: 'comum',
  rara: 'raro',
  epica: 'épico',
  lendaria: 'lendário',
}

/** A stone or a scroll counts as a piece of this rarity. */
export const rarityOfSkill = (skillRarity: string | undefined): Rarity =>
  SKILL_RARITIES[skillRarity ?? ''] ?? 'comum'
