import { type PointerEvent, type ReactNode, useRef, useState, type WheelEvent } from 'react'
import { createPortal } from 'react-dom'
import { clamp } from '#shared/numbers.ts'
import { isWheelNotch } from '../controls/wheel.ts'
import { layerRoot } from '../layers/layer-root.ts'
import { useLayer } from '../layers/layers.ts'
import './photo-viewer.css'

const ZOOM_STEP = 1.15
const ZOOM_MAX = 6

interface Position {
  scale: number
  /** From the middle of the window, in pixels. */
  x: number
  y: number
}
const START: Position = { scale: 1, x: 0, y: 0 }

/** One notch of the wheel; the point at this distance from the picture's middle stays where it is. */
export function zoom(from: Position, closer: boolean, distance: { x: number; y: number }): Position {
  const scale = clamp(closer ? from.scale * ZOOM_STEP : from.scale / ZOOM_STEP, 1, ZOOM_MAX)
  if (scale === 1) return START
  const growth = scale / from.scale - 1
  return { scale, x: from.x - distance.x * growth, y: from.y - distance.y * growth }
}

interface PhotoViewerProps {
  label: string
  onClose: () => void
  children: ReactNode
}

/** A picture over the whole window: the wheel zooms around the pointer, dragging moves what is zoomed. */
export function PhotoViewer({ label, onClose, children }: PhotoViewerProps) {
  const layer = useRef<HTMLDivElement>(null)
  const box = useRef<HTMLDivElement>(null)
  const drag = useRef<{ x: number; y: number } | null>(null)
  const [at, setAt] = useState(START)
  useLayer(layer, { close: onClose })

  const onWheel = (event: WheelEvent) => {
    if (!isWheelNotch(event)) return
    const { deltaY, clientX, clientY } = event
    const { left, top, width, height } = box.current!.getBoundingClientRect()
    const distance = { x: clientX - (left + width / 2), y: clientY - (top + height / 2) }
    setAt((now) => zoom(now, deltaY < 0, distance))
  }
  const onPointerDown = (event: PointerEvent) => {
    event.currentTarget.setPointerCapture(event.pointerId)
    drag.current = { x: event.clientX - at.x, y: event.clientY - at.y }
  }
  const onPointerMove = ({ clientX, clientY }: PointerEvent) => {
    const start = drag.current
    if (start && at.scale > 1) setAt({ ...at, x: clientX - start.x, y: clientY - start.y })
  }
  const release = () => {
    drag.current = null
  }
  return createPortal(
    <div
      ref={layer}
      className="photo-viewer"
      role="dialog"
      aria-modal="true"
      aria-label={label}
      onWheel={onWheel}
      onClick={onClose}
    >
      <div
        ref={box}
        className="photo-viewer-picture"
        data-zoomed={at.scale > 1 || undefined}
        style={{ translate: `${at.x}px ${at.y}px`, scale: at.scale }}
        onClick={(event) => event.stopPropagation()}
        onPointerDown={onPointerDown}
        onPointerMove={onPointerMove}
        onPointerUp={release}
        onPointerCancel={release}
      >
        {children}
      </div>
      <p className="photo-viewer-hint">Role para dar zoom, arraste para mover. Esc fecha.</p>
      <button type="button" className="icon-btn photo-viewer-close" aria-label="Fechar" autoFocus>
        ×
      </button>
    </div>,
    layerRoot(),
  )
}
