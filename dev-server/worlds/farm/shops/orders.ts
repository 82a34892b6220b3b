/*
 * Fills the board from a generator seeded with owner and date, so hanging it again on the same
 * date and level gives the same orders.
 */
import { fnv1a, mulberry32, shuffled } from '#shared/random.ts'
import { WEEKLY_CROPS } from '#shared/world/farm/calendar.ts'
import { CROPS } from '#shared/world/farm/goods/crops.ts'
import { farmSellPrice } from '#shared/world/farm/goods/items.ts'
import { ORDERS } from '../numbers.ts'
import { levelOf, type StoredFarm } from '../record.ts'

/** Puts the day's orders on the board. */
export function hangOrders(farm: StoredFarm): void {
  const level = levelOf(farm)
  const random = mulberry32(fnv1a(`${farm.userId} ${farm.today}`))
  const crops = shuffled(
    random,
    WEEKLY_CROPS.filter((crop) => CROPS[crop].level <= level),
  )
  farm.orders = Array.from({ length: ORDERS.count }, (_, i) => {
    const item = crops[i % crops.length]
    const n = ORDERS.least + Math.floor(random() * (ORDERS.most - ORDERS.least + 1))
    const q = random() < ORDERS.silver ? 1 : 0
    // The second draw gives 0 to 20, so an order pays 1.20 to 1.40 times the plain price; a draw
    // of 0.5 gives 1.30.
    const mult = 1 + (20 + Math.floor(random() * 21)) / 100
    return { i, item, n, q, pay: Math.round(n * farmSellPrice(item, q) * mult), mult, done: false }
  })
}
