import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { isRecord, readStored, writeStored } from '#core/state/stored.ts'
import { type Point, windowBox } from '#core/ui/layers/placement.ts'

const STORAGE_KEY = 'kiv.pool.pos'
const WIDTH = 360
const MARGIN = 8
/** So much of the panel stays above the window's lower edge. */
const LEAST_HEIGHT = 120

const isPoint = (value: unknown): value is Point =>
  isRecord(value) && Number.isFinite(value.x) && Number.isFinite(value.y)

/** Where the user put the panel, kept inside the window, and the events of the handle that moves it. */
export function usePanelPlace() {
  const [put, setPut] = useState(() => readStored(STORAGE_KEY, isPoint))
  const [room, setRoom] = useState(windowBox)
  const grabbedAt = useRef<Point>(null)
  useEffect(() => {
    const measure = () => setRoom(windowBox())
    addEventListener('resize', measure)
    return () => removeEventListener('resize', measure)
  }, [])

  const { x, y } = put ?? { x: room.width - WIDTH - 24, y: 84 }
  const left = Math.max(MARGIN, Math.min(room.width - WIDTH - MARGIN, x))
  const top = Math.max(MARGIN, Math.min(room.height - LEAST_HEIGHT, y))
  const handle = {
    onPointerDown({ button, target, currentTarget, pointerId, clientX, clientY }: PointerEvent) {
      if (button !== 0 || (target as Element).closest('button')) return
      currentTarget.setPointerCapture(pointerId)
      grabbedAt.current = { x: clientX - left, y: clientY - top }
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (grabbedAt.current) setPut({ x: clientX - grabbedAt.current.x, y: clientY - grabbedAt.current.y })
    },
    onLostPointerCapture() {
      grabbedAt.current = null
      writeStored(STORAGE_KEY, put)
    },
  }
  return { left, top, width: WIDTH, handle }
}
