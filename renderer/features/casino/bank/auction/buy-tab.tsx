import { useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Growing } from '#core/ui/controls/long-list.tsx'
import { useQuestion } from '#core/ui/controls/use-question.ts'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { PriceButton, RarityTag } from '#features/pet/widgets/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import { isUniqueThing } from '#shared/pet/collection.ts'
import { RARITIES, RARITY_LABEL, rarityClass } from '#shared/pet/rarities.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { type AuctionFilter, type Order, ORDERS, shownListings, TYPES } from './listings.ts'
import { AuctionOfferArt, auctionOfferName, AuctionSkillFit } from './offers.tsx'

interface BuyTabProps {
  pet: ActivePet
  listings: AuctionListing[] | null
  busy: boolean
  onBuy: (listing: AuctionListing) => Promise<unknown>
}

export function AuctionBuyTab({ pet, listings, busy, onBuy }: BuyTabProps) {
  const [filter, setFilter] = useState<AuctionFilter>({ rarity: 'all', type: 'all', order: 'newest' })
  const change = (patch: Partial<AuctionFilter>) => setFilter((held) => ({ ...held, ...patch }))
  const shown = listings && shownListings(listings, filter)
  return (
    <>
      <div className="auction-filters">
        <SegmentedChoice
          label="Raridade"
          value={filter.rarity}
          options={['all', ...RARITIES] as const}
          format={(rarity) => (rarity === 'all' ? 'Todas' : RARITY_LABEL[rarity])}
          onChange={(rarity) => change({ rarity })}
        />
        <select
          className="input"
          aria-label="Tipo"
          value={filter.type}
          onChange={(event) => change({ type: event.target.value })}
        >
          {TYPES.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </select>
        <select
          className="input"
          aria-label="Ordenar"
          value={filter.order}
          onChange={(event) => change({ order: event.target.value as Order })}
        >
          {Object.entries(ORDERS).map(([id, { name }]) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </select>
      </div>
      {!shown && (
        <div className="auction-empty">
          <Waiting />
          Carregando…
        </div>
      )}
      {shown?.length === 0 && (
        <p className="auction-empty">Nenhum anúncio por aqui. Que tal anunciar algo seu?</p>
      )}
      <ShopGrid className="auction-offers">
        {shown && (
          <Growing items={shown}>
            {(l) => (
              // Another price has to be confirmed anew.
              <ListingCard key={`${l.id} ${l.price}`} {...{ l, pet, busy, onBuy }} />
            )}
          </Growing>
        )}
      </ShopGrid>
    </>
  )
}

interface ListingCardProps extends Omit<BuyTabProps, 'listings'> {
  l: AuctionListing
}

function ListingCard({ l, pet, busy, onBuy }: ListingCardProps) {
  const [isAsked, setAsked] = useQuestion()
  const isUnique = isUniqueThing(l)

  async function confirm(): Promise<void> {
    await onBuy(l)
    setAsked(false)
  }

  return (
    <ItemCard
      className={classes(rarityClass(l.rarity), isUnique && 'unique')}
      art={
        <>
          <AuctionOfferArt l={l} />
          {isUnique && <Tag className="auction-unique">Único</Tag>}
        </>
      }
      name={auctionOfferName(l)}
      tag={l.skillType ? undefined : <RarityTag rarity={l.rarity} />}
      foot={
        isAsked ? (
          <>
            <PriceButton
              className="btn sm is-confirm"
              price={l.price}
              disabled={busy}
              autoFocus
              onClick={confirm}
            >
              Confirmar <Amount value={l.price} />
            </PriceButton>
            <BusyButton className="btn sm is-way-back" disabled={busy} onClick={() => setAsked(false)}>
              Não
            </BusyButton>
          </>
        ) : (
          <PriceButton className="btn sm" price={l.price} onClick={() => setAsked(true)} />
        )
      }
    >
      {l.skillType && <AuctionSkillFit l={l} pet={pet} />}
      <p>de {l.sellerName}</p>
    </ItemCard>
  )
}
