/*
 * Divides the rat into meshes and says how strongly each shows at a point. Body, tail, head and
 * jaw are set up first; then, depending on coarseness, either feet and teeth get fine meshes of
 * their own or only thin parts get smaller cells. Neighbouring meshes overlap at a seam: clip
 * keeps a little more than each needs, and fade blends one into the other. Both must use the same
 * limits, or gaps and doubled surfaces appear.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vLerp, vSub } from '../../core/vec.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { distanceToPlane, eyePatches, seamFade, tailSeam } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { NECK } from './skeleton.ts'
import type { RatParams } from './variation.ts'

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(
  vLerp(NECK.middle, NECK.occiput, 0.5),
  vSub(NECK.occiput, NECK.base),
)

/** The ground below front and hind feet, on the left side. */
const FOOTPRINTS = [
  { girdle: 'F', x: [0.006, 0.036], z: [0.012, 0.058] },
  { girdle: 'H', x: [0.006, 0.04], z: [-0.058, 0.01] },
] as const
const FOOT_TOP = 0.0105
/**
 * Half the height of the seam above the feet, which therefore reaches from 8.7 to 12.3 mm above
 * the ground.
 */
const FOOT_BAND = 0.0018

/** Metres below the top of the feet; −1 beside them. */
function depthInFoot(x: number, y: number, z: number): number {
  const aside = Math.abs(x)
  const within = FOOTPRINTS.some(
    (print) => aside > print.x[0] && aside < print.x[1] && z > print.z[0] && z < print.z[1],
  )
  // −1 is far below any depth near a foot, so the clips take it as outside and the fade can tell
  // it from a real depth.
  return within ? FOOT_TOP - y : -1
}

/** Where the tail's own mesh begins and the body's ends. */
const TAIL_STARTS = -0.102
/**
 * Behind the tail's start, so that body and tail overlap for 4 mm.
 */
const BODY_ENDS = -0.106

/** Coarse meshes hold legs and tail only in cells as fine as these, times their coarseness. */
const THIN_CELL = 0.0003

export function regions(_rig: RigRecord, _params: RatParams, quality: Quality): RegionPlan {
  const { res, eyePatches: patched } = quality
  const bodyCell = 0.00103 * res
  const headCell = 0.00062 * res
  // The neck's seam stays 3 mm wide up to a coarseness of 2.6, then widens in step with it so that
  // large cells still fit: 5.2 gives 6 mm.
  const band = 0.003 * Math.max(1, res / 2.6)
  const patches = patched
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.0056, B: 0.0008, h: 0.0002 * Math.max(1, res) })
    : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.055, -0.006, -0.3],
    bmax: [0.055, 0.15, 0.08],
    h: bodyCell,
    F: 4,
    // Goes past the seam by its band and two cells, about 5 mm at a coarseness of 1. The head does
    // the same in the other direction, so both have surface wherever they blend.
    clip: (x, y, z) => towardHead(x, y, z) < band + 2 * bodyCell,
  }
  const tail: MeshRegion = {
    name: 'tail',
    bmin: [-0.02, -0.004, -0.32],
    bmax: [0.02, 0.05, -0.1],
    h: 0.0007 * res,
    F: 4,
    clip: (_x, _y, z) => z < TAIL_STARTS,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.04, 0.026, 0.035],
    bmax: [0.04, 0.108, 0.114],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -(band + 2 * headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    bmin: [-0.013, 0.032, 0.053],
    bmax: [0.013, 0.062, 0.106],
    h: 0.00055 * res,
    rigidBone: 'jaw',
  }
  // Gets the same patches as the head's mesh, so the fade and the mesh agree on where they are.
  // Without patches both get an empty list.
  const neckFade = seamFade({ distance: towardHead, band, patches })
  const plan = {
    jobs: [
      [body, tail],
      [head, jaw],
    ],
    fade: neckFade,
  }
  return res < 2.5 ? withFineParts(plan, res) : withThinParts(plan, res)
}

