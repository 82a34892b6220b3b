import type { Vec3 } from '../../core/vec.ts'
import { headFrame, type HeadFrame } from '../../kit/head-frame.ts'
import type { BearParams } from './variation.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.78, 0.72]

export const headOf = ({ muzzle, headW }: Pick<BearParams, 'muzzle' | 'headW'>): HeadFrame =>
  headFrame({ origin: HEAD_ORIGIN, width: headW, muzzle: { from: 0.06, stretch: muzzle } })
