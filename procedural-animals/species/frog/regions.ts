import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { eyePatches, seamFade, type Distance } from '../../kit/seam.ts'
import { FROG_EYE_SPEC } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { TONGUE } from './skeleton.ts'
import type { FrogParams } from './variation.ts'

const SEAM_BAND = 0.0016

/** Metres from the neck's seam toward the head, which ends above the arms. */
const towardHead: Distance = (_x, y, z) => Math.min(z - 0.0125 + 0.1 * (y - 0.05), y - 0.027)

export function regions(
  _rig: RigRecord,
  _params: FrogParams,
  { res, eyePatches: patched }: Quality,
): RegionPlan {
  const bodyCell = 0.0009 * res
  const headCell = 0.00068 * res
  // Thin parts keep finer cells: a crowd's a little less so.
  const thinner = Math.max(1, res / 2.8)
  const patches = patched
    ? eyePatches(FROG_EYE_SPEC, HEAD_ORIGIN, { R: 0.0098, B: 0.0014, h: 0.0003 * Math.max(1, res) })
    : []
  // Coarse cells are wider than the band: the meshes end where they have faded.
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.115, -0.004, -0.085],
    bmax: [0.115, 0.075, 0.07],
    h: bodyCell,
    F: 4,
    clip: (x, y, z) => towardHead(x, y, z) < SEAM_BAND + 2 * bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.042, 0.02, 0],
    bmax: [0.042, 0.078, 0.095],
    h: headCell,
    F: 6,
    clip: (x, y, z) => towardHead(x, y, z) > -(SEAM_BAND + 2 * headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.036, 0.027, 0.018],
    bmax: [0.036, 0.05, 0.094],
    // Its rim is a thin edge.
    h: 0.00095 * Math.min(res, 1.5 * thinner),
    F: 6,
    rigidBone: 'jaw',
  }
  const tongue: MeshRegion = {
    name: 'tongue',
    part: 'tongue',
    bmin: [-0.012, 0.034, TONGUE.tongueTip[2] - 0.012],
    bmax: [0.012, 0.052, TONGUE.tongueBase[2] + 0.006],
    h: 0.0011 * res,
    F: 4,
    rigidBone: 'tongue',
  }
  const legCell = 0.0012 * thinner
  // Meshes of their own: folded legs lie against the flanks, and stretched ones would take the skin there along.
  const hindLeg = (S: 'L' | 'R'): MeshRegion => ({
    name: `hind${S}`,
    part: `hind${S}`,
    bmin: [S === 'L' ? -0.005 : -0.115, -0.004, -0.085],
    bmax: [S === 'L' ? 0.115 : 0.005, 0.06, 0.07],
    h: Math.min(bodyCell, legCell),
    F: 4,
  })
  const plan = {
    jobs: [
      [body, hindLeg('L')],
      [head, jaw, tongue, hindLeg('R')],
    ],
    fade: seamFade({ distance: towardHead, band: SEAM_BAND, patches }),
  }
  return withFinerLegs(plan, { top: 0.014, cell: legCell })
}
