/*
 * Plans how the horse is meshed: a coarse body, a finer head and a jaw, each with its own box and
 * cell size. Body and head are clipped against one plane across the neck, and each runs past it so
 * that they overlap where seamFade blends them. The quality's res scales the cells and, through
 * seamBands, the overlap.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { JOINTS } from './skeleton.ts'
import type { HorseParams } from './variation.ts'

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane([0, 1.7, JOINTS.occiput[2] - 0.045], [0, 0.25, 1])

export const BODY_CELL = 0.0111
const HEAD_CELL = 0.0051

/** Half the width over which body and head fade into each other, how far that is moved, and where each ends. */
export function seamBands(res: number) {
  // The floor of 0.024 holds until res is nearly 2. At res 1 the shift is 0.012, bodyEnd 0.036 +
  // 0.0333 = 0.0693 and headEnd -0.0462, so both meshes cover the stretch between those two
  // distances. The extra cells keep each cut edge beyond its fade.
  const band = Math.max(0.024, 1.1 * BODY_CELL * res)
  const shift = 0.5 * band
  return {
    band,
    shift,
    bodyEnd: band + shift + 3 * BODY_CELL * res,
    headEnd: -(band + shift + 2 * HEAD_CELL * res),
  }
}

export function regions(_rig: RigRecord, _params: HorseParams, quality: Quality): RegionPlan {
  const { res } = quality
  const { band, shift, bodyEnd, headEnd } = seamBands(res)
  const patches =
    quality.eyePatches || res <= 2
      ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.042, B: 0.007, h: 0.0016 * Math.max(1, res) })
      : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.46, -0.01, -1.12],
    bmax: [0.46, 2.2, 1.3],
    h: BODY_CELL * res,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < bodyEnd,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.2, 1.25, 0.88],
    bmax: [0.2, 2.3, 1.72],
    h: HEAD_CELL * res,
    clip: (x, y, z) => towardHead(x, y, z) > headEnd,
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.08, 1.3, 1.2],
    bmax: [0.08, 1.72, 1.72],
    h: HEAD_CELL * res,
    rigidBone: 'jaw',
  }
  // The fade gets the same patches as the head, so both must come from one eyePatches call.
  return {
    jobs: [[body], [head, jaw]],
    fade: seamFade({ distance: towardHead, band, shift, patches }),
  }
}
