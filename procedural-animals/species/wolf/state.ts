import type { QuadActionTunings } from '../../core/motion/quadruped/table.ts'
import { stateOf } from '../../kit/behaviour.ts'

/** Seconds, where nothing else is said. */
export const wolfOf = stateOf(({ rand, cfg }) => ({
  howl: {
    /** Of standing about, until it howls. */
    in: 25 + 20 * rand(),
    /** Since it began; −1 while it doesn't. */
    t: -1,
    duration: 4,
  },
  /** Where it was sent to. */
  target: null as { readonly x: number; readonly z: number } | null,
  /** Its own: a wolf that curls up folds its forelegs otherwise. */
  actions: { ...cfg.actions } as QuadActionTunings,
  fold: { z: 0, k: -1.45, beta: 0 },
}))

export type WolfState = ReturnType<typeof wolfOf>
