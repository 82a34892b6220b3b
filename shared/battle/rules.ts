/** The numbers of a battle. Percents are whole percents; points are percentage points of a chance. */
export const BATTLE_RULES = {
  damageK: 0.2,
  /** Extra damage for young pets, up to `earlyBoostUntil`. */
  earlyBoost: 0.6,
  earlyBoostUntil: 15,
  healScale: 0.6,
  /** Bounds of the attacker's stat over the defender's. */
  ratioMin: 0.4,
  ratioMax: 3,
  luckMin: 0.92,
  luckMax: 1.08,

  /** For a skill of one of its user's own elements. */
  stab: 1.2,
  superEffective: 1.3,
  notVeryEffective: 0.77,
  /** Bounds of the factors against both of a defender's elements together. */
  typeMulMin: 0.6,
  typeMulMax: 1.7,
  superChance: 40,
  superBonus: 1.2,

  levelEdgePow: 0.5,
  levelEdgeMin: 0.6,
  levelEdgeMax: 1.8,

  baseCrit: 8,
  /** The most that speed adds to the critical chance. */
  critVelPoints: 10,
  critMult: 1.5,
  critCap: 40,
  /** The most that speed adds to evasion. */
  evaVelPoints: 12,

  hpBase: 60,
  hpPerLevel: 8,
  hpPerForm: 50,
  mpBase: 40,
  mpPerLevel: 4,
  mpPerForm: 30,
  statPerLevel: 0.05,
  statPerForm: 0.25,

  burnPct: 5,
  /** Of the maximum HP, in a poison's first, second and third turn. */
  poisonPct: [3, 6, 9],
  dotCapPct: 8,
  burnAtk: 0.85,
  fearAtk: 0.8,
  fearFail: 15,
  paralysisVel: 0.5,
  paralysisFail: 35,
  confusionFail: 35,
  confusionSelfPct: 9,
  sleepMp: 10,
  /** The share of the maximum HP that one hit must take to wake a sleeper. */
  wakeDamagePct: 12,

  /** Gained and saved for each rank above the first. */
  masteryPower: 0.05,
  masteryCost: 0.05,
  maxMastery: 3,
  /** The wins with a skill that lead to ranks 2 and 3. */
  masteryWins: [5, 15],
} as const

export const STATUS_NAMES = {
  burn: 'Queimadura',
  poison: 'Veneno',
  sleep: 'Sono',
  freeze: 'Congelamento',
  paralysis: 'Paralisia',
  fear: 'Medo',
  silence: 'Silêncio',
  confusion: 'Confusão',
} as const

export type StatusId = keyof typeof STATUS_NAMES

/** How many skills a pet takes into a battle. */
export const SKILL_SLOTS = 4

/** How many scrolls a bag holds, of all skills together. */
export const SCROLLS_MAX = 5

export const MAX_BATTLE_BET = 100

export const PET_DUEL_RULES = {
  /** Duels with friends that give XP, in a day. */
  duelRewardedPerDay: 15,
  /** Duels for coins. */
  betsPerDay: 10,
  /** Wild pets that give XP. */
  wildPerDay: 2,
  /** Of all items together, in a battle. */
  itemsPerBattle: 3,
} as const
