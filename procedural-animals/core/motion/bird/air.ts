import type { Vector3 } from 'three'
import type { BirdEngine } from './state.ts'

export const isAirborne = ({ mode, to }: Pick<BirdEngine, 'mode' | 'to'>): boolean =>
  mode === 'air' || mode === 'landing' || (mode === 'takeoff' && to !== null && to.air)

/** Metres from the ground up to a point. */
export const aboveGround = ({ terrainH }: Pick<BirdEngine, 'terrainH'>, { x, y, z }: Vector3): number =>
  y - terrainH(x, z)

/** Metres from the ground to the feet. */
export const altitude = (engine: BirdEngine): number => aboveGround(engine, engine.body) - engine.cfg.pivotY

/** The bird's place follows its flying body. */
export function placeUnderBody({ pos, body, cfg }: BirdEngine): void {
  pos.set(body.x, body.y - cfg.pivotY, body.z)
}
