import type { MeshPatch, MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { WolfParams } from './variation.ts'

const BODY_CELL = 0.0052
const HEAD_CELL = 0.0025
export const headCellFor = ({ res }: Quality): number => HEAD_CELL * res

// Of a wolf with a muzzle of usual length: all have their seam in the same place.
const NECK: Vec3 = [0, 0.685, 0.45]
const OCCIPUT: Vec3 = [0, 0.7742, 0.49455]
/** Half the width over which body and head fade into each other. */
export const SEAM_BAND = 0.02
/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vLerp(NECK, OCCIPUT, 0.5), vSub(OCCIPUT, NECK))

/** The finer mesh around each eye; null where a mesh is so coarse that it has none. */
export function eyePatchFor({ res, eyePatches: fine }: Quality): Omit<MeshPatch, 'c'> | null {
  if (!fine && res > 2) return null
  return { R: 0.021, B: Math.max(0.004, 0.0025 * res), h: 0.001 * Math.max(1, res) * (fine ? 1 : 1.25) }
}

export function regions({ J }: RigRecord, params: WolfParams, quality: Quality): RegionPlan {
  const { res } = quality
  const bodyCell = BODY_CELL * res
  const headCell = headCellFor(quality)
  const margin = 0.006 * Math.max(1, res / 2)
  const front = J.nose[2] + 0.03
  const patch = eyePatchFor(quality)
  const patches = patch ? eyePatches(eyeSpecFor(params), HEAD_ORIGIN, patch) : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.2, -0.03, -0.9],
    bmax: [0.2, 0.9, 0.66],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < SEAM_BAND + margin + bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.13, 0.55, 0.22],
    bmax: [0.13, 0.96, front],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -SEAM_BAND - margin - headCell,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.065, 0.63, 0.52],
    bmax: [0.065, 0.73, front],
    h: headCell,
    rigidBone: 'jaw',
  }
  return {
    jobs: [[body], [head, jaw]],
    fade: seamFade({ distance: towardHead, band: SEAM_BAND, shift: margin, patches }),
  }
}
