import { type ReactNode, useState } from 'react'
import { ErrorBoundary } from '../loading/error-boundary.tsx'
import { UntilLoaded } from '../loading/until-loaded.tsx'
import { Modal } from './modal.tsx'

interface FailsAloneProps {
  /** Where it failed: "Algo deu errado em …". */
  label: string
  onClose?: () => void
  children: ReactNode
}

/** For what lies over the screen: it loads and fails by itself. The failure is a dialog, and can be put away. */
export function FailsAlone({ label, onClose, children }: FailsAloneProps) {
  const [isAway, setAway] = useState(false)
  const close = () => {
    setAway(true)
    onClose?.()
  }
  if (isAway) return null
  return (
    <ErrorBoundary
      label={label}
      frame={(failure) => (
        <Modal size="sm" title="" onClose={close}>
          {failure}
        </Modal>
      )}
    >
      <UntilLoaded>{children}</UntilLoaded>
    </ErrorBoundary>
  )
}
