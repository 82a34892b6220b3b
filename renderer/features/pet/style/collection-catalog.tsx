import { useState } from 'react'
import { formatAmount, plural, wordFor } from '#core/text/amounts.ts'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Growing } from '#core/ui/controls/long-list.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import type { AuctionPrice } from '#shared/casino/auction.ts'
import { findKit, FURNITURE_KITS } from '#shared/pet/kits.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { Pet } from '#shared/pet/records.ts'
import { catalogKey, markSeen, NewItemTag } from '../widgets/new-mark.tsx'
import { PiecePicture } from '../widgets/pieces.tsx'
import { RarityTag } from '../widgets/rarity-tag.tsx'
import { Resting } from '../widgets/resting.tsx'
import { useAuctionPrices } from './auction-prices.ts'
import { type CatalogEntry, catalogEntries, kitProgress } from './collection.ts'

const KINDS = [
  { id: 'all', label: 'Tudo' },
  { id: 'item', label: 'Móveis' },
  { id: 'accessory', label: 'Acessórios' },
] as const

export function CollectionCatalog({ pet }: { pet: Pet }) {
  const [kind, setKind] = useState<(typeof KINDS)[number]['id']>('all')
  const [kit, setKit] = useState<string>()
  const prices = useAuctionPrices()
  const entries = catalogEntries(pet)
  const shown = entries.filter(
    (entry) => (kind === 'all' || entry.piece.kind === kind) && (!kit || entry.kit === kit),
  )
  const sum = (of: (entry: CatalogEntry) => number) => entries.reduce((total, entry) => total + of(entry), 0)
  const pieces = sum(({ count }) => count)
  const uniques = sum(({ unique }) => Number(unique))
  return (
    <>
      <ul className="collection-summary">
        <li>
          <b>{pieces}</b> {wordFor(pieces, 'peça', 'peças')}
        </li>
        <li>
          <b>{uniques}</b> {wordFor(uniques, 'única', 'únicas')} no mundo
        </li>
        <li>
          <b>
            <Amount value={sum(({ value, count }) => value * count)} />
          </b>{' '}
          valor de referência
        </li>
      </ul>
      <section aria-label="Conjuntos">
        <PanelTitle>Conjuntos</PanelTitle>
        <div className="collection-kits">
          {FURNITURE_KITS.map(({ id, name, desc }) => {
            const { have, total } = kitProgress(entries, id)
            return (
              <Piece
                key={id}
                title={desc}
                aria-pressed={id === kit}
                data-done={have === total || undefined}
                onClick={() => setKit(id === kit ? undefined : id)}
              >
                <b>{name}</b>
                <Meter
                  thin
                  label={name}
                  value={have}
                  max={total}
                  tone={have === total ? 'var(--gold)' : undefined}
                />
                <small>
                  {have}/{total}
                </small>
              </Piece>
            )
          })}
        </div>
      </section>
      <div className="collection-filters">
        <Tabs label="Tipo de peça" tabs={KINDS} value={kind} onChange={setKind} />
        {kit && (
          <button type="button" className="btn secondary sm" onClick={() => setKit(undefined)}>
            Conjunto {findKit(kit)?.name}
            <Icon name="x" size={14} />
          </button>
        )}
      </div>
      {shown.length ? (
        <Resting when>
          <ShopGrid className="collection-grid">
            <Growing items={shown}>
              {(entry) => (
                <CatalogCard
                  key={entry.key}
                  entry={entry}
                  price={prices[catalogKey(entry.piece.kind, entry.id)]}
                />
              )}
            </Growing>
          </ShopGrid>
        </Resting>
      ) : (
        <p className="style-empty">
          {entries.length
            ? 'Nada aqui com esse filtro.'
            : 'Nenhuma peça ainda. Elas vêm das caixas, do Mercado Negro, do leilão, das trocas e dos achados do mascote.'}
        </p>
      )}
      <p className="style-hint">
        O valor de referência segue a raridade (e se a peça é única). A média do leilão conta as vendas dos
        últimos 30 dias.
      </p>
    </>
  )
}

function CatalogCard({ entry, price }: { entry: CatalogEntry; price?: AuctionPrice }) {
  const { piece, id, name, sub, rarity, unique, ugly, kit, count, value } = entry
  return (
    <ItemCard
      className={rarityClass(rarity)}
      name={name}
      tag={<RarityTag rarity={rarity} />}
      art={
        <>
          <PiecePicture piece={piece} size={68} fill late />
          {count > 1 && <span className="item-count">x{count}</span>}
        </>
      }
      foot={
        <>
          <span title="Valor de referência: raridade, se é única e se é feia de propósito">
            <Amount value={value} />
          </span>
          <small>
            {price?.sales
              ? `Leilão: ${formatAmount(price.avg)} (${plural(price.sales, 'venda', 'vendas')})`
              : 'Sem vendas no leilão'}
          </small>
        </>
      }
      onClick={() => markSeen(piece.kind, id)}
    >
      <NewItemTag kind={piece.kind} id={id} />
      <p>{sub}</p>
      <div className="collection-tags">
        <Tag tone={unique ? 'var(--gold)' : 'var(--toy-grey)'}>{unique ? 'Único' : 'Não é único'}</Tag>
        {ugly && <Tag tone="var(--toy-red)">Feio de propósito</Tag>}
        {kit && <Tag tone="var(--toy-green)">{findKit(kit)?.name}</Tag>}
      </div>
    </ItemCard>
  )
}
