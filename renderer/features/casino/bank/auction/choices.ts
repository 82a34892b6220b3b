import { BATTLE_ITEMS } from '#shared/battle/items.ts'
import type { BattleProfile } from '#shared/battle/records.ts'
import { findSkill } from '#shared/battle/skills/catalog.ts'
import { AUCTION_QTY_MAX, type AuctionOffer, rarityOfSkill } from '#shared/casino/auction.ts'
import { findAccessory } from '#shared/pet/accessories.ts'
import { groupCopies, isEarnedAccessory, isEarnedItem, piecesIn } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import type { Rarity } from '#shared/pet/rarities.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import type { AuctionSaleRequest } from '#shared/protocol/requests/bank.ts'

/** Something that the user could sell. */
export interface Choice {
  key: string
  offer: AuctionOffer
  rarity: Rarity
  /** How many they have. */
  count: number
  sale: (price: number, qty: number) => AuctionSaleRequest
}

export function sellablePieces({ furniture, inventory, home }: ActivePet): Choice[] {
  const here = piecesIn(home)
  const items = groupCopies(furniture).flatMap(([key, copies]): Choice[] => {
    const [{ item, variant }] = copies
    // A room keeps its piece while there is a spare one.
    const { id: itemId } = copies.find(({ id, elsewhere }) => !elsewhere && !here.includes(id)) ?? copies[0]
    const def = findFurniture(item)
    if (!def || isEarnedItem(item)) return []
    const offer = { kind: 'item', item, variant } as const
    const sale = (price: number) => ({ kind: 'item', itemId, price }) as const
    return [{ key, offer, rarity: def.rarity, count: copies.length, sale }]
  })
  const accessories = inventory.flatMap((id): Choice[] => {
    const def = findAccessory(id)
    if (!def || isEarnedAccessory(id)) return []
    const offer = { kind: 'accessory', accessory: id } as const
    const sale = (price: number) => ({ kind: 'accessory', accessory: def.id, price }) as const
    return [{ key: `a:${id}`, offer, rarity: def.rarity, count: 1, sale }]
  })
  return [...items, ...accessories]
}

export function sellableBag(profile: BattleProfile | null): Choice[] {
  if (!profile) return []
  const { items, stones = [], scrolls = [] } = profile
  return [
    ...BATTLE_ITEMS.flatMap(({ id: battle }): Choice[] => {
      const count = items[battle] ?? 0
      if (count <= 0) return []
      const sale = (price: number, qty: number) => ({ kind: 'battle', battle, qty, price }) as const
      return [{ key: battle, offer: { kind: 'battle', battle }, rarity: 'comum', count, sale }]
    }),
    ...stones.map(({ id: stoneId, skill, type }): Choice => ({
      key: stoneId,
      offer: { kind: 'stone', skill, skillType: type },
      rarity: rarityOfSkill(findSkill(skill)?.rarity),
      count: 1,
      sale: (price) => ({ kind: 'stone', stoneId, price }),
    })),
    ...scrolls.map(({ skill, qty }): Choice => ({
      key: `scroll ${skill}`,
      offer: { kind: 'scroll', skill, skillType: findSkill(skill)?.type ?? undefined },
      rarity: rarityOfSkill(findSkill(skill)?.rarity),
      count: qty,
      sale: (price) => ({ kind: 'scroll', skill, price }),
    })),
  ]
}

/** How many can be sold at once. */
export const mostOf = ({ offer, count }: Choice): number =>
  offer.kind === 'battle' ? Math.min(count, AUCTION_QTY_MAX) : 1
