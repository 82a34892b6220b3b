import type { FishLook } from './lake/fish-kinds.ts'
import { FISH_LOOKS } from './lake/fish-looks.ts'
import { FISH_ROWS, type FishId, type FishRow } from './lake/fish-rows.ts'

// The year's recap reads this too, so nothing here may load the lake's geometry.

export interface FishDef extends FishRow {
  id: FishId
  look: FishLook
}

/** What can be caught in the worlds' waters, in the guide's order. */
export const FISH: readonly FishDef[] = FISH_ROWS.map((row) => ({ ...row, look: FISH_LOOKS[row.id] }))

const BY_ID = new Map<string, FishDef>(FISH.map((fish) => [fish.id, fish]))

export const findFish = (id: string): FishDef | undefined => BY_ID.get(id)

export const fishName = (species: string): string => findFish(species)?.name ?? species
