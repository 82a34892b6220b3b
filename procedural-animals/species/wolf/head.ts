import type { Vec3 } from '../../core/vec.ts'
import { headFrame, type HeadFrame } from '../../kit/head-frame.ts'
import type { WolfParams } from './variation.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.752, 0.6]
/** Metres for each of the head's own units. */
export const HEAD_SCALE = 1.11

export const headOf = ({ muzzle, headW }: Pick<WolfParams, 'muzzle' | 'headW'>): HeadFrame =>
  headFrame({
    origin: HEAD_ORIGIN,
    scale: HEAD_SCALE,
    width: headW,
    muzzle: { from: 0.035, stretch: muzzle },
  })
