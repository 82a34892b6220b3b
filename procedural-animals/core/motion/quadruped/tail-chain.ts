import { Quaternion, Vector3 } from 'three'
import { clamp } from '../../scalar.ts'
import { flatten } from './limb.ts'

/** Segments from root to tip, each pulled by a spring to its place in the shape that the tail wants. */
export interface TailChain {
  n: number
  /** Unit vectors: where each segment points, and where it wants to. */
  dir: readonly Vector3[]
  want: readonly Vector3[]
  /** Radians per second about the vector's direction. */
  spin: readonly Vector3[]
  /** The turn from the wanted direction of the segment before. */
  rel: readonly Quaternion[]
}

const goal = new Vector3()
const turn = new Vector3()

/** `follow`: how much a segment keeps to its wanted direction instead of bending with the one before it. */
export function tailChainStep(
  { n, dir, want, spin, rel }: TailChain,
  steps: number,
  dt: number,
  stiffness: number,
  follow: number,
): void {
  for (let step = 0; step < steps; step++) {
    for (let at = 0; at < n; at++) {
      goal.copy(want[at])
      if (at > 0) {
        goal
          .copy(dir[at - 1])
          .applyQuaternion(rel[at])
          .lerp(want[at], follow)
          .normalize()
      }
      const cosine = clamp(dir[at].dot(goal), -1, 1)
      const sine = turn.crossVectors(dir[at], goal).length()
      const angle = sine > 1e-8 ? Math.atan2(sine, cosine) / sine : 0
      const rate = (15 - (6 * at) / Math.max(1, n - 1)) * stiffness
      spin[at].addScaledVector(turn, rate * rate * dt * angle).divideScalar(1 + 1.44 * rate * dt)
      flatten(spin[at], dir[at])
      const speed = spin[at].length()
      if (speed > 1e-9) {
        dir[at].applyAxisAngle(turn.copy(spin[at]).divideScalar(speed), speed * dt).normalize()
      }
    }
  }
}
