import type { PetMood } from '#art/pet/model.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { type PetFloat, usePet } from './store.ts'
import { later, oneTimer } from './timers.ts'

export const FLOAT_MS = 1900
const FLOATS_MAX = 4

const moodTimer = oneTimer()
let lastFloat = 0

/** A passing mood. */
export function react(mood: PetMood, ms = 1600): void {
  usePet.setState({ mood })
  moodTimer(ms, () => usePet.setState({ mood: 'idle' }))
}

/** A gain that rises beside the pet. */
export function float(text: string, kind: PetFloat['kind'] = 'xp'): void {
  const id = ++lastFloat
  usePet.setState(({ floats }) => ({ floats: [...floats, { id, text, kind }].slice(-FLOATS_MAX) }))
  later(FLOAT_MS, () =>
    usePet.setState(({ floats }) => ({ floats: floats.filter((other) => other.id !== id) })),
  )
}

export const coinsText = (coins: number): string =>
  `${formatAmount(coins)} ${Math.abs(coins) > 1 ? 'moedas' : 'moeda'}`

export function floatCoins(coins: number | undefined): void {
  if (coins) float(`${coins > 0 ? '+' : ''}${coinsText(coins)}`, 'coin')
}
