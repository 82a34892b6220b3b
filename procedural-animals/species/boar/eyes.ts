/*
 * Describes the boar's eyes: one measured eye set in the head's own frame, from which a pair is
 * built, with an iris colour that follows the coat's seed.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import { irisOf, pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import type { BoarParams } from './variation.ts'

export const EYE: EyeSpec = {
  c: HEAD.direction(0.082, 0.024, 0.005),
  r: 0.0125,
  back: 0.0025,
  ...sidewaysGaze(HEAD, { angle: 30 * DEG, lift: 0.12, roll: -0.05 }),
  lid: 0.0016,
  R: 0.0118,
  d: 0.0066,
  off: 0,
  irisZ: 0.007,
  irisR: 0.0094,
}

const DARK_BROWN = irisOf({ inner: 0x3b2618, mid: 0x4e331f, hi: 0x6a4524, outer: 0x1e130c })
const LIGHT_BROWN = irisOf({ inner: 0x4a2e18, mid: 0x6a4524, hi: 0x8a5e30, outer: 0x2a1a0e })

/**
 * The seed decides, so an animal keeps its eye colour: 169 leaves 69 and gives dark brown, 170
 * leaves 70 and gives light.
 */
export const eyeSpecs = ({ coatSeed }: BoarParams) =>
  pairOfEyes(EYE, HEAD_ORIGIN, {
    pupil: 'round',
    lids: 'mammal',
    iris: coatSeed % 100 < 70 ? DARK_BROWN : LIGHT_BROWN,
    sclera: { color: [0.5, 0.45, 0.4], visible: false },
    lidColor: [0.02, 0.018, 0.016],
    pupilSize: [0.25, 0.5],
  })
