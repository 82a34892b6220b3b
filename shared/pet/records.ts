import type { PetAppearance } from './appearance.ts'
import type { Egg } from './egg.ts'
import type { LuxuryTrail } from './luxury.ts'
import type { PlacedMailbox } from './mailbox.ts'
import type { PlacedItem, RoomCamera, RoomCover, RoomKindId } from './room.ts'

export type PetPhase = 'egg' | 'hatched' | 'naming' | 'active'
export type CareAction = 'pet' | 'feed' | 'sleep' | 'wake'

export const WALKS_PER_DAY = 2
/** With less hunger than this a pet refuses food. */
export const FULL_BELOW = 10

/** Each from 0 to 100. Only `hunger` is bad when high. */
export interface PetNeedValues {
  health: number
  hunger: number
  energy: number
  happiness: number
  fun: number
}

export interface OwnedFurniture {
  /** Of this very piece. */
  id: string
  item: string
  variant: string
  tint?: string
  /** It stands on another storey than the one that the pet is on. */
  elsewhere?: boolean
}

/** Something to own, as boxes, letters and finds name it. */
export type PetPiece =
  | { kind: 'item'; item: string; variant: string; tint?: string }
  | { kind: 'accessory'; accessory: string }

/** One storey of a pet's house. */
export interface PetHome {
  /** Null until the pet has its name. */
  room: RoomKindId | null
  placed: PlacedItem[]
  floor: RoomCover | null
  wall: RoomCover | null
  /** The level of expansion. */
  size: number
  view: RoomCamera
  /** `at` is this storey; a session and a visit begin on `home`. */
  storeys?: { at: number; count: number; home: number }
  buildingUntil: string | null
  /** Whom the statue and the portrait show. */
  owner: { appearance: PetAppearance; stage: number; accessories: string[] } | null
  mailbox: PlacedMailbox
}

export interface ExpeditionReturn {
  kind: 'accessory' | 'food' | 'coins' | 'nothing' | 'recalled'
  accessory?: string
  /** As the pet names it. */
  food?: string
  coins?: number
}

export interface LuxuryState {
  owned: string[]
  trail: LuxuryTrail | null
  frame: string | null
  callPet: boolean
}

export interface Pet extends PetNeedValues {
  name?: string
  phase: PetPhase
  taps: number
  tapsRequired: number
  egg: Egg
  /** Absent in an egg. */
  appearance?: PetAppearance
  stage: number
  level: number
  xp: number
  /** The total XP at which this level began, and at which the next begins. */
  levelXp: number
  nextLevelXp: number
  coins: number
  chips?: number
  sleeping: boolean
  /** Since it was last cared for. */
  idleHours: number
  hpPct?: number
  fainted: boolean
  /** Seconds left when the record was sent. */
  cooldowns: Partial<Record<CareAction, number>>
  /** Worn. */
  accessories: string[]
  /** The accessories that it owns. */
  inventory: string[]
  furniture: OwnedFurniture[]
  home: PetHome
  pest: { id: string; seconds: number; count: number; killed: number } | null
  expedition?: { until: string }
  expeditionsLeft: number
  /** An energy drink on offer. */
  boost?: { id: string; seconds: number }
  /** An accessory to show; sent once. */
  found?: string
  /** Sent once. */
  returned?: ExpeditionReturn
  mailUnread: number
  ruptureSeen?: boolean
  canRename: boolean
  luxury?: LuxuryState
}

/** Hatched and named: the only pet that has a room, needs and friends. */
export interface ActivePet extends Pet {
  name: string
  appearance: PetAppearance
}

export const isActive = (pet: Pet | null | undefined): pet is ActivePet =>
  pet?.phase === 'active' && pet.appearance !== undefined

/** The answer to whatever may bring a gain. */
export interface PetActionResult {
  pet: Pet
  found?: string
  xpGained: number
  coinsGained: number
  evolved: boolean
  leveledUp: boolean
  /** `away`, `cooldown`, `building`, or what the pet is to say. */
  refused?: string
}

export interface PestHitResult extends PetActionResult {
  done: boolean
}

export interface ExpeditionResult {
  pet: Pet
  refused?: 'limit' | 'tired'
}

export interface PetPrize {
  source: string
  accessory?: string
  item?: string
  rarity: string
  unique?: boolean
}
