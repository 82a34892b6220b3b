import { useState } from 'react'
import { joined } from '#core/state/joined.ts'
import { useQuestion } from '#core/ui/controls/use-question.ts'
import { showToast } from '#core/ui/store.ts'
import { floorName, floorPrice, HOUSE_FLOORS } from '#shared/pet/house.ts'
import { roomExpansionPrice } from '#shared/pet/prices.ts'
import type { PetHome } from '#shared/pet/records.ts'
import { ROOM_EXPANSION, roomFurnitureCap, roomSizePercent } from '#shared/pet/room.ts'
import { roomRequest, sendForStorey } from '../room/requests.ts'
import { useIsBuilding } from '../state/care-state.ts'
import { coinsText } from '../state/reactions.ts'
import { toastInstead } from '../state/requests.ts'
import { RoomExpandIcon, StoreyIcon } from './art.tsx'
import { ConfirmPurchase, type OfferProps, OfferRow } from './offer.tsx'

const ARMED_MS = 4000
const GROWTH = 'Aumenta 20% as paredes horizontalmente e 20% o piso verticalmente'
const TONE = 'var(--toy-violet)'

const useNotReady = (home: PetHome) => (useIsBuilding(home) || !home.room) && 'O cômodo precisa estar pronto'

const expand = joined(async () => {
  const pet = await sendForStorey('post', '/pets/@me/room/expand').catch(toastInstead)
  if (!pet) return
  const { size } = pet.home
  showToast(
    `Cômodo expandido para ${roomSizePercent(size)}%! Agora cabem ${roomFurnitureCap(size)} móveis no quarto.`,
    'success',
  )
})

const buyStorey = joined(async () => {
  const built = await roomRequest('post', '/pets/@me/room/floors')
  if (!built) return
  const name = floorName(built.home.storeys?.at ?? 1)
  showToast(`${name} pronto! Use as setas perto do cômodo para subir e descer.`, 'success')
})

export function ExpandRoomBox({ pet, crisis }: OfferProps) {
  // The level that was asked about: the question must not move on when the answer comes.
  const [askedAt, setAskedAt] = useState<number | null>(null)
  const level = pet.home.size
  const isLargest = level >= ROOM_EXPANSION.max
  const notReady = useNotReady(pet.home)
  const price = roomExpansionPrice(crisis)
  const percent = roomSizePercent(level)
  return (
    <>
      <OfferRow
        art={<RoomExpandIcon />}
        tone={TONE}
        name="Expandir o cômodo"
        crisis={crisis && !isLargest}
        buy={{
          price,
          blocked: isLargest ? 'O cômodo já está no tamanho máximo' : notReady,
          children: isLargest ? `Máximo (${percent}%)` : undefined,
          onClick: () => setAskedAt(level),
        }}
      >
        <p>
          {isLargest
            ? `Tamanho máximo: ${percent}% atingido (+60%) · ${roomFurnitureCap(level)} móveis`
            : `Tamanho: ${percent}% ${level ? '' : '(Padrão) '}→ Próximo: ${roomSizePercent(level + 1)}% (+20%) · +4 móveis`}
        </p>
        <small>{GROWTH}</small>
      </OfferRow>
      {askedAt !== null && (
        <ConfirmPurchase
          label="Confirmar expansão do cômodo"
          title="Expandir o cômodo"
          action={['Confirmar expansão', 'Expandindo…']}
          onConfirm={expand}
          onClose={() => setAskedAt(null)}
        >
          <div className="shop-offer">
            <RoomExpandIcon size={54} />
            <div className="shop-offer-text">
              <h4>
                Tamanho: {roomSizePercent(askedAt)}% → {roomSizePercent(askedAt + 1)}% (+20% de espaço)
              </h4>
              <small>{GROWTH}.</small>
            </div>
          </div>
          <p>
            Deseja expandir o cômodo de <b>{pet.name}</b> por <b>{coinsText(price)}</b>?
            <br />
            Caberão mais 4 móveis (total {roomFurnitureCap(askedAt + 1)} móveis). Os móveis atuais continuam
            no mesmo lugar.
          </p>
        </ConfirmPurchase>
      )}
    </>
  )
}

export function BuyStoreyBox({ pet, crisis }: OfferProps) {
  const [isArmed, setArmed] = useQuestion(ARMED_MS)
  const { count = 1, at = 0 } = pet.home.storeys ?? {}
  const { max } = HOUSE_FLOORS
  const isFull = count >= max
  const notReady = useNotReady(pet.home)

  async function buy(): Promise<void> {
    await buyStorey()
    setArmed(false)
  }

  return (
    <OfferRow
      art={<StoreyIcon />}
      tone={TONE}
      name="Comprar um novo andar"
      crisis={crisis && !isFull}
      buy={{
        price: floorPrice(crisis),
        blocked: isFull ? `O limite é de ${max} andares` : notReady,
        children: isFull ? 'Máximo' : isArmed ? 'Confirmar?' : undefined,
        onClick: () => (isArmed ? buy() : setArmed(true)),
      }}
    >
      <p>{isFull ? `Prédio completo: ${count} de ${max} andares` : `Você tem ${count} de ${max} andares`}</p>
      <small>
        O andar novo vem vazio e no tamanho original. Móveis e expansões valem no andar em que você está
        (agora: {floorName(at)}).
      </small>
    </OfferRow>
  )
}
