import { useLayoutEffect, useRef, useState } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { Rect } from '#shared/host/bridge.ts'
import { anchorToPoint } from '../geometry.ts'
import { OverlayPieceLook, OverlayPieceOptions } from '../piece-controls.tsx'
import { OVERLAY_PIECE_INFO } from '../piece-info.ts'
import { selectPiece } from '../runtime.ts'
import { type OverlayPieceId, patchOverlayPiece, useOverlaySettings } from '../settings.ts'
import { inspectorPlace } from './arranging.ts'

export const boxOf = (page: Document, id: OverlayPieceId): DOMRect | undefined =>
  page.querySelector(`[data-box="${id}"]`)?.getBoundingClientRect()

export function showPiece(id: OverlayPieceId, on: boolean): void {
  patchOverlayPiece(id, { on })
  selectPiece(on ? id : null)
}

export function OverlayInspector({ id, area }: { id: OverlayPieceId; area: Rect }) {
  const piece = useOverlaySettings((settings) => settings[id])
  const { ax, ay } = piece
  // One of the modes has a row more.
  const mode = 'mode' in piece && piece.mode
  const panel = useRef<HTMLElement>(null)
  const [place, setPlace] = useState<{ left: number; top: number }>()
  // Not at a change of size: the slider would run away under the pointer.
  useLayoutEffect(() => {
    const { ownerDocument, offsetWidth, offsetHeight } = panel.current!
    const box = boxOf(ownerDocument, id)
    if (!box) return
    // A piece that was just switched on hasn't moved to its anchors yet.
    const { x, y } = anchorToPoint(area, box.width, box.height, ax, ay)
    setPlace(
      inspectorPlace(area, { left: x, right: x + box.width, top: y }, { w: offsetWidth, h: offsetHeight }),
    )
  }, [id, ax, ay, mode, area])

  const { icon, name, description } = OVERLAY_PIECE_INFO[id]
  return (
    <section
      ref={panel}
      className="ov-ed-inspector"
      aria-label={`Opções: ${name}`}
      style={place ?? { visibility: 'hidden' }}
    >
      <header>
        <Icon name={icon} />
        <div className="grow">
          <h3>{name}</h3>
          <p className="small muted">{description}</p>
        </div>
        <IconButton icon="x" size={18} label="Fechar opções" onClick={() => selectPiece(null)} />
      </header>
      <div className="ov-ed-options">
        <OverlayPieceLook id={id} />
        <OverlayPieceOptions id={id} />
      </div>
      <footer>
        <button
          type="button"
          className="btn secondary sm"
          onClick={() => patchOverlayPiece(id, { ax: 0.5, ay: 0.5 })}
        >
          Centralizar
        </button>
        <button type="button" className="btn secondary sm" onClick={() => showPiece(id, false)}>
          <Icon name="eyeOff" size={16} />
          Esconder peça
        </button>
      </footer>
    </section>
  )
}
