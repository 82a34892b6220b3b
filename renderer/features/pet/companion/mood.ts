import { useState } from 'react'
import type { PetPose } from '#art/pet/model.ts'
import { useCall } from '#core/call/store.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { petMoodRule } from '#shared/pet/needs.ts'
import type { Pet } from '#shared/pet/records.ts'
import { useIsBuilding } from '../state/care-state.ts'
import { isWalking, usePetCompanion } from '../state/companion.ts'
import { usePet } from '../state/store.ts'

const ALTERNATE_MS = 4500

/** The mood to draw where nothing that the pet is doing overrules it. */
export function usePetMood(pet: Pet): string {
  const passing = usePet(({ mood }) => mood)
  const hearsVoices = useCall(
    ({ channelId, speaking }) => Boolean(channelId) && Object.values(speaking).some(Boolean),
  )
  const resting = petMoodRule(pet)
  const alternates = resting === 'wave' || resting === 'content'
  const [isShown, setShown] = useState(false)
  useEvery(alternates ? ALTERNATE_MS : null, () => setShown(!isShown))

  if (passing !== 'idle') return passing
  if (!alternates && resting !== 'idle') return resting
  if (hearsVoices) return 'music'
  return isShown ? resting : 'idle'
}

export function usePetPose(pet: Pet): PetPose | null {
  const { action, leaving, music } = usePetCompanion(({ action, leaving, music }) => ({
    action,
    leaving,
    music,
  }))
  const isReturning = usePet(({ returned }) => returned !== null)
  const isBuilding = useIsBuilding(pet.home)
  if (isWalking(action) || leaving || isReturning) return 'walk'
  if (action === 'tap' || action === 'lift') return action
  if (isBuilding) return 'hammer'
  if (pet.pest) return 'swat'
  return music && !pet.sleeping ? 'dance' : null
}
