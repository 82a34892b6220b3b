/*
 * Plans how the fox's surface is divided for meshing: body, head and jaw, with smaller cells
 * toward the face. Body and head both run a little past a plane across the neck and fade into each
 * other there. The same distance function serves both clips, the fade and the coat, so they agree
 * on where the seam lies.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import { NECK_MID, OCCIPUT } from './skeleton.ts'
import type { FoxParams } from './variation.ts'

const BODY_CELL = 0.003
const HEAD_CELL = 0.00142
const JAW_CELL = 0.00135

/**
 * Measured on a plain head, so the seam is the same for every fox, whatever its muzzle or head
 * width.
 */
const occiput = headOf({ muzzle: 1, headW: 1 }).point(...OCCIPUT)
/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vLerp(NECK_MID, occiput, 0.75), vSub(occiput, NECK_MID))

export function regions({ J }: RigRecord, params: FoxParams, { res, eyePatches: fine }: Quality): RegionPlan {
  const { headW, eyeK } = params
  /** Half the width over which body and head fade into each other. */
  const band = Math.max(0.0065, 1.6 * BODY_CELL * res)
  // Follows the nose joint, so a longer muzzle still fits the boxes of head and jaw.
  const front = J.nose[2] + 0.02
  const patches = fine
    ? eyePatches(eyeSpecFor(params), HEAD_ORIGIN, {
        R: 0.017 * eyeK,
        B: 0.003 * eyeK,
        h: 0.0007 * Math.max(1, res),
      })
    : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.11, -0.02, -0.62],
    bmax: [0.11, 0.52, 0.42],
    h: BODY_CELL * res,
    F: 4,
    // Reaches `band` past the plane, as the head does from its side. They overlap over twice that:
    // with `res` at 1 the minimum of 0.0065 holds, with 2 `band` is 0.0096.
    clip: (x, y, z) => towardHead(x, y, z) < band,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.08, 0.3, 0.22],
    bmax: [0.08, 0.58, front],
    h: HEAD_CELL * res,
    clip: (x, y, z) => towardHead(x, y, z) > -band,
    patches,
  }
  // Has no clip, as it lies clear of the neck's seam, and moves with a single bone.
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.035 * headW, 0.34, 0.31],
    bmax: [0.035 * headW, 0.41, front],
    h: JAW_CELL * res,
    rigidBone: 'jaw',
  }
  return { jobs: [[body], [head, jaw]], fade: seamFade({ distance: towardHead, band, patches }) }
}
