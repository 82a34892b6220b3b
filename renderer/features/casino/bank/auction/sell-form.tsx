import { useEffect, useState } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { ItemSlot } from '#core/ui/play/items.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Panel, PanelTitle } from '#core/ui/play/stage.tsx'
import { loadProfile, useBattle, useCrisis } from '#features/pet/index.ts'
import { RarityTag } from '#features/pet/widgets/index.ts'
import { AUCTION_LISTINGS_MAX, type AuctionListing } from '#shared/casino/auction.ts'
import { clamp } from '#shared/numbers.ts'
import { isUniqueThing } from '#shared/pet/collection.ts'
import { findFurniture } from '#shared/pet/furniture/catalog.ts'
import {
  AUCTION_FEE,
  AUCTION_FEE_CRISIS,
  AUCTION_PRICE_MAX,
  auctionNet,
  sellPrice,
} from '#shared/pet/prices.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { AmountField } from '../../widgets/amount-field.tsx'
import { useMoves } from '../../widgets/use-moves.ts'
import { loadListings } from '../actions.ts'
import { changePet } from '../requests.ts'
import { type Choice, mostOf, sellableBag, sellablePieces } from './choices.ts'
import { AuctionOfferArt, auctionOfferName } from './offers.tsx'

const FIRST_PRICE = 50

const whole = (typed: number, most: number) => clamp(Math.round(typed), 1, most)

interface SellFormProps {
  pet: ActivePet
  mine: AuctionListing[]
  /** A listing is being withdrawn. */
  busy: boolean
  onCancel: (listing: AuctionListing) => void
}

export function AuctionSellForm({ pet, mine, busy, onCancel }: SellFormProps) {
  const profile = useBattle(({ profile }) => profile)
  const [key, setKey] = useState<string | null>(null)
  const [price, setPrice] = useState(FIRST_PRICE)
  const [qty, setQty] = useState(1)
  const { busy: isSending, press } = useMoves()
  useEffect(() => void loadProfile(), [])

  const pieces = sellablePieces(pet)
  const bag = sellableBag(profile)
  // It may have gone meanwhile, as in a trade.
  const chosen = [...pieces, ...bag].find((choice) => choice.key === key)
  const isFull = mine.length >= AUCTION_LISTINGS_MAX

  function choose(next: Choice): void {
    setKey(next.key)
    setQty(1)
  }

  const publish = ({ sale, ...choice }: Choice) =>
    press(async () => {
      const body = sale(price, Math.min(qty, mostOf({ sale, ...choice })))
      if (await changePet('/bank/auction', body, 'Anúncio publicado!')) setKey(null)
      // Where only the answer was lost, the same things would be put up once more.
      void loadProfile({ quiet: true })
      await loadListings()
    })

  return (
    <div className="auction-sell">
      <div className="auction-shelves">
        <PanelTitle>O que você quer vender?</PanelTitle>
        {pieces.length + bag.length === 0 && (
          <p className="auction-empty">Você ainda não tem nada para vender.</p>
        )}
        <Shelf choices={pieces} chosen={key} size={52} onChoose={choose} />
        {bag.length > 0 && (
          <>
            <PanelTitle>Da mochila de batalha</PanelTitle>
            <Shelf choices={bag} chosen={key} size={54} onChoose={choose} />
          </>
        )}
      </div>
      <div className="auction-desk">
        {chosen ? (
          <Panel className="auction-chosen">
            <Terms choice={chosen} />
            <div className="auction-fields">
              {mostOf(chosen) > 1 && (
                <label>
                  Quantidade
                  <AmountField
                    label="Quantidade"
                    sign={null}
                    value={qty}
                    onChange={setQty}
                    read={(typed) => whole(typed, mostOf(chosen))}
                  />
                </label>
              )}
              <label>
                Preço
                <AmountField
                  label="Preço"
                  grouped
                  value={price}
                  onChange={setPrice}
                  read={(typed) => whole(typed, AUCTION_PRICE_MAX)}
                />
              </label>
            </div>
            <Proceeds
              price={price}
              place={chosen.offer.kind === 'item' ? 'do seu cômodo' : 'da sua mochila'}
            />
            <GoButton icon="gavel" busy={isSending} disabled={isFull} onClick={() => publish(chosen)}>
              Anunciar
            </GoButton>
          </Panel>
        ) : (
          pieces.length + bag.length > 0 && (
            <p className="auction-empty">Escolha algo seu para dar um preço.</p>
          )
        )}
        {isFull && (
          <p className="auction-note">
            Você já tem {AUCTION_LISTINGS_MAX} anúncios abertos. Cancele um para anunciar outro.
          </p>
        )}
        <PanelTitle>Meus anúncios</PanelTitle>
        {mine.length === 0 && <p className="auction-note">Nenhum anúncio aberto.</p>}
        <ul className="auction-mine">
          {mine.map((l) => (
            <li key={l.id} className={rarityClass(l.rarity)}>
              <AuctionOfferArt l={l} size={40} />
              <span>
                {auctionOfferName(l)} · {formatAmount(l.price)}
              </span>
              <button
                type="button"
                className="btn secondary sm"
                disabled={busy || isSending}
                onClick={() => onCancel(l)}
              >
                Tirar
              </button>
            </li>
          ))}
        </ul>
      </div>
    </div>
  )
}

interface ShelfProps {
  choices: Choice[]
  chosen: string | null
  size: number
  onChoose: (choice: Choice) => void
}

function Shelf({ choices, chosen, size, onChoose }: ShelfProps) {
  return (
    <div className="slot-grid">
      {choices.map((choice) => (
        <ItemSlot
          key={choice.key}
          className={rarityClass(choice.rarity)}
          title={auctionOfferName(choice.offer)}
          aria-label={auctionOfferName(choice.offer)}
          aria-pressed={choice.key === chosen}
          count={choice.count > 1 && `x${choice.count}`}
          onClick={() => onChoose(choice)}
        >
          <AuctionOfferArt l={choice.offer} size={size} />
        </ItemSlot>
      ))}
    </div>
  )
}

function Terms({ choice: { offer, rarity } }: { choice: Choice }) {
  const isUnique = isUniqueThing(offer)
  const isPiece = offer.kind === 'item' || offer.kind === 'accessory'
  const isUgly = offer.item !== undefined && findFurniture(offer.item)?.ugly
  return (
    <>
      <header className={rarityClass(rarity)}>
        <span className="item-art">
          <AuctionOfferArt l={offer} size={64} />
        </span>
        <div>
          <b>{auctionOfferName(offer)}</b>
          <span>
            <RarityTag rarity={rarity} />
            {isUnique && <Tag tone="var(--gold)">Único no mundo</Tag>}
          </span>
          {isPiece && (
            <small title="Valor de referência do catálogo (raridade e se é única)">
              Referência: <Amount value={sellPrice(rarity, isUnique, isUgly)} />
            </small>
          )}
        </div>
      </header>
      {offer.skill && (
        <p className="auction-note">Quem comprar pode guardar mesmo que não combine com o mascote dele.</p>
      )}
    </>
  )
}

function Proceeds({ price, place }: { price: number; place: string }) {
  const crisis = useCrisis(({ crisis }) => crisis)
  const share = Math.round(100 * (1 - (crisis ? AUCTION_FEE_CRISIS : AUCTION_FEE)))
  return (
    <p className="auction-note">
      Você recebe <b>{formatAmount(auctionNet(price, crisis))}</b> ({share}%). Enquanto anunciado, o item sai{' '}
      {place}.{crisis && <em> Taxa de leilão em crise: 6% (Banco com reservas baixas).</em>}
    </p>
  )
}
