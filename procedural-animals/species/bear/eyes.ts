/*
 * Sets where a bear's eyes sit and how they look. The centre is measured from HEAD_ORIGIN on a
 * head of width 1, so it is fitted to the individual's head before pairOfEyes makes both eyes from
 * it.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { BearParams } from './variation.ts'

/** On a head of width 1. */
export const EYE_CENTRE: Vec3 = [0.045, 0.03, 0.0698]

/**
 * Only the distance from the middle follows the head's width: at 1.1 it is 0.0495 instead of
 * 0.045, while the eyeball keeps its size.
 */
export const eyeSpecFor = ({ headW }: Pick<BearParams, 'headW'>) =>
  ({
    c: [EYE_CENTRE[0] * headW, EYE_CENTRE[1], EYE_CENTRE[2]],
    r: 0.014,
    back: 0.003,
    yaw: 0.36,
    pitch: 0.06,
    lid: 0.0018,
    R: 0.0116,
    d: 0.0049,
    off: -0.0014,
    tilt: 10 * DEG,
    irisZ: 0.0086,
    irisR: 0.0108,
  }) satisfies EyeSpec

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.02, 0.012, 0.007],
    mid: [0.032, 0.019, 0.011],
    hi: [0.05, 0.03, 0.016],
    outer: [0.012, 0.0075, 0.0045],
  },
  sclera: { color: [0.06, 0.042, 0.03], visible: false },
  lidColor: [0.015, 0.012, 0.01],
  pupilSize: [0.26, 0.44],
  cornea: 0.15,
  envSpecular: 0.1,
}

export const eyeSpecs = (params: BearParams): EyeEntry[] =>
  pairOfEyes(eyeSpecFor(params), HEAD_ORIGIN, EYE_LOOK)
