/*
 * Magnifies a stream by the wheel and moves it by dragging. `useStreamZoom` listens on the tile
 * and keeps one zoom value, which `ZoomView` turns into a CSS transform and `ZoomBadge` shows as a
 * percentage that can be reset. In that value `s` is the scale, while `x` and `y` are offsets as
 * fractions of the tile's size.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { clamp } from '#shared/numbers.ts'
import { clampZoom, type StreamZoom, wheelZoom, ZOOM_IDENTITY } from './zoom.ts'

/** A pointer that moves less than this is still a click. */
const CLICK_PX = 4

interface ZoomControl {
  z: StreamZoom
  reset: () => void
}

/** Lets the wheel magnify the stream in a tile, and the pointer move it. */
export function useStreamZoom(tile: HTMLElement | null, enabled: boolean): ZoomControl {
  const [z, setZ] = useState(ZOOM_IDENTITY)
  // The listeners outlive many renders and would see an old `z`. Through the ref, each event
  // builds on the latest value, even before React has rendered it.
  const now = useRef(z)
  const change = (next: StreamZoom) => {
    now.current = next
    setZ(next)
  }

  useEffect(() => {
    if (!tile || !enabled) return
    const end = new AbortController()
    const { signal } = end
    const isOnStream = ({ target }: Event) => target instanceof Element && target.closest('.zoom-view')
    // Outlives `drag`, which ends at pointerup, because the click comes only after that.
    let dragged = false
    let drag: { id: number; from: PointerEvent; start: StreamZoom; moved: boolean } | null = null

    const onWheel = (event: WheelEvent) => {
      if (!isOnStream(event)) return
      // Keeps the page from scrolling or zooming, which is why the listener is registered as not
      // passive.
      event.preventDefault()
      const box = tile.getBoundingClientRect()
      const pointer = [
        (event.clientX - box.left) / box.width,
        (event.clientY - box.top) / box.height,
      ] as const
      // Two fingers that move apart on a trackpad come as a wheel with Ctrl, in much smaller turns.
      const deltaY = event.ctrlKey ? clamp(7 * event.deltaY, -100, 100) : event.deltaY
      // With Ctrl, a turn of 3 counts as 21 and one of 20 is held at 100.
      change(wheelZoom(now.current, deltaY, ...pointer))
    }
    const onDown = (event: PointerEvent) => {
      dragged = false
      // At normal size there is nothing to move, so no drag begins.
      if (event.button === 0 && now.current.s > 1 && isOnStream(event))
        drag = { id: event.pointerId, from: event, start: now.current, moved: false }
    }
    const onMove = (event: PointerEvent) => {
      if (drag?.id !== event.pointerId) return
      const [dx, dy] = [event.clientX - drag.from.clientX, event.clientY - drag.from.clientY]
      if (!drag.moved) {
        if (Math.hypot(dx, dy) < CLICK_PX) return
        drag.moved = true
        // Captured only now, so that a plain click still reaches what lies under it. From here on,
        // moves count outside the tile too.
        tile.setPointerCapture(event.pointerId)
        tile.dataset.dragging = 'true'
      }
      // Reckoned from the start of the drag, not from the last step: in a tile 400 pixels wide,
      // 100 to the right always add 0.25.
      const { s, x, y } = drag.start
      change(clampZoom({ s, x: x + dx / tile.clientWidth, y: y + dy / tile.clientHeight }))
    }
    const onEnd = ({ pointerId }: PointerEvent) => {
      if (drag?.id !== pointerId) return
      dragged = drag.moved
      drag = null
      delete tile.dataset.dragging
    }
    // The click that ends a drag is none.
    const onClick = (event: MouseEvent) => {
      // Caught on its way down, the click never gets to the tile's own handler, which would change
      // the focus.
      if (dragged) event.stopPropagation()
      dragged = false
    }
    tile.addEventListener('click', onClick, { capture: true, signal })
    tile.addEventListener('wheel', onWheel, { passive: false, signal })
    tile.addEventListener('pointerdown', onDown, { signal })
    tile.addEventListener('pointermove', onMove, { signal })
    tile.addEventListener('pointerup', onEnd, { signal })
    tile.addEventListener('pointercancel', onEnd, { signal })
    return () => {
      end.abort()
      delete tile.dataset.dragging
      // A tile that shrinks into the strip shows the whole picture again.
      change(ZOOM_IDENTITY)
    }
  }, [tile, enabled])

  return { z, reset: () => change(ZOOM_IDENTITY) }
}

export function ZoomView({ z, children }: { z: StreamZoom; children: ReactNode }) {
  const isZoomed = z.s > 1
  const transform = isZoomed ? `translate(${z.x * 100}%, ${z.y * 100}%) scale(${z.s})` : undefined
  return (
    <div className="zoom-view" data-zoomed={isZoomed || undefined}>
      <div style={{ transform }}>{children}</div>
    </div>
  )
}

export function ZoomBadge({ z, reset }: ZoomControl) {
  if (z.s <= 1) return null
  return (
    <button
      type="button"
      className="zoom-badge"
      title="Voltar ao tamanho normal"
      onClick={(event) => {
        // Otherwise the click would also press the tile.
        event.stopPropagation()
        reset()
      }}
      onDoubleClick={(event) => event.stopPropagation()}
    >
      {Math.round(z.s * 100)}% <Icon name="x" size={12} />
    </button>
  )
}
