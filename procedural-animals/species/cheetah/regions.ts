import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan, SpeciesParams } from '../../core/species.ts'
import { vLerp, vSub } from '../../core/vec.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { withFinerTail } from '../../kit/tail-region.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { JOINTS } from './skeleton.ts'

const BODY_CELL = 0.0054
const HEAD_CELL = 0.0025
const TAIL_CELL = 0.0098

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(
  vLerp(JOINTS.neckMid, JOINTS.occiput, 0.55),
  vSub(JOINTS.occiput, JOINTS.neckMid),
)

const TAIL = Array.from({ length: 11 }, (_, i) => JOINTS[`tail${i}`])

export function regions(
  _rig: RigRecord,
  _params: SpeciesParams,
  { res, shells, eyePatches: fine }: Quality,
): RegionPlan {
  const bodyCell = BODY_CELL * res
  const headCell = HEAD_CELL * res
  const band = Math.max(0.012, 1.1 * bodyCell)
  const bare = shells <= 0
  const shift = bare ? 0.6 * bodyCell : 0
  const overlap = shift + 0.61 * band
  const patches = fine
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.021, B: 0.004, h: 0.001 * Math.max(1, res) })
    : []

  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.2, -0.03, -1.2],
    bmax: [0.2, 0.93, 0.62],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < overlap + 1.5 * bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.1, 0.64, 0.42],
    bmax: [0.1, 0.91, 0.73],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -(overlap + 1.5 * headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.07, 0.69, 0.55],
    bmax: [0.07, 0.8, 0.72],
    h: headCell,
    rigidBone: 'jaw',
  }
  const plan: RegionPlan = {
    jobs: [[body], [head, jaw]],
    fade: seamFade({ distance: towardHead, band, shift, patches }),
  }
  // Without fur the tail would show its edges.
  return bare ? withFinerTail(plan, { joints: TAIL, from: 3, reach: 0.05, cell: TAIL_CELL }) : plan
}
