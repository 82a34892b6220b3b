import type { AuctionListing } from '#shared/casino/auction.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { FURNITURE_SLOTS } from '#shared/pet/furniture/slots.ts'
import { RARITIES, type Rarity } from '#shared/pet/rarities.ts'

export const TYPES = [
  { id: 'all', name: 'Todos os tipos' },
  ...FURNITURE_SLOTS,
  { id: 'accessory', name: 'Acessórios' },
  { id: 'battle', name: 'Mochila de batalha' },
]

const rankOf = (rarity: Rarity) => RARITIES.indexOf(rarity)

type Compare = (a: AuctionListing, b: AuctionListing) => number
const byPrice: Compare = (a, b) => a.price - b.price

export const ORDERS = {
  newest: {
    name: 'Mais novos',
    compare: (a, b) => (a.createdAt < b.createdAt ? 1 : a.createdAt > b.createdAt ? -1 : 0),
  },
  cheapest: { name: 'Menor preço', compare: byPrice },
  dearest: { name: 'Maior preço', compare: (a, b) => byPrice(b, a) },
  rarest: {
    name: 'Mais raros',
    compare: (a, b) => rankOf(b.rarity) - rankOf(a.rarity) || byPrice(a, b),
  },
} satisfies Record<string, { name: string; compare: Compare }>
export type Order = keyof typeof ORDERS

export interface AuctionFilter {
  rarity: Rarity | 'all'
  /** An id of `TYPES`. */
  type: string
  order: Order
}

function isOfType({ item, accessory, battle, skill }: AuctionListing, type: string): boolean {
  if (type === 'all') return true
  if (type === 'battle') return Boolean(battle || skill)
  if (type === 'accessory') return Boolean(accessory)
  return item !== undefined && findFurniture(item)?.slot === type
}

/** What the user can buy, as they want to see it. */
export const shownListings = (
  listings: readonly AuctionListing[],
  { rarity, type, order }: AuctionFilter,
): AuctionListing[] =>
  listings
    .filter((l) => !l.mine && (rarity === 'all' || l.rarity === rarity) && isOfType(l, type))
    .sort(ORDERS[order].compare)
