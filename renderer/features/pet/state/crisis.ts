import { useEffect } from 'react'
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import type { Pet } from '#shared/pet/records.ts'
import { emptyOnSignOut } from './timers.ts'

/** While the bank is in crisis, prices are a fifth higher. Whoever else learns of it writes it here. */
export const useCrisis = createStore(() => ({ crisis: false }))
emptyOnSignOut(useCrisis)

export async function checkCrisis(): Promise<void> {
  const state = await api.get('/bank/state').catch(() => null)
  if (state) useCrisis.setState({ crisis: state.crisis === true })
}

/**
 * For a screen with prices: asks when it opens, and with each new record of the pet. A purchase may end a crisis, and
 * one that is refused may be the first sign of it.
 */
export function useCheckedCrisis(pet?: Pet | null): boolean {
  useEffect(() => void checkCrisis(), [pet])
  return useCrisis(({ crisis }) => crisis)
}
