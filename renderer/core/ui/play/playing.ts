import { createStore } from '../../state/store.ts'
import { useUi } from '../store.ts'

const useStages = createStore(() => ({ onScreen: 0 }))

const count = (change: 1 | -1) => useStages.setState(({ onScreen }) => ({ onScreen: onScreen + change }))

/** A game is on screen until the result is called. */
export function showsGame(): () => void {
  count(1)
  return () => count(-1)
}

/**
 * The user is in a game that goes on without them: a dialog that they haven't asked for waits. Who has opened one
 * themselves isn't playing just then.
 */
export const isPlaying = (): boolean => useStages.getState().onScreen > 0 && !useUi.getState().modals.length

export function useIsPlaying(): boolean {
  const hasGame = useStages(({ onScreen }) => onScreen > 0)
  const hasDialog = useUi(({ modals }) => modals.length > 0)
  return hasGame && !hasDialog
}
