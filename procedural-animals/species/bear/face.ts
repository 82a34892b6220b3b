import { smoothstep } from '../../core/scalar.ts'
import { vLength, vSub, type Vec3 } from '../../core/vec.ts'
import { mirroredBlob } from '../../kit/paint.ts'
import { EYE_CENTRE } from './eyes.ts'

/** How much a place of the head, in its own numbers, belongs to each of its parts: 0 to 1. */
export interface FaceParts {
  muzzle: number
  /** Behind and below the eyes. */
  ruff: number
  /** The dark surround of the eyes, with two streaks. */
  eye: number
  /** Two strips of short hair beside the ridge of the nose. */
  ridge: number
  /** The front of the mouth, where lips show. */
  lips: number
  /** Metres to the eye's centre. */
  toEye: number
}

export function facePartsAt(onHead: Vec3): FaceParts {
  const [, y, z] = onHead
  const aside = Math.abs(onHead[0])
  const toEye = vLength(vSub([aside, y, z], EYE_CENTRE))
  return {
    muzzle: smoothstep(0.06, 0.16, z) * (1 - 0.7 * smoothstep(0.02, 0.05, aside) * smoothstep(0.2, 0.12, z)),
    ruff:
      smoothstep(0.13, -0.05, z) *
      smoothstep(-0.02, 0.14, aside) *
      smoothstep(0.125, 0.02, y) *
      smoothstep(-0.14, -0.06, y),
    eye: Math.max(
      Math.exp(-((toEye / 0.03) ** 2)),
      0.8 * mirroredBlob(onHead, [0.036, 0.012, 0.085], [0.014, 0.02, 0.026]),
      0.7 * mirroredBlob(onHead, [0.048, 0.006, 0.066], [0.02, 0.016, 0.02]),
    ),
    ridge:
      smoothstep(0.007, 0.016, aside) *
      smoothstep(0.055, 0.04, aside) *
      smoothstep(0.05, 0.064, z) *
      smoothstep(0.13, 0.105, z) *
      smoothstep(-0.012, 0.004, y) *
      smoothstep(0.058, 0.044, y),
    lips: smoothstep(0.08, 0.12, z),
    toEye,
  }
}
