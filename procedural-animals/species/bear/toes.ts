import type { Joints } from '../../core/rig/rig.ts'
import type { Vec3 } from '../../core/vec.ts'

/** The five toes of a left foot, from the innermost. Metres. */
interface Toes {
  foot: 'front' | 'hind'
  /** To the animal's left and forward of the row's middle. */
  places: readonly (readonly [across: number, ahead: number])[]
  /** Above the ground. */
  height: number
  /** How far the row lies behind the joint at the toes. */
  behind: number
}

export const FRONT_TOES: Toes = {
  foot: 'front',
  places: [
    [-0.056, -0.02],
    [-0.028, -0.004],
    [0, 0.002],
    [0.028, -0.004],
    [0.056, -0.02],
  ],
  height: 0.024,
  behind: 0.05 + 0.012,
}

export const HIND_TOES: Toes = {
  foot: 'hind',
  places: [
    [-0.048, -0.018],
    [-0.024, -0.004],
    [0, 0.002],
    [0.024, -0.004],
    [0.048, -0.016],
  ],
  height: 0.022,
  behind: 0.035 + 0.012,
}

export function toePoints({ ftoeL, htoeL }: Joints, { foot, places, height, behind }: Toes): Vec3[] {
  const [x, , z] = foot === 'front' ? ftoeL : htoeL
  return places.map(([across, ahead]) => [x + across, height, z - behind + ahead])
}
