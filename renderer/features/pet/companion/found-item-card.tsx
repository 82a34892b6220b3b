import { useEffect, useState } from 'react'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { findAccessory, wearAccessory } from '#shared/pet/accessories.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { petRequest } from '../state/requests.ts'
import { useCalmMode, usePet } from '../state/store.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import { RarityTag } from '../widgets/rarity-tag.tsx'
import './moments.css'

/** It is in the inventory already. */
const keep = () => usePet.setState({ found: null })

export function FoundItemCard({ pet, found }: { pet: ActivePet; found: string }) {
  const calm = useCalmMode()
  const [isOpen, setOpen] = useState(false)
  const accessory = findAccessory(found)
  // What waits for this card to close would wait for ever.
  useEffect(() => {
    if (!accessory) keep()
  }, [accessory])
  if (!accessory) return null

  async function wear(): Promise<void> {
    if (
      !(await petRequest('put', '/pets/@me/accessories', {
        accessories: wearAccessory(pet.accessories, found),
      }))
    )
      return
    keep()
    react('happy')
  }

  return (
    <GameDialog
      mood="pet"
      calm={calm}
      size="sm"
      label="Achado"
      className="found-card"
      onClose={isOpen ? keep : () => setOpen(true)}
    >
      {isOpen ? (
        <>
          <div className={`play-rays play-pop ${rarityClass(accessory.rarity)}`}>
            <PetRecordFigure pet={{ ...pet, accessories: [found] }} size={130} mood="excited" />
          </div>
          <Shout role="status">{accessory.name}!</Shout>
          <RarityTag rarity={accessory.rarity} />
          <div className="found-card-buttons">
            <GoButton autoFocus onClick={wear}>
              Usar agora
            </GoButton>
            <button type="button" className="btn secondary" onClick={keep}>
              Guardar
            </button>
          </div>
        </>
      ) : (
        <>
          <Shout>{pet.name} achou alguma coisa!</Shout>
          <span className="play-rays">
            <button
              type="button"
              className="found-gift"
              aria-label="Abrir presente"
              onClick={() => setOpen(true)}
            >
              <GiftArt />
            </button>
          </span>
          <p className="hint">Clique para abrir</p>
        </>
      )}
    </GameDialog>
  )
}

function GiftArt() {
  return (
    <svg aria-hidden width={70} height={70} viewBox="0 0 70 70">
      <rect x={10} y={30} width={50} height={36} rx={4} fill="#8b5cf6" />
      <rect x={6} y={20} width={58} height={14} rx={4} fill="#a78bfa" />
      <path d="M30 20h10v46H30z" fill="#facc15" />
      <path
        d="M35 19C28 3 14 7 19 15q4 5 16 4zc7-16 21-12 16-4q-4 5-16 4z"
        fill="none"
        stroke="#facc15"
        strokeWidth={4.5}
        strokeLinejoin="round"
      />
    </svg>
  )
}
