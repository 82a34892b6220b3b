import { api } from '#core/net/api.ts'
import type { PestHitResult } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { sendForPet, showGains } from '../state/requests.ts'
import { say } from '../state/speech.ts'

const PAUSE_MS = 270

const sent = new Set<string>()
let chain = Promise.resolve()

async function sendHit(pestId: string): Promise<void> {
  // A failure reloads the pet, which shows how many are really left.
  const result = await sendForPet<PestHitResult>('post', `/pets/@me/pest/${pestId}/hit`, { hit: 1 }).catch(
    () => null,
  )
  if (result) showGains(result)
  if (result?.done) {
    react('happy', 2200)
    say('pest_thanks')
  }
  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
}

/** Each mosquito counts once, and the hits go out one after another. */
export function hitPest(pestId: string, index: number): void {
  const key = `${pestId}:${index}`
  if (sent.has(key)) return
  sent.add(key)
  const { scope } = api
  chain = chain.then(() => (api.scope === scope ? sendHit(pestId) : undefined))
}
