/*
 * Handles the trade in tackle and fish, and what an angler does with a rod or a catch of their
 * own. Each route checks its body, finds the caller's angler and changes it in place, and
 * `changed` then makes the state that goes back to the page. Refusals are thrown before money
 * moves or the angler is altered.
 */
import { roundCents } from '#shared/numbers.ts'
import {
  discardFishSchema,
  equipRodSchema,
  type FishingBuyRequest,
  fishingBuySchema,
  sellFishSchema,
} from '#shared/protocol/requests/fishing.ts'
import { farmDateKey } from '#shared/world/farm/calendar.ts'
import type { FishSale } from '#shared/world/lake/fishing.ts'
import { BAITS, BUCKET_PRICE, RODS } from '#shared/world/lake/tackle.ts'
import type { App } from '../../core/app.ts'
import { check, found } from '../../core/failure.ts'
import { addToVault, bankPay, spend } from '../../wallet/vault.ts'
import { pay, purseOf } from '../../wallet/wallet.ts'
import { worldNow } from '../rooms.ts'
import { addRod, type Angler, anglerOf, changed, levelOf, refuse, specialsOf, TAX_PCT } from './anglers.ts'
import { lineOf } from './casts.ts'

/**
 * The goods are added after `charge` has returned, so a throw while paying hands out nothing.
 */
function buy(app: App, angler: Angler, order: FishingBuyRequest): void {
  const charge = (price: number) => spend(app, angler.userId, roundCents(price))
  if (order.item === 'rod') {
    const { price, minLevel } = RODS[order.rod]
    if (levelOf(angler) < minLevel) throw refuse(`Essa vara pede o nível ${minLevel} de pesca`)
    charge(price)
    addRod(angler, order.rod)
  } else if (order.item === 'bait') {
    // Rounded once for the whole order, not for each piece: a price of 0.125 and a `qty` of 4 come
    // to 0.5.
    charge(BAITS[order.bait].price * order.qty)
    angler.baits[order.bait] = (angler.baits[order.bait] ?? 0) + order.qty
  } else {
    if (angler.hasBucket) throw refuse('Você já tem um balde')
    charge(BUCKET_PRICE)
    angler.hasBucket = true
  }
}

/**
 * Without `fishIds` the whole bucket is sold, as the missing list makes the filter true for each
 * fish.
 */
function sell(app: App, angler: Angler, fishIds?: string[]): FishSale {
  const fish = angler.bucket.filter(({ id }) => fishIds?.includes(id) ?? true)
  // An empty bucket is refused too. With a list it's all or nothing: one id that is gone, or the
  // same id named twice, finds fewer fish than ids.
  if (!fish.length || (fishIds && fish.length < fishIds.length))
    throw refuse('Esse peixe não está mais no balde')
  const factor = bankPay(app)
  if (!factor) throw refuse('O banco está sem reservas: a Dona Cida não pode comprar peixes agora')

  const date = farmDateKey(worldNow(app))
  const specials = specialsOf(date)
  // Each fish is rounded by itself, and the total adds up those rounded sums. A value of 10 with a
  // bonus of 0.5 and a bank factor of 0.8 pays 10 × 1.5 × 0.8 = 12.
  const lines = fish.map(({ speciesId, value }) => {
    const bonus = specials.find((special) => special.speciesId === speciesId)?.bonus ?? 0
    return { paid: roundCents(value * (1 + bonus) * factor) }
  })
  const total = roundCents(lines.reduce((sum, { paid }) => sum + paid, 0))
  // The seller gets what the tax leaves: were `TAX_PCT` 10, a total of 12 would give 1.2 to the
  // vault and 10.8 to the purse.
  const tax = roundCents((total * TAX_PCT) / 100)
  const net = roundCents(total - tax)
  pay(app, angler.userId, net)
  addToVault(app, tax)
  angler.bucket = angler.bucket.filter((other) => !fish.includes(other))
  // The day's sum starts anew when the stored date is another: 30 from earlier today and 10.8 now
  // make 40.8, but 30 from yesterday leaves just 10.8.
  angler.sold = { date, coins: roundCents((angler.sold.date === date ? angler.sold.coins : 0) + net) }
  const { coins } = purseOf(app, angler.userId)!
  return { state: changed(app, angler), coins, lines, overCap: 0, taxPct: TAX_PCT, tax, net }
}

/** Dona Cida's, and what one does with tackle and catch. */
export function stall(app: App): void {
  const { routes } = app
  routes.post('/fishing/@me/buy', ({ me, body }) => {
    const angler = anglerOf(app, me.id)
    buy(app, angler, check(fishingBuySchema, body))
    return { state: changed(app, angler), coins: purseOf(app, me.id)!.coins }
  })
  routes.post('/fishing/@me/sell', ({ me, body }) =>
    sell(app, anglerOf(app, me.id), check(sellFishSchema, body).fishIds),
  )
  routes.post('/fishing/@me/equip', ({ me, body }) => {
    const { rod } = check(equipRodSchema, body)
    const angler = anglerOf(app, me.id)
    if (!angler.rods.some(({ id }) => id === rod)) throw refuse('Você não tem essa vara')
    // A line in the water keeps the rod that cast it until it's reeled in.
    if (lineOf(app, me.id)) throw refuse('Recolha a linha antes de trocar de vara')
    angler.rod = rod
    return { state: changed(app, angler) }
  })
  routes.post('/fishing/@me/discard', ({ me, body }) => {
    const { fishId } = check(discardFishSchema, body)
    const angler = anglerOf(app, me.id)
    const fish = found(
      angler.bucket.find(({ id }) => id === fishId),
      'Esse peixe não está mais no balde',
    )
    angler.bucket = angler.bucket.filter((other) => other !== fish)
    return { state: changed(app, angler) }
  })
}
