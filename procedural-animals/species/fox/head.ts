import type { Vec3 } from '../../core/vec.ts'
import { headFrame, type HeadFrame } from '../../kit/head-frame.ts'
import type { FoxParams } from './variation.ts'

/** What the head's shapes and eyes are measured from. */
export const HEAD_ORIGIN: Vec3 = [0, 0.418, 0.352]
/** Metres for each of the head's units. */
export const HEAD_SCALE = 0.66

export const headOf = ({ muzzle, headW }: Pick<FoxParams, 'muzzle' | 'headW'>): HeadFrame =>
  headFrame({
    origin: HEAD_ORIGIN,
    scale: HEAD_SCALE,
    width: headW,
    muzzle: { from: 0.035, stretch: muzzle },
  })
