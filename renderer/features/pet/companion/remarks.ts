import { petNeedKey } from '#shared/pet/needs.ts'
import { isActive } from '#shared/pet/records.ts'
import { careState } from '../state/care-state.ts'
import type { PhraseKey } from '../state/phrases.ts'
import { say } from '../state/speech.ts'
import { usePet } from '../state/store.ts'

/** Only awake, and without `force` only where the user likes it to talk. */
export function companionSay(key: PhraseKey, force = false): void {
  const { pet, prefs } = usePet.getState()
  if (isActive(pet) && !pet.sleeping && !pet.expedition && (force || prefs.chatter)) say(key, 3600)
}

export function maybeSay(key: PhraseKey, chance: number): void {
  if (Math.random() < chance) companionSay(key)
}

const CHATTER_CHANCE = 0.35

/** Now and then it tells what it needs, or just talks. */
export function chatter(): void {
  const { pet, prefs, speech } = usePet.getState()
  if (!prefs.chatter || !isActive(pet) || careState(pet).busy || speech || !document.hasFocus()) return
  if (Math.random() <= CHATTER_CHANCE) say(petNeedKey(pet) ?? 'idle', 5000)
}
