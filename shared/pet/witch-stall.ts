import { ACCESSORIES } from './accessories.ts'
import { isEventAccessory, isEventItem } from './collection.ts'
import { FURNITURE, type FurnitureId } from './furniture/catalog.ts'
import type { Rarity } from './rarities.ts'

export const WITCH_PRICES: Record<Rarity, number> = { comum: 30, raro: 90, épico: 220, lendário: 480 }

export const WITCH_BUNDLE = {
  id: 'pacote-halloween',
  name: 'Pacote Noite das Bruxas',
  items: ['parede-halloween', 'piso-halloween'] satisfies FurnitureId[],
  price: 150,
} as const

export type WitchOffer = { id: string; price: number } & (
  | { kind: 'bundle' }
  | { kind: 'item' | 'accessory'; rarity: Rarity }
)

/** The trophy has to be fished. */
const NOT_SOLD_ALONE = new Set<FurnitureId>(['esqueleto-peixe-madeira', ...WITCH_BUNDLE.items])

const items = FURNITURE.filter(({ id }) => isEventItem(id) && !NOT_SOLD_ALONE.has(id))

const offersOf = (kind: 'item' | 'accessory', pieces: readonly { id: string; rarity: Rarity }[]) =>
  pieces.map(({ id, rarity }): WitchOffer => ({ kind, id, rarity, price: WITCH_PRICES[rarity] }))

/** What the witch sells at the fair during Halloween, her own kit first. No screen shows her stall yet. */
export const WITCH_OFFERS: readonly WitchOffer[] = [
  { kind: 'bundle', id: WITCH_BUNDLE.id, price: WITCH_BUNDLE.price },
  ...offersOf(
    'item',
    items.filter(({ kit }) => kit === 'bruxas'),
  ),
  ...offersOf(
    'item',
    items.filter(({ kit }) => kit !== 'bruxas'),
  ),
  ...offersOf(
    'accessory',
    ACCESSORIES.filter(({ id }) => isEventAccessory(id)),
  ),
]
