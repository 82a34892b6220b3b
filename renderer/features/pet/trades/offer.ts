import type { Pet, PetPiece } from '#shared/pet/records.ts'
import { offerSize, type Trade, TRADE_SLOTS } from '#shared/pet/social.ts'
import type { TradeOffer } from '#shared/protocol/requests/pets.ts'

/** A piece with the id that an offer names it by. */
export type TradeThing = PetPiece & { id: string }

const listOf = ({ kind }: TradeThing) => (kind === 'item' ? 'items' : 'accessories')

export const isOffered = (offer: TradeOffer, thing: TradeThing): boolean =>
  offer[listOf(thing)].includes(thing.id)

/** Takes a chosen thing out, and puts another in while there is room. */
export function toggleTradeThing(offer: TradeOffer, thing: TradeThing): TradeOffer {
  const list = listOf(thing)
  if (isOffered(offer, thing)) return { ...offer, [list]: offer[list].filter((id) => id !== thing.id) }
  return offerSize(offer) < TRADE_SLOTS ? { ...offer, [list]: [...offer[list], thing.id] } : offer
}

/** Without what has left the pet since it was chosen. */
export const stillOwned = ({ items, accessories }: TradeOffer, pet: Pet): TradeOffer => ({
  items: items.filter((id) => pet.furniture.some((piece) => piece.id === id)),
  accessories: accessories.filter((id) => pet.inventory.includes(id)),
})

export const tradeSideThings = (
  { items, accessories }: TradeOffer,
  details: Trade['details'],
): TradeThing[] => [
  ...items.flatMap((id): TradeThing[] => (details[id] ? [{ ...details[id], kind: 'item', id }] : [])),
  ...accessories.map((id): TradeThing => ({ kind: 'accessory', id, accessory: id })),
]

export const offerThings = (pet: Pet, offer: TradeOffer): TradeThing[] =>
  tradeSideThings(offer, Object.fromEntries(pet.furniture.map((piece) => [piece.id, piece])))
