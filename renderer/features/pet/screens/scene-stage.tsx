import { createElement, type Ref } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { openModal } from '#core/ui/store.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { usePettingGesture } from '../companion/petting.ts'
import { PettableRoom } from '../room/pettable-room.tsx'
import { PetRoomView } from '../room/room-view.tsx'
import { useCareState } from '../state/care-state.ts'
import type { SceneProps } from '../state/later-rooms.ts'
import { useWalkOut } from '../widgets/walk-out.ts'
import { screenOf, useShownScene } from './scenes.ts'
import './scene-stage.css'

const WALKS = [
  {
    to: 'stalls',
    icon: 'chevronLeft',
    label: 'Ir à Feira de Barracas',
    title: 'Caminhar até a Feira de Barracas',
  },
  { to: 'market', icon: 'chevronRight', label: 'Ir ao Mercado Negro', title: 'Caminhar até o Mercado Negro' },
] as const

const openPanel = () => void openModal({ kind: 'pet' })

interface SceneStageProps {
  pet: ActivePet
  variant: SceneProps['variant']
  ref?: Ref<HTMLDivElement>
}

/** The pet where it is: in its room, with the ways out of it, or in the place it walked to. */
export function SceneStage({ pet, variant, ref }: SceneStageProps) {
  const scene = useShownScene()
  const { isLeaving, walkTo, walkBack } = useWalkOut()
  const { away, asleep, building } = useCareState(pet)
  const petting = usePettingGesture()
  const screen = screenOf(scene, variant)
  const isHome = variant === 'home'
  const staysIn = isHome && away ? 'Passeando no momento' : asleep && 'Acorde seu mascote para sair'
  return (
    <div ref={ref} className="scene-stage" data-scene={scene} data-variant={variant}>
      {screen ? (
        <ErrorBoundary
          label="mascote"
          about={scene}
          frame={(failure) => (
            <div className="scene-failure">
              {failure}
              <button type="button" className="btn secondary" onClick={walkBack}>
                Voltar ao cômodo
              </button>
            </div>
          )}
        >
          <UntilLoaded
            fallback={
              <div className="scene-loading">
                <Waiting />
              </div>
            }
          >
            {createElement(screen, {
              pet,
              variant,
              onBack: walkBack,
              onOpen: isHome ? openPanel : undefined,
            })}
          </UntilLoaded>
        </ErrorBoundary>
      ) : (
        <>
          {isHome ? (
            <PetRoomView variant="home" title={`Abrir ${pet.name}`} onPetClick={openPanel} {...petting} />
          ) : (
            <PettableRoom />
          )}
          {WALKS.filter(({ to }) => screenOf(to)).map(({ to, icon, label, title }) => (
            <Piece
              key={to}
              className="scene-walk"
              data-to={to}
              aria-label={label}
              title={staysIn || title}
              disabled={isLeaving || building || Boolean(staysIn)}
              onClick={() => walkTo(to)}
            >
              <Icon name={icon} size={18} />
            </Piece>
          ))}
        </>
      )}
    </div>
  )
}
