/*
 * Plans the meshes of a bear: body, head and jaw, with finer patches at eyes and nose. Body and
 * head are cut by the same plane through the neck and overlap there, and the fade is built from
 * the same distance and band. Cell sizes and overlaps grow with `res`, so a higher value means a
 * coarser mesh.
 */
import type { MeshPatch, MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { eyeSpecFor } from './eyes.ts'
import { HEAD_ORIGIN, headOf } from './head.ts'
import type { BearParams } from './variation.ts'

const BODY_CELL = 0.0078
const HEAD_CELL = 0.0036
export const headCellFor = ({ res }: Quality): number => HEAD_CELL * res

// All bears have their seam in the same place.
const NECK: Vec3 = [0, 0.79, 0.49]
/**
 * The seam lies 55% of the way here from NECK, at about z = 0.548, and distances count positive
 * toward the head.
 */
const OCCIPUT: Vec3 = [0, 0.805, 0.595]
/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vLerp(NECK, OCCIPUT, 0.55), vSub(OCCIPUT, NECK))

/** Coarser meshes have no finer one around eyes and nose. */
export const hasFineFace = ({ res, eyePatches: fine }: Quality): boolean => fine || res <= 2.01

function facePatches(params: BearParams, quality: Quality): MeshPatch[] {
  const { res } = quality
  const medium = res > 1.5 && res < 2.5
  const B = Math.max(0.005, 0.00378 * res)
  const coarser = Math.max(1, res) * (res > 1.5 ? 1.15 : 1)
  // The patch radius has a floor: at `res` 1 it is 0.024, as 0.018 + 0.005 would be less.
  const eyes = { R: Math.max(0.024, 0.018 + B), B, h: 0.0012 * coarser }
  const nose = medium ? { R: 0.036, h: 0.0027 } : { R: 0.04, h: 0.0018 * coarser }
  return [
    ...(hasFineFace(quality) ? eyePatches(eyeSpecFor(params), HEAD_ORIGIN, eyes) : []),
    ...(res <= 2.01 ? [{ c: headOf(params).point(0, -0.002, 0.212), B, ...nose }] : []),
  ]
}

export function regions({ J }: RigRecord, params: BearParams, quality: Quality): RegionPlan {
  const { res } = quality
  const medium = res > 1.5 && res < 2.5
  const headCell = headCellFor(quality)
  // At `res` 1 the band is 0.02, so the body reaches 0.0512 past the seam and the head 0.0308
  // behind it. Changing one side alone alters the overlap in which they fade.
  const band = Math.max(0.02, 1.5 * BODY_CELL * res)
  const bodyOverlap = Math.min(0.062, 0.0312 * res)
  const headOverlap = medium ? 0 : Math.min(0.022, 0.0108 * res)
  const front = J.nose[2] + 0.04
  const patches = facePatches(params, quality)
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.4, -0.02, -0.82],
    bmax: [0.4, 1.08, 0.78],
    h: BODY_CELL * res * (medium ? 1.02 : 1),
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < band + bodyOverlap,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.22, 0.54, 0.46],
    bmax: [0.22, 1.12, front],
    h: headCell * (medium ? 1.05 : 1),
    F: 6,
    clip: (x, y, z) => towardHead(x, y, z) > -band - headOverlap,
    patches,
  }
  // Has no clip, being bounded by its box alone, and moves rigidly with the jaw bone.
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.1, 0.62, 0.6],
    bmax: [0.1, 0.78, front],
    h: headCell,
    F: 6,
    rigidBone: 'jaw',
  }
  return {
    jobs: [[body], [head, jaw]],
    fade: seamFade({ distance: towardHead, band, patches }),
  }
}
