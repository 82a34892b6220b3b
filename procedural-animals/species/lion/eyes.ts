/*
 * Holds the eye's measures and colours for grown lions and cubs, and picks a pair by age. The
 * grown eye's measures also place the finer mesh patches around the eyes, for cubs too.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { LionParams } from './variation.ts'

export const EYE = {
  c: [0.0644, 0.05405, 0.0575],
  r: 0.0235,
  back: 0.0133,
  yaw: 0.15,
  pitch: 0.03,
  lid: 0.002,
  R: 0.0225,
  d: 0.0135,
  off: -0.0035,
  tilt: 14 * DEG,
  irisZ: 0.019,
  irisR: 0.0128,
} as const satisfies EyeSpec

/**
 * A cub's iris radius is 1.14 × 0.0128 = 0.0146; the other measures are shared.
 */
const CUB_SPEC: EyeSpec = { ...EYE, irisR: 1.14 * EYE.irisR }

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.3, 0.16, 0.035],
    mid: [0.5, 0.3, 0.075],
    hi: [0.7, 0.47, 0.15],
    outer: [0.13, 0.07, 0.018],
  },
  sclera: { color: [0.2, 0.15, 0.11], visible: false },
  lidColor: [0.015, 0.012, 0.01],
  pupilSize: [0.2, 0.55],
}

/**
 * The iris is replaced as a whole, since a spread doesn't merge nested objects; pupil, lids and
 * pupil size carry over.
 */
export const CUB_EYE: EyeLook = {
  ...EYE_LOOK,
  iris: {
    inner: [0.22, 0.13, 0.05],
    mid: [0.38, 0.24, 0.09],
    hi: [0.52, 0.36, 0.16],
    outer: [0.1, 0.06, 0.025],
  },
  sclera: { color: [0.26, 0.17, 0.1], visible: false },
  lidColor: [0.18, 0.1, 0.045],
}

export const eyeSpecs = ({ juv }: LionParams) =>
  juv ? pairOfEyes(CUB_SPEC, HEAD_ORIGIN, CUB_EYE) : pairOfEyes(EYE, HEAD_ORIGIN, EYE_LOOK)
