import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { useLayer } from '#core/ui/layers/layers.ts'
import type { Mood } from '#core/ui/play/mood.ts'
import '#core/ui/play/play.css'

interface SceneDialogProps {
  label: string
  className: string
  mood: Mood
  calm: boolean
  /** Nothing else closes a scene, or asks to. */
  onEscape: () => void
  children: ReactNode
  ref?: Ref<HTMLDivElement>
}

/** A dialog that is a scene of its own: it takes the keys and the focus, and lies over everything but its own dialogs. */
export function SceneDialog({ label, className, mood, calm, onEscape, children, ref }: SceneDialogProps) {
  const root = useRef<HTMLDivElement>(null)
  useImperativeHandle(ref, () => root.current!, [])
  useLayer(root, { close: onEscape, closesOn: () => false })
  useLayoutEffect(() => {
    const { current } = root
    if (!current?.contains(document.activeElement)) current?.focus({ preventScroll: true })
  }, [])
  return createPortal(
    <div className="backdrop" data-toasts="top">
      <div
        ref={root}
        className={`modal ${className}`}
        role="dialog"
        aria-modal="true"
        aria-label={label}
        data-play={mood}
        data-calm={calm || undefined}
        tabIndex={-1}
      >
        {children}
      </div>
    </div>,
    layerRoot(),
  )
}
