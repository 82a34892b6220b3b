import { lazy } from 'react'
import { useClipOffers } from './offers.ts'

const ClipOfferCard = lazy(async () => ({ default: (await import('./clip-offer-card.tsx')).ClipOfferCard }))

/** The clips that others of the call have sent; nothing while there are none. */
export function ClipOffers() {
  const offers = useClipOffers((s) => s.offers)
  if (!offers.length) return null
  return (
    <section className="clip-offers" aria-label="Clipes recebidos">
      {offers.map((offer) => (
        <ClipOfferCard key={offer.clipId} offer={offer} />
      ))}
    </section>
  )
}
