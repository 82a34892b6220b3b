/*
 * Checks furnishing, expanding and buying through the routes, with a look at the stored pet where
 * the answers do not show enough. Each test starts from a fresh demo at local noon with 20,000
 * coins. Refusals are tested along with what they leave behind: the room, the purse and the
 * belongings must be as before.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import type { Pet } from '#shared/pet/records.ts'
import type { MarketOffer } from '#shared/pet/shop.ts'
import { openDemo } from '../test-client.ts'
import { vault } from '../wallet/vault.ts'
import { charge } from '../wallet/wallet.ts'
import { activePet } from './pet.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // Hour 36 rolls over to 12:00 of the next day, so even just before midnight the clock moves
  // about twelve hours on.
  const { clock } = demo.server.app
  // The next local noon: the market turns at midnight.
  clock.advance(new Date(clock.now()).setHours(36, 0, 0, 0) - clock.now())
})
afterEach(() => demo.close())

const post = (path: string, body = {}) => demo.ana.call('POST', `/pets/@me/${path}`, body)
const record = async () => (await demo.ana.call('GET', '/pets/@me')).body as Pet
const offers = async () => (await demo.ana.call('GET', '/pets/@me/market')).body.offers as MarketOffer[]
const idOf = (item: string) =>
  activePet(demo.server.app, demo.ana.id).furniture.find((piece) => piece.item === item)!.id
const at = (itemId: string, x = 100) => ({ itemId, x, y: 130, z: 0 })
/**
 * What a test leaves out is sent as empty, so each call clears the furniture and covers it does
 * not name. A missing mailbox is not sent at all and stays as it was.
 */
const lay = (layout: object) =>
  demo.ana.call('PUT', '/pets/@me/room/layout', { placed: [], floor: null, wall: null, ...layout })

test('a layout is kept inside the room, and the mailbox keeps its side', async () => {
  await lay({ mailbox: { x: 50, y: 130, flip: true } })
  // The point at 999 is pulled back to 218 and the mailbox from -5, 0 to 22, 112. `flip` is
  // missing here and must survive from the first layout.
  const { body } = await lay({
    placed: [at(idOf('pufe'), 999)],
    floor: idOf('piso-xadrez'),
    mailbox: { x: -5, y: 0 },
  })
  expect(body.home).toMatchObject({
    placed: [{ item: 'pufe', x: 218 }],
    floor: { item: 'piso-xadrez' },
    mailbox: { x: 22, y: 112, flip: true },
  })
})

test("a layout with somebody else's piece, a misplaced cover or a piece of another storey changes nothing", async () => {
  // The new storey is empty and the pet moves into it at once, while its home stays storey 0.
  const { home } = (await post('room/floors')).body as Pet
  expect(home).toMatchObject({ placed: [], storeys: { at: 1, count: 2, home: 0 } })
  const brunos = activePet(demo.server.app, demo.bruno.id).furniture[0].id
  // In turn: Bruno's piece, a floor set up as furniture, a good piece next to a floor used as
  // wallpaper, and a sofa that stands downstairs. The third shows that the valid half is not kept
  // either.
  for (const layout of [
    { placed: [at(brunos)] },
    { placed: [at(idOf('piso-xadrez'))] },
    { placed: [at(idOf('pufe'))], wall: idOf('piso-xadrez') },
    { placed: [at(idOf('sofa'))] },
  ])
    expect((await lay(layout)).status).toBe(409)
  expect((await record()).home).toEqual(home)
  // With two storeys the indexes are 0 and 1.
  expect((await post('room/floor', { at: 2 })).status).toBe(409)
})

test('a room grows three times, and a refused purchase costs and gives nothing', async () => {
  // Bought one after another, since each expansion builds on the size before. The three together
  // cost 7,500.
  const statuses = []
  for (let turn = 0; turn < 4; turn++) statuses.push((await post('room/expand')).status)
  expect(statuses).toEqual([200, 200, 200, 409])
  expect(await record()).toMatchObject({ coins: 12_500, home: { size: 3 } })

  // Leaves a single coin, too little for anything in the loop below.
  charge(demo.server.app, demo.ana.id, 12_499)
  const { furniture, inventory } = await record()
  for (const path of ['room/floors', 'shop/box', 'shop/reset', 'market/buy'])
    expect((await post(path, { box: 'dourada', slot: 0 })).status).toBe(409)
  // `phase` is still `active`, so the reset did not begin before it was paid.
  expect(await record()).toMatchObject({ coins: 1, phase: 'active', furniture, inventory })
})

test('a box costs more in a crisis, and holds what its name says', async () => {
  // An empty vault brings the crisis, and with it the price of 188.
  vault(demo.server.app).balance = 0
  const { pet, prize } = (await post('shop/box', { box: 'reformas' })).body
  expect(pet.coins).toBe(20_000 - 188)
  expect(pet.furniture.at(-1)).toMatchObject({ item: prize.item, variant: prize.variant })
  expect(['piso', 'papel']).toContain(findFurniture(prize.item)!.slot)
})

test('the market sells each offer once at the price it shows, and has new ones the next day', async () => {
  vault(demo.server.app).balance = 0
  const shown = await offers()
  for (const { slot } of shown) await post('market/buy', { slot })
  expect((await post('market/buy', { slot: 0 })).status).toBe(409)
  // Only `sold` may differ: buying must neither draw new offers nor move the prices.
  expect(await offers()).toEqual(shown.map((offer) => ({ ...offer, sold: true })))
  const pet = await record()
  expect(pet.coins).toBeCloseTo(20_000 - shown.reduce((sum, { price }) => sum + price, 0))
  // The slots have a fixed order: furniture, accessory, battle items.
  expect([pet.furniture.at(-1)!.item, pet.inventory.at(-1)]).toEqual([shown[0].item, shown[1].accessory])
  expect(activePet(demo.server.app, demo.ana.id).bag[shown[2].battle!]).toBe(6)

  // Fourteen hours after noon it is two in the morning of the next day.
  demo.server.app.clock.advance(14 * 3_600_000)
  // Whoever still looks at yesterday's offers would get something else.
  expect((await post('market/buy', { slot: 0 })).status).toBe(409)
  expect((await offers()).map(({ sold }) => sold)).toEqual([false, false, false])
})
