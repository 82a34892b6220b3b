import type { MeshRegion } from '../core/build/mesher.ts'
import type { RegionPlan } from '../core/species.ts'
import type { Vec3 } from '../core/vec.ts'
import { boundsOf, distanceAlongTail, tailSeam } from './seam.ts'

interface FinerTail {
  /** From the tail's root to its tip. */
  joints: readonly Vec3[]
  /** The joint at which the tail's own mesh takes over. */
  from: number
  /** What lies farther from the joints isn't the tail. */
  reach: number
  cell: number
}

/** Gives a tail that is too thin for the cells of the first region a finer mesh of its own, `tail`. */
export function withFinerTail(plan: RegionPlan, { joints, from, reach, cell }: FinerTail): RegionPlan {
  const [[body, ...besides], ...others] = plan.jobs
  const { clip = () => true } = body
  const seam = tailSeam(distanceAlongTail(joints, from, reach), body.h, cell)
  const rest: MeshRegion = {
    ...body,
    clip: (x, y, z) => clip(x, y, z) && !seam.leftOut(x, y, z),
  }
  const tail: MeshRegion = {
    name: 'tail',
    ...boundsOf(joints.slice(from - 1), reach),
    h: cell,
    F: 4,
    clip: seam.clip,
  }
  return {
    jobs: [[rest, ...besides], ...others, [tail]],
    fade(x, y, z, region, inPatch) {
      const shown = plan.fade?.(x, y, z, region, inPatch) ?? 1
      if (region !== 'body' && region !== 'tail') return shown
      const ofTail = seam.share(x, y, z)
      return region === 'tail' ? ofTail : shown * (1 - ofTail)
    },
  }
}
