import { vNormalize, type Vec3 } from '../../core/vec.ts'
import type { FrogParams } from './variation.ts'

interface Tympanum {
  /** From the head's origin. */
  centre: Vec3
  outward: Vec3
  radius: number
}

/** The left ear drum, which lies open behind the eye. */
export const tympanumSpec = ({ tympanum, variant }: FrogParams): Tympanum => ({
  centre: [0.0262, -0.0085, -0.0235],
  outward: vNormalize([1, 0.12, -0.25]),
  radius: tympanum * (variant === 'common-frog' ? 0.78 : 1),
})