/** Feet with toes, a tail and teeth, which show from near. */
function withFineParts(
  { jobs: [[body, tail], ofHead], fade }: Required<RegionPlan>,
  res: number,
): RegionPlan {
  const ownBody: MeshRegion = {
    ...body,
    // Cuts the feet and the tail out of the body, but leaves the overlaps that the fade below
    // needs.
    clip: (x, y, z) => body.clip!(x, y, z) && depthInFoot(x, y, z) < FOOT_BAND && z > BODY_ENDS,
  }
  // Footprints are given for the left. On the right the bounds swap as well as change sign, which
  // keeps the smaller one first: 0.006 to 0.036 becomes −0.036 to −0.006.
  const feet = FOOTPRINTS.flatMap(({ girdle, x: [inner, outer], z: [back, front] }) =>
    (['L', 'R'] as const).map((side): MeshRegion => ({
      name: `foot${girdle}${side}`,
      bmin: [side === 'L' ? inner : -outer, -0.004, back],
      bmax: [side === 'L' ? outer : -inner, 0.0145, front],
      h: 0.0005 * res,
      clip: (x, y, z) => depthInFoot(x, y, z) > -FOOT_BAND,
    })),
  )
  // Cells stop growing at a coarseness of 1.6, or 0.352 mm, so that such small teeth keep their
  // shape.
  const tooth = { h: 0.00022 * Math.min(res, 1.6), F: 4 }
  const teeth: MeshRegion[] = [
    {
      ...tooth,
      name: 'uteeth',
      part: 'uteeth',
      bmin: [-0.004, 0.042, 0.09],
      bmax: [0.004, 0.056, 0.106],
      rigidBone: 'head',
    },
    {
      ...tooth,
      name: 'lteeth',
      part: 'lteeth',
      bmin: [-0.004, 0.04, 0.088],
      bmax: [0.004, 0.052, 0.104],
      rigidBone: 'jaw',
    },
  ]
  return {
    jobs: [[ownBody, tail], ofHead, feet, teeth],
    fade(x, y, z, region, inPatch) {
      // Foot and body get shares that add up to 1. At 10.5 mm above the ground each has half.
      const ofFoot = smoothstep(-FOOT_BAND, FOOT_BAND, FOOT_TOP - y)
      // 0 where the body ends and 1 where the tail starts; at z = −0.104 each shows by half.
      const beforeTail = smoothstep(BODY_ENDS, TAIL_STARTS, z)
      if (region === 'tail') return 1 - beforeTail
      if (region.startsWith('foot')) return ofFoot
      const shown = fade(x, y, z, region, inPatch)
      if (region !== 'body') return shown
      // Neck, tail and feet each take their share from the body by multiplication. Beside the feet
      // a low point, such as the belly, must keep its full share.
      return shown * beforeTail * (depthInFoot(x, y, z) > -1 ? 1 - ofFoot : 1)
    },
  }
}

/** From far away only what keeps legs and tail from breaking up. */
function withThinParts(
  { jobs: [[body, tail], ofHead], fade }: Required<RegionPlan>,
  res: number,
): RegionPlan {
  // At a coarseness of 3 this is 0.9 mm, while the body's cells are 3.09 mm.
  const cell = THIN_CELL * res
  const seam = tailSeam((_x, _y, z) => TAIL_STARTS - z, body.h, cell)
  const ownBody: MeshRegion = {
    ...body,
    clip: (x, y, z) => body.clip!(x, y, z) && !seam.leftOut(x, y, z),
  }
  // The box reaches 2 cm farther forward than the fine tail's, leaving room for a seam that
  // depends on the size of the body's cells.
  const ownTail: MeshRegion = { ...tail, bmax: [0.02, 0.05, -0.08], h: cell, clip: seam.clip }
  const plan: RegionPlan = {
    jobs: [[ownBody], [...ofHead, ownTail]],
    fade(x, y, z, region, inPatch) {
      if (region === 'tail') return seam.share(x, y, z)
      const shown = fade(x, y, z, region, inPatch)
      // The body gives up exactly what the tail takes, so their shares add up to 1 away from the
      // neck.
      return region === 'body' ? shown * (1 - seam.share(x, y, z)) : shown
    },
  }
  // Legs are refined last, on a plan that already has the tail's seam in its clips and fade.
  return withFinerLegs(plan, { top: 0.016, cell })
}
