import { BATTLE_RULES } from './rules.ts'

/** The perk of the `galaxia` palette. */
const GALAXY_COST_FACTOR = 0.9

const ranksGained = (rank: number) => Math.max(1, rank) - 1

export const skillPower = (skill: { power: number }, rank: number): number =>
  Math.round(skill.power * (1 + BATTLE_RULES.masteryPower * ranksGained(rank)))

/** In percent of the maximum MP. */
export function skillMpCostPct(skill: { mpPct: number }, rank: number, palette?: string): number {
  const pct = Math.max(0, skill.mpPct) * (1 - BATTLE_RULES.masteryCost * ranksGained(rank))
  return palette === 'galaxia' ? pct * GALAXY_COST_FACTOR : pct
}

/** In points. A skill that costs anything costs at least one. */
export function skillMpCost(
  skill: { mpPct: number },
  rank: number,
  palette: string | undefined,
  maxMp: number,
): number {
  const pct = skillMpCostPct(skill, rank, palette)
  return pct > 0 ? Math.max(1, Math.round((maxMp * pct) / 100)) : 0
}

/** The wins that lead from this rank to the next; null at the top. */
export const masteryWinsNeeded = (rank: number): number | null =>
  BATTLE_RULES.masteryWins[ranksGained(rank)] ?? null

/** What a skill's card promises of its user's maximum HP, and the battle gives. Items heal in full. */
export const skillHealPct = (pct: number): number => Math.round(pct * BATTLE_RULES.healScale)
