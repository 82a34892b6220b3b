import { vAdd, vLerp, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { HEAD } from './head.ts'
import type { BoarParams } from './variation.ts'

type Jaw = 'lower' | 'upper'

/** The left tusks, in the head's own numbers: where they leave the jaw and how they turn. */
const COURSES: Record<Jaw, Record<'root' | 'starts' | 'ends', Vec3>> = {
  // Up and out of the lower jaw, then outward and back.
  lower: { root: [0.04, -0.086, 0.215], starts: [0.55, 1, 0.1], ends: [0.9, 0.5, -0.5] },
  // Sideways out of the lip, then upward.
  upper: { root: [0.04, -0.052, 0.185], starts: [1, -0.25, 0.25], ends: [0.35, 1, -0.15] },
}

/** Shorter ones stay in the mouth. */
const SHORTEST = 0.004

/** A left tusk's middle line on the body, from its root to its tip, with its thickness. */
export interface TuskLine {
  points: readonly Vec3[]
  radii: readonly number[]
}

export function tuskLine({ tusks }: Pick<BoarParams, 'tusks'>, jaw: Jaw): TuskLine | null {
  if (!tusks || tusks[jaw] <= SHORTEST) return null
  const { root, starts, ends } = COURSES[jaw]
  const length = tusks[jaw]
  const curl = jaw === 'lower' ? 0.7 * tusks.curve : 1
  const thick = jaw === 'lower' ? tusks.r : 0.9 * tusks.r
  const from = vNormalize(starts)
  const to = vNormalize(ends)
  const segments = Math.max(4, Math.round(10 * Math.min(1.4, length / 0.09)))
  const points: Vec3[] = []
  const radii: number[] = []
  let point = root
  for (let i = 0; i <= segments; i++) {
    const share = i / segments
    points.push(HEAD.point(...point))
    radii.push(thick * (1 - 0.88 * share) ** 0.7 + 0.0008)
    const way = vNormalize(vLerp(from, to, Math.min(1, share ** 1.1 * curl)))
    point = vAdd(point, vScale(way, length / segments))
  }
  return { points, radii }
}
