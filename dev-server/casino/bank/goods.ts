// What can be auctioned: pieces, and everything in the battle bag.
import { findBattleItem } from '#shared/battle/items.ts'
import { SCROLLS_MAX } from '#shared/battle/rules.ts'
import { findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import { type AuctionOffer, rarityOfSkill } from '#shared/casino/auction.ts'
import { findPiece, isEarnedAccessory, isEarnedItem } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { sellPrice } from '#shared/pet/prices.ts'
import type { Rarity } from '#shared/pet/rarities.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import type { AuctionSaleRequest } from '#shared/protocol/requests/bank.ts'
import { addScroll, addStone, scrollCount, trainedOf } from '../../battles/trained.ts'
import type { App } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { addToBag, givePiece, isUniquePiece, takePiece } from '../../pets/pieces.ts'
import type { StoredPet } from '../../pets/records.ts'
import { isInTrade } from '../../pets/social/trades.ts'

/**
 * Goods carry no owner and no id of their own: a stone is reduced to its skill here. They hold
 * just what giveGoods needs to hand them to any pet.
 */
export type Goods =
  | PetPiece
  | { kind: 'battle'; battle: string; qty: number }
  | { kind: 'stone' | 'scroll'; skill: SkillId }

export const isPiece = (goods: Goods): goods is PetPiece =>
  goods.kind === 'item' || goods.kind === 'accessory'

/** What a stone or a scroll is worth to the auction's regulars. */
const SKILL_VALUE = 100

export function valueOf(goods: Goods): number {
  // The price of a battle item is for one, so a listing of five is worth five times as much.
  if (goods.kind === 'battle') return findBattleItem(goods.battle)!.price * goods.qty
  if (!isPiece(goods)) return SKILL_VALUE
  const isUgly = goods.kind === 'item' && findFurniture(goods.item)?.ugly
  // The value of a piece depends on its rarity, on whether it is unique, and for furniture also on
  // whether it is ugly. Accessories pass false for the last.
  return sellPrice(findPiece(goods)!.rarity, isUniquePiece(goods), isUgly)
}

export function offerView(goods: Goods): AuctionOffer & { rarity: Rarity } {
  if (isPiece(goods)) return { ...goods, rarity: findPiece(goods)!.rarity }
  if (goods.kind === 'battle') return { ...goods, rarity: 'comum' }
  const { type, rarity } = findSkill(goods.skill)!
  // Skills have a rarity scale of their own, which is translated to that of the pieces. Battle
  // items have none and count as 'comum' above.
  return { ...goods, skillType: type ?? undefined, rarity: rarityOfSkill(rarity) }
}

function takeOwnPiece(app: App, pet: StoredPet, kind: PetPiece['kind'], id: string): PetPiece {
  // For furniture the id names one copy, for an accessory it names the accessory itself. That is
  // why only furniture is looked up before asking whether it was earned.
  const piece = pet.furniture.find((other) => other.id === id)
  if (kind === 'item' ? piece && isEarnedItem(piece.item) : isEarnedAccessory(id))
    throw new Failure(409, 'Peças conquistadas não vão a leilão')
  // Both refusals come before takePiece, so a refused sale leaves the pet as it was.
  if (isInTrade(app, pet.userId, id))
    throw new Failure(409, 'Essa peça está em uma troca aberta. Cancele a troca primeiro.')
  return takePiece(app, pet, kind, id)
}

/** Takes what is to be sold from its owner, or refuses. */
export function takeGoods(app: App, pet: StoredPet, sale: AuctionSaleRequest): Goods {
  const trained = trainedOf(app, pet.userId)
  switch (sale.kind) {
    case 'item':
      return takeOwnPiece(app, pet, sale.kind, sale.itemId)
    case 'accessory':
      return takeOwnPiece(app, pet, sale.kind, sale.accessory)
    case 'battle': {
      const { kind, battle, qty = 1 } = sale
      // Checked before the bag is touched, as the amount is then simply subtracted. An item
      // missing from the bag counts as 0.
      if ((pet.bag[battle] ?? 0) < qty) throw new Failure(409, 'Você não tem mais tantos desses na mochila')
      addToBag(pet, battle, -qty)
      return { kind, battle, qty }
    }
    case 'stone': {
      const stone = trained.stones.find(({ id }) => id === sale.stoneId)
      if (!stone) throw new Failure(409, 'Você não tem mais essa pedra')
      // Compares the stone itself and not its skill, so a second stone with the same skill stays.
      trained.stones = trained.stones.filter((other) => other !== stone)
      return { kind: 'stone', skill: stone.skill }
    }
    case 'scroll': {
      const skill = [...trained.scrolls.keys()].find((id) => id === sale.skill)
      if (!skill) throw new Failure(409, 'Você não tem mais esse pergaminho')
      // One copy leaves per sale, as scrolls have no quantity in a listing.
      addScroll(trained, skill, -1)
      return { kind: 'scroll', skill }
    }
  }
}

/** Refuses what the pet couldn't keep. Ask it before anybody pays. */
export function mustFit(app: App, pet: StoredPet, goods: Goods): void {
  // A pet holds an accessory once, and scrolls share one limit whatever their skill. With
  // SCROLLS_MAX in the bag, one more is refused. Furniture, stones and battle items pass without a
  // check.
  if (goods.kind === 'accessory' && pet.inventory.includes(goods.accessory))
    throw new Failure(409, `${pet.name} já tem esse acessório`)
  if (goods.kind === 'scroll' && scrollCount(trainedOf(app, pet.userId)) >= SCROLLS_MAX)
    throw new Failure(409, `Na mochila cabem ${SCROLLS_MAX} pergaminhos. Use ou descarte um primeiro.`)
}

/**
 * The counterpart of takeGoods, for a buyer or for a seller who gets things back. It doesn't ask
 * mustFit, so whoever hands goods to a new owner has to do that first.
 */
export function giveGoods(app: App, pet: StoredPet, goods: Goods): void {
  if (isPiece(goods)) givePiece(app, pet, goods)
  else if (goods.kind === 'battle') addToBag(pet, goods.battle, goods.qty)
  else if (goods.kind === 'stone') addStone(app, pet.userId, goods.skill)
  else addScroll(trainedOf(app, pet.userId), goods.skill)
}
