import { Vector3 } from 'three'
import { CriticalSpring } from '../../core/motion/easing.ts'
import { stateOf } from '../../kit/behaviour.ts'
import { EarSwivel, type Flight } from '../../kit/habits.ts'

/** What a deer keeps from frame to frame. Times in seconds. */
interface DeerState {
  ears: readonly [EarSwivel, EarSwivel]
  /** 0 to 1: it rises at once and sinks slowly. */
  alarm: number
  /** How far the tail stands up as a flag, 0 to 1. */
  flag: CriticalSpring
  nextAct: number
  /** Out of a meal. `t`: since it began, −1 without one. */
  lookUp: { next: number; t: number; duration: number; look: Vector3 }
  flight: Flight | null
}

export const deerOf = stateOf(({ rand }): DeerState => ({
  ears: [new EarSwivel(0.4), new EarSwivel(1.1)],
  alarm: 0,
  flag: new CriticalSpring(),
  nextAct: 6 + 6 * rand(),
  lookUp: { next: 2 + 3 * rand(), t: -1, duration: 2, look: new Vector3() },
  flight: null,
}))
