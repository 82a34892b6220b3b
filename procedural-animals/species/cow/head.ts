/*
 * Fixes the head's origin and its 50-degree pitch for what is placed on it.
 */
import { DEG } from '../../core/scalar.ts'
import { vAdd, vScale } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'

const PITCH = 50 * DEG
/**
 * Needed for its direction only, before the origin is known.
 */
const { forward } = headFrame({ origin: [0, 0, 0], pitch: PITCH })

export const HEAD_ORIGIN = vAdd([0, 1.46, 1.13], vScale(forward, 0.17))

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: PITCH })
