/*
 * Holds the measurements of one eye, from which the socket, the fine mesh patches and the eyes
 * themselves are derived.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'

export const EYE = {
  c: [0.0185, 0, 0.011],
  r: 0.0105,
  back: 0.0027,
  yaw: 0.12,
  pitch: 0.02,
  lid: 0.001,
  R: 0.0076,
  d: 0.00185,
  off: -0.0003,
  tilt: 9 * DEG,
  irisZ: 0.0063,
  irisR: 0.0074,
} as const satisfies EyeSpec
