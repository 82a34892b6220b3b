import { FISH, type FishDef } from '../fish.ts'
import { BIOMES, type BiomeId } from './biomes.ts'
import { FISH_RARITY_IDS, type FishRarity } from './fish-kinds.ts'

// For a server that weighs the fish of a place against each other; no screen shows these.

const byRarity = (value: (rarity: FishRarity) => number) =>
  Object.fromEntries(FISH_RARITY_IDS.map((rarity) => [rarity, value(rarity)])) as Record<FishRarity, number>

const count = (rarity: FishRarity, lives: (fish: FishDef) => boolean | undefined) =>
  FISH.filter((fish) => fish.rarity === rarity && !fish.spots && lives(fish)).length

/** The weight of one lava fish: those of a rarity share 5. */
export const LAVA_FISH_WEIGHTS = byRarity(
  (rarity) =>
    5 /
    Math.max(
      1,
      count(rarity, ({ medium }) => medium === 'lava'),
    ),
)

/** How many fish of each rarity live in a biome's water and nowhere else. */
export const BIOME_FISH_COUNTS = Object.fromEntries(
  BIOMES.map((biome) => [
    biome,
    byRarity((rarity) =>
      count(rarity, (fish) => !fish.medium && !fish.eventOnly && fish.biomes?.includes(biome)),
    ),
  ]),
) as Record<BiomeId, Record<FishRarity, number>>
