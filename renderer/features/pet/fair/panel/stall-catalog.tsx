import { useState } from 'react'
import { Amount } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { formatAmount } from '#core/text/amounts.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { STALL_TYPES } from '#shared/pet/stalls.ts'
import { useCalmMode } from '../../state/store.ts'
import { StallArt } from '../art/stall-art.tsx'
import './stall-catalog.css'

interface StallCatalogModalProps {
  buyingSlot: number
  pet: ActivePet
  nextPrice: number
  ownedTypes: ReadonlySet<string>
  onBuy: (stallType: string) => Promise<void>
  onClose: () => void
}

/** The kinds that its owner doesn't have yet. */
export function StallCatalogModal({
  buyingSlot,
  pet,
  nextPrice,
  ownedTypes,
  onBuy,
  onClose,
}: StallCatalogModalProps) {
  const [purchasing, setPurchasing] = useState(false)
  const kinds = STALL_TYPES.filter(({ id }) => !ownedTypes.has(id))
  const isPoor = pet.coins < nextPrice

  async function buy(stallType: string): Promise<void> {
    setPurchasing(true)
    await onBuy(stallType)
    setPurchasing(false)
  }

  return (
    <GameDialog
      mood="village"
      calm={useCalmMode()}
      size="lg"
      title={`Construir no Lote ${buyingSlot + 1}`}
      onClose={onClose}
    >
      <p className="stall-terms">
        Preço: <b>{formatAmount(nextPrice)} moedas</b> · Obras: <b>1 minuto</b>
      </p>
      {kinds.length ? (
        <ShopGrid className="stall-kinds">
          {kinds.map(({ id, name, items, color }) => (
            <ItemCard
              key={id}
              art={<StallArt stallType={id} size={58} />}
              name={name}
              tone={color}
              foot={
                <button
                  type="button"
                  className="btn sm"
                  disabled={isPoor || purchasing}
                  title={isPoor ? 'Moedas insuficientes' : undefined}
                  onClick={() => void buy(id)}
                >
                  {purchasing ? 'Iniciando Obra…' : <Amount value={nextPrice} />}
                </button>
              }
            >
              <p>{items.slice(0, 3).join(' · ')}</p>
            </ItemCard>
          ))}
        </ShopGrid>
      ) : (
        <p>🎉 Parabéns! Você já construiu todos os 8 tipos de barracas disponíveis!</p>
      )}
    </GameDialog>
  )
}
