import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from '../state/timers.ts'

interface PolaroidViewer {
  open: boolean
  show: () => void
  close: () => void
}

/** The photo on the wall of the pet's room, seen large. */
export const usePolaroidViewer = createStore<PolaroidViewer>((set) => ({
  open: false,
  show: () => set({ open: true }),
  close: () => set({ open: false }),
}))
emptyOnSignOut(usePolaroidViewer)
