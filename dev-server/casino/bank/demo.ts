/*
 * Fills the auction of the demo with past sales and open listings. Each entry runs through the
 * auction's own countSale or putUp inside backThen, at a time counted back from now, so the data
 * takes the same path as real sales.
 */
import type { App } from '../../core/app.ts'
import { backThen, demoUser } from '../../seed/demo.ts'
import { countSale, putUp } from './auction.ts'
import type { Goods } from './goods.ts'

const HOUR = 60 * 60_000
const DAY = 24 * HOUR

const item = (id: string, variant: string): Goods => ({ kind: 'item', item: id, variant })
const accessory = (id: string): Goods => ({ kind: 'accessory', accessory: id })

/** Who sells what for how much, and since how many hours. The cherry tree is the only one in the world. */
const LISTINGS: [seller: string, goods: Goods, price: number, hours: number][] = [
  ['bianog', item('cerejeira', 'rosa'), 420, 50],
  ['duda', accessory('girassol'), 70, 31],
  ['teodoro', { kind: 'stone', skill: 'cat_hypno_gaze_up' }, 95, 26],
  ['rafa_r', item('mesa-sinuca', 'verde'), 80, 20],
  ['marina.s', { kind: 'battle', battle: 'potion_l', qty: 5 }, 18, 15],
  ['seulucio', { kind: 'scroll', skill: 'fox_kitsunebi' }, 140, 11],
  ['duda', item('tapete-nuvem', 'rosa'), 60, 8],
  ['rafa_r', accessory('orelhas-gato'), 15, 5],
  ['teodoro', { kind: 'battle', battle: 'smoke', qty: 1 }, 3, 2],
  ['marina.s', item('capacho-velho', 'gasto'), 6, 1],
]

/** For the averages of the collection. */
const SALES: [goods: Goods, price: number, days: number][] = [
  [item('fliperama', 'retro'), 72, 12],
  [item('fliperama', 'retro'), 64, 6],
  [item('pufe', 'roxo'), 18, 9],
  [item('cacto', 'verde'), 22, 3],
  [accessory('oculos'), 60, 7],
  [accessory('gorro'), 19, 4],
  [accessory('gorro'), 23, 2],
]

export function demoAuction(app: App): void {
  // Read once, before backThen is used, so that every age counts from the same moment. A sale of
  // 12 days ago lands at now minus 12 * 86,400,000 milliseconds.
  const now = app.clock.now()
  for (const [goods, price, days] of SALES)
    backThen(app, now - days * DAY, () => countSale(app, goods, price))
  // Each seller is looked up by name, so a name in the list must belong to a demo user.
  for (const [seller, goods, price, hours] of LISTINGS)
    backThen(app, now - hours * HOUR, () => void putUp(app, demoUser(app, seller), goods, price))
}
