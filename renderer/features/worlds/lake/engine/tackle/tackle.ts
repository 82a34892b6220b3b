import type { LakeController } from '../../lake-controller.ts'
import type { LakeKit } from '../lake-kit.ts'

export interface Ripple {
  size: number
  /** In seconds. */
  life?: number
  /** Of the surface; without it, that of the place. */
  height?: number
  color?: string
}

export interface Tackle extends Pick<LakeController, 'setRods' | 'setLines' | 'splash' | 'dry' | 'rodTip'> {
  /** A ring that widens on the water, in world units. */
  ripple: (x: number, z: number, ripple: Ripple) => void
}

/** Rods, lines and bobbers, what they do to the water, and the fish below it. */
export function addTackle(_kit: LakeKit): Tackle {
  return {
    setRods() {},
    setLines() {},
    splash() {},
    dry() {},
    rodTip: () => ({ x: 0, y: 0, z: 0 }),
    ripple() {},
  }
}
