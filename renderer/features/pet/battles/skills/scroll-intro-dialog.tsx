import { SkillScrollArt } from '#art/bag/scroll.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { useActivePet, useCalmMode } from '../../state/store.ts'
import { PetRecordFigure } from '../../widgets/figures.tsx'
import { battleActions } from '../actions.ts'
import './skill-dialogs.css'

export function ScrollIntroDialog() {
  const pet = useActivePet()
  const calm = useCalmMode()
  return (
    pet && (
      <GameDialog
        mood="battle"
        calm={calm}
        role="alertdialog"
        label="Pergaminhos"
        size="sm"
        className="scroll-intro"
        onClose={() => {}}
      >
        <div className="play-rays">
          <PetRecordFigure pet={pet} size={170} mood="happy" />
          <SkillScrollArt size={54} />
        </div>
        <h2>{pet.name} aprendeu algo novo!</h2>
        <p>
          Seu mascote adquiriu uma habilidade bem interessante. Se ele se esforçar o suficiente, conseguirá
          transformar uma nova habilidade em um pergaminho. Com esse pergaminho você poderá guardar para usar
          depois ou vender no leilão pelo preço que achar justo.
        </p>
        <BusyButton onClick={battleActions.scrollIntroSeen}>Entendi</BusyButton>
      </GameDialog>
    )
  )
}
