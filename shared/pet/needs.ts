import type { Pet, PetNeedValues } from './records.ts'

type Needs = PetNeedValues & Pick<Pet, 'sleeping'>

export type PetNeedKey = 'sick' | 'hungry' | 'sleepy' | 'sad'

/** The most urgent need. */
export function petNeedKey(pet: Needs): PetNeedKey | null {
  if (pet.health < 50) return 'sick'
  if (pet.hunger >= 75) return 'hungry'
  if (!pet.sleeping && pet.energy <= 20) return 'sleepy'
  return pet.happiness <= 25 ? 'sad' : null
}

export type RestingMood = 'sleep' | 'sick' | 'tired' | 'hungry' | 'wave' | 'content' | 'idle'

/** How a pet looks while nothing happens. */
export function petMoodRule(pet: Needs & Pick<Pet, 'idleHours'>): RestingMood {
  if (pet.sleeping) return 'sleep'
  if (pet.health < 50) return 'sick'
  if (pet.energy <= 25) return 'tired'
  if (pet.hunger >= 70) return 'hungry'
  if (pet.idleHours >= 6) return 'wave'
  return pet.happiness >= 80 && pet.hunger < 50 ? 'content' : 'idle'
}
