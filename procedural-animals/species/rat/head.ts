import type { Vec3 } from '../../core/vec.ts'
import { headFrame, type HeadFrame } from '../../kit/head-frame.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.066, 0.077]
export const HEAD_SCALE = 1.12

export const HEAD = headFrame({ origin: HEAD_ORIGIN, scale: HEAD_SCALE })

/** The same head with its muzzle stretched by a factor. */
export const headWithMuzzle = (stretch: number): HeadFrame =>
  headFrame({ origin: HEAD_ORIGIN, scale: HEAD_SCALE, muzzle: { from: 0.004, stretch } })
