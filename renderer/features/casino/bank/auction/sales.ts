import { onSignOut } from '#core/session/steps.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { usePet } from '#features/pet/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { auctionNet } from '#shared/pet/prices.ts'
import { loadListings } from '../actions.ts'
import { useBank } from '../store.ts'
import { auctionOfferName } from './offers.tsx'
import { onSale, rememberOnSale } from './watch-sales.ts'

/** The coins that have come since the listings were last heard of. */
let earned = 0
onSignOut(() => void (earned = 0))

/** The ids of those that the user took back. */
export const withdrawn = new Set<string>()

function hear(listings: readonly AuctionListing[]): void {
  const open = new Set(listings.map(({ id }) => id))
  const gone = onSale().filter(({ id }) => !open.has(id) && !withdrawn.has(id))
  const names = gone.map(({ name }) => name).join(', ')
  // Other coins may have come with them, and a letter may have lowered the price.
  const got = Math.min(
    earned,
    gone.reduce((sum, { price }) => sum + auctionNet(price), 0),
  )
  if (names && got) showToast(`Você vendeu ${names}: +${formatAmount(got)} moedas`, 'success')
  // Sold before this start, or taken back on another computer.
  else if (names) showToast(`Saiu do leilão: ${names}`)
  earned = 0
  const mine = listings.filter((listing) => listing.mine)
  rememberOnSale(
    mine.map((listing) => ({ id: listing.id, name: auctionOfferName(listing), price: listing.price })),
  )
}
useBank.subscribe(({ listings }, before) => {
  if (listings && listings !== before.listings) hear(listings)
})
// The auction house, which loads this file, comes after its first listings.
const { listings: first } = useBank.getState()
if (first) hear(first)

// Outside the hall nobody tells what was sold there, but the coins come.
usePet.subscribe(({ pet }, { pet: before }) => {
  if (!pet || !before || pet.coins <= before.coins || !onSale().length) return
  earned += pet.coins - before.coins
  void loadListings()
})
