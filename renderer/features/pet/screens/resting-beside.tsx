import type { ReactNode } from 'react'
import { useUi } from '#core/ui/store.ts'
import { usePetDuel } from '../games/duels/store.ts'
import { useMailOpen } from '../mail/store.ts'
import { useCalmMode, usePet } from '../state/store.ts'
import { Resting } from '../widgets/resting.tsx'

/** For the drawings at the side of the window, which nobody watches while a dialog is open. */
export function RestingBeside({ children }: { children: ReactNode }) {
  const isCovered = useUi(({ modals }) => modals.length > 0)
  // The pet's own pop-ups aren't among the window's dialogs.
  const hasMail = useMailOpen(({ open }) => open)
  const hasDuel = usePetDuel(({ match }) => match !== null)
  const hasMoment = usePet(({ found, evolving }) => Boolean(found || evolving))
  const calm = useCalmMode()
  return <Resting when={isCovered || hasMail || hasDuel || hasMoment || calm}>{children}</Resting>
}
