// Seconds are those in which a farm's owner is connected.

export const START = { espigas: 20, energy: 100 }

export const ENERGY = { base: 100, perLevel: 4, everyS: 10 }
export const WATER = { base: 40, perTier: 20 }

/** How far from its pet somebody works, and how fast. */
export const WORK = { reach: 80, everyMs: 250 }

export const XP = { tile: 1, product: 5, harvest: (sell: number) => 2 * Math.sqrt(sell) }
/** Of the XP, to a guest who helps. */
export const GUEST_SHARE = 0.1

/** With the weakest tool that will do; each tier above saves one. */
export const BLOWS = { mato: 1, galho: 1, arbusto: 2, pedraP: 2, toco: 3, tronco: 4, pedraM: 4, pedraG: 6 }

export const WET_S = 14_400
export const HARVESTS = 8
/** Of gold, in percent. Silver is `silver` times as likely. */
export const QUALITY = { base: 3, perLevel: 1 / 5, silver: 3, adubo: 1.5, adubo_bom: 2.5 }

/** Debris that grows back at dawn, away from pets and doors; and every how many days a crow comes. */
export const DAWN = { weeds: 6, away: 30, crowEvery: 7 }
/** The Espigas in the owl's letters of the first days. */
export const FIRST_LETTERS: readonly (readonly [day: number, espigas: number])[] = [
  [3, 50],
  [7, 150],
  [14, 400],
]

export const BARN = {
  waiting: 5,
  /** Days without food or affection. */
  weak: 3,
  ill: 6,
  rare: 0.05,
}

export const MOST_CHARGE = 600
export const FREE_SEEDS = 10
/** Of a day; each asks for `least` to `most`, some of them for silver. */
export const ORDERS = { count: 3, least: 3, most: 8, silver: 0.2 }
export const COINS_PER_ESPIGA = 0.1
export const VISIT_MS = 60_000
