import type { ReactNode } from 'react'
import { useUi } from '#core/ui/store.ts'
import { useCalmMode } from '../state/store.ts'
import { Resting } from '../widgets/resting.tsx'

/** For the drawings at the side of the window, which nobody watches while a dialog is open. */
export function RestingBeside({ children }: { children: ReactNode }) {
  const isCovered = useUi(({ modals }) => modals.length > 0)
  const calm = useCalmMode()
  return <Resting when={isCovered || calm}>{children}</Resting>
}
