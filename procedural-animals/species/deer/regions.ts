/*
 * Splits the deer into boxes that are meshed at their own cell sizes: body, head, jaw and, if
 * there are any, antlers. Body and head meet at a plane through the upper neck, where both run
 * past it and overlap. The fade is given the same plane and band, so these have to change
 * together.
 */
import type { MeshRegion } from '../../core/build/mesher.ts'
import type { Quality } from '../../core/quality.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { RegionPlan } from '../../core/species.ts'
import { vAdd, type Vec3 } from '../../core/vec.ts'
import { withFinerLegs } from '../../kit/leg-region.ts'
import { distanceToPlane, eyePatches, seamFade } from '../../kit/seam.ts'
import { antlerBounds } from './antlers.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import { JOINTS } from './skeleton.ts'
import type { DeerParams } from './variation.ts'

/** Metres from the neck's seam toward the head. */
export const towardHead = distanceToPlane(vAdd(JOINTS.occiput, [0, -0.1, -0.02]), [0, 1, 0.35])

/**
 * Offsets run along the world's axes, not along the pitched head, hence the generous boxes.
 */
const aroundHead = (lowest: Vec3, highest: Vec3) => ({
  bmin: vAdd(HEAD_ORIGIN, lowest),
  bmax: vAdd(HEAD_ORIGIN, highest),
})

export function regions(_rig: RigRecord, { antlers }: DeerParams, quality: Quality): RegionPlan {
  const { res } = quality
  // A larger `res` means coarser cells.
  const bodyCell = 0.0064 * res
  const headCell = 0.003 * res
  // Narrower than a coarse cell, it would leave the neck open.
  const band = Math.max(0.013, 1.2 * bodyCell)
  // The patches around the eyes don't get finer than 0.9 mm, even where `res` is below 1.
  const patches = quality.eyePatches
    ? eyePatches(EYE, HEAD_ORIGIN, { R: 0.024, B: 0.004, h: 0.0009 * Math.max(1, res) })
    : []
  const body: MeshRegion = {
    name: 'body',
    bmin: [-0.26, -0.01, -0.84],
    bmax: [0.26, 1.3, 0.66],
    h: bodyCell,
    F: 4,
    // With `res` at 1 the band is 0.013, so the body runs to 0.0194 past the seam and the head
    // begins 0.016 before it.
    clip: (x, y, z) => towardHead(x, y, z) < band + bodyCell,
  }
  const head: MeshRegion = {
    name: 'head',
    ...aroundHead([-0.2, -0.22, -0.2], [0.2, 0.24, 0.2]),
    h: headCell,
    clip: (x, y, z) => towardHead(x, y, z) > -(band + headCell),
    patches,
  }
  const jaw: MeshRegion = {
    name: 'jaw',
    part: 'jaw',
    ...aroundHead([-0.04, -0.24, 0.02], [0.04, -0.02, 0.2]),
    h: 0.0029 * res,
    rigidBone: 'jaw',
  }
  const jobs = [[body], [head, jaw]]
  if (antlers) {
    jobs.push([
      {
        name: 'antler',
        part: 'antler',
        ...antlerBounds(antlers),
        // Coarser cells would break the tines into crumbs.
        h: Math.min(0.0035 * res ** 0.85, 0.36 * antlers.base),
        rigidBone: 'head',
      },
    ])
  }
  const plan = { jobs, fade: seamFade({ distance: towardHead, band, patches }) }
  // Up to where the tendon above the hock joins the leg.
  return withFinerLegs(plan, { top: 0.44, cell: 0.012 })
}
