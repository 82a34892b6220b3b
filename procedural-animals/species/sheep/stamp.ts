import { easeField } from '../../core/motion/ease-pose.ts'
import { reachFoot, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'

/** Raises a front hoof from where it stands, by metres at size 1, while the body leans off it. */
export function liftHoof(
  pose: QuadPose,
  engine: QuadrupedEngine,
  leg: number,
  { up, ahead = 0 }: { up: number; ahead?: number },
  weight: number,
): void {
  const { legs, heading, cfg } = engine
  const { plant, def } = legs[leg]
  const place = engine
    .forward(heading, tmpVec())
    .multiplyScalar(ahead * cfg.s)
    .add(plant)
  place.y += (up + 0.002) * cfg.s
  reachFoot(pose.legs[leg], place, weight)
  easeField(pose, 'side', (-0.012 * def.s) / cfg.unit, weight)
}

export function stampDown({ legs, emit }: QuadrupedEngine, leg: number): void {
  const { def, plant } = legs[leg]
  emit('footstep', { foot: def.key, position: plant.clone(), speed: 0, strength: 1, stamp: true })
}
