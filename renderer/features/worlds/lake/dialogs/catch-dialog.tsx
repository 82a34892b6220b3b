import { useState } from 'react'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { api } from '#core/net/api.ts'
import { formatNumber } from '#core/text/amounts.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { showToast } from '#core/ui/store.ts'
import { loadPet, useActivePet, useCalmMode } from '#features/pet/index.ts'
import { SceneDialog } from '#features/pet/widgets/index.ts'
import { findFish } from '#shared/world/fish.ts'
import { FishArt } from '../art/index.ts'
import { load } from '../fishing/store.ts'
import type { CatchDialogProps } from './index.ts'
import './catch-dialog.css'

/** The skeleton fish on the line: its catcher takes it home as a piece for the wall. */
export function CatchDialog({ caught, onClose, pet: given }: CatchDialogProps) {
  const calm = useCalmMode()
  const own = useActivePet()
  const pet = given ?? own
  const [isFraming, setFraming] = useState(false)
  /** Until a try has failed, the stage ends only with the framed fish. */
  const [canLeave, setCanLeave] = useState(false)
  const species = findFish(caught.speciesId) ?? findFish('peixe_esqueleto')!

  async function frame(): Promise<void> {
    setFraming(true)
    try {
      const { success } = await api.post('/fishing/@me/frame-skeleton')
      if (success) {
        showToast(
          'Peixe Esqueleto Emoldurado! Decoração de parede única adicionada ao seu inventário.',
          'success',
        )
        onClose()
      } else showToast('O peixe não está no seu balde. Se já virou quadro, está no seu inventário.', 'error')
    } catch (error) {
      reportError(error)
    }
    setCanLeave(true)
    setFraming(false)
    // After a failure, too: the server may have framed it, and only its answer was lost.
    void loadPet()
    void load()
  }

  return (
    <SceneDialog
      label="Item Lendário Encontrado"
      className="catch-stage"
      mood="cave"
      calm={calm}
      onEscape={() => canLeave && onClose()}
    >
      {canLeave && <IconButton icon="x" className="catch-close" label="Fechar" onClick={onClose} />}
      <div className="catch-scene">
        <i className="catch-rays" />
        <div className="catch-fish">
          <FishArt species={species} size={180} />
        </div>
        <div className="catch-pet">
          {pet && (
            <PetFigure
              appearance={pet.appearance}
              stage={pet.stage}
              accessories={pet.accessories}
              size={150}
              mood="excited"
              pose="zelda"
            />
          )}
        </div>
      </div>
      <div className="catch-banner">
        <Tag tone="var(--gold)">★ LENDÁRIO · HALLOWEEN ★</Tag>
        <h2>
          <Shout>Peixe Esqueleto Fisgado!</Shout>
        </h2>
        <p>Exemplar único no servidor · Peso: {formatNumber(caught.kg)} kg</p>
        <GoButton
          autoFocus
          busy={isFraming}
          title="Transformar este peixe em uma decoração única de parede em madeira nobre"
          onClick={frame}
        >
          {isFraming ? 'Emoldurando…' : 'Emoldurar Decoração de Parede'}
        </GoButton>
      </div>
    </SceneDialog>
  )
}
