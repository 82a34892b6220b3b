import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import type { EyeLook } from '../../core/species.ts'
import { BIRD_EYE, irisOf } from '../../kit/eyes.ts'
import type { EagleParams } from './variation.ts'

export const EAGLE_EYE: EyeSpec = {
  c: [0.0242, 0, 0.004],
  r: 0.0118,
  back: 0.0038,
  yaw: 0.9,
  pitch: 0.06,
  lid: 0.0014,
  R: 0.0096,
  d: 0.0012,
  off: -0.0005,
  tilt: 0.12,
  irisZ: 0.0074,
  irisR: 0.0082,
}

const IRISES = {
  bald: { inner: 0xd9c878, mid: 0xf2e6a0, hi: 0xfaf2c8, outer: 0xa89048 },
  golden: { inner: 0x5a3414, mid: 0x8a5a28, hi: 0xb07a3c, outer: 0x3a2410 },
  young: { inner: 0x241408, mid: 0x4a2c14, hi: 0x6a4424, outer: 0x1c1008 },
}

export function eyeLook({ variant, age }: Partial<Pick<EagleParams, 'variant' | 'age'>>): EyeLook {
  const eye = age === 'juvenile' ? 'young' : variant === 'golden' ? 'golden' : 'bald'
  return {
    ...BIRD_EYE,
    pupilSize: [0.34, 0.5],
    iris: irisOf(IRISES[eye]),
    lidColor: hexToLinear(eye === 'bald' ? 0xc8b070 : 0x4a3a2a),
  }
}
