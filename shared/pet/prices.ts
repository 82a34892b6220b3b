import { clamp, roundCents } from '#shared/numbers.ts'
import { isUniqueRarity, type Rarity } from './rarities.ts'
import { ROOM_EXPANSION } from './room.ts'

// Light screens show prices too, so nothing here may import a catalogue: that is `collection.ts`.

const CRISIS_FACTOR = 1.2

/** While the bank is in crisis, everything costs a fifth more. */
export const crisisPrice = (price: number, crisis?: boolean): number =>
  crisis ? roundCents(price * CRISIS_FACTOR) : price

const RESET_PRICE = 300

/** For turning the pet back into a new egg. */
export const shopResetPrice = (crisis?: boolean): number => crisisPrice(RESET_PRICE, crisis)

export const roomExpansionPrice = (crisis?: boolean): number => crisisPrice(ROOM_EXPANSION.price, crisis)

export interface LootBox<Id extends string = LootBoxId> {
  id: Id
  name: string
  price: number
  /** In percent. */
  odds: Record<Rarity, number>
  /** The pool that the server draws from; `cover` is floors and wallpapers. */
  filter: 'basic' | 'cover' | 'gold'
}

const BOXES = [
  {
    id: 'papelao',
    name: 'Caixinha de Papelão',
    price: 144,
    odds: { comum: 94, raro: 6, épico: 0, lendário: 0 },
    filter: 'basic',
  },
  {
    id: 'reformas',
    name: 'Caixa de Reformas',
    price: 156,
    odds: { comum: 85, raro: 13, épico: 1.8, lendário: 0.2 },
    filter: 'cover',
  },
  {
    id: 'dourada',
    name: 'Caixa Dourada',
    price: 324,
    odds: { comum: 8, raro: 85, épico: 0, lendário: 7 },
    filter: 'gold',
  },
] as const satisfies readonly LootBox<string>[]

export type LootBoxId = (typeof BOXES)[number]['id']

export const LOOT_BOXES: readonly LootBox[] = BOXES

const UNKNOWN_BOX_PRICE = 20

/** Always whole coins. */
export function boxPrice(box: string, crisis?: boolean): number {
  const price = LOOT_BOXES.find(({ id }) => id === box)?.price ?? UNKNOWN_BOX_PRICE
  return Math.ceil(crisisPrice(price, crisis))
}

export const SALE_BASE: Record<Rarity, number> = { comum: 20, raro: 65, épico: 170, lendário: 365 }

const NOT_UNIQUE_FACTOR = 0.72
const UGLY_FACTOR = 0.5
const SELL_PRICE_MAX = 400

/** A piece's reference value, in whole coins. */
export function sellPrice(rarity: Rarity, unique: boolean, ugly = false): number {
  let value = SALE_BASE[rarity]
  if (isUniqueRarity(rarity) && !unique) value *= NOT_UNIQUE_FACTOR
  if (ugly) value *= UGLY_FACTOR
  return clamp(Math.round(value), 1, SELL_PRICE_MAX)
}

export const AUCTION_FEE = 0.05
export const AUCTION_FEE_CRISIS = 0.06
export const AUCTION_PRICE_MAX = 9_999_999_999

/** What the seller receives. */
export const auctionNet = (price: number, crisis = false): number =>
  roundCents(price * (1 - (crisis ? AUCTION_FEE_CRISIS : AUCTION_FEE)))

export const SHOP_DEPARTMENTS = {
  furniture: 'Móveis & Caixas',
  consumables: 'Consumíveis & Batalha',
  specials: 'Especiais & Renascimento',
} as const
