import type { MeshPatch, MeshRegion } from '../core/build/mesher.ts'
import { eyeFrame, type EyeSpec } from '../core/rig/eye-frame.ts'
import { clamp, smoothstep } from '../core/scalar.ts'
import type { RegionPlan } from '../core/species.ts'
import { vDot, vLength, vNormalize, vScale, vSub, type Vec3 } from '../core/vec.ts'

export type Distance = (x: number, y: number, z: number) => number

/** Metres in front of a plane, negative behind it. */
export function distanceToPlane(centre: Vec3, direction: Vec3): Distance {
  const normal = vNormalize(direction)
  const offset = vDot(centre, normal)
  return (x, y, z) => x * normal[0] + y * normal[1] + z * normal[2] - offset
}

/** Balls of finer mesh around both eyes. */
export const eyePatches = (spec: EyeSpec, headOrigin: Vec3, size: Omit<MeshPatch, 'c'>): MeshPatch[] =>
  ([1, -1] as const).map((side) => ({ c: eyeFrame(spec, headOrigin, side).c, ...size }))

/** 1 well inside a patch, 0 well outside all. */
function patchWeight(patches: readonly MeshPatch[], point: Vec3): number {
  return Math.max(...patches.map(({ c, R, B }) => smoothstep(R + B, R - B, vLength(vSub(point, c)))))
}

interface Seam {
  /** Metres from the seam toward the head. */
  distance: Distance
  /** Half the width over which one mesh fades into the other. */
  band: number
  /** Lets each mesh reach so far beyond the seam before it fades. */
  shift?: number
  /** The same for the body alone, where it differs. */
  bodyShift?: number
  /** The head's. */
  patches?: readonly MeshPatch[]
}

/** How much the regions `body` and `head` show around their seam; all others show whole. */
export function seamFade({
  distance,
  band,
  shift = 0,
  bodyShift = shift,
  patches = [],
}: Seam): NonNullable<RegionPlan['fade']> {
  return (x, y, z, region, inPatch) => {
    if (region === 'body') return smoothstep(band, -band, distance(x, y, z) - bodyShift)
    if (region !== 'head') return 1
    const head = smoothstep(-band, band, distance(x, y, z) + shift)
    if (!patches.length) return head
    const inside = patchWeight(patches, [x, y, z])
    return head * (inPatch ? inside : 1 - inside)
  }
}

/** Metres along a tail from one of its joints toward the tip; −Infinity farther than `reach` from its middle line. */
export function distanceAlongTail(joints: readonly Vec3[], from: number, reach: number): Distance {
  const segments = joints.slice(1).map((joint, i) => vSub(joint, joints[i]))
  const lengths = segments.map(vLength)
  const toJoint = joints.map((_, i) => lengths.slice(0, i).reduce((sum, length) => sum + length, 0))
  return (x, y, z) => {
    let nearest = reach
    let along = -Infinity
    for (let i = 0; i < segments.length; i++) {
      const off = vSub([x, y, z], joints[i])
      const t = clamp(vDot(off, segments[i]) / lengths[i] ** 2, 0, 1)
      const away = vLength(vSub(off, vScale(segments[i], t)))
      if (away >= nearest) continue
      nearest = away
      along = toJoint[i] - toJoint[from] + t * lengths[i]
    }
    return along
  }
}

/**
 * Gives a tail that is too thin for the body's cells a finer mesh of its own. `distance` is along the tail from where
 * it takes over.
 */
export function tailSeam(distance: Distance, bodyCell: number, tailCell: number) {
  const band = 1.1 * bodyCell
  const beyond =
    (margin: number): NonNullable<MeshRegion['clip']> =>
    (x, y, z) =>
      distance(x, y, z) > margin
  return {
    /** What the body's region leaves to the tail's. */
    leftOut: beyond(0.61 * band + 1.5 * bodyCell),
    clip: beyond(-(0.61 * band + 1.5 * tailCell)),
    /** How much the region `tail` shows instead of the body. */
    share: (x: number, y: number, z: number) => smoothstep(-band, band, distance(x, y, z)),
  }
}

/** The box around some points, widened by a margin. */
export function boundsOf(points: readonly Vec3[], margin: number): { bmin: Vec3; bmax: Vec3 } {
  const edge = (pick: (...along: number[]) => number, widen: number) =>
    [0, 1, 2].map((axis) => pick(...points.map((point) => point[axis])) + widen) as unknown as Vec3
  return { bmin: edge(Math.min, -margin), bmax: edge(Math.max, margin) }
}
