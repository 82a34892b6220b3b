import { Chip, Tag } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { Narrator } from '#core/ui/play/voices.tsx'
import { findBattleItem } from '#shared/battle/items.ts'
import { findAccessory } from '#shared/pet/accessories.ts'
import { findFurniture, findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import { type MarketOffer, pieceOfGoods } from '#shared/pet/shop.ts'
import { useCalmMode } from '../../state/store.ts'
import { BattleItemIcon } from '../../widgets/battle-item-icon.tsx'
import { CoinChip, CrisisTag, PriceButton } from '../../widgets/money.tsx'
import { NewMark } from '../../widgets/new-mark.tsx'
import { PiecePicture } from '../../widgets/pieces.tsx'
import { RarityTag } from '../../widgets/rarity-tag.tsx'
import { Resting } from '../../widgets/resting.tsx'
import { isNewGoods } from '../goods.ts'
import { MerchantArt } from './art.tsx'

interface MarketModalProps {
  offers: MarketOffer[]
  crisis: boolean
  loading: boolean
  busySlot: number | null
  line: string
  reload: () => void
  onBuy: (slot: number) => Promise<void>
  onClose: () => void
}

export function MarketModal({
  offers,
  crisis,
  loading,
  busySlot,
  line,
  reload,
  onBuy,
  onClose,
}: MarketModalProps) {
  const calm = useCalmMode()
  return (
    <GameDialog
      mood="cave"
      calm={calm}
      className="market-modal"
      title="Mercado Negro"
      closeLabel="Fechar loja"
      headEnd={
        <>
          {crisis && <CrisisTag>CRISE: PREÇOS +20%</CrisisTag>}
          <CoinChip />
        </>
      }
      onClose={onClose}
    >
      {/* It takes the first focus: on a price, a second Enter would buy. */}
      <div className="market-merchant" tabIndex={-1} ref={takeFocus}>
        <span className="item-art">
          <MerchantArt size={54} talking />
        </span>
        <Narrator role="status">"{line}"</Narrator>
      </div>
      {loading ? (
        <p className="market-waiting">Abrindo o casaco…</p>
      ) : offers.length ? (
        <Resting when={calm}>
          <ShopGrid>
            {offers.map((offer) => (
              <OfferCard key={offer.slot} offer={offer} isWaiting={busySlot !== null} onBuy={onBuy} />
            ))}
          </ShopGrid>
        </Resting>
      ) : (
        <p className="market-waiting">
          Nada à mostra por enquanto.
          <button type="button" className="btn secondary" onClick={reload}>
            Tentar de novo
          </button>
        </p>
      )}
    </GameDialog>
  )
}

const takeFocus = (element: HTMLElement | null) => element?.focus()

function goodsOf(offer: MarketOffer) {
  const { battle = '', item = '', variant = '', accessory = '', qty = 1 } = offer
  const battleItem = findBattleItem(battle)
  if (battleItem)
    return {
      name: `${qty}× ${battleItem.name}`,
      sub: 'Item de batalha',
      art: <BattleItemIcon id={battle} size={56} />,
    }
  const name = (findFurniture(item) ?? findAccessory(accessory))?.name
  if (!name) return { name: 'Peça misteriosa', art: null }
  const sub = item ? findFurnitureVariant(item, variant)?.name : 'Acessório'
  return { name, sub, art: <PiecePicture piece={pieceOfGoods(offer)!} size={84} /> }
}

function OfferCard(props: { offer: MarketOffer; isWaiting: boolean; onBuy: MarketModalProps['onBuy'] }) {
  const { offer, isWaiting, onBuy } = props
  const { slot, battle, discount, rarity, unique, sold, price } = offer
  const { name, sub, art } = goodsOf(offer)
  return (
    <ItemCard
      className={rarityClass(rarity)}
      {...{ name, art }}
      locked={sold}
      tag={
        battle ? (
          <Tag className={rarityClass('raro')}>Promoção -{discount}%</Tag>
        ) : (
          <RarityTag rarity={rarity} />
        )
      }
      foot={
        sold ? (
          <Chip icon="check">Vendido</Chip>
        ) : (
          <PriceButton price={price} disabled={isWaiting} onClick={() => onBuy(slot)} />
        )
      }
    >
      {!sold && isNewGoods(offer) && <NewMark />}
      <p>
        {sub} {unique && <Tag tone="var(--gold)">Único</Tag>}
      </p>
    </ItemCard>
  )
}
