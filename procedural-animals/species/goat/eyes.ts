/*
 * Places and colours the goat's eyes. The geometry is one constant set in the adult head frame,
 * which the mesher also reads for its eye patches; only the look varies with the goat's
 * parameters.
 */
import { hexToLinear } from '../../core/coat-kit.ts'
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeLook } from '../../core/species.ts'
import { irisOf, pairOfEyes, sidewaysGaze } from '../../kit/eyes.ts'
import { HEAD, HEAD_ORIGIN } from './head.ts'
import { hasPaleCoat, type GoatParams } from './variation.ts'

export const EYE = {
  c: HEAD.direction(0.057, -0.004, 0),
  r: 0.0145,
  back: 0.003,
  ...sidewaysGaze(HEAD, { angle: 24 * DEG, roll: -0.38 }),
  lid: 0.0017,
  R: 0.0132,
  d: 0.0052,
  off: -0.0006,
  irisZ: 0.0081,
  irisR: 0.0112,
} as const satisfies EyeSpec

/** `upTo`: the share of goats that have this colour or one before it. */
const IRISES = [
  { upTo: 0.45, inner: 0xb88f30, mid: 0xdcb24a, hi: 0xf0d284, outer: 0x6a4a18 },
  { upTo: 0.75, inner: 0xa87f3c, mid: 0xe8d28a, hi: 0xf6e8b0, outer: 0x7a6030 },
  { upTo: 0.96, inner: 0x74501e, mid: 0xb08238, hi: 0xd49e52, outer: 0x3e2810 },
  { upTo: 1, inner: 0x5e7280, mid: 0xa2bccb, hi: 0xc8dae2, outer: 0x3a4650 },
]

export function eyeLook(params: GoatParams): EyeLook {
  // The seed's last two digits choose the iris, so a given goat keeps its colour. Seed 245 gives
  // 0.45, which is not below the first `upTo`, so the second entry is taken. The share stays below
  // 1, so the last entry catches the rest.
  const share = (params.coatSeed % 100) / 100
  return {
    pupil: 'bar',
    lids: 'mammal',
    iris: irisOf(IRISES.find(({ upTo }) => share < upTo)!),
    sclera: { color: [0.55, 0.5, 0.45], visible: false },
    lidColor: hasPaleCoat(params) ? hexToLinear(0x8a6a62) : [0.03, 0.025, 0.022],
    pupilSize: [0.09, 0.32],
  }
}

export const eyeSpecs = (params: GoatParams) => pairOfEyes(EYE, HEAD_ORIGIN, eyeLook(params))
