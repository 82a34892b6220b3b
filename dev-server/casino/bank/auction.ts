// People sell to one another at prices of their own, and the bank keeps a fee.
import { formatAmount } from '#shared/amounts.ts'
import { AUCTION_LISTINGS_MAX, type AuctionListing } from '#shared/casino/auction.ts'
import { roundCents } from '#shared/numbers.ts'
import { auctionNet } from '#shared/pet/prices.ts'
import type { MailDeal } from '#shared/pet/mail.ts'
import type { PetPiece } from '#shared/pet/records.ts'
import { auctionSaleSchema } from '#shared/protocol/requests/bank.ts'
import { type App, areaState } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { countForMissions } from '../../pets/hooks.ts'
import { letterOffers, type Offer } from '../../pets/mail/mailbox.ts'
import { activePet } from '../../pets/pet.ts'
import { awayPieces } from '../../pets/pieces.ts'
import { isPlayed } from '../../pets/social/neighbours.ts'
import { petView } from '../../pets/views.ts'
import { iso } from '../../seed/clock.ts'
import { addToVault, isCrisis } from '../../wallet/vault.ts'
import { transact } from '../../wallet/wallet.ts'
import { nameOf, peopleIn } from '../../worlds/rooms.ts'
import { playRegular } from '../company.ts'
import { AUCTION } from '../numbers.ts'
import { giveGoods, type Goods, isPiece, mustFit, offerView, takeGoods, valueOf } from './goods.ts'

/**
 * Something for sale. While it is listed, the goods are held here and no longer by the seller.
 */
interface StoredListing {
  id: string
  sellerId: string
  goods: Goods
  price: number
  at: number
}

interface Sale {
  /** As the page's collection names a piece. */
  key: string
  /**
   * The full price the buyer paid, before the bank's fee.
   */
  price: number
  at: number
}

const house = areaState(() => ({ listings: new Map<string, StoredListing>(), sales: [] as Sale[] }))

/**
 * The prefix keeps items and accessories apart, should the two share a name.
 */
const keyOf = (piece: PetPiece) => (piece.kind === 'item' ? `f:${piece.item}` : `a:${piece.accessory}`)

/**
 * The event carries no data. What a listing looks like depends on the reader, who may be its
 * seller.
 */
function tellHall(app: App): void {
  app.gateway.send(peopleIn(app, { area: 'banco', owner: '' }), 'BANK_AUCTION', {})
}

/**
 * Expects goods that have already been taken from their owner, since it takes nothing itself.
 * Pieces are also entered as away under the listing's id, and takeDown clears both entries.
 */
export function putUp(app: App, sellerId: string, goods: Goods, price: number): StoredListing {
  const listing = { id: newId(), sellerId, goods, price, at: app.clock.now() }
  house(app).listings.set(listing.id, listing)
  if (isPiece(goods)) awayPieces(app).set(listing.id, goods)
  tellHall(app)
  return listing
}

/**
 * Gives the goods to nobody: the caller must hand them to the buyer or back to the seller, or they
 * are lost.
 */
function takeDown(app: App, { id }: StoredListing): void {
  house(app).listings.delete(id)
  awayPieces(app).delete(id)
  tellHall(app)
}

/**
 * Only pieces enter the price statistics; other goods are ignored.
 */
export function countSale(app: App, goods: Goods, price: number): void {
  if (isPiece(goods)) house(app).sales.push({ key: keyOf(goods), price, at: app.clock.now() })
}

function pricesOf(app: App): Record<string, { avg: number; sales: number }> {
  const since = app.clock.now() - AUCTION.averageMs
  const prices: Record<string, { avg: number; sales: number }> = {}
  for (const { key, price, at } of house(app).sales) {
    if (at < since) continue
    const { avg, sales } = prices[key] ?? { avg: 0, sales: 0 }
    // A running mean. Sales at 10, 20 and 30 give 10, then (10 × 1 + 20) / 2 = 15, then (15 × 2 +
    // 30) / 3 = 20.
    prices[key] = { avg: (avg * sales + price) / (sales + 1), sales: sales + 1 }
  }
  // Rounded only at the end, so that rounding errors don't build up from sale to sale.
  for (const entry of Object.values(prices)) entry.avg = roundCents(entry.avg)
  return prices
}

type AuctionTip = Extract<MailDeal, { k: 'auctionTip' }>

