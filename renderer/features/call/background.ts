import { createStore } from '#core/state/store.ts'
import { readStoredWord } from '#core/state/stored.ts'

const PAUSE_AFTER_MS = 2_000

/** The window has been out of sight for a while, so nobody watches the pictures that it would receive. */
export const useBackground = createStore<{ paused: boolean }>(() => ({ paused: false }))

let pending: ReturnType<typeof setTimeout> | undefined

const economyOff = () => readStoredWord('kiv.bgEconomy') === 'off'

export function setBackground(paused: boolean): void {
  if (useBackground.getState().paused !== paused) useBackground.setState({ paused })
}

/** The host tells whether the window went out of sight. A short absence pauses nothing. */
export function windowHidden(hidden: boolean): void {
  clearTimeout(pending)
  if (hidden && !economyOff()) pending = setTimeout(() => setBackground(true), PAUSE_AFTER_MS)
  else setBackground(false)
}
