import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'

/** Tells that a front hoof struck the ground. */
export function stampDown({ legs, emit }: QuadrupedEngine, leg: number): void {
  const { def, plant } = legs[leg]
  emit('footstep', { foot: def.key, position: plant.clone(), speed: 0, strength: 1, stamp: true })
}
