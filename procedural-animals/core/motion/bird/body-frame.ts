import type { Vector3 } from 'three'
import type { BirdEngine } from './state.ts'

/** A point of the body's frame, whose origin lies between the hips, in the world. `out` may be the point. */
export const fromBody = ({ body, qB }: BirdEngine, point: Readonly<Vector3>, out: Vector3): Vector3 =>
  out.copy(point).applyQuaternion(qB).add(body)
