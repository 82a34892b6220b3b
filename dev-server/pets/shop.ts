/*
 * Sells room expansions, storeys, boxes, a new egg and a daily market of three offers. The
 * purchases share one order: check what could refuse them, charge with `spend`, and only then
 * change the pet, so that a refusal costs nothing. Market offers are drawn once a day per person
 * and kept at their base price. Whether they are sold and what they cost in a crisis is worked out
 * each time they are shown.
 */
import { BATTLE_ITEMS } from '#shared/battle/items.ts'
import { roundCents } from '#shared/numbers.ts'
import { findPiece } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import { slotPlace } from '#shared/pet/furniture/slots.ts'
import { floorPrice, HOUSE_FLOORS } from '#shared/pet/house.ts'
import {
  boxPrice,
  crisisPrice,
  LOOT_BOXES,
  type LootBox,
  roomExpansionPrice,
  sellPrice,
  shopResetPrice,
} from '#shared/pet/prices.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { ROOM_EXPANSION } from '#shared/pet/room.ts'
import { type BoxPrize, type MarketOffer, pieceOfGoods } from '#shared/pet/shop.ts'
import { buyBoxSchema, marketBuySchema } from '#shared/protocol/requests/pets.ts'
import { fnv1a, mulberry32, pickOne } from '#shared/random.ts'
import { type App, areaState } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { isCrisis, spend } from '../wallet/vault.ts'
import { roomChanged } from './hooks.ts'
import { newStorey, resetToEgg } from './life.ts'
import { MARKET } from './numbers.ts'
import { activePet, mustNotFight } from './pet.ts'
import { addToBag, canReceive, drawPiece, drawRarity, givePiece, isUniquePiece, type Pool } from './pieces.ts'
import type { StoredPet } from './records.ts'
import { mustBeBuilt } from './room.ts'
import { petView } from './views.ts'

const BOX_POOLS: Record<LootBox['filter'], Pool> = {
  basic: { furniture: ({ slot }) => slotPlace(slot) !== 'cover' },
  cover: { furniture: ({ slot }) => slotPlace(slot) === 'cover' },
  gold: { furniture: () => true, accessories: true },
}

/**
 * Leaves out `kind`: a prize is told apart by whether it carries `item` or `accessory`.
 */
function prizeOf(piece: PetPiece): BoxPrize {
  const { kind: _kind, ...goods } = piece
  const { rarity } = findPiece(piece)!
  return { ...goods, rarity, unique: isUniquePiece(piece) }
}

function drawOffers(app: App, pet: StoredPet, day: string): MarketOffer[] {
  // Person and day are the seed, so the draws start from the same sequence whenever they are made
  // that day. What comes out still depends on the pieces that are free, and on the order in which
  // `random` is called below.
  const random = mulberry32(fnv1a(`${pet.userId} ${day}`))
  const furniture = { furniture: () => true }
  const pieces = [furniture, { accessories: true }].map((pool) => {
    const rarity = drawRarity(random, MARKET.odds)
    // Whoever owns every accessory is offered more furniture.
    const prize = prizeOf(
      drawPiece(app, pet, rarity, pool, random) ?? drawPiece(app, pet, rarity, furniture, random)!,
    )
    const value = sellPrice(prize.rarity, prize.unique, findFurniture(prize.item ?? '')?.ugly)
    return { ...prize, price: Math.round(MARKET.markup * value) }
  })
  const { id, price, blackMarket } = pickOne(random, BATTLE_ITEMS)
  // A point between the two black market bounds. With a price of 100 and 80 for each, the discount
  // shown is 20, and the offer costs 80 times the quantity.
  const each = blackMarket[0] + random() * (blackMarket[1] - blackMarket[0])
  const potions = {
    battle: id,
    qty: MARKET.battleItems,
    discount: Math.round(100 * (1 - each / price)),
    price: roundCents(each * MARKET.battleItems),
    rarity: 'comum' as const,
    unique: false,
  }
  // `slot` equals the position in the array, which buying relies on to find the offer.
  return [...pieces, potions].map((offer, slot) => ({ ...offer, slot, sold: false }))
}

/** Kept for the day, by person: drawn again, they would change with every piece that finds an owner. */
const markets = areaState(() => new Map<string, { day: string; offers: MarketOffer[] }>())

