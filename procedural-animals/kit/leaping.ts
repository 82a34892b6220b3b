import { GRAVITY } from '../core/motion/easing.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'

// What the leaps of small animals share. Metres and seconds.

/** How far the body has risen `t` seconds after it began to push off, for `pushS`, to the speed `up`. */
export const pushLift = (up: number, pushS: number, t: number): number =>
  t <= pushS ? (up * t * t) / (2 * pushS) : up * (t - pushS / 2)

/** How high above take-off it flies at the end of this frame. */
export function heightInAir({ air }: QuadrupedEngine, dt: number): number {
  if (!air.active) return 0
  const t = air.t + dt
  return Math.max(0, air.vy * t - (GRAVITY / 2) * t * t)
}
