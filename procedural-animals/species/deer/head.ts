/*
 * Places the head's frame by moving a first one along its own pitched axes.
 */
import { DEG } from '../../core/scalar.ts'
import { headFrame } from '../../kit/head-frame.ts'

const PITCH = 50 * DEG

export const HEAD_ORIGIN = headFrame({ origin: [0, 1.2, 0.5], pitch: PITCH }).point(0, -0.035, 0.09)

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: PITCH })
