/*
 * Plans how the cat is meshed: a coarse body, a head with cells half as large, and a separate jaw.
 * Body and head are cut by the same plane across the neck, but each runs on past it, and a fade
 * joins them there. The quality level sets the cell sizes and whether the eyes get finer patches.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { EYE } from './eye-shape.ts'
import { HEAD_ORIGIN } from './head.ts'
import { JOINTS, TAIL_SEGMENTS } from './skeleton.ts'
import type { CatParams } from './variation.ts'

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(
  vLerp(JOINTS.neckMid, JOINTS.occiput, 0.8),
  vSub(JOINTS.occiput, JOINTS.neckMid),
)
/** Half the width over which body and head fade into each other. */
export const SEAM_BAND = 0.004

export function regions({ J }: RigRecord, { juv, longhair }: CatParams, quality: Quality): RegionPlan {
  const { res, shells, eyePatches: fine } = quality
  const bodyCell = 0.00205 * res
  const headCell = 0.00102 * res
  const furry = shells > 0
  // Without fur shells, an adult shorthair at `res` 1 gets 0.85 * 2.05 mm, about 1.7 mm. With
  // shells it is 0 below `res` 2.5.
  const shift = furry && res < 2.5 ? 0 : (furry ? 0.6 : 0.85) * bodyCell * (juv || longhair ? 1.6 : 1)
  // How far each mesh runs past the plane. It must cover the fade band, so it starts from
  // SEAM_BAND; young cats and coarse meshes get three more body cells.
  const overlap = SEAM_BAND + shift + (juv || res > 1.1 ? 3 * bodyCell : 0)
  const patches =
    fine || (furry && res <= 2)
      ? eyePatches(EYE, HEAD_ORIGIN, {
          R: 0.0165,
          B: 0.0025,
          h: 0.0004 * Math.max(1, res) * (fine ? 1 : 1.25),
        })
      : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.085, -0.012, Math.min(-0.5, J[`tail${TAIL_SEGMENTS}`][2] - 0.03)],
    bmax: [0.085, 0.3, 0.2],
    h: bodyCell,
    F: 4,
    // Keeps the body up to `overlap` beyond the plane. The head's clip is its mirror image, so
    // both exist within that distance.
    clip: (x, y, z) => towardHead(x, y, z) < overlap,
  }
  const head: MeshRegion = {
    name: 'head',
    // Down the nape as far as it shows.
    bmin: [-0.065, 0.17, 0.12 - 3 * shift],
    bmax: [0.065, 0.325, 0.262],
    h: headCell,
    F: 6,
    clip: (x, y, z) => towardHead(x, y, z) > -overlap,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.03, 0.195, 0.162],
    bmax: [0.03, 0.228, 0.25],
    h: headCell,
    F: 6,
    rigidBone: 'jaw',
  }
  // Head and jaw share a job; the body has its own.
  return {
    jobs: [[body], [head, jaw]],
    fade: seamFade({ distance: towardHead, band: SEAM_BAND, shift, patches }),
  }
}
