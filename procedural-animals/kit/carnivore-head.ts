import { eyeFrame, fromEye, type EyeSpec } from '../core/rig/eye-frame.ts'
import type { EyeLook } from '../core/species.ts'
import type { Joints } from '../core/rig/rig.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../core/vec.ts'
import { bothSides, type Sculptor } from './sculptor.ts'

// What the heads of dogs, foxes, wolves and bears have alike. Metres.

/** Pups' eyes are blue. */
export const PUP_IRIS = {
  inner: [0.1, 0.13, 0.17],
  mid: [0.2, 0.25, 0.32],
  hi: [0.36, 0.42, 0.5],
  outer: [0.06, 0.07, 0.09],
} satisfies EyeLook['iris']

interface HollowedEye {
  spec: EyeSpec & { R: number; d: number; off: number }
  headOrigin: Vec3
  /** The hollow of the face around the eye, told in its frame. */
  orbit: { at: Vec3; radii: Vec3; blend: number }
  lidBlend: number
  opening: { blend: number; reach: readonly [from: number, to: number] }
}

/** The lids around the left eye, in a hollow of their own. */
export function hollowedEye(
  { orientedEll, sphere, lens }: Sculptor,
  { spec, headOrigin, orbit, lidBlend, opening }: HollowedEye,
): void {
  const eye = eyeFrame(spec, headOrigin, 1)
  orientedEll('orbit', 'head', {
    ...orbit,
    at: fromEye(eye, orbit.at),
    along: eye.y,
    across: eye.x,
    carve: true,
  })
  sphere('eyelid', 'head', { at: eye.c, radius: spec.r + spec.lid, blend: lidBlend })
  lens('eyesocket', 'head', {
    ...opening,
    at: fromEye(eye, [0, spec.off, 0]),
    frame: eye,
    radius: spec.R,
    apart: spec.d,
    carve: true,
  })
}

interface EarPiece {
  /** Share of the ear's length. */
  at: number
  radii: Vec3
  blend: number
}

export interface PrickEar {
  /** Where the left ear opens to. */
  opening: Vec3
  plates: readonly EarPiece[]
  /** Cut into its front, so far toward the opening. */
  hollows: readonly (EarPiece & { out: number })[]
}

export function prickEars(
  tools: Sculptor,
  { earBaseL: base, earTipL: tip }: Joints,
  { opening, plates, hollows }: PrickEar,
): void {
  const along = vNormalize(vSub(tip, base))
  const front = vNormalize(opening)
  const across = vNormalize(vCross(along, front))
  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    for (const { at, ...plate } of plates) {
      orientedEll('ear', 'earL', { ...plate, at: vLerp(base, tip, at), along, across, thin: true })
    }
    for (const { at, out, ...hollow } of hollows) {
      const place = vAdd(vLerp(base, tip, at), vScale(front, out))
      orientedEll('earinner', 'earL', { ...hollow, at: place, along, across, carve: true, thin: true })
    }
  })
}
