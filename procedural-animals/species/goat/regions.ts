/*
 * Plans which boxes of space are meshed, how finely, and on which bone the small parts ride. Body
 * and head are separate meshes that overlap at a tilted plane through the neck, where a fade joins
 * them. Jaw, beard, wattles, udder and horns get meshes of their own, picked by the `part` tag
 * that the sculpting code puts on its shapes. The finished plan then passes through a step that
 * refines the legs.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import type { RegionPlan } from '../../core/species.ts'
import { mirrorX, vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { boundsOf, distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, NECK } from './head.ts'
import { hasHorns, hornCell, hornPath, hornTipCell, hornTipStart, type HornPoint } from './horns.ts'
import { BEARDLESS } from './sculpt.ts'
import { hasUdder, isBuck, type GoatParams } from './variation.ts'

/**
 * Cell sizes in metres at `res` 1; a larger `res` means coarser cells.
 */
const BODY_CELL = 0.0059
const HEAD_CELL = 0.0028

/**
 * Its length does not matter, since `atan2` uses only the ratio of the two components.
 */
const neckDirection = vSub(NECK.occiput, NECK.middle)
/** The seam lies lower at the throat than a cut across the neck. */
const seamTilt = Math.atan2(neckDirection[1], neckDirection[2]) - 45 * DEG
/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vLerp(NECK.middle, NECK.occiput, 0.3), [
  0,
  Math.sin(seamTilt),
  Math.cos(seamTilt),
])

/**
 * Corners are offsets from the head's origin along the world axes, not along the pitched head.
 */
const aroundHead = (lowest: Vec3, highest: Vec3) => ({
  bmin: vAdd(HEAD_ORIGIN, lowest),
  bmax: vAdd(HEAD_ORIGIN, highest),
})

export function regions(_rig: RigRecord, params: GoatParams, quality: Quality): RegionPlan {
  const { res } = quality
  const bodyCell = BODY_CELL * res
  const headCell = HEAD_CELL * res * earCoarseness(params, res)
  // Half the width of the seam's overlap. At `res` 1 the body term is only 0.0071, so the floor of
  // 0.014 holds; at `res` 3 it is 0.0212 and takes over.
  const band = Math.max(0.014, 1.2 * bodyCell)
  const patches =
    quality.eyePatches || res <= 2
      ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.024, B: 0.004, h: 0.0011 * Math.max(1, res) })
      : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.26, -0.01, -0.66],
    bmax: [0.26, 1, 0.7],
    h: bodyCell,
    F: 4,
    // Keeps the body one cell past the band, and the head does the same the other way, so both
    // surfaces exist throughout the fade. At `res` 1 the body reaches 0.0199 beyond the seam and
    // the head starts 0.0168 before it.
    clip: (x, y, z) => towardHead(x, y, z) < band + bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    bmin: [-0.3, 0.6, 0.33],
    bmax: [0.3, HEAD_ORIGIN[1] + 0.14, HEAD_ORIGIN[2] + 0.24],
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -(band + headCell),
    patches,
  }
  // Takes the plain head cell, without the coarsening for lop ears.
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    ...aroundHead([-0.06, -0.27, -0.09], [0.06, -0.03, 0.22]),
    h: HEAD_CELL * res,
    rigidBone: 'jaw',
  }
  const plan = {
    jobs: [[body], [head, jaw, ...hangingParts(params, res), ...hornRegions(params, res)]],
    fade: seamFade({ distance: towardHead, band, patches }),
  }
  // Up to where the tendon above the hock joins the leg.
  return withFinerLegs(plan, { top: 0.36, cell: 0.014 })
}

/** Hanging ears are large: their head takes coarser cells. */
function earCoarseness(params: GoatParams, res: number): number {
  if (params.ear !== 'lop') return 1
  if (!isBuck(params)) return 1.06
  // The factor 1.13 applies only when `res` is exactly 2.
  return res === 2 ? 1.13 : 1.12
}

function hangingParts(params: GoatParams, res: number): MeshRegion[] {
  const parts: MeshRegion[] = []
  if (params.beard > BEARDLESS) {
    parts.push({
      name: 'beard',
      part: 'beard',
      ...aroundHead([-0.07, -0.46, -0.16], [0.07, -0.06, 0.18]),
      // Coarser cells would break its strands into crumbs.
      h: 0.0034 * Math.min(res, 1.6),
      rigidBone: 'beard',
    })
  }
  if (params.wattles) {
    parts.push({
      name: 'wattle',
      part: 'wattle',
      ...aroundHead([-0.06, -0.2, -0.18], [0.06, 0.03, 0.02]),
      h: 0.0022 * res,
      rigidBone: 'neck2',
    })
  }
  const buck = isBuck(params)
  // Bucks and does share this region because both sculpting functions tag their shapes `udder`.
  // The buck's box is taller since the scrotum's upper cone starts at 0.575 with a radius of
  // 0.034, above the doe's limit of 0.56.
  if (buck || hasUdder(params)) {
    parts.push({
      name: 'udder',
      part: 'udder',
      bmin: [-0.11, 0.17, -0.37],
      bmax: [0.11, buck ? 0.62 : 0.56, -0.13],
      h: (buck ? 0.005 : 0.0042) * res,
      rigidBone: 'udder',
    })
  }
  return parts
}

function hornRegions(params: GoatParams, res: number): MeshRegion[] {
  if (!hasHorns(params)) return []
  // Computed with the same functions and parameters as the sculpted horn, so the boxes and the
  // split follow its shape.
  const path = hornPath(params)
  const tipStart = hornTipStart(params, path)
  const region = (name: string, points: readonly HornPoint[], h: number): MeshRegion => ({
    name,
    part: name,
    ...boundsAround(points, 2 * h + 0.004),
    h,
    rigidBone: 'head',
  })
  if (tipStart === null) return [region('horn', path, hornCell(params, res))]
  // The meshes overlap by two segments: with `tipStart` 10, the horn takes points 0 to 10 and the
  // tip begins at 8. This must match the overlap in `horn`.
  return [
    region('horn', path.slice(0, tipStart + 1), hornCell(params, res)),
    region('horntip', path.slice(tipStart - 2), hornTipCell(params)),
  ]
}

/** The box around both horns. */
function boundsAround(points: readonly HornPoint[], margin: number) {
  // The path covers the left horn only, so the corners are mirrored below. The extra quarter of
  // the radius leaves room for the rings, which swell it by at most 7.5 percent.
  const corners = points.flatMap(({ p, r }) => {
    const reach = 1.25 * r + margin
    return [vAdd(p, [reach, reach, reach]), vSub(p, [reach, reach, reach])]
  })
  return boundsOf([...corners, ...corners.map(mirrorX)], 0)
}