/** The auctioneer suggests a lower price for what nobody buys. */
const tip: Offer<AuctionTip> = {
  // Picks the owner's first listed piece that costs more than it is worth. With none there is no
  // letter.
  make(app, pet) {
    for (const { sellerId, goods, price } of house(app).listings.values())
      if (sellerId === pet.userId && isPiece(goods) && price > valueOf(goods))
        return { k: 'auctionTip', from: price, to: Math.ceil(price * AUCTION.tipFactor), piece: goods }
  },
  accept(app, pet, { from, to, piece }) {
    // The letter holds no listing id, so the listing is found again by seller, old price and
    // piece. If it was sold, withdrawn or has another price by now, nothing matches and nothing
    // happens.
    const listing = [...house(app).listings.values()].find(
      ({ sellerId, goods, price }) =>
        sellerId === pet.userId &&
        price === from &&
        isPiece(goods) &&
        keyOf(goods) === ('item' in piece ? `f:${piece.item}` : `a:${piece.accessory}`),
    )
    if (!listing) return
    listing.price = to
    tellHall(app)
    return { text: `A plaquinha já mostra ${formatAmount(to)} moedas.` }
  },
}

export function auction(app: App): void {
  const { routes, clock } = app
  // The same map that putUp and takeDown change, so the routes see each change at once.
  const { listings } = house(app)
  letterOffers(app).set('rafaela-leilao', tip as Offer)

  const view = ({ id, sellerId, goods, price, at }: StoredListing, reader: string): AuctionListing => ({
    ...offerView(goods),
    id,
    mine: sellerId === reader,
    price,
    sellerName: nameOf(app, sellerId),
    createdAt: iso(at),
  })

  /** Rafa loves a fair price. */
  function tempt({ id, sellerId, goods, price }: StoredListing): void {
    // House players buy only from one another's listings or the bank's, not from a person who is
    // being played, and a price equal to the value still counts as fair.
    if (isPlayed(app, sellerId) || price > valueOf(goods)) return
    // The listing may be gone when the time comes; the purchase then meets the same 409 as anybody
    // else's.
    clock.after(AUCTION.regularMs, () => playRegular(app, 'rafa', 'POST', `/bank/auction/${id}/buy`))
  }

  routes.get('/bank/auction/prices', () => ({ prices: pricesOf(app) }))

  routes.get('/bank/auction', ({ me }) => ({
    listings: [...listings.values()].map((listing) => view(listing, me.id)),
  }))

  routes.post('/bank/auction', ({ me, body }) => {
    const sale = check(auctionSaleSchema, body)
    const pet = activePet(app, me.id)
    // Checked before the goods are taken, so a refused sale leaves them with the pet.
    if ([...listings.values()].filter(({ sellerId }) => sellerId === me.id).length >= AUCTION_LISTINGS_MAX)
      throw new Failure(
        409,
        `Você já tem ${AUCTION_LISTINGS_MAX} anúncios abertos. Tire um para anunciar outro.`,
      )
    // Works from the inside out: the goods are taken first, then listed, then shown to the
    // possible buyer. If taking them fails, no listing is made.
    tempt(putUp(app, me.id, takeGoods(app, pet, sale), sale.price))
    return { pet: petView(app, pet) }
  })

  routes.post('/bank/auction/:id/cancel', ({ me, params }) => {
    const listing = listings.get(params.id)
    // A missing listing has no seller and so fails the same test as somebody else's.
    if (listing?.sellerId !== me.id) throw new Failure(409, 'Esse anúncio já foi vendido ou retirado')
    const pet = activePet(app, me.id)
    // Must come before the listing is taken down: if the goods don't fit, they stay in the
    // auction.
    mustFit(app, pet, listing.goods)
    takeDown(app, listing)
    giveGoods(app, pet, listing.goods)
    return { pet: petView(app, pet) }
  })

  routes.post('/bank/auction/:id/buy', ({ me, params }) => {
    const listing = listings.get(params.id)
    if (!listing) throw new Failure(409, 'Tarde demais: isso já foi vendido ou retirado do leilão')
    const { sellerId, goods, price } = listing
    if (sellerId === me.id) throw new Failure(409, 'Esse anúncio é seu')
    const pet = activePet(app, me.id)
    // Room is checked before any money moves, so nobody pays for what they can't take.
    mustFit(app, pet, goods)
    const net = auctionNet(price, isCrisis(app))
    // The buyer pays the full price and the seller gets what is left after the fee; the difference
    // goes to the vault. Of a price of 100 with a net of 90, the vault gets 10.
    transact(app, { userId: me.id, coins: -price }, { userId: sellerId, coins: net, announce: true })
    addToVault(app, price - net)
    // Nothing is awaited between finding the listing and removing it, so two buyers can't both get
    // it.
    takeDown(app, listing)
    giveGoods(app, pet, goods)
    countSale(app, goods, price)
    // Counts for the seller, not for the buyer who made the request.
    countForMissions(app, sellerId, 'auction_sell')
    return { pet: petView(app, pet) }
  })
}
