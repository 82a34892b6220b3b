export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** Needs, sleep, walks, letters and stalls run so many times faster. */
export const PET_SPEED = Math.max(Number(process.env.DEV_PET_SPEED) || 1, 0.01)
export const sped = (ms: number): number => ms / PET_SPEED

/** Daily counts turn at midnight in Brasília. */
export const dayOf = (time: number): number => Math.floor((time - 3 * HOUR) / DAY)

export const LIFE = { coins: 50, taps: 25, buildingMs: MINUTE, topLevel: 80, sparkle: 0.15 }

export const xpForLevel = (level: number): number => 15 * level * (level - 1)

export const AWAKE_PER_HOUR = { hunger: 6, energy: -4, fun: -5, happiness: -3 }
/** Health falls by `perHour` from this hunger on, and rises by as much below it. */
export const STARVING = { hunger: 90, perHour: 5 }
export const REST_PER_MINUTE = 10

export const PETTING = { everyMs: 30 * SECOND, happiness: 10, xp: 3 }
export const FEEDING = { everyMs: MINUTE, xp: 5 }
export const NOT_SLEEPY_FROM = 90

export const WALK = {
  ms: 25 * MINUTE,
  needsEnergy: 30,
  costsEnergy: 20,
  odds: { coins: 35, food: 25, accessory: 20, nothing: 20 },
  coins: { least: 5, most: 25 },
  foods: ['um pão de queijo', 'uma coxinha', 'um brigadeiro', 'uma paçoca', 'um pastel'],
  foodHunger: 15,
}

export const PEST = { chance: 0.25, count: 4, ms: 40 * SECOND, xp: 10 }
export const BOOST = { underEnergy: 60, chance: 0.5, ms: 30 * SECOND, energy: 40 }

/** Of an accessory that is simply found, in percent. */
export const FIND_ODDS = { comum: 72, raro: 24, épico: 3.5, lendário: 0.5 }

/** The black market asks `markup` times a piece's value, and sells battle items by the pack. */
export const MARKET = { markup: 1.5, battleItems: 3, odds: { comum: 40, raro: 48, épico: 9, lendário: 3 } }

/** What each act does to the score of two pets, and how often a day one may do it to the other. */
export const SOCIAL_ACTS = {
  carinho: { score: 8, perDay: 5 },
  jogar: { score: 3, perDay: 5 },
  ofender: { score: -12, perDay: 3 },
}
export const DATING_ENDS_UNDER = 60
export const VISIT_SILENCE_MS = 150 * SECOND
export const TRADE_STEP_MS = 2 * MINUTE
export const DUEL_INVITE_MS = MINUTE

export const TABLE_GAME = {
  share: { win: 1, draw: 0.6, loss: 0.3 },
  cap: { xp: 150, ms: 3 * HOUR },
  needs: { energy: -5, fun: 15 },
  findChance: 0.1,
  /** For the other pet of a visit, when it wins. */
  opponent: { xp: 10, perDay: 5 },
}

/** Times are those of a pet, which `PET_SPEED` shortens. */
export const STALL = {
  firstPrice: 20,
  buildingMs: MINUTE,
  stockMs: 4 * HOUR,
  coinsPerHour: 6,
  pot: 20,
  taxPct: 10,
  shortestGameMs: 5 * SECOND,
}

/** How long house players take. */
export const COMPANY = { answerMs: 2 * SECOND, moveMs: SECOND, favourMs: 10 * SECOND, stayMs: 2 * MINUTE }
