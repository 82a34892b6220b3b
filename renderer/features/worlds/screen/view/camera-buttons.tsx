import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { HudButton } from '#core/ui/play/hud.tsx'
import type { WorldCamera } from './use-world-camera.ts'
import './camera-buttons.css'

const TURN = 0.5

export interface CameraButtonsProps {
  camera: WorldCamera
  /** Inside a building the camera stands still. */
  canTurn: boolean
  /** What also turns it, to the left and to the right. */
  hints?: readonly [left: string, right: string]
}

const BY_HAND = ['ou arraste o chão', 'ou arraste o chão'] as const

export function CameraButtons({ camera, canTurn, hints = BY_HAND }: CameraButtonsProps) {
  const button = (icon: IconName, label: string, title: string, act: () => void, className?: string) => (
    <HudButton aria-label={label} title={title} onClick={act}>
      <Icon name={icon} size={18} className={className} />
    </HudButton>
  )
  return (
    <div className="camera-buttons" role="group" aria-label="Câmera">
      {canTurn && (
        <>
          {button(
            'restart',
            'Girar para a esquerda',
            `Girar a câmera (${hints[0]})`,
            () => camera.turn(TURN),
            'is-mirrored',
          )}
          {button('restart', 'Girar para a direita', `Girar a câmera (${hints[1]})`, () =>
            camera.turn(-TURN),
          )}
        </>
      )}
      {button('plus', 'Aproximar', 'Aproximar (ou role o mouse)', () => camera.moveAway(false))}
      {button('minus', 'Afastar', 'Afastar (ou role o mouse)', () => camera.moveAway(true))}
    </div>
  )
}
