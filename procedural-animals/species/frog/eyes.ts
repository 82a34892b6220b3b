import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { FrogParams } from './variation.ts'

export const FROG_EYE_SPEC = {
  c: [0.0152, 0.0012, -0.0002],
  r: 0.0079,
  back: 0,
  yaw: 1,
  pitch: 0.42,
  lid: 0.0013,
  R: 0.0081,
  d: 0.0009,
  off: 0.0006,
  tilt: 6 * DEG,
  irisZ: 0.0052,
  irisR: 0.0071,
} as const satisfies EyeSpec

export const EYE_BULLFROG: EyeLook = {
  pupil: 'bar',
  lids: 'bird',
  // It blinks by drawing its eyes into its head.
  blink: false,
  iris: {
    inner: [0.42, 0.26, 0.05],
    mid: [0.62, 0.4, 0.09],
    hi: [0.9, 0.66, 0.22],
    outer: [0.1, 0.06, 0.015],
  },
  sclera: { color: [0.05, 0.04, 0.02], visible: false },
  lidColor: [0.2, 0.22, 0.12],
  pupilSize: [0.16, 0.44],
}

export const EYE_TEMPORARIA: EyeLook = {
  ...EYE_BULLFROG,
  iris: {
    inner: [0.24, 0.12, 0.03],
    mid: [0.44, 0.25, 0.06],
    hi: [0.68, 0.46, 0.16],
    outer: [0.06, 0.035, 0.015],
  },
  lidColor: [0.2, 0.15, 0.09],
}

export const eyeSpecs = ({ variant }: FrogParams): EyeEntry[] =>
  pairOfEyes(FROG_EYE_SPEC, HEAD_ORIGIN, variant === 'common-frog' ? EYE_TEMPORARIA : EYE_BULLFROG).map(
    (eye) => ({ ...eye, bone: eye.side === 1 ? 'eyeL' : 'eyeR' }),
  )
