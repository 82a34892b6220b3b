import type { StallEntry } from '#shared/pet/stalls.ts'
import { STALL_TYPES } from '#shared/pet/stalls.ts'

const PLACES = 8

export type StallTone = 'build' | 'bad' | 'warn' | 'ok'

/** What a stall needs of its owner, at a glance. */
export function stallTone(stall: StallEntry): StallTone {
  if (stall.isUnderConstruction) return 'build'
  if (stall.stockPct <= 0 || stall.isPotFull) return 'bad'
  return stall.stockPct < 30 || stall.coinsInPot >= 0.75 * stall.potCapacity ? 'warn' : 'ok'
}

export function formatStockTime(seconds: number): string {
  if (seconds <= 0) return 'Esgotado'
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor((seconds % 3600) / 60)
  return hours ? `${hours}h ${minutes}min` : `${minutes}min`
}

/** Where the next stall is built; null when there is no room or no kind left. */
export function freePlace(stalls: readonly StallEntry[]): number | null {
  if (stalls.length >= STALL_TYPES.length) return null
  const taken = new Set(
    stalls.map(({ slotIndex: place }, at) =>
      Number.isInteger(place) && place >= 0 && place < PLACES ? place : at % PLACES,
    ),
  )
  for (let place = 0; place < PLACES; place++) if (!taken.has(place)) return place
  return null
}
