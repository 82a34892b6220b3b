/*
 * Sets the boxes and cell sizes in which body, head, jaw and eyes are meshed, and hands them to
 * the shared bird plan. Boxes on the head are offsets from its origin times headK, and grow with
 * wattles and comb so that neither is cut off.
 */
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vAdd } from '../../core/vec.ts'
import { birdRegions } from '../../kit/bird-regions.ts'
import { eyePatches } from '../../kit/seam.ts'
import { chickenEye } from './eyes.ts'
import type { ChickenParams } from './variation.ts'

export function regions(
  { J, headOrigin }: RigRecord,
  { form, sex }: ChickenParams,
  { res, eyePatches: fine }: Quality,
): RegionPlan {
  const { chick, headK = 1, wattle = 1, combH = 1, combFlop } = form
  const isCock = sex === 'male' && !chick
  const fromHead = (x: number, y: number, z: number) => vAdd(headOrigin!, [x * headK, y * headK, z * headK])
  // The body box has to clear whichever stands higher, head or tail, with 0.06 to spare.
  const top = Math.max(J.occiput[1], J.tailTip[1]) + 0.06
  // Cell edges before res is applied; a larger res means coarser cells. Heads get cells about half
  // as wide as bodies, for their finer shapes.
  const cells = chick
    ? { body: 0.0024, head: 0.0012 }
    : isCock
      ? { body: 0.00216, head: 0.00098 }
      : { body: 0.0021, head: 0.00092 }
  return birdRegions({
    joints: J,
    seam: { place: 0.5, band: 0.0045, shift: 0.0015 },
    body: { bmin: [-0.26, -0.004, -0.2], bmax: [0.26, top, 0.2], h: cells.body * res },
    head: {
      bmin: vAdd(fromHead(-0.034, -0.06 * wattle, -0.075), [0, -0.01, 0]),
      // A large comb flops to the left.
      bmax: fromHead(combFlop ? 0.05 : 0.034, 0.058 * combH, 0.055),
      h: cells.head * res,
    },
    jaw: {
      bmin: fromHead(-0.01, -0.016, 0.008),
      bmax: fromHead(0.01, -0.002, 0.047),
      h: 0.0007 * res * headK,
    },
    patches: fine
      ? eyePatches(chickenEye(form), headOrigin!, {
          R: 0.011 * headK,
          B: 0.0022 * headK,
          h: 0.0004 * headK * Math.max(1, res),
        })
      : [],
  })
}
