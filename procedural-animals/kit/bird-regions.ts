import type { MeshPatch, MeshRegion } from '../core/build/mesher.ts'
import type { Joints } from '../core/rig/rig.ts'
import type { RegionPlan } from '../core/species.ts'
import { vLerp, vSub } from '../core/vec.ts'
import { distanceToPlane, seamFade } from './seam.ts'

type RegionBox = Pick<MeshRegion, 'bmin' | 'bmax' | 'h'>

interface BirdRegions {
  joints: Joints
  /** Where trunk and head meet between the neck's last two joints, from 0 to 1, and the metres of their overlap. */
  seam: { place: number; band: number; shift: number }
  body: RegionBox
  head: RegionBox
  jaw: RegionBox
  /** Around the eyes. */
  patches: readonly MeshPatch[]
}

/** Trunk, head and lower bill. Trunk and head overlap by their cells, so that a coarse mesh has no open neck. */
export function birdRegions({ joints, seam, body, head, jaw, patches }: BirdRegions): RegionPlan {
  const { neck3, occiput } = joints
  const { place, band, shift } = seam
  const distance = distanceToPlane(vLerp(neck3, occiput, place), vSub(occiput, neck3))
  return {
    jobs: [
      [{ ...body, name: 'body', F: 4, clip: (x, y, z) => distance(x, y, z) < band + 2 * body.h }],
      [
        {
          ...head,
          name: 'head',
          F: 6,
          clip: (x, y, z) => distance(x, y, z) > -(band + shift + 2 * head.h),
          patches,
        },
        { ...jaw, name: 'jaw', part: 'jaw', F: 6, rigidBone: 'jaw' },
      ],
    ],
    fade: seamFade({ distance, band, shift, bodyShift: 0, patches }),
  }
}
