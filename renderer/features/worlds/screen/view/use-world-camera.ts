import { type MouseEvent, type PointerEvent, useRef, type WheelEvent } from 'react'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { isWheelNotch } from '#core/ui/controls/wheel.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'
import { clamp } from '#shared/numbers.ts'
import type { WorldView } from './world-view.ts'

const ZOOM = { least: 0.5, most: 1.35, step: 1.08 }
const RADIANS_PER_PX = -0.006
const CLICK = { px: 6, ms: 400 }

function storedZoom(key: string): number {
  const zoom = Number(readStoredWord(key))
  return zoom > 0.45 && zoom < 1.4 ? zoom : 1
}

interface Drag {
  id: number
  lastX: number
  /** `at` is when the button went down: where frames take long, the page hears of it only later. */
  from: { x: number; y: number; at: number }
}

interface WorldCameraOptions {
  view: WorldView
  /** Under which the zoom is kept on this computer. */
  zoomKey: string
  /** A short click on the picture, by mouse. */
  onClick?: () => void
  /** It may take any time: who has been told to hold the button down does so. */
  isPatient?: boolean
  /** Whether a press on the picture means something else than turning it. */
  isTaken?: (press: PointerEvent) => boolean
}

/** Turning by dragging the ground, and zooming by the wheel. */
export function useWorldCamera({ view, zoomKey, onClick, isPatient, isTaken }: WorldCameraOptions) {
  /** How far the camera stands off; 1 is the usual distance. */
  const zoom = useRef<number>(undefined)
  const drag = useRef<Drag | null>(null)
  const currentZoom = () => (zoom.current ??= storedZoom(zoomKey))

  function moveAway(away: boolean): void {
    const next = away ? currentZoom() * ZOOM.step : currentZoom() / ZOOM.step
    zoom.current = clamp(next, ZOOM.least, ZOOM.most)
    writeStoredWord(zoomKey, String(zoom.current))
  }

  const stop = () => void (drag.current = null)

  return {
    zoom: currentZoom,
    moveAway,
    turn: (radians: number) => view.world?.turn(radians),
    /** For the element that holds the picture; the wheel, also for the signs over it. */
    handlers: {
      onPointerDown(event: PointerEvent) {
        const { button, pointerId: id, clientX: x, clientY: y, currentTarget, timeStamp: at } = event
        // What a double click closes may have lain over the picture.
        if (button !== 0 || !view.world || isTaken?.(event)) return
        currentTarget.setPointerCapture?.(id)
        drag.current = { id, lastX: x, from: { x, y, at } }
      },
      onPointerMove({ pointerId, pointerType, buttons, clientX: x, clientY: y }: PointerEvent) {
        view.pointAt(pointerType === 'mouse' ? { x, y } : null)
        if (drag.current?.id !== pointerId) return
        if (!(buttons & 1) || !isOnTop(worldOnScreen())) return stop()
        view.world?.turn((x - drag.current.lastX) * RADIANS_PER_PX)
        drag.current.lastX = x
      },
      onPointerUp({ pointerId, pointerType, clientX, clientY, timeStamp }: PointerEvent) {
        const from = drag.current?.id === pointerId && drag.current.from
        stop()
        if (!from || pointerType === 'touch') return
        const isStill = Math.hypot(clientX - from.x, clientY - from.y) < CLICK.px
        if (isStill && (isPatient || timeStamp - from.at < CLICK.ms)) onClick?.()
      },
      onPointerCancel: stop,
      onPointerLeave: () => view.pointAt(null),
      onWheel: (event: WheelEvent) => isWheelNotch(event) && moveAway(event.deltaY > 0),
      onContextMenu: (event: MouseEvent) => event.preventDefault(),
    },
  }
}

export type WorldCamera = ReturnType<typeof useWorldCamera>
