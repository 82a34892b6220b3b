import { angleDelta } from '../../easing.ts'
import type { SwimmerEngine } from '../state.ts'

/** The turn toward a point, to the left above 0. */
export const turnToward = ({ heading, pos }: SwimmerEngine, { x, z }: { x: number; z: number }): number =>
  angleDelta(heading, Math.atan2(x - pos.x, z - pos.z))

/** The turn into a direction. */
export const turnInto = ({ heading }: SwimmerEngine, { x, z }: { x: number; z: number }): number =>
  angleDelta(heading, Math.atan2(x, z))

export const eitherSide = ({ rand }: SwimmerEngine): 1 | -1 => (rand() < 0.5 ? -1 : 1)

/** 1 for 0. */
export const sideOf = (turn: number): 1 | -1 => (turn < 0 ? -1 : 1)

/** The snout's height above the ground. */
export function snoutHeight({ body, ground }: SwimmerEngine): number {
  const { x, y, z } = body.world.at(-1)!
  return y - ground(x, z)
}
