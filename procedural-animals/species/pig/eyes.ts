/*
 * Gives a pig its pair of eyes. Place, size and gaze are worked out once, when the module loads,
 * and are the same for all pigs; only the colours of iris and lids vary, picked from the coat seed
 * and the variant. `eyeSpecs` joins both and hands them to `pairOfEyes`.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { vAdd, vScale } from '../../core/vec.ts'
import { gazeDirection, pairOfEyes } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { PigParams } from './variation.ts'

const GAZE = gazeDirection(HEAD, { angle: 40 * DEG, lift: 0.1 })

/**
 * The centre lies 0.016 further along the gaze than its place in the head, and yaw and pitch come
 * from the same vector, so a change to `GAZE` moves all three. `asin` needs it at unit length.
 */
export const EYE = {
  c: vAdd(HEAD.direction(0.058, 0.026, 0.006), vScale(GAZE, 0.016)),
  yaw: Math.atan2(GAZE[0], GAZE[2]),
  pitch: Math.asin(GAZE[1]),
  tilt: 0.1,
  r: 0.0128,
  back: 0.003,
  lid: 0.0028,
  R: 0.0112,
  d: 0.006,
  off: 0.0006,
  irisZ: 0.0074,
  irisR: 0.0088,
} as const satisfies EyeSpec

const IRISES = {
  brown: { inner: 0x3a2214, mid: 0x6a4026, hi: 0x8c5a36, outer: 0x24140c },
  amber: { inner: 0x4a2c16, mid: 0x7c4c2a, hi: 0x9c6a3e, outer: 0x2e1a0c },
  dark: { inner: 0x1e120a, mid: 0x321e12, hi: 0x4c2e1c, outer: 0x120a06 },
  blue: { inner: 0x4a5a66, mid: 0x7a8c98, hi: 0x9aacb6, outer: 0x2e3840 },
}

/** Only pink pigs have blue eyes, and few of them. */
function irisOf({ coatSeed, variant }: PigParams): keyof typeof IRISES {
  // The seed's last two digits decide, so a pig keeps its colour: 30 gives brown, 60 amber, 80
  // dark. 97 gives a landrace blue, but a duroc dark.
  const share = (coatSeed % 100) / 100
  if (share < 0.5) return 'brown'
  if (share < 0.75) return 'amber'
  const pink = variant === 'largewhite' || variant === 'landrace' || variant === 'spotted'
  return share < 0.95 || !pink ? 'dark' : 'blue'
}

function lidColour({ variant }: PigParams): EyeLook['lidColor'] {
  if (variant === 'berkshire' || variant === 'hampshire') return [0.06, 0.05, 0.05]
  return variant === 'duroc' ? [0.25, 0.1, 0.065] : [0.42, 0.22, 0.2]
}

export function eyeSpecs(params: PigParams) {
  const { inner, mid, hi, outer } = IRISES[irisOf(params)]
  return pairOfEyes(EYE, HEAD_ORIGIN, {
    pupil: 'round',
    lids: 'mammal',
    iris: {
      inner: hexToLinear(inner),
      mid: hexToLinear(mid),
      hi: hexToLinear(hi),
      outer: hexToLinear(outer),
    },
    sclera: { color: [0.6, 0.55, 0.52], visible: false },
    lidColor: lidColour(params),
    pupilSize: [0.2, 0.42],
  })
}
