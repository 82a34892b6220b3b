import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { HudButton } from '#core/ui/play/hud.tsx'
import type { WorldCamera } from './use-world-camera.ts'
import './camera-buttons.css'

const TURN = 0.5
const TURN_TITLE = 'Girar a câmera (ou arraste o chão)'

interface CameraButtonsProps {
  camera: WorldCamera
  /** Inside a building the camera stands still. */
  canTurn: boolean
}

export function CameraButtons({ camera, canTurn }: CameraButtonsProps) {
  const button = (icon: IconName, label: string, title: string, act: () => void, className?: string) => (
    <HudButton aria-label={label} title={title} onClick={act}>
      <Icon name={icon} size={18} className={className} />
    </HudButton>
  )
  return (
    <div className="camera-buttons" role="group" aria-label="Câmera">
      {canTurn && (
        <>
          {button('restart', 'Girar para a esquerda', TURN_TITLE, () => camera.turn(TURN), 'is-mirrored')}
          {button('restart', 'Girar para a direita', TURN_TITLE, () => camera.turn(-TURN))}
        </>
      )}
      {button('plus', 'Aproximar', 'Aproximar (ou role o mouse)', () => camera.moveAway(false))}
      {button('minus', 'Afastar', 'Afastar (ou role o mouse)', () => camera.moveAway(true))}
    </div>
  )
}
