/*
 * Plays the bank's auction, luxury shop and hall through the routes of a demo server, with its
 * people as buyers and sellers. Each test opens a demo of its own and closes it afterwards. The
 * tests act with POST calls and then read the outcome elsewhere: in another route, in the purse or
 * in the vault. Amounts and counts rest on what the demo's people own at the start, so a change to
 * that seed can break tests here.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { purseOf } from '../../wallet/wallet.ts'
import { vault } from '../../wallet/vault.ts'
import { deliver } from '../../pets/mail/mailbox.ts'
import { activePet } from '../../pets/pet.ts'
import { openDemo } from '../../test-client.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  // Deadlines and regulars depend on the time, so it is held here and moved by hand with advance
  // where a test needs it.
  demo.server.app.clock.hold()
})
afterEach(() => demo.close())

type Person = (typeof demo)['ana']
const coinsOf = ({ id }: Person) => purseOf(demo.server.app, id)!.coins
const listingsFor = async (person: Person): Promise<AuctionListing[]> =>
  (await person.call('GET', '/bank/auction')).body.listings
const furnitureOf = async (person: Person) => (await person.call('GET', '/pets/@me')).body.furniture

test('one of two buyers gets a listing, the seller its price without the fee', async () => {
  const { ana, bruno, caio, server } = demo
  const [piece] = (await furnitureOf(bruno)).filter(({ item }: { item: string }) => item === 'globo')
  const before = [ana, bruno, caio].map(coinsOf)
  const reserves = vault(server.app).balance
  await bruno.call('POST', '/bank/auction', { kind: 'item', itemId: piece.id, price: 100 })
  const { id } = (await listingsFor(bruno)).find(({ mine }) => mine)!
  // The seller can't buy its own listing.
  expect((await bruno.call('POST', `/bank/auction/${id}/buy`)).status).toBe(409)
  // Both requests go out before either is answered, so this covers two buyers wanting the same
  // listing at once.
  const answers = await Promise.all([ana, caio].map((one) => one.call('POST', `/bank/auction/${id}/buy`)))
  // Either may win, hence the sorting. What counts is that exactly one does.
  expect(answers.map(({ status }) => status).toSorted((a, b) => a - b)).toEqual([200, 409])
  expect((await bruno.call('POST', `/bank/auction/${id}/cancel`)).status).toBe(409)

  // The answers are in the order ana, caio, but the coins in the order ana, bruno, caio. A win by
  // the second answer is therefore index 2.
  const buyer = answers[0].status === 200 ? 0 : 2
  // Of the price of 100 the seller gets 95 and the vault keeps 5. The loser's coins must not move.
  const paid = before.map((coins, at) => coins + (at === 1 ? 95 : at === buyer ? -100 : 0))
  expect([ana, bruno, caio].map(coinsOf)).toEqual(paid)
  expect(vault(server.app).balance).toBe(reserves + 5)
  expect((await ana.call('GET', '/bank/auction/prices')).body.prices['f:globo']).toEqual({
    avg: 100,
    sales: 1,
  })
})

test('what is listed leaves room, pet and bag, and comes back when it is withdrawn', async () => {
  const { ana } = demo
  const { furniture, accessories, home } = (await ana.call('GET', '/pets/@me')).body
  // A piece that stands in the home is chosen on purpose, because selling it must also clear its
  // place there.
  const placed = home.placed[0].itemId
  const sales = [
    { kind: 'item', itemId: placed },
    { kind: 'accessory', accessory: accessories[0] },
    { kind: 'battle', battle: 'potion_s', qty: 2 },
    { kind: 'scroll', skill: 'uni_respirar' },
  ]
  // Each sale is sent twice. The second must fail, since the first took what was there: of three
  // potions, two are gone and one is too few for another two.
  for (const sale of sales) {
    expect((await ana.call('POST', '/bank/auction', { ...sale, price: 999 })).status).toBe(200)
    const again = await ana.call('POST', '/bank/auction', { ...sale, price: 999 })
    // The kind is compared along with the status so that a failure shows which sale it was.
    expect([sale.kind, again.status]).toEqual([sale.kind, 409])
  }
  const without = (await ana.call('GET', '/pets/@me')).body
  expect([without.furniture.length, without.accessories]).toEqual([furniture.length - 1, []])
  // Searching the whole text finds the piece wherever in the home it might still be mentioned.
  expect(JSON.stringify(without.home)).not.toContain(placed)
  for (const { id, mine } of await listingsFor(ana))
    if (mine) expect((await ana.call('POST', `/bank/auction/${id}/cancel`)).status).toBe(200)
  expect((await furnitureOf(ana)).length).toBe(furniture.length)
  // Back to three potions and one scroll, so withdrawing returned the full quantity and no more.
  expect((await ana.call('GET', '/battle/@me')).body).toMatchObject({
    items: { potion_s: 3 },
    scrolls: [{ skill: 'uni_respirar', qty: 1 }],
  })
})

test('Rafa buys what is cheap enough, and a seventh listing is refused', async () => {
  const { ana, server } = demo
  const spare = (await furnitureOf(ana)).slice(-7)
  const answers = []
  // The first piece costs 1, the other six 5000, so only the first is cheap enough to be bought.
  // The seventh request is the one refused.
  for (const [at, { id }] of spare.entries())
    answers.push(
      (await ana.call('POST', '/bank/auction', { kind: 'item', itemId: id, price: at ? 5000 : 1 })).status,
    )
  expect(answers).toEqual([200, 200, 200, 200, 200, 200, 409])
  const before = coinsOf(ana)
  server.app.clock.advance(20_000)
  // A price of 1 less the fee of 5 in 100 leaves 0.95, so coins can be fractions.
  expect(coinsOf(ana)).toBe(before + 0.95)
  // Six listings were accepted and one was sold.
  expect((await listingsFor(ana)).filter(({ mine }) => mine)).toHaveLength(5)

  // The auctioneer writes about one that nobody buys.
  deliver(server.app, activePet(server.app, ana.id), 'rafaela-leilao')
  const [letter] = (await ana.call('GET', '/pets/@me/mail')).body.letters
  // The letter proposes a lower price for one of the listings at 5000. Accepting it reprices that
  // one and leaves the others alone.
  expect(letter.deal).toMatchObject({ from: 5000, to: 4000 })
  expect((await ana.call('POST', `/pets/@me/mail/${letter.id}/accept`)).status).toBe(200)
  expect((await listingsFor(ana)).filter(({ price }) => price === 4000)).toHaveLength(1)
})

test('pets meet in the hall, and a luxury is worn once it is paid', async () => {
  const { ana, bruno } = demo
  await ana.call('POST', '/world/enter', { area: 'feira' })
  await ana.call('POST', '/bank/enter')
  // The fair is left late.
  await ana.call('POST', '/world/leave')
  // Bruno enters while Ana should still be in the hall: her late goodbye to the fair must not take
  // her out of the bank.
  await bruno.call('POST', '/bank/enter')
  const trail = { trail: 'ouro' }
  expect((await ana.call('POST', '/pets/@me/luxury/use', trail)).status).toBe(409)
  const coins = coinsOf(ana)
  const statuses = []
  // A trail can be owned once, so buying it again is refused, while statues are furniture and can
  // be bought repeatedly. The refused purchase costs nothing: 2200 + 2 * 3600 = 9400 coins in all.
  for (const id of ['rastro-ouro', 'rastro-ouro', 'estatua-ouro', 'estatua-ouro'])
    statuses.push((await ana.call('POST', '/bank/luxury/buy', { id })).status)
  expect(statuses).toEqual([200, 409, 200, 200])
  expect(coinsOf(ana)).toBe(coins - 2200 - 2 * 3600)
  await ana.call('POST', '/pets/@me/luxury/use', trail)
  // The target lies outside the floor, and the walker is expected at 452, 196 instead.
  await ana.call('POST', '/bank/move', { x: 900, y: 0 })
  // Entering again from inside answers with the current room, which is how Bruno sees where Ana is
  // heading.
  const { body } = await bruno.call('POST', '/bank/enter')
  const walker = body.walkers.find(({ userId }: { userId: string }) => userId === ana.id)
  expect(walker).toMatchObject({ tx: 452, ty: 196, trail: 'ouro' })
  expect(body).toMatchObject({ crisis: false, vault: 4 })
})
