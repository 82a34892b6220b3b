import type { ExpeditionResult } from '#shared/pet/records.ts'
import { usePetCompanion } from '../state/companion.ts'
import { react } from '../state/reactions.ts'
import { petRequest } from '../state/requests.ts'
import { setScene } from '../state/scene.ts'
import { say } from '../state/speech.ts'
import { usePet } from '../state/store.ts'
import { showExpeditionReturn } from '../state/walk-return.ts'

const FAREWELL_MS = 2500

/** The record waits until the pet has walked out. */
function seeOff({ refused }: ExpeditionResult): number {
  if (refused) {
    say(refused === 'limit' ? 'walk_limit' : 'walk_tired')
    react(refused === 'tired' ? 'tired' : 'sad')
    return 0
  }
  // It sets out from there, wherever it has been until now.
  setScene('room')
  say('walk_go', 2400)
  react('wave', 1400)
  usePetCompanion.setState({ leaving: true })
  return FAREWELL_MS
}

export async function startExpedition(): Promise<void> {
  const result = await petRequest('post', '/pets/@me/expedition', undefined, seeOff)
  if (!result || result.refused) return
  usePet.setState({ speech: null })
  usePetCompanion.setState({ leaving: false })
}

export async function recallPet(): Promise<void> {
  const pet = await petRequest('post', '/pets/@me/expedition/recall')
  if (pet?.returned) showExpeditionReturn(pet.returned)
}
