import type { Side } from '../../core/rig/eye-frame.ts'
import { clamp, DEG, lerp, smoothstep } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { profileOf } from '../../kit/swimmer-body.ts'
import { SHARK_VARIANTS, type SharkVariant } from './kinds.ts'

/** What the frame reads of an individual: factors on its proportions. */
export interface SharkForm {
  variant: SharkVariant
  /** Of the trunk. */
  girthK?: number
  /** Of the paired fins, and of the pectoral ones alone. */
  finK?: number
  pecK?: number
  /** Height of the first dorsal fin. */
  dorsalK?: number
  /** Of both lobes of the tail fin, and of the lower one alone. */
  tailK?: number
  lowLobeK?: number
}

export type SharkFrame = ReturnType<typeof sharkFrame>

/** A cross-section is the union of two ellipses: this one hangs lower and is not as tall, in half depths. */
export const LOWER = { drop: 0.3, height: 0.7 }

/** Places told by their share of the shark's length: 0 at the snout. In metres. */
export function sharkFrame(form: SharkForm) {
  const { variant } = form
  if (!Object.hasOwn(SHARK_VARIANTS, variant)) throw new Error(`shark: unknown variant "${variant}"`)
  const kind = SHARK_VARIANTS[variant]
  const { TL, tailBase, head, fins } = kind
  const girthK = form.girthK || 1
  const tailK = form.tailK || 1
  const profile = profileOf(kind.profile)
  const axisY = 0.155 * TL
  const snoutZ = 0.45 * TL
  const z = (u: number) => snoutZ - u * TL
  const bulge = (u: number) =>
    u > 0.1 && u < 0.72 ? 1 + (girthK - 1) * Math.sin((Math.PI * (u - 0.1)) / 0.62) : 1
  /** Height of the middle, half the depth and half the width. */
  const middle = (u: number) => axisY + ((profile.top(u) - profile.bottom(u)) / 2) * TL
  const halfDepth = (u: number) => ((profile.top(u) + profile.bottom(u)) / 2) * TL * bulge(u)
  const halfWidth = (u: number) => profile.halfWidth(u) * TL * bulge(u)
  /** How wide the upper ellipse is, as a share of the lower one. */
  const upperWidth = (u: number) => 0.95 - 0.11 * smoothstep(0.08, 0.22, u) + 0.09 * smoothstep(0.66, 0.78, u)
  /** How far the left flank is from the middle, at a height in metres. */
  const flankX = (u: number, y: number) => {
    const depth = Math.max(1e-6, halfDepth(u))
    const up = (y - middle(u)) / depth
    const low = (up + LOWER.drop) / LOWER.height
    const width = halfWidth(u)
    return Math.max(
      width * upperWidth(u) * Math.sqrt(Math.max(0, 1 - up * up)),
      width * Math.sqrt(Math.max(0, 1 - low * low)),
    )
  }
  /** On the surface, from the belly (−1) to the back (1). */
  const flank = (u: number, up: number, side: Side = 1): Vec3 => {
    const y = middle(u) + up * halfDepth(u)
    return [side * flankX(u, y), y, z(u)]
  }
  /** The underside, from the middle (0) to the flank (1). */
  const belly = (u: number, aside: number) =>
    middle(u) - halfDepth(u) * (LOWER.drop + LOWER.height * Math.sqrt(Math.max(0, 1 - aside * aside)))
  const top = (u: number) => middle(u) + halfDepth(u)
  const bottom = (u: number) => middle(u) - halfDepth(u)

  const { front, corner, cornerHeight, smile } = head.mouth
  const lipFront = bottom(front) + 0.0015 * TL
  const lipCorner = middle(corner) + cornerHeight * halfDepth(corner)
  const lipY = (u: number) => {
    const back = clamp((u - front) / (corner - front), 0, 1)
    return lerp(lipFront, lipCorner, back ** 0.7) - smile * 0.012 * TL * Math.sin(Math.PI * back)
  }
  /** From the middle of the lip (0) to the mouth's corner (1). */
  const lipPoint = (along: number, side: Side = 1, inset = 0.9, above = 0): Vec3 => {
    const u = lerp(front, corner, along ** 0.75)
    const y = lipY(u) + above
    return [side * flankX(u, y) * inset, y, z(u)]
  }

  const eyeY = middle(head.eye.u) + head.eye.height * halfDepth(head.eye.u)
  const eyeRadius = head.eye.radius * TL
  const eye: Vec3 = [flankX(head.eye.u, eyeY) + 0.0033 * TL - 0.3 * eyeRadius, eyeY, z(head.eye.u)]
  const { caudal } = fins
  return {
    kind,
    TL,
    profile,
    axisY,
    snoutZ,
    girthK,
    finK: form.finK || 1,
    dorsalK: form.dorsalK || 1,
    pecK: form.pecK || 1,
    tailK,
    z,
    u: (atZ: number) => (snoutZ - atZ) / TL,
    middle,
    halfDepth,
    halfWidth,
    upperWidth,
    flankX,
    flank,
    belly,
    top,
    bottom,
    lipFront,
    lipCorner,
    lipY,
    lipPoint,
    eye,
    eyeRadius,
    headOrigin: [0, eye[1], eye[2]] as Vec3,
    /** The tail fin's lobes: lengths as shares of the shark, and angles. `root` is where they begin. */
    caudal: {
      up: caudal.up * tailK,
      low: caudal.low * tailK * (form.lowLobeK || 1),
      upAngle: caudal.upAngle * DEG,
      lowAngle: caudal.lowAngle * DEG,
      root: [0, middle(tailBase), z(tailBase)] as Vec3,
    },
  }
}

/** Edge of a mesh cell at the finest quality. */
export const finestCell = ({ kind, TL }: Pick<SharkFrame, 'kind' | 'TL'>): number => (TL / 415) * kind.cellK
