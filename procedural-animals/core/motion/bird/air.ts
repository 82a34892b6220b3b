import type { BirdEngine } from './state.ts'

export const isAirborne = ({ mode, to }: Pick<BirdEngine, 'mode' | 'to'>): boolean =>
  mode === 'air' || mode === 'landing' || (mode === 'takeoff' && to !== null && to.air)

/** Metres from the ground to the feet. */
export const altitude = ({ body, cfg, terrainH }: BirdEngine): number =>
  body.y - cfg.pivotY - terrainH(body.x, body.z)

/** The bird's place follows its flying body. */
export function placeUnderBody({ pos, body, cfg }: BirdEngine): void {
  pos.set(body.x, body.y - cfg.pivotY, body.z)
}
