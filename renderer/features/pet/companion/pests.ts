import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import type { Pet, PestHitResult } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { sendForPet, showGains } from '../state/requests.ts'
import { say } from '../state/speech.ts'
import { emptyOnSignOut } from '../state/timers.ts'

const PAUSE_MS = 270

/** The same mosquitoes fly in dock and panel: a hit in one counts in the other. */
const useSwatted = createStore(() => ({ pestId: '', indexes: [] as number[] }))
emptyOnSignOut(useSwatted)
const swattedOf = (pestId: string, held = useSwatted.getState()) =>
  held.pestId === pestId ? held.indexes : []

let chain = Promise.resolve()

export function useFlying({ id, count, killed }: NonNullable<Pet['pest']>): number[] {
  const swatted = useSwatted((held) => swattedOf(id, held))
  // The server counts hits, but not whose: those made here must not take a second mosquito away.
  return Array.from({ length: count }, (_, index) => index)
    .filter((index) => !swatted.includes(index))
    .slice(Math.max(0, killed - swatted.length))
}

async function sendHit(pestId: string, index: number): Promise<void> {
  const result = await sendForPet<PestHitResult>('post', `/pets/@me/pest/${pestId}/hit`, { hit: 1 }).catch(
    () => null,
  )
  // After a failure it flies again, or the swarm could never be finished; the reload tells how many are left.
  if (result) showGains(result)
  else useSwatted.setState({ pestId, indexes: swattedOf(pestId).filter((other) => other !== index) })
  if (result?.done) {
    react('happy', 2200)
    say('pest_thanks')
  }
  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
}

/** Each mosquito counts once, and the hits go out one after another. */
export function hitPest(pestId: string, index: number): void {
  const swatted = swattedOf(pestId)
  if (swatted.includes(index)) return
  useSwatted.setState({ pestId, indexes: [...swatted, index] })
  const { scope } = api
  chain = chain.then(() => (api.scope === scope ? sendHit(pestId, index) : undefined))
}
