import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { RabbitParams } from './variation.ts'

export const EYE = {
  c: [0.0172, 0.001, 0.0015],
  r: 0.0102,
  back: 0.0012,
  yaw: 1.1,
  pitch: 0.12,
  lid: 0.0011,
  R: 0.0088,
  d: 0.0014,
  off: 0,
  tilt: 8 * DEG,
  irisZ: 0.0058,
  irisR: 0.0083,
} as const satisfies EyeSpec

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.02, 0.011, 0.006],
    mid: [0.045, 0.024, 0.012],
    hi: [0.1, 0.06, 0.03],
    outer: [0.012, 0.007, 0.004],
  },
  sclera: { color: [0.03, 0.02, 0.015], visible: false },
  lidColor: [0.05, 0.035, 0.028],
  pupilSize: [0.45, 0.62],
}

export const EYE_ALBINO: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.55, 0.12, 0.14],
    mid: [0.75, 0.42, 0.44],
    hi: [0.9, 0.6, 0.6],
    outer: [0.6, 0.3, 0.32],
  },
  sclera: { color: [0.6, 0.35, 0.35], visible: false },
  lidColor: [0.75, 0.5, 0.48],
  pupilSize: [0.35, 0.5],
}

export const eyeSpecs = ({ colour }: RabbitParams) =>
  pairOfEyes(EYE, HEAD_ORIGIN, colour === 'white' ? EYE_ALBINO : EYE_LOOK)
