import type { PetAppearance } from '../pet/appearance.ts'
import type { LuxuryTrail } from '../pet/luxury.ts'
import type { AreaId } from './area-map.ts'
import type { Walk } from './walking.ts'

/** The pet of somebody who is in an area. */
export interface Walker extends Walk {
  userId: string
  /** The owner's. */
  name: string
  petName: string
  level: number
  stage: number
  appearance: PetAppearance
  accessories: string[]
  sleeping: boolean
  trail?: LuxuryTrail
}

/** Everybody in an area, the reader included. */
export interface WorldRoom {
  area: AreaId
  /** The server's clock. */
  now: number
  walkers: Walker[]
}

/** What somebody says to those around. */
export interface WorldChatMessage {
  id: string
  userId: string
  name: string
  text: string
}
