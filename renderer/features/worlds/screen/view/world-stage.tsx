import { type ComponentProps, type ReactNode, useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { HudButton } from '#core/ui/play/hud.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { useCalmMode } from '#features/pet/index.ts'
import type { WorldCamera } from './use-world-camera.ts'
import type { WorldEngine } from '../entry/use-world-engine.ts'
import { SpreadSigns } from './world-sign.tsx'
import { type WorldView, WorldViewContext } from './world-view.ts'
import './world-stage.css'

interface WorldStageProps extends ComponentProps<'div'> {
  /** For screen readers. */
  label: string
  engine: Pick<WorldEngine, 'mount'>
  view: WorldView
  camera: WorldCamera
  nightness?: number
  /** What lies over the picture, from back to front. */
  children: ReactNode
}

/** A 3-D world and what lies over it. Only the picture itself turns the camera. */
export function WorldStage(props: WorldStageProps) {
  const { label, engine, view, camera, nightness = 0, className, children, ...rest } = props
  const calm = useCalmMode()
  const [root, setRoot] = useState<HTMLElement | null>(null)
  useEffect(() => takeKeyboard(root), [root])
  const { onWheel, ...byHand } = camera.handlers
  return (
    <div
      {...rest}
      ref={setRoot}
      className={classes('lk3-stage world-stage', calm && 'calm', className)}
      style={nightness ? cssVars({ night: nightness }) : undefined}
      data-night={nightness > 0 || undefined}
      role="group"
      aria-label={label}
      tabIndex={-1}
      data-world
      data-toasts="top"
      // Signs glide under the mouse as the camera comes nearer. What lies around the picture keeps the wheel.
      onWheel={(event) =>
        (event.target as Element).closest('.world-picture, .world-sign-place') && onWheel(event)
      }
    >
      <div ref={engine.mount} className="world-picture" {...byHand} />
      <WorldViewContext value={view}>
        {children}
        <SpreadSigns stage={root} />
      </WorldViewContext>
    </div>
  )
}

export const BackToRoom = ({ onBack }: { onBack: () => void }) => (
  <HudButton aria-label="Voltar ao cômodo" title="Voltar ao quarto do mascote" onClick={onBack}>
    <Icon name="home" size={18} />
  </HudButton>
)

interface WorldTroubleProps {
  trouble: NonNullable<WorldEngine['trouble']>
  /** With its article: "A fazenda". */
  name: string
  onRetry: () => void
  onBack: () => void
}

/** In place of a world that can't be drawn. */
export function WorldTrouble({ trouble, name, onRetry, onBack }: WorldTroubleProps) {
  const texts = {
    noWebGL: `${name} é em 3D e este aparelho não tem WebGL.`,
    failed: `${name} não abriu.`,
    stopped: 'A placa de vídeo interrompeu o desenho em 3D.',
  }
  return (
    <div className="world-trouble" role="alert">
      <EmptyState mascot="triste" title={texts[trouble]} />
      <div>
        {trouble !== 'noWebGL' && (
          <button type="button" className="btn" onClick={onRetry}>
            Tentar de novo
          </button>
        )}
        <button type="button" className="btn secondary" onClick={onBack}>
          Voltar ao cômodo
        </button>
      </div>
    </div>
  )
}
