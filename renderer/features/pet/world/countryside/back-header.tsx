import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { Amount, Chip } from '#core/ui/play/facts.tsx'
import type { ActivePet } from '#shared/pet/records.ts'
import './countryside.css'

interface BackToRoomHeaderProps {
  pet: ActivePet
  onBack: () => void
}

export function BackToRoomHeader({ pet, onBack }: BackToRoomHeaderProps) {
  return (
    <>
      <Chip className="scene-coins" title="Suas moedas atuais">
        <Amount value={pet.coins} />
      </Chip>
      <Piece
        className="scene-walk is-right"
        title="Voltar ao quarto do mascote"
        aria-label="Voltar ao cômodo"
        onClick={(event) => {
          // In the home column, a click on the scene opens the panel.
          event.stopPropagation()
          onBack()
        }}
      >
        <Icon name="home" size={18} />
      </Piece>
    </>
  )
}