function offersToday(app: App, pet: StoredPet): MarketOffer[] {
  // The day turns at the server's local midnight. The list is replaced, not refilled, so a change
  // of array means a change of day.
  const day = new Date(app.clock.now()).toDateString()
  if (markets(app).get(pet.userId)?.day !== day)
    markets(app).set(pet.userId, { day, offers: drawOffers(app, pet, day) })
  return markets(app).get(pet.userId)!.offers
}

/**
 * An offer also shows as sold when its piece can no longer be received, as when somebody else now
 * has a unique one. These are copies, so the crisis price does not get into the stored offer.
 */
function shownOffers(app: App, pet: StoredPet): MarketOffer[] {
  return offersToday(app, pet).map((offer) => {
    const piece = pieceOfGoods(offer)
    const sold = offer.sold || (piece !== undefined && !canReceive(app, pet, piece))
    return { ...offer, sold, price: crisisPrice(offer.price, isCrisis(app)) }
  })
}

export function shop(app: App): void {
  const { routes } = app

  routes.post('/pets/@me/room/expand', ({ me }) => {
    const pet = activePet(app, me.id)
    const storey = pet.storeys[pet.at]
    mustBeBuilt(app, pet)
    if (storey.size >= ROOM_EXPANSION.max) throw new Failure(409, 'O cômodo já está no tamanho máximo')
    spend(app, me.id, roomExpansionPrice(isCrisis(app)))
    storey.size++
    roomChanged(app, pet)
    return petView(app, pet)
  })

  routes.post('/pets/@me/room/floors', ({ me }) => {
    const pet = activePet(app, me.id)
    mustBeBuilt(app, pet)
    if (pet.storeys.length >= HOUSE_FLOORS.max)
      throw new Failure(409, `O limite é de ${HOUSE_FLOORS.max} andares`)
    spend(app, me.id, floorPrice(isCrisis(app)))
    // `push` gives the new length, so one less is the index of the storey just added, and the pet
    // moves there. It takes over the mailbox design of the first storey.
    pet.at = pet.storeys.push(newStorey(pet.storeys[0].mailbox.design)) - 1
    roomChanged(app, pet)
    return petView(app, pet)
  })

  routes.post('/pets/@me/shop/box', ({ me, body }) => {
    const { box } = check(buyBoxSchema, body)
    const { odds, filter } = LOOT_BOXES.find(({ id }) => id === box)!
    const pet = activePet(app, me.id)
    // Drawn before paying, and only from what the pet can receive, so the `givePiece` after the
    // charge has no reason to refuse.
    const piece = drawPiece(app, pet, drawRarity(app.random, odds), BOX_POOLS[filter])!
    spend(app, me.id, boxPrice(box, isCrisis(app)))
    givePiece(app, pet, piece)
    return { pet: petView(app, pet), prize: prizeOf(piece) }
  })

  routes.post('/pets/@me/shop/reset', ({ me }) => {
    const pet = activePet(app, me.id)
    // Stands before the charge, so a pet in battle keeps both its life and its owner's coins.
    mustNotFight(app, pet)
    spend(app, me.id, shopResetPrice(isCrisis(app)))
    resetToEgg(app, pet)
    return { pet: petView(app, pet) }
  })

  routes.get('/pets/@me/market', ({ me }) => ({
    offers: shownOffers(app, activePet(app, me.id)),
    crisis: isCrisis(app),
  }))

  routes.post('/pets/@me/market/buy', ({ me, body }) => {
    const { slot } = check(marketBuySchema, body)
    const pet = activePet(app, me.id)
    // Must be read before `shownOffers`, which replaces a list from an earlier day. If the list is
    // then another one, the buyer was looking at old offers and slot 0 would mean different goods.
    // Without any earlier list there is nothing to compare, and the purchase goes on.
    const known = markets(app).get(me.id)?.offers
    const bought = shownOffers(app, pet)[slot]
    if (known && known !== offersToday(app, pet))
      throw new Failure(409, 'O mercador acabou de trocar as ofertas')
    if (bought.sold) throw new Failure(409, 'Essa mercadoria já foi vendida')
    spend(app, me.id, bought.price)
    if (bought.battle) addToBag(pet, bought.battle, bought.qty)
    else givePiece(app, pet, pieceOfGoods(bought)!)
    // `bought` is a copy, so the mark has to go on the stored offer. Battle items depend on it, as
    // no ownership check would show them as sold.
    offersToday(app, pet)[slot].sold = true
    return { pet: petView(app, pet), offers: shownOffers(app, pet), bought }
  })
}
