import type { Side } from '../../core/rig/eye-frame.ts'
import type { Vec3 } from '../../core/vec.ts'
import { profileOf } from '../../kit/swimmer-body.ts'
import { FISH_VARIANTS, type FishVariant } from './kinds.ts'

/** What the frame reads of an individual. */
export interface FishForm {
  variant: FishVariant
  /** Factors on the tail fin and on the paired fins. */
  tailK?: number
  finK?: number
}

export type FishFrame = ReturnType<typeof fishFrame>

/** Places told by their share of the body: 0 at the snout, 1 at the end of the body. In metres. */
export function fishFrame({ variant, tailK = 1, finK = 1 }: FishForm) {
  if (!Object.hasOwn(FISH_VARIANTS, variant)) throw new Error(`fish: unknown variant "${variant}"`)
  const kind = FISH_VARIANTS[variant]
  const { SL } = kind
  const profile = profileOf(kind.profile)
  const axisY = (profile.largest.bottom + 0.04) * SL
  const snoutZ = 0.42 * SL
  const z = (u: number) => snoutZ - u * SL
  /** Height of the middle, half the depth and half the width. */
  const middle = (u: number) => axisY + ((profile.top(u) - profile.bottom(u)) / 2) * SL
  const halfDepth = (u: number) => ((profile.top(u) + profile.bottom(u)) / 2) * SL
  const halfWidth = (u: number) => profile.halfWidth(u) * SL
  /** How far the left flank is from the middle, at a height in metres. */
  const flankX = (u: number, y: number) => {
    const up = (y - middle(u)) / Math.max(1e-6, halfDepth(u))
    return halfWidth(u) * Math.sqrt(Math.max(0, 1 - up * up))
  }
  /** On the surface, from the belly (−1) to the back (1). */
  const flank = (u: number, up: number, side: Side = 1): Vec3 => {
    const y = middle(u) + up * halfDepth(u)
    return [side * flankX(u, y), y, z(u)]
  }
  const { eye, mouth } = kind.head
  const eyeY = axisY + eye.height * SL
  const eyeRadius = eye.radius * SL
  const tailLength = kind.fins.caudal.length * tailK
  return {
    kind,
    SL,
    profile,
    axisY,
    snoutZ,
    /** In body lengths. */
    tailLength,
    finK,
    /** With the tail fin. */
    length: SL * (1 + 0.95 * tailLength),
    z,
    u: (atZ: number) => (snoutZ - atZ) / SL,
    middle,
    halfDepth,
    halfWidth,
    flankX,
    flank,
    mouthY: axisY + mouth.height * SL,
    eye: { radius: eyeRadius, x: flankX(eye.u, eyeY) - 0.62 * eyeRadius },
    headOrigin: [0, eyeY, z(eye.u)] as Vec3,
  }
}
