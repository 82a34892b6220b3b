import { use, useEffect, type RefObject } from 'react'
import { restDrawingsIn } from '#art/kit/clock.ts'
import { DialogEntry } from '#core/ui/dialogs/dialog-entry.ts'
import { useUi } from '#core/ui/store.ts'
import { useCalmMode } from '#features/pet/index.ts'

/** Nothing should move: in calm mode, and while another dialog lies over this one. */
export function useIsStill(): boolean {
  const isCalm = useCalmMode()
  const entry = use(DialogEntry)
  const isCovered = useUi(({ modals }) => entry !== undefined && modals.at(-1)?.entry !== entry)
  return isCalm || isCovered
}

/** Rests the drawings inside an element while `isStill`. */
export function useRestingDrawings(root: RefObject<Element | null>, isStill: boolean): void {
  useEffect(() => (isStill ? restDrawingsIn(root.current!) : undefined), [root, isStill])
}
