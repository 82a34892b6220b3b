import { levelProgress } from '#shared/levels.ts'

export const FARM_MAX_LEVEL = 35

/** The total XP at which a farmer's level begins. */
export const farmXpForLevel = (level: number): number => (level <= 1 ? 0 : Math.round(50 * level ** 1.6))

export const FARM_MAX_XP = farmXpForLevel(FARM_MAX_LEVEL)

/** Null in the last level, which has no end. */
export const farmLevelProgress = ({ level, xp }: { level: number; xp: number }) =>
  level < FARM_MAX_LEVEL
    ? levelProgress({ xp, levelXp: farmXpForLevel(level), nextLevelXp: farmXpForLevel(level + 1) })
    : null

export interface DayPace {
  /** It holds while fewer seconds than this were played today. */
  upto: number
  /** On the XP of actions; harvests and Espigas stay as they are. */
  mult: number
  name: string
}

export const DAY_PACE: readonly DayPace[] = [
  { upto: 7200, mult: 2, name: 'Bem-disposto' },
  { upto: 21600, mult: 1, name: 'No ritmo' },
  { upto: Infinity, mult: 0.4, name: 'Dia puxado' },
]

export const dayPaceAt = (secondsPlayed: number): DayPace =>
  DAY_PACE.find(({ upto }) => secondsPlayed < upto) ?? DAY_PACE[DAY_PACE.length - 1]

/** The factor on everything that pays Espigas, after so many turned seasons. */
export const safraMultiplier = (seasons: number): number => 1 + 0.2 * Math.max(0, seasons)
