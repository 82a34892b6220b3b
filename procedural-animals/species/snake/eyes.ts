/*
 * Sizes and places the snake's eyes and picks their colours. `snakeEye` derives the shape from the
 * body plan, and the head markings measure from the same result, so a change to it moves the
 * stripes on the face too. `look` and `cornEye` run while the module loads and must therefore
 * stand above the constants built with them.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { EyeLook } from '../../core/species.ts'
import { vScale, type Rgb } from '../../core/vec.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { snakePlan } from './body-plan.ts'
import type { SnakeParams } from './variation.ts'

export function snakeEye(params: SnakeParams): EyeSpec {
  const { eye, headScale } = snakePlan(params)
  // Young eyes are 15% larger, and the sizes below given as shares of `r` grow with them; `lid`
  // and `back` follow the head's scale alone.
  const r = eye.r * headScale * (params.age === 'juvenile' ? 1.15 : 1)
  return {
    c: vScale(eye.at, headScale),
    r,
    back: 0.0002 * headScale,
    yaw: eye.yaw,
    pitch: eye.pitch,
    lid: 0.00015 * headScale,
    R: 0.96 * r,
    d: 0,
    off: 0,
    tilt: 0,
    irisZ: 0.62 * r,
    irisR: 0.9 * r,
  }
}

/** Eyes that never close. */
const look = (
  pupil: 'slit' | 'round',
  pupilSize: [number, number],
  iris: EyeLook['iris'],
  sclera: Rgb,
  lidColor: Rgb,
): EyeLook => ({ pupil, lids: 'none', pupilSize, iris, sclera: { color: sclera, visible: false }, lidColor })

const RATTLESNAKE_EYE = look(
  'slit',
  [0.1, 0.55],
  { inner: [0.12, 0.1, 0.07], mid: [0.33, 0.27, 0.19], hi: [0.5, 0.42, 0.3], outer: [0.16, 0.13, 0.09] },
  [0.2, 0.17, 0.12],
  [0.2, 0.17, 0.13],
)
const cornEye = (iris: EyeLook['iris']) =>
  look('round', [0.34, 0.5], iris, [0.3, 0.12, 0.05], [0.3, 0.12, 0.05])
const CORN_EYE = cornEye({
  inner: [0.2, 0.06, 0.02],
  mid: [0.62, 0.22, 0.06],
  hi: [0.82, 0.42, 0.14],
  outer: [0.16, 0.05, 0.02],
})
const AMEL_EYE = cornEye({
  inner: [0.35, 0.02, 0.03],
  mid: [0.62, 0.06, 0.07],
  hi: [0.8, 0.2, 0.16],
  outer: [0.4, 0.03, 0.04],
})

/**
 * The variant is tested first, so a rattlesnake keeps its slit pupils whatever its morph.
 */
export const eyeSpecs = (params: SnakeParams, { J }: RigRecord) =>
  pairOfEyes(
    snakeEye(params),
    J.v0,
    params.variant === 'rattlesnake' ? RATTLESNAKE_EYE : params.coat.morph === 'amel' ? AMEL_EYE : CORN_EYE,
  )
