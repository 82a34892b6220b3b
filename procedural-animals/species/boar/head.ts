import { DEG } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { headFrame, lengthened } from '../../kit/head-frame.ts'

export const HEAD_ORIGIN: Vec3 = [0, 0.555, 0.49]

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: 40 * DEG })

/** Stretches places ahead in the head to this boar's snout. Skull and eyes stay. */
export const alongSnout = ({ snout }: { snout: number }): ((ahead: number) => number) =>
  lengthened(0.12, snout)
