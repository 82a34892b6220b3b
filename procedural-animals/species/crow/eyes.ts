/*
 * Holds the shape of a crow's eye and its two looks, which differ in the iris alone. EYE is
 * shared: the socket in the head, the fine patches around it and the eyes themselves take it, so a
 * change here reaches them together.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import type { EyeLook } from '../../core/species.ts'
import { BIRD_EYE, irisOf } from '../../kit/eyes.ts'

export const EYE: EyeSpec = {
  c: [0.0185, 0.0005, 0.003],
  r: 0.0056,
  back: 0.0016,
  yaw: 1.08,
  pitch: 0.05,
  lid: 0.00045,
  R: 0.0047,
  d: 0.0006,
  off: 0,
  tilt: 0,
  irisZ: 0.0036,
  irisR: 0.0044,
}

const LOOK = {
  ...BIRD_EYE,
  lidColor: hexToLinear(0x1c1b1d),
  pupilSize: [0.36, 0.52],
} as const satisfies EyeLook

export const EYE_LOOK: EyeLook = {
  ...LOOK,
  iris: irisOf({ inner: 0x120c09, mid: 0x2a1e18, hi: 0x4a3526, outer: 0x100b09 }),
}

/** A young crow's eyes are blue. */
export const EYE_JUV: EyeLook = {
  ...LOOK,
  iris: irisOf({ inner: 0x3a4450, mid: 0x7d8ca0, hi: 0xa6b3c2, outer: 0x3c4552 }),
}
