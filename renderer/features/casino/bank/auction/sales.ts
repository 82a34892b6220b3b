import { onSignOut } from '#core/session/steps.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { usePet } from '#features/pet/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { loadListings } from '../actions.ts'
import { useBank } from '../store.ts'
import { auctionOfferName } from './offers.tsx'
import { rememberOnSale } from './watch-sales.ts'

/** The user's own listings, as last heard of: one that is gone without them was bought. */
let onSale: AuctionListing[] = []
onSignOut(() => {
  onSale = []
  earned = 0
})

/** The ids of those that the user took back. */
export const withdrawn = new Set<string>()

/** What has come since the listings were last heard of: a listing can also be gone because it was taken back elsewhere. */
let earned = 0

useBank.subscribe(({ listings }, before) => {
  if (!listings || listings === before.listings) return
  const open = new Set(listings.map(({ id }) => id))
  const names = onSale
    .filter(({ id }) => !open.has(id) && !withdrawn.has(id))
    .map(auctionOfferName)
    .join(', ')
  if (names && earned) showToast(`Você vendeu ${names}: +${formatAmount(earned)} moedas`, 'success')
  else if (names) showToast(`Saiu do leilão: ${names}`)
  earned = 0
  onSale = listings.filter(({ mine }) => mine)
  rememberOnSale(onSale.length > 0)
})

// Outside the hall nobody tells what was sold there, but the coins come.
usePet.subscribe(({ pet }, { pet: before }) => {
  if (!onSale.length || !pet || !before || pet.coins <= before.coins) return
  earned += pet.coins - before.coins
  void loadListings()
})
