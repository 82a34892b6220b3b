import type { PetAppearance } from './appearance.ts'

/** `GET /pets/look/{userId}`: what it takes to draw somebody's pet. */
export interface PetLook {
  name: string
  appearance: PetAppearance
  stage: number
  accessories: string[]
}
