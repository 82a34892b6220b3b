import { createContext } from 'react'
import type { PetAppearance } from '#shared/pet/appearance.ts'

export interface OwnerPet {
  appearance: PetAppearance
  stage: number
  accessories: readonly string[]
}

/** Whom the statue and the portrait show. The scene provides it; a shelf of thumbnails does so itself. */
export const OwnerPetContext = createContext<OwnerPet | null | undefined>(null)

export const DEFAULT_OWNER_PET: OwnerPet = {
  appearance: {
    species: 'gato',
    body: '#94a3b8',
    accent: '#64748b',
    light: '#e2e8f0',
    eyes: 'redondo',
    mark: 'nenhuma',
    pattern: 'liso',
  },
  stage: 1,
  accessories: [],
}
