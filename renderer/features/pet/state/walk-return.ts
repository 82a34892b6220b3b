import { findAccessory } from '#shared/pet/accessories.ts'
import type { ExpeditionReturn } from '#shared/pet/records.ts'
import { pickPetPhrase } from './phrases.ts'
import { coinsText, floatCoins, react } from './reactions.ts'
import { say } from './speech.ts'
import { showFound, usePet } from './store.ts'
import { later } from './timers.ts'

const WALK_IN_MS = 1700
const MOODS = {
  nothing: 'sad',
  recalled: 'sad',
  food: 'eat',
  coins: 'excited',
  accessory: 'excited',
} as const

function itemText({ kind, accessory, food, coins }: ExpeditionReturn): string {
  if (kind === 'accessory') return findAccessory(accessory ?? '')?.name.toLowerCase() ?? 'uma coisa'
  if (kind === 'food') return food || 'um lanche'
  return kind === 'coins' ? coinsText(coins ?? 0) : ''
}

/** The pet walks in, tells what it brought, and hands it over. */
export function showExpeditionReturn(returned: ExpeditionReturn): void {
  const { kind, accessory, coins } = returned
  usePet.setState({ returned })
  later(WALK_IN_MS, () => {
    say(pickPetPhrase(`ret_${kind}`, usePet.getState().pet?.name, '', { item: itemText(returned) }), 6500)
    react(MOODS[kind] ?? 'excited', 2600)
    if (kind === 'coins') floatCoins(coins)
    if (kind === 'accessory' && accessory) later(2200, () => showFound(accessory))
    later(1800, () => usePet.setState({ returned: null }))
  })
}
