/** Beyond a rock's edge, or from the ladder. */
export const REACH = 50

/** With the weakest pickaxe that will do; from `spare` tiers above it on, one less. */
export const BLOWS = { pedra: 2, vein: 3, spare: 2 }

/** Each broken rock may uncover it, and this many do so for sure. */
export const LADDER = { chance: 1 / 8, surely: 12 }

export const CREATURE = { chance: 0.12, levelsBelow: 2, farmXp: 30 }

export const BOSS = {
  levelsAbove: 1,
  hpFactor: 1.5,
  farmXp: 250,
  /** Until the next one comes. */
  days: 3,
  loot: { iridio: 5, diamante: 1 },
}

/** From the last blow to the news of what it means, which would else overtake the picture. */
export const NEWS_AFTER_MS = 5000
