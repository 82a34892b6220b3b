import { useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { findFurniture, findFurnitureVariant } from '#shared/pet/furniture/catalog.ts'
import { boxPrice, LOOT_BOXES, type LootBoxId } from '#shared/pet/prices.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { ActivePet, Pet } from '#shared/pet/records.ts'
import { type BoxPrize, pieceOfGoods } from '#shared/pet/shop.ts'
import { petRequest } from '../state/requests.ts'
import { useCalmMode } from '../state/store.ts'
import { pieceName, PiecePicture } from '../widgets/pieces.tsx'
import { RarityTag } from '../widgets/rarity-tag.tsx'
import { Resting } from '../widgets/resting.tsx'
import { SurpriseBoxArt } from './art.tsx'
import { cheerFor, isNewGoods } from './goods.ts'
import { type OfferProps, OfferRow } from './offer.tsx'

const SUSPENSE_MS = 1400
const TONES: Record<LootBoxId, string> = { papelao: '#fb923c', reformas: '#2dd4bf', dourada: 'var(--gold)' }

export function SurpriseBoxes({ pet, crisis }: OfferProps) {
  const [opening, setOpening] = useState<{ box: LootBoxId; prize?: BoxPrize } | null>(null)
  const calm = useCalmMode()

  async function buy(box: LootBoxId): Promise<void> {
    if (opening) return
    setOpening({ box })
    const opensAt = wallTime() + (calm ? 0 : SUSPENSE_MS)
    const suspense = () => Math.max(0, opensAt - wallTime())
    const reply = await petRequest<{ pet: Pet; prize: BoxPrize }>(
      'post',
      '/pets/@me/shop/box',
      { box },
      suspense,
    )
    setOpening(reply && { box, prize: reply.prize })
    if (reply) cheerFor(reply.prize)
  }

  return (
    <>
      {LOOT_BOXES.map(({ id, name }) => (
        <OfferRow
          key={id}
          art={<SurpriseBoxArt box={id} size={56} />}
          tone={TONES[id]}
          {...{ name, crisis }}
          buy={{ price: boxPrice(id, crisis), onClick: () => void buy(id) }}
        />
      ))}
      {opening && <BoxOpening {...opening} pet={pet} onClose={() => opening.prize && setOpening(null)} />}
    </>
  )
}

interface BoxOpeningProps {
  box: LootBoxId
  prize?: BoxPrize
  pet: ActivePet
  onClose: () => void
}

function BoxOpening({ box, prize, pet, onClose }: BoxOpeningProps) {
  const calm = useCalmMode()
  return (
    <GameDialog
      mood="pet"
      size="sm"
      className="box-opening"
      label="Abrindo a caixa"
      calm={calm}
      onClose={onClose}
    >
      {prize ? (
        <>
          <Resting when={calm}>
            <Prize prize={prize} pet={pet} />
          </Resting>
          <button type="button" className="btn play-go" autoFocus onClick={onClose}>
            Legal!
          </button>
        </>
      ) : (
        <>
          <span className="box-shaking">
            <SurpriseBoxArt box={box} size={120} />
          </span>
          <p role="status">Abrindo…</p>
        </>
      )}
    </GameDialog>
  )
}

function Prize({ prize, pet: { appearance, stage } }: { prize: BoxPrize; pet: ActivePet }) {
  const { item = '', variant = '', accessory, rarity, unique } = prize
  const piece = pieceOfGoods(prize)
  return (
    <div className={`box-prize ${rarityClass(rarity)}`} role="status">
      <span className="item-art play-pop">
        {piece?.kind === 'accessory' ? (
          <PetFigure
            {...{ appearance, accessory }}
            stage={Math.min(stage, 1)}
            mood="excited"
            size={130}
            calm
          />
        ) : (
          piece && <PiecePicture piece={piece} size={130} />
        )}
      </span>
      <Shout>{piece ? pieceName(piece) : 'Peça misteriosa'}</Shout>
      {item && <p>{findFurnitureVariant(item, variant)?.name}</p>}
      <div className="box-prize-tags">
        <RarityTag rarity={rarity} />
        {unique && <Tag tone="var(--gold)">Único no mundo</Tag>}
        {isNewGoods(prize) && <Tag tone="var(--toy-green)">Novidade</Tag>}
        {findFurniture(item)?.ugly && <Tag tone="var(--toy-red)">Feio de propósito</Tag>}
      </div>
      <p>
        {piece?.kind === 'accessory'
          ? 'Já está nos acessórios do seu mascote.'
          : 'Já está no seu inventário.'}
      </p>
      {rarity !== 'comum' && <Sprinkles />}
    </div>
  )
}
