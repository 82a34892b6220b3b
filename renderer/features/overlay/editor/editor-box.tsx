import { type PointerEvent, useEffect, useRef, useState, type WheelEvent } from 'react'
import { formatPercent } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isWheelNotch } from '#core/ui/controls/wheel.ts'
import type { Rect } from '#shared/host/bridge.ts'
import { anchorToPoint, positionAnchors } from '../geometry.ts'
import { OVERLAY_PIECE_INFO } from '../piece-info.ts'
import { OverlayPieceSample } from '../pieces.tsx'
import { selectPiece, useOverlayRuntime } from '../runtime.ts'
import { type OverlayPieceId, patchOverlayPiece, useOverlaySettings } from '../settings.ts'
import { type BoxSize, watchBoxSize } from '../windows/box-size.ts'
import { type Guides, NO_GUIDES, sizeAfterGrip, sizeAfterWheel, snapAlong } from './arranging.ts'

/** Less than this is a click. */
const DRAG_PX = 4

interface EditorBoxProps {
  id: OverlayPieceId
  area: Rect
  sample: boolean
  onGuides: (guides: Guides) => void
}

/** Keeps the pointer on the element until it is let go, and tells where it went down. */
function grab(event: PointerEvent<HTMLElement>) {
  event.stopPropagation()
  event.currentTarget.setPointerCapture(event.pointerId)
  return { fromX: event.clientX, fromY: event.clientY }
}

export function OverlayEditorBox({ id, area, sample, onGuides }: EditorBoxProps) {
  const { ax, ay, size, alpha } = useOverlaySettings((settings) => settings[id])
  const selected = useOverlayRuntime(({ sel }) => sel === id)
  const content = useRef<HTMLDivElement>(null)
  const [box, setBox] = useState<BoxSize>()
  useEffect(() => watchBoxSize(content.current!, setBox), [])
  const { w, h } = box ?? { w: 0, h: 0 }
  const { x, y } = anchorToPoint(area, w, h, ax, ay)

  const drag = useRef<{ fromX: number; fromY: number; x: number; y: number; moved: boolean }>(null)
  const [dragging, setDragging] = useState(false)
  function pickUp(event: PointerEvent<HTMLElement>): void {
    if (event.button === 0) drag.current = { ...grab(event), x, y, moved: false }
  }
  function move({ clientX, clientY }: PointerEvent): void {
    const start = drag.current
    if (!start) return
    const [dx, dy] = [clientX - start.fromX, clientY - start.fromY]
    if (!start.moved) {
      if (Math.hypot(dx, dy) < DRAG_PX) return
      start.moved = true
      setDragging(true)
      selectPiece(id)
    }
    const left = snapAlong(start.x + dx, w, area.width)
    const top = snapAlong(start.y + dy, h, area.height)
    onGuides({ x: left.guide, y: top.guide })
    patchOverlayPiece(id, positionAnchors(area, w, h, left.at, top.at))
  }
  function putDown(): void {
    if (drag.current?.moved === false) selectPiece(id)
    drag.current = null
    setDragging(false)
    onGuides(NO_GUIDES)
  }
  function resize(next: number): void {
    if (next !== size) patchOverlayPiece(id, { size: next })
  }

  // The grip faces the free side of the monitor, where the piece grows to.
  const [atLeft, atTop] = [ax > 0.5, ay > 0.5]
  const grip = useRef<{ fromX: number; fromY: number; size: number; plain: BoxSize }>(null)
  function takeGrip(event: PointerEvent<HTMLElement>): void {
    grip.current = { ...grab(event), size, plain: { w: w / size, h: h / size } }
    selectPiece(id)
  }
  function pull({ clientX, clientY }: PointerEvent): void {
    const start = grip.current
    if (!start || !box) return
    const dx = (clientX - start.fromX) * (atLeft ? -1 : 1)
    const dy = (clientY - start.fromY) * (atTop ? -1 : 1)
    resize(sizeAfterGrip(start.size, start.plain, dx, dy))
  }

  const { icon, name } = OVERLAY_PIECE_INFO[id]
  const look = { '--s': size, opacity: id === 'reacts' ? 1 : alpha }
  return (
    <div
      className="ov-ed-box"
      data-box={id}
      data-selected={selected || undefined}
      data-dragging={dragging || undefined}
      data-grip={`${atTop ? 'top' : 'bottom'} ${atLeft ? 'left' : 'right'}`}
      style={{ left: x, top: y, visibility: box ? undefined : 'hidden' }}
      tabIndex={0}
      role="group"
      aria-label={name}
      onFocus={({ currentTarget }) => currentTarget.matches(':focus-visible') && selectPiece(id)}
      onPointerDown={pickUp}
      onPointerMove={move}
      onPointerUp={putDown}
      onPointerCancel={putDown}
      onWheel={(event: WheelEvent) => isWheelNotch(event) && resize(sizeAfterWheel(size, event.deltaY))}
    >
      <div ref={content} className="ov-piece" style={look}>
        <OverlayPieceSample id={id} sample={sample} live />
      </div>
      <span className="ov-ed-tag">
        <Icon name={icon} size={14} />
        {name} <small>{formatPercent(size)}</small>
      </span>
      <span
        className="ov-ed-grip"
        title="Arraste para mudar o tamanho"
        onPointerDown={takeGrip}
        onPointerMove={pull}
        onLostPointerCapture={() => (grip.current = null)}
      />
    </div>
  )
}
