/*
 * Builds the bare sheep under the wool: trunk, underside, neck and tail, as blended ellipsoids,
 * spheres and cones tied to bones. Most trunk and neck shapes stand at fixed coordinates in
 * metres, with y up and z toward the head, so a changed skeleton doesn't move them by itself. The
 * tail is strung between joints instead. The Build values alter widths and the neck's thickness,
 * never the trunk's height.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { Build } from './build.ts'
import { HEAD } from './head.ts'
import { isLamb, isRam, type SheepParams } from './variation.ts'

export function trunk(tools: Sculptor, { girth }: Build): void {
  const { ell } = tools
  // The only shape here with a blend of 0; the rest of the trunk melts onto it.
  ell('ribcage', 'spine3', {
    at: [0, 0.5, 0.07],
    radii: [0.152 * girth, 0.19, 0.27],
    axis: [0, 0.06, 1],
    blend: 0,
  })
  ell('girth', 'chest', { at: [0, 0.49, 0.23], radii: [0.122 * girth, 0.17, 0.12], blend: 0.05 })
  ell('abdomen', 'spine2', {
    at: [0, 0.485, -0.13],
    radii: [0.16 * girth, 0.18, 0.2],
    axis: [0, 0.06, -1],
    blend: 0.06,
  })
  ell('flank', 'spine1', { at: [0, 0.53, -0.26], radii: [0.14 * girth, 0.13, 0.13], blend: 0.06 })
  ell('withers', 'chest', {
    at: [0, 0.645, 0.2],
    radii: [0.05, 0.05, 0.13],
    axis: [0, -0.1, 1],
    blend: 0.07,
  })
  ell('back', 'spine3', { at: [0, 0.64, 0], radii: [0.11 * girth, 0.05, 0.22], blend: 0.07 })
  ell('loin', 'spine1', { at: [0, 0.645, -0.2], radii: [0.12 * girth, 0.045, 0.14], blend: 0.07 })
  ell('pelvis', 'pelvis', { at: [0, 0.56, -0.39], radii: [0.13 * girth, 0.12, 0.13], blend: 0.05 })
  ell('croup', 'pelvis', {
    at: [0, 0.63, -0.38],
    radii: [0.105 * girth, 0.045, 0.14],
    axis: [0, -0.1, 1],
    blend: 0.05,
  })
  bothSides(tools, (left) => {
    // Its sideways position scales with girth as well, so the hip point stays at the surface of a
    // wider pelvis.
    left.sphere('hippoint', 'pelvis', { at: [0.1 * girth, 0.635, -0.29], radius: 0.022, blend: 0.05 })
    left.sphere('pinbone', 'pelvis', { at: [0.05, 0.61, -0.49], radius: 0.022, blend: 0.04 })
    left.ell('rump', 'pelvis', { at: [0.06, 0.51, -0.46], radii: [0.065 * girth, 0.11, 0.065], blend: 0.06 })
  })
  ell('brisket', 'chest', { at: [0, 0.395, 0.3], radii: [0.075, 0.075, 0.08], blend: 0.05 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.046, 0.4, 0.33], radii: [0.042, 0.06, 0.04], blend: 0.04 })
  })
}

/** What a ewe or a ram carries below; lambs have neither. */
export function underside(tools: Sculptor, params: SheepParams): void {
  const below = tools.within({ group: 'udder' })
  if (isRam(params)) {
    below.ell('scrotum', 'udder', {
      at: [0, 0.3, -0.34],
      radii: [0.045, 0.075, 0.045],
      axis: [0, 0.2, 1],
      blend: 0.035,
    })
    // Uses the plain tools, so it stays out of the 'udder' group and follows the spine.
    tools.ell('sheath', 'spine2', {
      at: [0, 0.3, -0.05],
      radii: [0.016, 0.02, 0.045],
      axis: [0, 0.3, 1],
      blend: 0.03,
    })
  }
  const { udder: full } = params
  // Males that isRam turns down get nothing from either branch, and neither does a nearly empty
  // udder.
  if (params.sex === 'male' || isLamb(params) || full <= 0.05) return
  bothSides(below, ({ ell, cone }) => {
    ell('udder', 'udder', {
      at: [0.026, 0.315 - 0.02 * full, -0.3],
      radii: [0.034 + 0.014 * full, 0.04 + 0.02 * full, 0.045 + 0.015 * full],
      blend: 0.03,
    })
    // The teat starts inside the udder: when full is 1 the udder reaches down to 0.235 and the
    // teat starts at 0.25, ending at 0.228. Both sink as it fills, which keeps them joined.
    const from = [0.032, 0.285 - 0.035 * full, -0.29] as const
    cone('teat', 'udder', { from, to: vAdd(from, [0.01, -0.022, 0.01]), radii: [0.008, 0.006], blend: 0.01 })
  })
}

export function neck({ ell, cone }: Sculptor, { neckBase, neckMid, occiput }: Joints, build: Build): void {
  const { neck: width, heavy } = build
  // The joints give only the tilt of these shapes, not their place.
  const lower = { axis: vSub(neckMid, neckBase), up: [0, 1, -0.6] } as const
  const upper = { axis: vSub(occiput, neckMid), up: [0, 1, -0.6] } as const
  // A `heavy` of 1 deepens the middle and upper neck by 15 percent.
  const depth = 1 + 0.15 * heavy
  ell('neck', 'neck1', { at: [0, 0.575, 0.32], radii: [0.11 * width, 0.13, 0.11], ...lower, blend: 0.05 })
  ell('neck', 'neck1', {
    at: [0, 0.67, 0.4],
    radii: [0.1 * width, 0.105 * depth, 0.095],
    ...lower,
    blend: 0.05,
  })
  ell('neck', 'neck2', {
    at: [0, 0.76, 0.47],
    radii: [0.078 * width, 0.085 * depth, 0.08],
    ...upper,
    blend: 0.04,
  })
  ell('neck', 'neck1', { at: [0, 0.6, 0.265], radii: [0.12 * width, 0.12, 0.12], blend: 0.06 })
  ell('crest', 'neck1', {
    at: [0, 0.71, 0.37],
    radii: [0.055 + 0.02 * heavy, 0.05 + 0.02 * heavy, 0.15],
    axis: [0, 0.65, 0.75],
    blend: 0.07,
  })
  cone('throat', 'neck1', { from: [0, 0.51, 0.38], to: [0, 0.65, 0.455], radii: [0.05, 0.038], blend: 0.05 })
  // Ends at a point in the head's frame, so the throat still meets the skull if HEAD moves.
  cone('throat', 'neck2', {
    from: [0, 0.63, 0.455],
    to: HEAD.point(0, -0.07, -0.1),
    radii: [0.03, 0.022],
    blend: 0.03,
  })
}

/**
 * Needs joints tail0 to tail6 and bones tail0 to tail5. The wool on the tail is laid along the
 * same joints with its own count of six.
 */
const TAIL_SEGMENTS = 6

export function tail({ cone }: Sculptor, J: Joints): void {
  // Narrows evenly from 0.026 at the root to 0.012 at the tip. Neighbouring cones share the radius
  // at their common joint, so no step shows.
  const radius = (joint: number) => 0.026 - (0.014 * joint) / TAIL_SEGMENTS
  for (let i = 0; i < TAIL_SEGMENTS; i++) {
    cone(i ? 'tail' : 'tailhead', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [radius(i), radius(i + 1)],
      blend: i ? 0.008 : 0.03,
      thin: i >= 4,
    })
  }
}
