import { DEG } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { headFrame, lengthened } from '../../kit/head-frame.ts'

export const HEAD_ORIGIN: Vec3 = [0, 0.585, 0.59]
export const HEAD_PITCH = 35 * DEG

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: HEAD_PITCH })

/** Where the snout begins, in metres ahead of the head's origin. */
const SNOUT_START = 0.06

/** How much longer than drawn a snout is. */
export const snoutStretch = ({ snoutLen }: { snoutLen: number }): number => 1.15 * snoutLen

/** Stretches places ahead in the head to this pig's snout. */
export const alongSnout = (params: { snoutLen: number }): ((ahead: number) => number) =>
  lengthened(SNOUT_START, snoutStretch(params))
