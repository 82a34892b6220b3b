import type { FarmPermission } from '../room.ts'
import type { FarmItemId } from './goods/items.ts'
import type { FarmState } from './state.ts'

/** Somebody whose farm one may ask to visit. */
export interface VisitCandidate {
  userId: string
  name: string
  avatarUrl: string | null
  petName: string
  online: boolean
  /** Lets visitors in without asking. */
  auto: boolean
}

/** The event `FARM_VISIT`. */
export type FarmVisitEvent =
  /** To the owner. */
  | { kind: 'ask'; from: string; name: string; avatarUrl: string | null }
  | { kind: 'came'; name: string }
  | { kind: 'gift'; name: string; item: FarmItemId; n: number }
  /** To who asked: `go` means enter now. */
  | { kind: 'no'; name: string }
  | { kind: 'go'; ownerId: string; name: string }
  /** To the guest. */
  | { kind: 'end'; text: string }
  | { kind: 'perm'; perm: FarmPermission }
  | { kind: 'state'; state: FarmState }
