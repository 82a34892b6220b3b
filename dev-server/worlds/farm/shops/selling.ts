/*
 * Turns goods into Espigas and Espigas into coins. Both sales counters share sell, which prices
 * stacks with worthOf, and differ in what they accept. Orders pay what was fixed when they were
 * hung, raised by the safra. The cash desk alone reaches beyond the farm, into the wallet and the
 * bank's vault.
 */
import {
  cashEspigasSchema,
  deliverOrderSchema,
  type FarmSaleRequest,
  farmSaleSchema,
} from '#shared/protocol/requests/farm.ts'
import { roundCents } from '#shared/numbers.ts'
import type { CashQuote } from '#shared/world/farm/answers.ts'
import { farmFestivalAt, WEEKLY_CROP_FACTOR, weeklyCrop } from '#shared/world/farm/calendar.ts'
import { CROP_STAR_BONUS, cropStars, isCrop } from '#shared/world/farm/goods/crops.ts'
import { farmSellPrice, type ItemStack } from '#shared/world/farm/goods/items.ts'
import { isMaterial } from '#shared/world/farm/goods/materials.ts'
import { safraMultiplier } from '#shared/world/farm/levels.ts'
import { found } from '../../../core/failure.ts'
import { addToVault, bankHealth, bankPay } from '../../../wallet/vault.ts'
import { pay, purseOf } from '../../../wallet/wallet.ts'
import type { App } from '../../../core/app.ts'
import { take } from '../bag.ts'
import { COINS_PER_ESPIGA } from '../numbers.ts'
import type { StoredFarm } from '../record.ts'
import { type Actions, earn, refuse, spend, takes, type Turn } from '../turn.ts'

/**
 * The factors multiply each other, and the result stays unrounded, because sell rounds the sum of
 * all stacks once.
 */
function worthOf({ stats, safra }: StoredFarm, { id, n, q }: ItemStack, now: number): number {
  let factor = safraMultiplier(safra) * (farmFestivalAt(now)?.mult ?? 1)
  if (isCrop(id)) factor *= 1 + CROP_STAR_BONUS * cropStars(stats.harvested?.[id] ?? 0)
  if (id === weeklyCrop(now)) factor *= WEEKLY_CROP_FACTOR
  return farmSellPrice(id, q) * n * factor
}

/** Empties slots of the bag; gives the number sold, and what it paid. */
function sell({ farm, now }: Turn, items: FarmSaleRequest['items'], buys: (id: string) => boolean) {
  let [sold, worth] = [0, 0]
  for (const { i, n } of items) {
    const slot = farm.bag[i]
    // The bag may have changed since the counter was drawn.
    if (!slot || slot.n < n) throw refuse('A bolsa mudou: confira e venda de novo')
    // A price of 0 means that nobody buys the item, whatever the counter accepts.
    if (!buys(slot.id) || !farmSellPrice(slot.id)) throw refuse('Esse balcão não compra isso')
    // The slot lends its id and quality, but n is the number sold, not the number held.
    worth += worthOf(farm, { ...slot, n }, now)
    sold += n
    farm.bag[i] = slot.n > n ? { ...slot, n: slot.n - n } : null
  }
  const paid = roundCents(worth)
  earn(farm, paid, now)
  return { sold, paid }
}

/**
 * When bankPay falls to 0 the rate does too, and shop/cash then refuses.
 */
export const cashQuote = (app: App): CashQuote => ({
  rate: COINS_PER_ESPIGA * bankPay(app),
  bank: bankHealth(app),
})

export const sellingActions: Actions = {
  'shop/sell': takes(farmSaleSchema, (turn, { items }) => {
    const { stats } = turn.farm
    const { sold, paid } = sell(turn, items, (id) => !isMaterial(id))
    stats.sold = (stats.sold ?? 0) + sold
    return { paid }
  }),

  'shop/scrap': takes(farmSaleSchema, (turn, { items }) => ({ paid: sell(turn, items, isMaterial).paid })),

  'orders/deliver': takes(deliverOrderSchema, ({ farm, now }, { i }) => {
    const order = found(
      farm.orders.find((one) => one.i === i),
      'Essa encomenda não está mais no quadro',
    )
    if (order.done) throw refuse('Essa encomenda já foi entregue')
    take(farm.bag, order.item, order.n, order.q)
    order.done = true
    farm.stats.ordersDone = (farm.stats.ordersDone ?? 0) + 1
    // The order's own mult is already in its pay; festival and weekly crop do not count here.
    earn(farm, order.pay * safraMultiplier(farm.safra), now)
  }),

  'shop/cash': takes(cashEspigasSchema, ({ app, farm }, { espigas }) => {
    const paid = roundCents(espigas * cashQuote(app).rate)
    // Checked before spend, so an amount that rounds to no coins costs no Espigas either.
    if (!paid) throw refuse('O banco está sem reservas: hoje o Seu Tonico não troca nada')
    spend(farm, espigas)
    farm.flags.caixa = true
    // Wallet and vault are not part of the farm's copy, so they change only after spend, the last
    // step here that refuses for want of Espigas.
    pay(app, farm.userId, paid)
    addToVault(app, -paid)
    return { paid, coins: purseOf(app, farm.userId)!.coins }
  }),
}
