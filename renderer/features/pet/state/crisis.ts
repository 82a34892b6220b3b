import { useEffect } from 'react'
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from './timers.ts'

/** While the bank is in crisis, prices are a fifth higher. Whoever else learns of it writes it here. */
export const useCrisis = createStore(() => ({ crisis: false }))
emptyOnSignOut(useCrisis)

export async function checkCrisis(): Promise<void> {
  const state = await api.get<{ crisis?: boolean } | null>('/bank/state').catch(() => null)
  if (state) useCrisis.setState({ crisis: state.crisis === true })
}

/** For a screen with prices: asks when it opens, and after each purchase, which may end a crisis. */
export function useCheckedCrisis(coins?: number): boolean {
  useEffect(() => void checkCrisis(), [coins])
  return useCrisis(({ crisis }) => crisis)
}
