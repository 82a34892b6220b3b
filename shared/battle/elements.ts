import { idsOf, isIdOf } from '#shared/tables.ts'
import { BATTLE_RULES } from './rules.ts'

export const ELEMENT_NAMES = {
  fogo: 'Fogo',
  gelo: 'Gelo',
  natureza: 'Natureza',
  terra: 'Terra',
  agua: 'Água',
  luz: 'Luz',
  sombra: 'Sombra',
  arcano: 'Arcano',
  cosmico: 'Cósmico',
} as const

export type ElementId = keyof typeof ELEMENT_NAMES

/** In the order of the type chart. */
export const ELEMENTS = idsOf(ELEMENT_NAMES)
export const isElement = isIdOf(ELEMENT_NAMES)

export const FIVE_CYCLE: readonly ElementId[] = ['fogo', 'gelo', 'natureza', 'terra', 'agua']
export const FOUR_CYCLE: readonly ElementId[] = ['luz', 'sombra', 'arcano', 'cosmico']

/** An element beats those less than half a turn ahead in its cycle, and loses to those as far behind. */
export function typeFactor(attack?: ElementId | null, defender?: ElementId | null): number {
  if (!attack || !defender || attack === defender) return 1
  const cycle = [FIVE_CYCLE, FOUR_CYCLE].find((ids) => ids.includes(attack) && ids.includes(defender))
  if (!cycle) return 1
  const ahead = (cycle.indexOf(defender) - cycle.indexOf(attack) + cycle.length) % cycle.length
  if (ahead === cycle.length / 2) return 1
  return ahead < cycle.length / 2 ? BATTLE_RULES.superEffective : BATTLE_RULES.notVeryEffective
}

export const STRONG_AGAINST = Object.fromEntries(
  ELEMENTS.map((attack) => [attack, ELEMENTS.filter((defender) => typeFactor(attack, defender) > 1)]),
) as Record<ElementId, ElementId[]>

/** The elements that hit this one hard. */
export const weaknessesOf = (defender: ElementId): ElementId[] =>
  ELEMENTS.filter((attack) => STRONG_AGAINST[attack].includes(defender))
