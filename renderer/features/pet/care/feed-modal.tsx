import { useState } from 'react'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { Amount } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { type FoodId, PET_FOODS } from '#shared/pet/foods.ts'
import { crisisPrice } from '#shared/pet/prices.ts'
import { FULL_BELOW, type Pet } from '#shared/pet/records.ts'
import { useCheckedCrisis } from '../state/crisis.ts'
import { act } from '../state/requests.ts'
import { useCalmMode } from '../state/store.ts'
import { CoinChip, CrisisTag, PriceButton } from '../widgets/money.tsx'
import { FoodArt } from './food-art.tsx'
import './feed-modal.css'

const TONES: Record<FoodId, string> = {
  biscoito: '#fb923c',
  sanduba: 'var(--toy-green)',
  banquete: 'var(--toy-violet)',
}

export function FeedModal({ pet, onClose }: { pet: Pet; onClose: () => void }) {
  const crisis = useCheckedCrisis()
  const isHere = useIsHere()
  const [giving, setGiving] = useState<FoodId | null>(null)
  const isFull = pet.hunger < FULL_BELOW
  const blocked = isFull ? 'Ele já está de barriga cheia' : pet.sleeping && 'Ele está dormindo'

  async function give(foodId: FoodId): Promise<void> {
    setGiving(foodId)
    await act('feed', { foodId })
    if (isHere()) onClose()
  }

  return (
    <GameDialog
      mood="pet"
      calm={useCalmMode()}
      className="feed-modal"
      label="Alimentar mascote"
      title={`Alimentar ${pet.name}`}
      headEnd={<CoinChip />}
      onClose={onClose}
    >
      <p>
        Fome atual: <b>{pet.hunger}%</b>
        {isFull && ' · Barriguinha cheia!'}
      </p>
      {crisis && (
        <CrisisTag title="O banco está em crise: o preço dos alimentos subiu 20%">
          CRISE NO BANCO: COMIDAS +20%
        </CrisisTag>
      )}
      <ShopGrid>
        {PET_FOODS.map(({ id, name, description, price: usual }) => {
          const price = crisisPrice(usual, crisis)
          return (
            <ItemCard
              key={id}
              art={<FoodArt foodId={id} />}
              name={name}
              tone={TONES[id]}
              foot={
                <>
                  <Amount value={price} />
                  <PriceButton
                    className="btn sm"
                    {...{ price, blocked }}
                    disabled={giving !== null}
                    onClick={() => void give(id)}
                  >
                    {giving === id ? 'Dando…' : 'Comprar'}
                  </PriceButton>
                </>
              }
            >
              <p>{description}</p>
            </ItemCard>
          )
        })}
      </ShopGrid>
      <small>Todo valor gasto na alimentação vai direto para as reservas do Banco.</small>
    </GameDialog>
  )
}
