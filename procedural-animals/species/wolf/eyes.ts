/*
 * Describes the wolf's eyes, their shape and their look, and pairs them up at the head's origin.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import { DEG } from '../../core/scalar.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import { PUP_IRIS } from '../../kit/carnivore-head.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { HEAD_ORIGIN, HEAD_SCALE } from './head.ts'
import type { WolfParams } from './variation.ts'

/**
 * Only the sideways position follows the head's width; the radii stay fixed. With a `headW` of 1
 * the centre lies at about 0.0377, 0.0233 and 0.04 from the head's origin.
 */
export const eyeSpecFor = ({ headW }: Pick<WolfParams, 'headW'>) =>
  ({
    c: [0.034 * headW * HEAD_SCALE, 0.021 * HEAD_SCALE, 0.036 * HEAD_SCALE],
    r: 0.0118,
    back: 0.0025,
    yaw: 0.23,
    pitch: 0.04,
    lid: 0.0015,
    R: 0.01415,
    d: 0.0089,
    off: -0.0008,
    tilt: 18 * DEG,
    irisZ: 0.0072,
    irisR: 0.0096,
  }) satisfies EyeSpec

export const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'mammal',
  iris: {
    inner: [0.36, 0.2, 0.035],
    mid: [0.58, 0.33, 0.06],
    hi: [0.78, 0.52, 0.13],
    outer: [0.15, 0.07, 0.014],
  },
  sclera: { color: [0.2, 0.15, 0.11], visible: false },
  lidColor: [0.02, 0.017, 0.015],
  pupilSize: [0.25, 0.55],
}

/** Pups' eyes are blue. */
export const PUP_EYE: EyeLook = {
  ...EYE_LOOK,
  iris: PUP_IRIS,
}

/**
 * A `juv` other than 0 picks the pup's look, as there is no blend between the two.
 */
export const eyeSpecs = (params: WolfParams): EyeEntry[] =>
  pairOfEyes(eyeSpecFor(params), HEAD_ORIGIN, params.juv ? PUP_EYE : EYE_LOOK)
