/*
 * Adds lift, hold and a quick sideways swing to the pose near the tail's end, growing toward the
 * tip.
 */
import { smoothstep, TAU } from '../../scalar.ts'
import type { SnakeEngine } from './state.ts'

/** Raises the tail's tip and shakes it. */
export function rattleTail({ P, body, joints, segments }: SnakeEngine, weight: number, time: number): void {
  if (weight <= 0) return
  const length = 0.11 * body.totalLength
  // The swing follows from `time` alone, so no phase is kept between frames.
  const swing = Math.sin(TAU * 27 * time)
  for (let at = joints.length - 1; body.length - joints[at].along < length; at--) {
    const share = 1 - (body.length - joints[at].along) / length
    P.lift[at] += weight * 0.036 * body.totalLength * share * share
    joints[at].held += weight * share
    if (at < segments.length) P.dyaw[at] += weight * 0.03 * swing * smoothstep(0.5, 1, share)
  }
}
