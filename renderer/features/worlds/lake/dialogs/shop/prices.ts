import { round2 } from '#shared/numbers.ts'
import type { CaughtFish, FishingState } from '#shared/world/lake/fishing.ts'

/** What the species brings on top today, as a share. */
export const bonusOf = ({ specials = [] }: FishingState, species: string): number =>
  specials.find(({ speciesId }) => speciesId === species)?.bonus ?? 0

/** What Dona Cida gives for a fish, before the stalls' tax. */
export const salePrice = (state: FishingState, { speciesId, value }: CaughtFish): number =>
  round2(value * (1 + bonusOf(state, speciesId)) * (state.bankMultiplier ?? 1))
