import { type KeyboardEvent, type PointerEvent, useEffect, useRef } from 'react'
import { setMusicWidth } from '../actions.ts'
import { PANEL_WIDTH, useMusic } from '../store.ts'

/** What the people of the call keep beside the widest panel. */
const STAGE_MIN = 320
const KEY_STEPS: Record<string, number> = { ArrowLeft: 20, ArrowRight: -20 }

function widestBeside(grip: Element): number {
  const room = grip.closest('.call-grid')?.clientWidth ?? innerWidth
  return Math.max(PANEL_WIDTH.min, room - STAGE_MIN)
}

export function MusicPanelGrip() {
  const width = useMusic((music) => music.width)
  const drag = useRef<{ x: number; width: number; limit: number }>(null)

  const press = ({ button, currentTarget: grip, pointerId, clientX }: PointerEvent) => {
    if (button !== 0) return
    grip.setPointerCapture(pointerId)
    const limit = widestBeside(grip)
    // In a small window the panel is drawn narrower than it was set.
    drag.current = { x: clientX, width: Math.min(width, limit), limit }
    document.body.classList.add('is-resizing')
  }
  const move = ({ clientX }: PointerEvent) => {
    if (drag.current)
      setMusicWidth(Math.min(drag.current.limit, drag.current.width + drag.current.x - clientX))
  }
  const release = () => {
    if (!drag.current) return
    drag.current = null
    document.body.classList.remove('is-resizing')
    setMusicWidth(useMusic.getState().width, true)
  }
  const step = ({ key, currentTarget }: KeyboardEvent) => {
    if (key in KEY_STEPS) setMusicWidth(Math.min(widestBeside(currentTarget), width + KEY_STEPS[key]), true)
  }
  // The music may be closed in the middle of a drag.
  useEffect(() => () => document.body.classList.remove('is-resizing'), [])
  return (
    <div
      className="music-grip"
      role="separator"
      aria-orientation="vertical"
      aria-label="Ajustar a largura do Bramblo Music"
      aria-valuemin={PANEL_WIDTH.min}
      aria-valuemax={PANEL_WIDTH.max}
      aria-valuenow={width}
      title="Arraste para ajustar a largura · duplo clique: tamanho padrão"
      tabIndex={0}
      onPointerDown={press}
      onPointerMove={move}
      onPointerUp={release}
      onPointerCancel={release}
      onKeyDown={step}
      onDoubleClick={() => setMusicWidth(PANEL_WIDTH.usual, true)}
    />
  )
}
