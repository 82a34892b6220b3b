import { type ReactNode, useEffect, useReducer, useState } from 'react'
import { ErrorBoundary } from '../loading/error-boundary.tsx'
import { UntilLoaded } from '../loading/until-loaded.tsx'
import { Modal } from './modal.tsx'

interface FailsAloneProps {
  /** Where it failed: "Algo deu errado em …". */
  label: string
  onClose?: () => void
  children: ReactNode
}

const RETRY_MS = 30_000
/** What still stands then works: some fail right after they were drawn, and would say so at every try. */
const STANDS_MS = 1000

/**
 * For what lies over the screen or is one thing among others: it loads and fails by itself. The failure is a dialog;
 * once that is put away, it tries again in silence, or calls and battles would stay unseen until the next start.
 */
export function FailsAlone({ label, onClose, children }: FailsAloneProps) {
  const [isAway, setAway] = useState(false)
  const [attempt, tryAgain] = useReducer((attempts: number) => attempts + 1, 0)
  useEffect(() => {
    if (!isAway) return
    const timer = setInterval(tryAgain, RETRY_MS)
    return () => clearInterval(timer)
  }, [isAway])
  const close = () => {
    setAway(true)
    onClose?.()
  }
  return (
    <ErrorBoundary
      label={label}
      about={`${attempt}`}
      frame={(failure) =>
        !isAway && (
          <Modal size="sm" title="" onClose={close}>
            {failure}
          </Modal>
        )
      }
    >
      <UntilLoaded>
        {children}
        {isAway && <Back tell={setAway} />}
      </UntilLoaded>
    </ErrorBoundary>
  )
}

/** Is only there once what lies beside it is. */
function Back({ tell }: { tell: (isAway: false) => void }) {
  useEffect(() => {
    const timer = setTimeout(() => tell(false), STANDS_MS)
    return () => clearTimeout(timer)
  }, [tell])
  return null
}
