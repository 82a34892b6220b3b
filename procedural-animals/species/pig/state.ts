import { angleDelta } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { smoothstep } from '../../core/scalar.ts'
import { stateOf } from '../../kit/behaviour.ts'

/** Timers in seconds, phases in radians. */
export const pigOf = stateOf(({ rand }) => ({
  /** How far the tail is curled: 0 hangs, 1 is its shape at rest. */
  curl: 1,
  /** Seconds for which it still is frightened. */
  fear: 0,
  /** It wags in bursts. */
  nextWag: 3 + 5 * rand(),
  wagAge: 9,
  wagSize: 0,
  /** How far the curled tail wags now. */
  wag: 0,
  wagPhase: 0,
  nextGrunt: 2 + 5 * rand(),
  /** How busily the snout works, 0 to 1. */
  sniff: 0,
  twitchPhase: 0,
  nextAct: 6 + 8 * rand(),
  /** In pushes of the snout. */
  rootPhase: 0,
}))

/** How much it is turning, 0 to 1. */
export const turnAmount = ({ yawRate, heading, wantHeading }: QuadrupedEngine): number =>
  Math.max(
    smoothstep(0.1, 0.3, Math.abs(yawRate)),
    smoothstep(0.15, 0.4, Math.abs(angleDelta(heading, wantHeading))),
  )
