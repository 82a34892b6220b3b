import type { Point } from '../geometry.ts'
import type { DepthZone, FishBehavior } from './fish-kinds.ts'

/** A rod that somebody owns. */
export interface OwnedRod {
  id: string
  /** What wears it out: `casts`, or else seconds of fishing. */
  kind: string
  left: number
  max: number
}

export interface CaughtFish {
  id: string
  speciesId: string
  kg: number
  /** In coins, before the day's prices. */
  value: number
}

/** `GET /fishing/@me`, and the event `FISHING`. */
export interface FishingState {
  level?: number
  xp: number
  /** Where the level began, and where the next one does. */
  levelXp: number
  nextLevelXp: number
  rods: OwnedRod[]
  /** The one in hand. */
  rod: OwnedRod | null
  baits: Partial<Record<string, number>>
  hasBucket: boolean
  bucket: CaughtFish[]
  /** The species wanted today, with the share that they bring on top. */
  specials?: { speciesId: string; bonus: number }[]
  bankMultiplier?: number
  bankStatus?: string
  soldToday?: number
  taxPct?: number
  overCapPct?: number
  discovered?: string[]
}

/** With what a server may leave out for a beginner. */
export const completeFishing = (state: FishingState): FishingState => ({
  ...{ rod: null, baits: {}, hasBucket: false, bucket: [] },
  ...state,
})

/** A line in the water. */
export interface FishingCast {
  castId: string
  /** From the answer on; negative when nothing will bite. */
  biteInMs: number
  hookWindowMs: number
  /** From 0 to 1. */
  difficulty: number
  behavior: FishBehavior
  rod: string
  legendary: boolean
  halloween: boolean
  /** Where the bobber landed. */
  at: Point
  zone: DepthZone
  state: FishingState
}

/** The lava melted the line. */
export interface MeltedCast {
  snapped: true
  rodBroke: boolean
  state: FishingState
}

export interface FishingResult {
  state: FishingState
  caught: CaughtFish | null
  xpGained: number
  leveledUp: boolean
  rodBroke: boolean
}

/** What Dona Cida paid. */
export interface FishSale {
  state: FishingState
  /** The seller's balance. */
  coins: number
  /** One for each fish. */
  lines: { paid: number }[]
  /** The value beyond the day's limit. */
  overCap: number
  taxPct: number
  tax: number
  net: number
  message?: string
}
