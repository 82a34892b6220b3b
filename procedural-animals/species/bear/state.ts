import { stateOf } from '../../kit/behaviour.ts'

/** What a bear keeps from frame to frame. */
interface BearState {
  /** Seconds to the next idle act, and until something to look at may again make it stand up. */
  nextAct: number
  nextLook: number
  /** How far this frame's actions have reared it, 0 to 1. */
  reared: number
  /** Radians by which it lifts its head toward what it looks at. */
  looksUp: number
}

export const bearOf = stateOf(({ rand }): BearState => ({
  nextAct: 8 + 8 * rand(),
  nextLook: 0,
  reared: 0,
  looksUp: 0,
}))
