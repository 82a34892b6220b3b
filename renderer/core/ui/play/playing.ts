import { useEffect } from 'react'
import { createStore } from '../../state/store.ts'
import { useUi } from '../store.ts'

/** How many games are on screen: in the call's view, and in a dialog such as the pet's panel. */
const useGames = createStore(() => ({ call: 0, dialog: 0 }))
type Place = keyof ReturnType<typeof useGames.getState>

/** A game that goes on without its player is on screen, until the result is called. */
export function showsGame(place: Place): () => void {
  const count = (change: 1 | -1) => useGames.setState((games) => ({ [place]: games[place] + change }))
  count(1)
  return () => count(-1)
}

/** The same for as long as the component is mounted and `isOn`. */
export function useGameShown(place: Place, isOn = true): void {
  useEffect(() => (isOn ? showsGame(place) : undefined), [place, isOn])
}

/** Then a dialog that the user hasn't asked for waits. Who has opened one over the call isn't playing there. */
export function isPlaying(): boolean {
  const { call, dialog } = useGames.getState()
  return dialog > 0 || (call > 0 && !useUi.getState().modals.length)
}

export function useIsPlaying(): boolean {
  const { call, dialog } = useGames()
  const hasDialog = useUi(({ modals }) => modals.length > 0)
  return dialog > 0 || (call > 0 && !hasDialog)
}
