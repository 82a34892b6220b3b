import { onSignOut } from '#core/session/steps.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { useCrisis, usePet } from '#features/pet/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { auctionNet } from '#shared/pet/prices.ts'
import { loadListings } from '../actions.ts'
import { useBank } from '../store.ts'
import { auctionOfferName } from './offers.tsx'
import { rememberOnSale } from './watch-sales.ts'

/** The user's own listings, as last heard of: one that is gone without them was bought. */
let onSale: AuctionListing[] = []
onSignOut(() => void (onSale = []))

/** The ids of those that the user took back. */
export const withdrawn = new Set<string>()

useBank.subscribe(({ listings }, before) => {
  if (!listings || listings === before.listings) return
  const open = new Set(listings.map(({ id }) => id))
  for (const sold of onSale.filter(({ id }) => !open.has(id) && !withdrawn.has(id))) {
    const net = auctionNet(sold.price, useCrisis.getState().crisis)
    showToast(`Você vendeu ${auctionOfferName(sold)}: +${formatAmount(net)} moedas`, 'success')
  }
  onSale = listings.filter(({ mine }) => mine)
  rememberOnSale(onSale.length > 0)
})

// Outside the hall nobody tells what was sold there, but the coins come.
usePet.subscribe(({ pet }, { pet: before }) => {
  if (onSale.length && pet && before && pet.coins > before.coins) void loadListings()
})
