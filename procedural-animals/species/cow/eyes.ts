/*
 * Defines the cow's eye once, as shape and as look, and builds the pair from it. The coat takes
 * its eye centres from the same shape, so moving the eye moves the lashes and spectacles painted
 * around it.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

/**
 * The centre is an offset from the head's origin, which callers pass in separately.
 */
export const EYE: EyeSpec = {
  c: HEAD.direction(0.111, 0.004, 0),
  r: 0.02,
  back: 0.004,
  lid: 0.0024,
  R: 0.0215,
  d: 0.0094,
  off: -0.0008,
  irisZ: 0.011,
  irisR: 0.0146,
  ...sidewaysGaze(HEAD, { angle: 18 * DEG, lift: 0.12, roll: -0.85 }),
}

export const EYE_LOOK: EyeLook = {
  pupil: 'bar',
  lids: 'mammal',
  iris: {
    inner: hexToLinear(0x2a180d),
    mid: hexToLinear(0x4a2e1c),
    hi: hexToLinear(0x7a5234),
    outer: hexToLinear(0x160c06),
  },
  sclera: { color: [0.72, 0.68, 0.64], visible: true },
  lidColor: [0.055, 0.045, 0.04],
  pupilSize: [0.14, 0.42],
}

export const eyeSpecs = () => pairOfEyes(EYE, HEAD_ORIGIN, EYE_LOOK)
