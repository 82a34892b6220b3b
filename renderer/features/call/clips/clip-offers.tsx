import { dropStrayClick } from '#core/ui/layers/held-press.ts'
import { ClipOfferCard } from './clip-offer-card.tsx'
import { useClipOffers } from './offers.ts'

/** The clips that others of the call have sent. */
export function ClipOffers() {
  const offers = useClipOffers((s) => s.offers)
  return (
    // A discarded one makes room for the next, which is gone for good, too, once it is discarded.
    <section className="clip-offers" aria-label="Clipes recebidos" onClickCapture={dropStrayClick}>
      {offers.map((offer) => (
        <ClipOfferCard key={offer.clipId} offer={offer} />
      ))}
    </section>
  )
}
