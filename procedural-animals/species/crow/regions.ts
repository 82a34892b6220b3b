/*
 * Splits the bird into boxes with cells of different size, finer at the head and jaw than on the
 * body. The individual's params play no part, so crows of any size share these boxes.
 */
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { birdRegions } from '../../kit/bird-regions.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { eyePatches } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './skeleton.ts'
import type { CrowParams } from './variation.ts'

export function regions(
  { J }: RigRecord,
  _params: CrowParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  // The boxes are absolute: the bill's tip, at z 0.103 + 0.0808 + 0.001 = 0.1848, has to stay
  // inside the head's 0.192. Eye cells don't shrink below 0.00035, even with res under 1.
  const plan = birdRegions({
    joints: J,
    seam: { place: 0.55, band: 0.004, shift: 0.0015 },
    body: { bmin: [-0.19, -0.004, -0.17], bmax: [0.19, 0.3, 0.19], h: 0.0017 * res },
    head: { bmin: [-0.035, 0.225, 0.015], bmax: [0.035, 0.335, 0.192], h: 0.00086 * res },
    jaw: { bmin: [-0.014, 0.262, 0.1], bmax: [0.014, 0.296, 0.19], h: 0.00068 * res },
    patches: fine
      ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.0085, B: 0.0018, h: 0.00035 * Math.max(1, res) })
      : [],
  })
  // Up to the feathered thighs.
  return withFinerLegs(plan, { top: 0.088, cell: 0.0034 })
}
