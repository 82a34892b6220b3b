/*
 * Describes the horse's eyes and how they look, and builds the pair from one specification. The
 * eye's centre is an offset turned into the head's frame, and the head's origin is handed over
 * separately, so both must come from the same frame.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { irisOf, pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'

export const EYE: EyeSpec = {
  c: HEAD.direction(0.092, -0.004, -0.01),
  r: 0.026,
  back: 0.005,
  lid: 0.0026,
  R: 0.0262,
  d: 0.0133,
  off: -0.0015,
  irisZ: 0.0137,
  irisR: 0.0182,
  ...sidewaysGaze(HEAD, { angle: 22 * DEG, roll: -0.12 }),
}

export const EYE_LOOK: EyeLook = {
  pupil: 'bar',
  lids: 'mammal',
  iris: irisOf({ inner: 0x2a170c, mid: 0x5c3a20, hi: 0x8a5a2e, outer: 0x1e1109 }),
  sclera: { color: [0.55, 0.5, 0.45], visible: false },
  lidColor: [0.025, 0.02, 0.02],
  pupilSize: [0.12, 0.4],
}

export const eyeSpecs = () => pairOfEyes(EYE, HEAD_ORIGIN, EYE_LOOK)
