import { Quaternion, Vector3 } from 'three'

/** Objects that are handed out in turn, so that a frame makes none. */
export class RingPool<T> {
  private readonly items: T[]
  private next = 0

  constructor(make: () => T, count: number) {
    this.items = Array.from({ length: count }, make)
  }

  get(): T {
    const item = this.items[this.next]
    this.next = (this.next + 1) % this.items.length
    return item
  }
}

const vectors = new RingPool(() => new Vector3(), 768)
const quaternions = new RingPool(() => new Quaternion(), 192)

/**
 * A vector for the computation at hand. All animals share the ring: after 767 more it is handed out again, so it
 * is never stored, nor kept while something else moves.
 */
export const tmpVec = (x = 0, y = 0, z = 0): Vector3 => vectors.get().set(x, y, z)

/** The same for rotations, of which there are 192. */
export const tmpQuat = (): Quaternion => quaternions.get().identity()
export const tmpQuatCopy = (q: Quaternion): Quaternion => quaternions.get().copy(q)
/** `axis` has length 1. */
export const tmpQuatAxisAngle = (axis: Vector3, angle: number): Quaternion =>
  quaternions.get().setFromAxisAngle(axis, angle)

export const UP: Readonly<Vector3> = Object.freeze(new Vector3(0, 1, 0))
export const AXIS_X: Readonly<Vector3> = Object.freeze(new Vector3(1, 0, 0))
export const AXIS_Z: Readonly<Vector3> = Object.freeze(new Vector3(0, 0, 1))
export const ONE3: Readonly<Vector3> = Object.freeze(new Vector3(1, 1, 1))
