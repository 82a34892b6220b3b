import { type ReactNode, useEffect, useRef } from 'react'
import { useLayer } from '#core/ui/layers/layers.ts'
import { Cover } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'

interface PartyDialogProps {
  label: string
  className?: string
  /** Escape, or a press on the backdrop. */
  onClose: () => void
  children: ReactNode
}

/** It lies in the stage, so that it shows in full screen too. */
export function PartyDialog({ label, className, onClose, children }: PartyDialogProps) {
  const panel = useRef<HTMLDivElement>(null)
  useLayer(panel, { close: onClose, closesOn: (target) => target === panel.current?.parentElement })
  useEffect(() => panel.current!.focus({ preventScroll: true }), [])
  return (
    <Cover
      ref={panel}
      role="dialog"
      aria-label={label}
      tabIndex={-1}
      className={classes('party-dialog', className)}
    >
      {children}
    </Cover>
  )
}
