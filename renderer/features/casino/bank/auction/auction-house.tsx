import { useState } from 'react'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { loadProfile, useCalmMode } from '#features/pet/index.ts'
import { CoinChip } from '#features/pet/widgets/index.ts'
import { AUCTION_LISTINGS_MAX, type AuctionListing } from '#shared/casino/auction.ts'
import { AUCTION_FEE } from '#shared/pet/prices.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { useMoves } from '../../widgets/use-moves.ts'
import { closeAuction, loadListings } from '../actions.ts'
import { changePet } from '../requests.ts'
import { useBank } from '../store.ts'
import { AuctionBuyTab } from './buy-tab.tsx'
import { auctionOfferName } from './offers.tsx'
import { withdrawn } from './sales.ts'
import { AuctionSellForm } from './sell-form.tsx'
import '../prices.css'
import './auction.css'

/** Where people sell to one another. */
export function AuctionHouse({ pet }: { pet: ActivePet }) {
  const listings = useBank(({ listings }) => listings)
  const [tab, setTab] = useState<'buy' | 'sell'>('buy')
  const { busy, press } = useMoves()
  const mine = listings?.filter((l) => l.mine) ?? []
  const others = (listings?.length ?? 0) - mine.length

  const change = (listing: AuctionListing, step: 'buy' | 'cancel', done?: string) =>
    press(async () => {
      if (step === 'cancel') withdrawn.add(listing.id)
      await changePet(`/bank/auction/${listing.id}/${step}`, undefined, done)
      void loadProfile({ quiet: true })
      await loadListings()
    })

  return (
    <GameDialog
      mood="casino"
      size="lg"
      className="auction-house"
      calm={useCalmMode()}
      label="Casa de leilões"
      title={
        <>
          <Icon name="gavel" size={22} />
          Casa de Leilões
          <small>Dona Rafaela · preço livre · {100 * AUCTION_FEE}% de taxa para o banco</small>
        </>
      }
      headEnd={<CoinChip />}
      onClose={closeAuction}
    >
      <Tabs
        label="Casa de leilões"
        value={tab}
        onChange={setTab}
        tabs={[
          { id: 'buy', label: `Comprar ${others}` },
          { id: 'sell', label: `Vender ${mine.length}/${AUCTION_LISTINGS_MAX}` },
        ]}
      />
      {tab === 'buy' ? (
        <AuctionBuyTab
          pet={pet}
          listings={listings}
          busy={busy}
          onBuy={(listing) => change(listing, 'buy', `Você comprou ${auctionOfferName(listing)}!`)}
        />
      ) : (
        <AuctionSellForm
          pet={pet}
          mine={mine}
          busy={busy}
          onCancel={(listing) => change(listing, 'cancel')}
        />
      )}
    </GameDialog>
  )
}
