import { type ReactNode, useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { anchorToPoint } from '../geometry.ts'
import { useDisplayBounds } from '../runtime.ts'
import { useOverlaySettings } from '../settings.ts'
import { type BoxSize, watchBoxSize } from './box-size.ts'
import { type OverlayWindowId, placeWindow, useOverlayWindow } from './registry.ts'

interface OverlayPieceProps {
  id: Exclude<OverlayWindowId, 'edit'>
  hidden: boolean
  children: ReactNode
}

/** Draws its content in a window of its own, and keeps that window as large as it and at its anchors. */
export function OverlayPiece({ id, hidden, children }: OverlayPieceProps) {
  const { ax, ay, size, alpha } = useOverlaySettings((settings) => settings[id])
  const bounds = useDisplayBounds()
  const handle = useOverlayWindow(id)
  const [box, setBox] = useState<BoxSize>()

  useEffect(() => (handle ? watchBoxSize(handle.root, setBox) : undefined), [handle])
  useEffect(() => {
    if (!handle) return
    const drawn = box && box.w >= 2 && box.h >= 2 && handle.root.querySelector('.ov-piece > *')
    if (hidden || !drawn || !bounds) return placeWindow(handle, null)
    placeWindow(handle, { ...anchorToPoint(bounds, box.w, box.h, ax, ay), width: box.w, height: box.h })
  }, [handle, hidden, box, bounds, ax, ay])

  if (!handle) return null
  const style = { '--s': size, opacity: alpha }
  return createPortal(
    <div className="ov-piece" style={style}>
      {children}
    </div>,
    handle.root,
  )
}
