/*
 * Describes one eye and its look, from which a mirrored pair is made.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { irisOf, pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

/**
 * The centre is an offset from the head's origin, turned into its pitch. Whoever uses it passes
 * `HEAD_ORIGIN` along, so adding the origin here would count it twice.
 */
export const EYE: EyeSpec = {
  c: HEAD.direction(0.05, 0.006, 0),
  r: 0.015,
  back: 0.003,
  ...sidewaysGaze(HEAD, { angle: 18 * DEG }),
  tilt: -1.78,
  lid: 0.0017,
  R: 0.019,
  d: 0.009,
  off: -0.0006,
  irisZ: 0.0082,
  irisR: 0.0116,
}

export const EYE_LOOK: EyeLook = {
  pupil: 'bar',
  lids: 'mammal',
  iris: irisOf({ inner: 0x160d08, mid: 0x2a1a10, hi: 0x40281a, outer: 0x0e0805 }),
  sclera: { color: [0.5, 0.45, 0.4], visible: false },
  lidColor: [0.02, 0.018, 0.016],
  pupilSize: [0.12, 0.38],
}

export const eyeSpecs = () => pairOfEyes(EYE, HEAD_ORIGIN, EYE_LOOK)
