import type { PetAppearance } from '../pet/appearance.ts'
import type { LuxuryTrail } from '../pet/luxury.ts'
import type { AreaId } from './area-map.ts'
import type { Point } from './geometry.ts'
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
  /** The one in hand, of those who fish. */
  rod?: string
  /** Where their bobber floats. */
  line?: Point
  /** A fish pulls at the line. */
  fighting?: boolean
  /** How many fish their bucket holds; absent without one. */
  bucket?: number
}

/** What somebody may do on another's farm: look, or also harvest, water and tend the animals. */
export type FarmPermission = 'view' | 'help'

export interface FarmGuest {
  userId: string
  name: string
  avatarUrl: string | null
  perm: FarmPermission
}

/** Everybody in an area, the reader included. */
export interface WorldRoom {
  area: AreaId
  /** The server's clock. */
  now: number
  walkers: Walker[]
  /** Only for a guest on somebody else's farm. */
  host?: { perm: FarmPermission }
  /** Only for the owner of a farm that has guests. */
  guests?: FarmGuest[]
}

/** What somebody says to those around. */
export interface WorldChatMessage {
  id: string
  userId: string
  name: string
  text: string
}
