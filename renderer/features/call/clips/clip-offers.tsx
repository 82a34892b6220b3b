import { ClipOfferCard } from './clip-offer-card.tsx'
import { useClipOffers } from './offers.ts'

/** The clips that others of the call have sent. */
export function ClipOffers() {
  const offers = useClipOffers((s) => s.offers)
  return (
    <section className="clip-offers" aria-label="Clipes recebidos">
      {offers.map((offer) => (
        <ClipOfferCard key={offer.clipId} offer={offer} />
      ))}
    </section>
  )
}
