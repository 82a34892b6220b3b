import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade, type Distance } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { NECK } from './skeleton.ts'
import type { RabbitParams } from './variation.ts'

const BODY_CELL = 0.00185
const HEAD_CELL = 0.0011
const JAW_CELL = 0.00105
const SEAM_BAND = 0.004

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(
  vLerp(NECK.middle, NECK.occiput, 0.3),
  vSub(NECK.occiput, NECK.base),
)

/** Hanging ears reach below the seam, beside the neck: they belong to the head's mesh. */
const towardHeadOrEars: Distance = (x, y, z) =>
  Math.max(towardHead(x, y, z), Math.min(Math.abs(x) - 0.036, z - 0.1, 0.16 - y))

export function regions(
  _rig: RigRecord,
  { lop }: RabbitParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  const bodyCell = BODY_CELL * res
  const headCell = HEAD_CELL * res
  const distance = lop ? towardHeadOrEars : towardHead
  const patches = fine
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.0135, B: 0.002, h: 0.00045 * Math.max(1, res) })
    : []
  // Coarse cells are wider than the band: the meshes end where they have faded.
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.1, -0.012, -0.2],
    bmax: [0.1, 0.23, 0.15],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => distance(x, y, z) < SEAM_BAND + 2 * bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.075, lop ? 0.09 : 0.12, 0.07],
    bmax: [0.075, 0.345, 0.225],
    h: headCell,
    clip: (x, y, z) => distance(x, y, z) > -(SEAM_BAND + 2 * headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.03, 0.15, 0.115],
    bmax: [0.03, 0.215, 0.2],
    h: JAW_CELL * res,
    rigidBone: 'jaw',
  }
  return { jobs: [[body], [head, jaw]], fade: seamFade({ distance, band: SEAM_BAND, patches }) }
}
