/*
 * Gives the fox's eyes their shape, place and look. `eyeSpecs` makes the pair from the measures of
 * `eyeSpecFor` and one of two looks, grown or kit.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { PUP_IRIS } from '../../kit/carnivore-head.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN, HEAD_SCALE } from './head.ts'
import { palette } from './palette.ts'
import type { FoxParams } from './variation.ts'

/**
 * `eyeK` scales the eyeball and its lids but not where they sit; only `headW` moves the eyes
 * apart. With `headW` at 1 the centre lies 0.035 * 0.66 = 0.0231 to the side of the head's origin.
 */
export const eyeSpecFor = ({ eyeK, headW }: FoxParams) =>
  ({
    c: [0.035 * headW * HEAD_SCALE, 0.022 * HEAD_SCALE, 0.035 * HEAD_SCALE],
    r: 0.0098 * eyeK,
    back: 0.0021 * eyeK,
    yaw: 0.2,
    pitch: 0.05,
    lid: 0.0012 * eyeK,
    R: 0.012 * eyeK,
    d: 0.0062 * eyeK,
    off: -0.0006 * eyeK,
    tilt: 24 * DEG,
    irisZ: 0.006 * eyeK,
    irisR: 0.0082 * eyeK,
  }) satisfies EyeSpec

export const EYE_LOOK: EyeLook = {
  pupil: 'slit',
  lids: 'mammal',
  iris: {
    inner: [0.5, 0.26, 0.04],
    mid: [0.62, 0.32, 0.06],
    hi: [0.8, 0.5, 0.14],
    outer: [0.19, 0.065, 0.012],
  },
  sclera: { color: [0.2, 0.15, 0.11], visible: false },
  lidColor: [0.45, 0.14, 0.035],
  pupilSize: [0.12, 0.75],
}

export const KIT_EYE: EyeLook = {
  ...EYE_LOOK,
  iris: PUP_IRIS,
}

/**
 * Any `juv` other than 0 gives the full kit iris, with no blend between. The lid colour comes
 * after the spread, so the palette's replaces the look's own.
 */
export const eyeSpecs = (params: FoxParams): EyeEntry[] =>
  pairOfEyes(eyeSpecFor(params), HEAD_ORIGIN, {
    ...(params.juv ? KIT_EYE : EYE_LOOK),
    lidColor: palette(params).lid,
  })
