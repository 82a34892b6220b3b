/*
 * Scales one base eye by a form's head and eye factors, and picks the iris, lid and pupil look by
 * age. The eye is then set as a pair at the rig's head origin. The socket sculpting and the fine
 * eye patches call the same scaling function, so ball, socket and patch agree in place and size.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { vScale } from '../../core/vec.ts'
import { BIRD_EYE, pairOfEyes } from '../../kit/eyes.ts'
import type { ChickenForm } from './form.ts'
import type { ChickenParams } from './variation.ts'

const EYE = {
  c: [0.0122, 0.0008, 0.0015],
  r: 0.0068,
  back: 0.0021,
  yaw: 1.15,
  pitch: 0.06,
  lid: 0.0008,
  R: 0.0049,
  d: 0.0003,
  off: 0,
  tilt: 0,
  irisZ: 0.0045,
  irisR: 0.0047,
} as const satisfies EyeSpec

export function chickenEye({ headK = 1, eyeK = 1 }: ChickenForm): EyeSpec {
  const { c, r, back, lid, R, d, irisZ, irisR } = EYE
  // The centre and the lid follow the head alone; the other lengths also take eyeK. With headK 0.5
  // and eyeK 1.4, r becomes 0.0068 * 0.7 = 0.00476 while c is halved. Yaw and pitch come through
  // the spread unscaled.
  const size = headK * eyeK
  return {
    ...EYE,
    c: vScale(c, headK),
    lid: lid * headK,
    r: r * size,
    back: back * size,
    R: R * size,
    d: d * size,
    irisZ: irisZ * size,
    irisR: irisR * size,
  }
}

export const EYE_LOOK: EyeLook = {
  ...BIRD_EYE,
  iris: {
    inner: hexToLinear(0xe07a22),
    mid: hexToLinear(0xeb9a30),
    hi: hexToLinear(0xf6c050),
    outer: hexToLinear(0xc8641c),
  },
  lidColor: hexToLinear(0x8a3a34),
  pupilSize: [0.3, 0.44],
}

/** A chick's. */
export const EYE_JUV: EyeLook = {
  ...BIRD_EYE,
  iris: {
    inner: hexToLinear(0x201a16),
    mid: hexToLinear(0x3a2e26),
    hi: hexToLinear(0x5a4838),
    outer: hexToLinear(0x181410),
  },
  lidColor: hexToLinear(0x5a4a3a),
  pupilSize: [0.5, 0.62],
}

export const eyeSpecs = ({ form, age }: ChickenParams, { headOrigin }: RigRecord): EyeEntry[] =>
  pairOfEyes(chickenEye(form), headOrigin!, age === 'juvenile' ? EYE_JUV : EYE_LOOK)
