import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vAdd } from '../../core/vec.ts'
import { birdRegions } from '../../kit/bird-regions.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { eyePatches } from '../../kit/seam.ts'
import { EAGLE_EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './skeleton.ts'
import type { EagleParams } from './variation.ts'

export function regions(
  { J }: RigRecord,
  _params: EagleParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  const plan = birdRegions({
    joints: J,
    seam: { place: 0.65, band: 0.008, shift: 0.003 },
    body: { bmin: [-0.44, -0.006, -0.28], bmax: [0.44, 0.62, 0.26], h: 0.0038 * res },
    head: {
      bmin: vAdd(HEAD_ORIGIN, [-0.1, -0.23, -0.18]),
      bmax: vAdd(HEAD_ORIGIN, [0.1, 0.06, 0.125]),
      h: 0.0018 * res,
    },
    jaw: {
      bmin: vAdd(HEAD_ORIGIN, [-0.022, -0.05, -0.02]),
      bmax: vAdd(HEAD_ORIGIN, [0.022, -0.015, 0.1]),
      h: 0.0012 * res,
    },
    patches: fine
      ? eyePatches(EAGLE_EYE, HEAD_ORIGIN, { R: 0.0205, B: 0.0035, h: 0.0006 * Math.max(1, res) })
      : [],
  })
  return withFinerLegs(plan, { top: 0.07, cell: 0.0034 })
}
