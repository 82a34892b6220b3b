import { onSignOut } from '#core/session/steps.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { usePet } from '#features/pet/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { auctionNet } from '#shared/pet/prices.ts'
import { loadListings } from '../actions.ts'
import { useBank } from '../store.ts'
import { auctionOfferName } from './offers.tsx'
import { rememberOnSale } from './watch-sales.ts'

/** The user's own listings, as last heard of. */
let onSale: AuctionListing[] = []
/** The coins that have come since: without any, what is gone was taken back on another computer. */
let earned = 0
onSignOut(() => {
  onSale = []
  earned = 0
})

/** The ids of those that the user took back. */
export const withdrawn = new Set<string>()

useBank.subscribe(({ listings }, before) => {
  if (!listings || listings === before.listings) return
  const open = new Set(listings.map(({ id }) => id))
  const gone = onSale.filter(({ id }) => !open.has(id) && !withdrawn.has(id))
  const names = gone.map(auctionOfferName).join(', ')
  // Other coins may have come with them, and a letter may have lowered the price.
  const got = Math.min(
    earned,
    gone.reduce((sum, { price }) => sum + auctionNet(price), 0),
  )
  if (names && got) showToast(`Você vendeu ${names}: +${formatAmount(got)} moedas`, 'success')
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
