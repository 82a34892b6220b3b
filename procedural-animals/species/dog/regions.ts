/*
 * Plans the boxes in which the dog's surface is meshed, their cell sizes and how the pieces join.
 * Body and head are cut by one slanted plane at the neck and overlap around it, where seamFade
 * blends them. Jaw and tongue are parts of their own, each bound rigidly to its bone. A thin tail
 * may get finer cells on top of the finished plan.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vAdd, vLength, vSub } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { withFinerTail } from '../../kit/tail-region.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { DogParams } from './variation.ts'

/**
 * Metres at res 1; res multiplies them, so a larger res means coarser cells, 0.0087 for the body
 * at 2.
 */
const BODY_CELL = 0.00435
const HEAD_CELL = 0.00218
const JAW_CELL = 0.0021

/** Metres from its root at which a thin tail has left the body. */
const CLEAR_OF_RUMP = 0.07

/** Half the width over which body and head fade into each other. */
export const SEAM_BAND = 0.011
/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vAdd(HEAD_ORIGIN, [0, -0.005, -0.085]), [0, 0.45, 1])

export function regions(
  { J }: RigRecord,
  params: DogParams,
  { res, shells, eyePatches: fine }: Quality,
): RegionPlan {
  const { headW, eyeK } = params
  const { nose, tongueBase, tongueTip } = J
  const bodyCell = BODY_CELL * res
  const headCell = HEAD_CELL * res
  const jawCell = JAW_CELL * res
  // The overlap is never less than two cells, or coarse meshes could leave a gap at the neck. At
  // res 1 two body cells are 0.0087, so the band of 0.011 wins; at res 2 they are 0.0174 and win.
  const bodyEnd = Math.max(SEAM_BAND, 2 * bodyCell)
  const headEnd = -Math.max(SEAM_BAND, 2 * headCell)
  const front = nose[2] + 0.03
  const patches = fine
    ? eyePatches(eyeSpecFor(params), HEAD_ORIGIN, {
        R: 0.019 * eyeK,
        B: 0.0036 * eyeK,
        h: 0.001 * Math.max(1, res),
      })
    : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.17, -0.03, -0.72],
    bmax: [0.17, 0.86, 0.56],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < bodyEnd,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.14, 0.5, 0.33],
    bmax: [0.14, 0.88, front],
    h: headCell,
    // headEnd is negative, so the head reaches back past the plane just as the body reaches
    // forward over it.
    clip: (x, y, z) => towardHead(x, y, z) > headEnd,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.06 * headW, 0.54, 0.44],
    bmax: [0.06 * headW, 0.66, front],
    h: jawCell,
    rigidBone: 'jaw',
  }
  // The height follows whichever of base and tip is lower or higher, but the depth counts on the
  // tip lying ahead of the base.
  const tongue: MeshRegion = {
    name: 'tongue',
    part: 'tongue',
    bmin: [-0.03 * headW, Math.min(tongueBase[1], tongueTip[1]) - 0.02, tongueBase[2] - 0.04],
    bmax: [0.03 * headW, Math.max(tongueBase[1], tongueTip[1]) + 0.02, tongueTip[2] + 0.03],
    h: jawCell,
    F: 4,
    rigidBone: 'tongue',
  }
  const plan: RegionPlan = {
    // Coarse cells would lose the tongue.
    jobs: [[body], [head, jaw, ...(res < 2.5 ? [tongue] : [])]],
    fade: seamFade({ distance: towardHead, band: SEAM_BAND, patches }),
  }
  // A terrier's tail would fall through a crowd's cells.
  if (shells > 0 || params.tailType !== 'thin') return plan
  // A tail of so many segments has one joint more.
  const joints = Array.from({ length: TAIL_SEGMENTS + 1 }, (_, i) => J[`tail${i}`])
  // Measured in a straight line from the root joint, not along the tail.
  const from = joints.findIndex((joint) => vLength(vSub(joint, joints[0])) > CLEAR_OF_RUMP)
  return withFinerTail(plan, { joints, from, reach: 0.05, cell: 0.0085 })
}
