/*
 * Finds where a snake's body lies across itself and lifts the upper part, leaving the result in
 * the joints' stack. A hash grid over the ground, refilled on each call, spares comparing all
 * pairs of joints. The lifts are then spread along the body as ramps, smoothed, and weighted by
 * the pose.
 */
import type { SnakeEngine } from './state.ts'

const BUCKETS = 256

export const newCrossings = (joints: number): SnakeEngine['crossing'] => ({
  first: new Int16Array(BUCKETS),
  next: new Int16Array(joints),
})

/**
 * The mask needs a power of two, and brings negative cells into 0 to 255 as well.
 */
const bucket = (x: number, z: number) => (Math.imul(x, 73856093) ^ Math.imul(z, 19349663)) & (BUCKETS - 1)

/** Where the body crosses itself, the part nearer the head climbs over the other. */
export function stackCrossings({ joints, body, crossing, P }: SnakeEngine): void {
  const { first, next } = crossing
  const cell = 2 * body.widest
  let crosses = false
  // -1 ends a chain, since 0 is a joint. The next array needs no clearing: an entry is written
  // before its joint is linked.
  first.fill(-1)
  // From tail to head, so a joint meets just those behind it, whose stacks already count what lies
  // under them. A third layer thus climbs over the second.
  for (let at = joints.length - 1; at >= 0; at--) {
    const joint = joints[at]
    const cellX = Math.floor(joint.centre.x / cell)
    const cellZ = Math.floor(joint.centre.z / cell)
    for (let x = cellX - 1; x <= cellX + 1; x++) {
      for (let z = cellZ - 1; z <= cellZ + 1; z++) {
        // Different cells may share a bucket and a joint may turn up twice; the distance test and
        // the maximum make both harmless.
        for (let below = first[bucket(x, z)]; below >= 0; below = next[below]) {
          const needed = heightOver(joints[below], joint, body.totalLength)
          if (needed > joint.stack) joint.stack = needed
        }
      }
    }
    crosses ||= joint.stack > 0
    const own = bucket(cellX, cellZ)
    next[at] = first[own]
    first[own] = at
  }
  if (!crosses) return
  spread(joints)
  for (let pass = 0; pass < 3; pass++) smooth(joints)
  for (const joint of joints) joint.stack *= P.stackW
}

type Joint = SnakeEngine['joints'][number]

/** How much higher `joint` must lie to pass over the one `below`, which is nearer the tail. */
function heightOver(below: Joint, joint: Joint, totalLength: number): number {
  const widths = joint.halfWidth + below.halfWidth
  // Neighbours along the body overlap without crossing.
  if (below.along - joint.along < 2.5 * widths + 0.02 * totalLength) return 0
  const apart2 = (below.centre.x - joint.centre.x) ** 2 + (below.centre.z - joint.centre.z) ** 2
  const touching2 = (0.92 * widths) ** 2
  if (apart2 >= touching2) return 0
  // Full height over the middle, none at the edge: at half the touching distance this is 0.75, and
  // the factor below 0.94.
  const over = 1 - apart2 / touching2
  const height = (joint.rideHeight + below.halfWidth) * over * (2 - over)
  return 1.3 * (below.centre.y + below.stack + height - joint.centre.y)
}

/** The body rises and sinks at a slope of 0.2 at most. */
function spread(joints: readonly Joint[]): void {
  // One pass carries lifts toward the tail, the other toward the head.
  for (let at = 1; at < joints.length; at++) slopeDown(joints[at - 1], joints[at])
  for (let at = joints.length - 2; at >= 0; at--) slopeDown(joints[at + 1], joints[at])
}

function slopeDown(from: Joint, to: Joint): void {
  to.stack = Math.max(to.stack, from.stack - 0.2 * Math.abs(to.along - from.along))
}

function smooth(joints: readonly Joint[]): void {
  // Holds the value from before smoothing, as the joint's own is overwritten before the next one
  // needs it.
  let before = joints[0].stack
  for (let at = 0; at < joints.length; at++) {
    const own = joints[at].stack
    const after = joints[Math.min(at + 1, joints.length - 1)].stack
    joints[at].stack = 0.25 * before + 0.5 * own + 0.25 * after
    before = own
  }
}
