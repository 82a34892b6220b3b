/*
 * Holds the size, place and look of a rat's eyes. Age picks the size and coat colour picks the
 * look, independently of each other, and eyeSpecs joins the two into a pair.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN, HEAD_SCALE } from './head.ts'
import type { RatParams } from './variation.ts'

/**
 * The mesh regions build their eye patches from these adult numbers at any age, so a change here
 * moves those too.
 */
export const EYE = {
  c: [0.0092 * HEAD_SCALE, 0.0008 * HEAD_SCALE, 0],
  r: 0.0039,
  back: -0.0002,
  yaw: 1.05,
  pitch: 0.14,
  lid: 0.00035,
  R: 0.0036,
  d: 0.0003,
  off: 0,
  tilt: 6 * DEG,
  irisZ: 0.0022,
  irisR: 0.0034,
} as const satisfies EyeSpec

/** A young rat's are larger. */
export function eyeOf({ juv }: Partial<RatParams>): EyeSpec {
  if (!juv) return EYE
  const { r, R, irisZ, irisR } = EYE
  // The four sizes grow together by 8%, which keeps the iris in proportion: its 3.4 mm become
  // about 3.67. Position, angles and lid stay the same.
  return { ...EYE, r: 1.08 * r, R: 1.08 * R, irisZ: 1.08 * irisZ, irisR: 1.08 * irisR }
}

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.006, 0.003, 0.0025],
    mid: [0.011, 0.006, 0.005],
    hi: [0.03, 0.017, 0.012],
    outer: [0.004, 0.0025, 0.002],
  },
  sclera: { color: [0.01, 0.007, 0.006], visible: false },
  lidColor: [0.03, 0.02, 0.018],
  pupilSize: [0.55, 0.7],
}

/**
 * Red far outweighs green and blue in every part, even the skin of the lids.
 */
export const EYE_ALBINO: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.35, 0.02, 0.03],
    mid: [0.45, 0.04, 0.05],
    hi: [0.7, 0.3, 0.3],
    outer: [0.3, 0.05, 0.06],
  },
  sclera: { color: [0.4, 0.1, 0.1], visible: false },
  lidColor: [0.7, 0.42, 0.4],
  pupilSize: [0.45, 0.6],
}

export const eyeSpecs = (params: RatParams) =>
  pairOfEyes(eyeOf(params), HEAD_ORIGIN, params.colour === 'albino' ? EYE_ALBINO : EYE_LOOK)
