/*
 * Decides which fish takes a cast. fishFor narrows the list of fish down to those that fit the
 * spot, depth, hour, weather, bait and rod; drawFish picks a rarity among these and then a fish of
 * that rarity. On the skeleton night its special fish is tried before all that.
 */
import { pickOne, weightedPick } from '#shared/random.ts'
import { dayNightAt, HALLOWEEN_FISH_NIGHT } from '#shared/world/day-night.ts'
import { FISH, type FishDef, findFish } from '#shared/world/fish.ts'
import { isRainingIn } from '#shared/world/lake/biomes.ts'
import { depthZone, FISH_RARITIES, FISH_RARITY_IDS } from '#shared/world/lake/fish-kinds.ts'
import type { FishingSpot } from '#shared/world/lake/spots.ts'
import { type BaitId, type RodId, rodAtLeast, RODS } from '#shared/world/lake/tackle.ts'

export interface Cast {
  spot: FishingSpot
  depth: number
  rod: RodId
  bait: BaitId
  now: number
}

const SKELETON_CHANCE = 0.05

/**
 * The end itself no longer belongs to the night.
 */
const isSkeletonNight = (now: number) =>
  now >= HALLOWEEN_FISH_NIGHT.startsAt && now < HALLOWEEN_FISH_NIGHT.endsAt

/** All that may bite. */
export function fishFor({ spot, depth, rod, bait, now }: Cast): FishDef[] {
  const { night } = dayNightAt(now)
  const isWet = isRainingIn(spot.biome, now, night)
  const weakest = FISH_RARITY_IDS.indexOf(RODS[rod].minRarity ?? 'comum')
  // A limit that a fish does not name does not bind it, and one without a medium lives in 'agua'.
  return FISH.filter(
    (fish) =>
      !fish.eventOnly &&
      fish.zones.includes(depthZone(depth)) &&
      fish.time !== (night ? 'dia' : 'noite') &&
      (fish.baits === 'qualquer' || fish.baits.includes(bait)) &&
      rodAtLeast(rod, fish.minRod) &&
      (fish.medium ?? 'agua') === spot.kind &&
      (!fish.spots || fish.spots.some((id) => id === spot.id)) &&
      (!fish.biomes || fish.biomes.includes(spot.biome)) &&
      (!fish.weather || isWet) &&
      FISH_RARITY_IDS.indexOf(fish.rarity) >= weakest,
  )
}

/** The one that bites; none where nothing takes the bait. */
export function drawFish(random: () => number, cast: Cast, isSkeletonTaken: boolean): FishDef | undefined {
  const { spot, rod, now } = cast
  if (spot.kind === 'agua' && !isSkeletonTaken && isSkeletonNight(now) && random() < SKELETON_CHANCE)
    return findFish('peixe_esqueleto')
  const pool = fishFor(cast)
  // Rarities without a fish get no weight, so the draw cannot end on an empty one.
  const present = FISH_RARITY_IDS.filter((rarity) => pool.some((fish) => fish.rarity === rarity))
  if (!present.length) return
  // A weight of 10 with a boost of 2 gives 20; from 'raro' up, a rareBonus of 0.5 makes that 30.
  const weights = present.map((rarity) => {
    const isRare = FISH_RARITY_IDS.indexOf(rarity) >= FISH_RARITY_IDS.indexOf('raro')
    return FISH_RARITIES[rarity].weight * (spot.boost?.[rarity] ?? 1) * (isRare ? 1 + RODS[rod].rareBonus : 1)
  })
  // An extra chance: when it fails, 'lendario' still takes part in the weighted draw.
  const isLegend = present.includes('lendario') && random() < RODS[rod].legendaryChance
  const rarity = isLegend ? 'lendario' : (present[weightedPick(random, weights)] ?? present[0])
  return pickOne(
    random,
    pool.filter((fish) => fish.rarity === rarity),
  )
}
