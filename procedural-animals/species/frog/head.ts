import type { Vec3 } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.06, 0.049]

export const HEAD = headFrame({ origin: HEAD_ORIGIN })
