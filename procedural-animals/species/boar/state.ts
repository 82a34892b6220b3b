import { stateOf } from '../../kit/behaviour.ts'
import { newEarFlicks, type Charge } from '../../kit/habits.ts'

/** Seconds that it turns toward whoever struck it. */
export const TURNS_S = 1.6

export const boarOf = stateOf(({ rand }) => ({
  ears: newEarFlicks(rand),
  /** Seconds to the next idle act. */
  nextAct: 6 + 6 * rand(),
  /** How far the bristles along its back are raised, 0 to 1. */
  hackles: 0,
  charge: null as Charge | null,
  /** Where a blow came from, as a heading, and the seconds since then. */
  struck: null as { heading: number; t: number } | null,
}))
