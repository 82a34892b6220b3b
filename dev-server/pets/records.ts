import type { PetAppearance } from '#shared/pet/appearance.ts'
import type { Egg } from '#shared/pet/egg.ts'
import type { PlacedMailbox } from '#shared/pet/mailbox.ts'
import type { CareAction, LuxuryState, OwnedFurniture, PetNeedValues, PetPhase } from '#shared/pet/records.ts'
import type { PlacedItem, RoomCamera, RoomCover, RoomKindId } from '#shared/pet/room.ts'
import { areaState } from '../core/app.ts'

export interface Storey {
  placed: PlacedItem[]
  floor: RoomCover | null
  wall: RoomCover | null
  size: number
  view: RoomCamera
  mailbox: PlacedMailbox
}

/** What begins anew with every egg. Times are the clock's. */
export interface Life {
  phase: PetPhase
  name: string
  canRename: boolean
  egg: Egg
  appearance: PetAppearance
  taps: number
  xp: number
  /** With their fractions. */
  needs: PetNeedValues
  sleeping: boolean
  hpPct: number
  mpPct: number
  fainted: boolean
  /** Up to when the needs are counted. */
  advancedAt: number
  caredAt: number
  readyAt: Partial<Record<CareAction, number>>
  /** Stays after its time, until the owner asks for the pet and so sees it come back. */
  walkUntil: number | null
  /** It was sent home early. */
  bringsNothing: boolean
  pest: { id: string; until: number; killed: number } | null
  boost: { id: string; until: number } | null
  /** An accessory that the next `GET` shows. */
  found?: string
}

/** Its coins and chips lie in the wallet. */
export interface StoredPet extends Life {
  userId: string
  accessories: string[]
  inventory: string[]
  furniture: OwnedFurniture[]
  /** Battle items, by id. */
  bag: Record<string, number>
  luxury: LuxuryState
  room: RoomKindId | null
  storeys: Storey[]
  at: number
  homeStorey: number
  buildingUntil: number
  daily: { day: number; counts: Record<string, number> }
  /** The chance events that it has had: the first of each comes for certain. */
  had: Set<string>
  /** False until the owner has watched the awakening. */
  ruptureSeen: boolean
}

/** By owner. Read it through `findPet`, which first brings a pet up to now. */
export const storedPets = areaState(() => new Map<string, StoredPet>())
