import { useEffect } from 'react'
import { createStore } from '../../state/store.ts'
import { useUi } from '../store.ts'

/** How many games are on screen: in the call's view, and in a dialog such as the pet's panel. */
const useGames = createStore(() => ({ call: 0, dialog: 0 }))
type Games = ReturnType<typeof useGames.getState>
type Place = keyof Games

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

/** Who has opened a dialog over the call isn't playing there. */
const isIn = ({ call, dialog }: Games, hasDialog: boolean) => dialog > 0 || (call > 0 && !hasDialog)

/** It lies over the channel or conversation that is shown. */
export const hasGameInDialog = () => useGames.getState().dialog > 0

/** Then a dialog that the user hasn't asked for waits. */
export const isPlaying = () => isIn(useGames.getState(), useUi.getState().modals.length > 0)

export const useIsPlaying = () =>
  isIn(
    useGames(),
    useUi(({ modals }) => modals.length > 0),
  )
