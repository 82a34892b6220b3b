import { stateOf } from '../../kit/behaviour.ts'
import { EarSwivel } from '../../kit/habits.ts'

export const foxOf = stateOf(({ rand }) => ({
  ears: [new EarSwivel(0.5), new EarSwivel(1.3)] as const,
  /** How much it listens in this frame, 0 to 1. */
  listens: 0,
  /** Seconds to the next idle act. */
  nextAct: 6 + 6 * rand(),
}))
