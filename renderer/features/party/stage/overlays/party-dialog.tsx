import { type ReactNode, useEffect, useRef } from 'react'
import { isTyping } from '#core/ui/controls/typing.ts'
import { useLayer } from '#core/ui/layers/layers.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { Cover } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'

interface PartyDialogProps {
  label: string
  className?: string
  /** Escape, or a press on the backdrop. Without it the dialog stays, and Tab reaches the rest of the window. */
  onClose?: () => void
  children: ReactNode
}

/** It lies in the stage, so that it shows in full screen too. */
export function PartyDialog({ label, className, onClose, children }: PartyDialogProps) {
  const panel = useRef<HTMLDivElement>(null)
  useLayer(panel, {
    close: () => onClose?.(),
    trap: Boolean(onClose),
    closesOn: (target) => target === panel.current?.parentElement,
    under: !onClose,
  })
  useEffect(() => {
    // Somebody else's pause takes nobody out of the message that they are writing, or the dialog that they are in.
    if (!isTyping(document.activeElement) && isOnTop(panel.current))
      panel.current?.focus({ preventScroll: true })
  }, [])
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
