/*
 * Fixes where the resting head sits and how far it tilts.
 */
import { DEG } from '../../core/scalar.ts'
import { vAdd, vScale } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'

/** Radians by which the resting face points down. */
export const HEAD_PITCH = 37 * DEG
/**
 * A frame at zero serves only to find the forward direction, since the real origin, 0.2 along it,
 * needs that first.
 */
const { forward } = headFrame({ origin: [0, 0, 0], pitch: HEAD_PITCH })

export const HEAD_ORIGIN = vAdd([0, 2.05, 1.2], vScale(forward, 0.2))

export const HEAD = headFrame({ origin: HEAD_ORIGIN, pitch: HEAD_PITCH })
