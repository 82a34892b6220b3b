import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'

export const EYE = {
  c: [0.027, 0.026, 0.024],
  r: 0.0122,
  back: 0.0025,
  yaw: 0.16,
  lid: 0.0014,
  R: 0.014149,
  d: 0.008899,
  off: -0.0013,
  tilt: 12 * DEG,
  irisZ: 0.00727,
  irisR: 0.0098,
} as const satisfies EyeSpec

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.2, 0.06, 0.007],
    mid: [0.54, 0.2, 0.022],
    hi: [0.78, 0.38, 0.055],
    outer: [0.26, 0.075, 0.009],
  },
  lidColor: [0.5, 0.31, 0.15],
  pupilSize: [0.3, 0.5],
}

export const eyeSpecs = () => pairOfEyes(EYE, HEAD_ORIGIN, EYE_LOOK)
