/*
 * Builds trunk, neck and tail from overlapping ellipsoids and cones, each given a name, a bone and
 * a blend width. Places are metres in the same space as the skeleton's joints, with y up and z
 * toward the head. The fox's factors change radii and, for the rump, the distance from the
 * midline; the other written-out places are fixed, so they have to be moved by hand if the joints
 * in skeleton.ts move. Only the tail reads joints directly.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { FoxParams } from './variation.ts'

/**
 * The ribcage has a blend of 0 and is the first shape sculpt() adds; what follows blends into it.
 * Here slim scales the x radii alone, so a broader fox is neither taller nor longer.
 */
export function trunk(tools: Sculptor, { slim }: FoxParams): void {
  const { ell } = tools
  ell('ribcage', 'spine3', {
    at: [0, 0.296, 0.1],
    radii: [0.048 * slim, 0.082, 0.125],
    axis: [0, 0.12, -1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: [0, 0.24, 0.185],
    radii: [0.031 * slim, 0.042, 0.065],
    axis: [0, -0.35, 1],
    blend: 0.035,
  })
  ell('pectoral', 'chest', { at: [0, 0.272, 0.25], radii: [0.034 * slim, 0.042, 0.034], blend: 0.03 })
  ell('withers', 'chest', {
    at: [0, 0.372, 0.172],
    radii: [0.026 * slim, 0.03, 0.075],
    axis: [0, -0.1, 1],
    blend: 0.035,
  })
  ell('back', 'spine3', { at: [0, 0.37, 0.03], radii: [0.034 * slim, 0.028, 0.1], blend: 0.035 })
  ell('abdomen', 'spine2', {
    at: [0, 0.308, -0.045],
    radii: [0.04 * slim, 0.05, 0.095],
    axis: [0, 0.3, -1],
    blend: 0.04,
  })
  ell('loin', 'spine1', { at: [0, 0.362, -0.085], radii: [0.031 * slim, 0.027, 0.085], blend: 0.03 })
  ell('flank', 'spine1', { at: [0, 0.318, -0.115], radii: [0.033 * slim, 0.034, 0.055], blend: 0.03 })
  ell('pelvis', 'pelvis', { at: [0, 0.333, -0.17], radii: [0.036 * slim, 0.046, 0.065], blend: 0.035 })
  ell('croup', 'pelvis', { at: [0, 0.36, -0.165], radii: [0.028 * slim, 0.022, 0.06], blend: 0.025 })
  // Here slim moves the centre outward and leaves the radius alone: at 1.04 the centre lies at
  // 0.0229 and the radius is still 0.022.
  bothSides(tools, (left) => {
    left.ell('rump', 'pelvis', {
      at: [0.022 * slim, 0.31, -0.212],
      radii: [0.022, 0.038, 0.028],
      blend: 0.025,
    })
  })
  ell('cape', 'chest', {
    at: [0, 0.362, 0.2],
    radii: [0.04 * slim, 0.036, 0.075],
    axis: [0, 0.25, 1],
    blend: 0.04,
  })
}

/** How much the ruff widens neck and cheeks. */
export const fullness = ({ ruff }: FoxParams): number => 0.8 + 0.2 * ruff

export function neck({ ell, cone }: Sculptor, params: FoxParams): void {
  const full = fullness(params)
  cone('neck', 'neck1', {
    from: [0, 0.312, 0.228],
    to: [0, 0.37, 0.278],
    radii: [0.043, 0.035],
    blend: 0.035,
  })
  // Starts at the end point and end radius of the cone above (0.035), so the neck has no step
  // where the bones change.
  cone('neck', 'neck2', {
    from: [0, 0.37, 0.278],
    to: [0, 0.41, 0.315],
    radii: [0.035, 0.03],
    blend: 0.025,
  })
  ell('nape', 'neck1', {
    at: [0, 0.4, 0.265],
    radii: [0.024, 0.018, 0.058],
    axis: [0, 0.55, 1],
    blend: 0.025,
  })
  ell('throat', 'neck2', {
    at: [0, 0.34, 0.31],
    radii: [0.025, 0.032, 0.036],
    axis: [0, 0.8, 0.6],
    blend: 0.04,
  })
  // Both ruffs grow only across the neck. Fullness passes on a fifth of a change in ruff: 0.7
  // gives 0.94, so 0.042 becomes about 0.0395.
  ell('ruff', 'neck1', {
    at: [0, 0.335, 0.27],
    radii: [0.042 * full, 0.048 * full, 0.05],
    axis: [0, 0.6, 1],
    blend: 0.045,
  })
  ell('ruff', 'neck2', {
    at: [0, 0.36, 0.312],
    radii: [0.028 * full, 0.026 * full, 0.03],
    axis: [0, 0.8, 1],
    blend: 0.042,
  })
}

/** Metres, by the share of the tail's length from root to tip. */
function brush(share: number): number {
  // The three pieces meet at 0.027 and 0.033, so the outline has no jump. A share of 0.35 gives
  // 0.027 + 0.006 * 0.2 / 0.4 = 0.03.
  if (share < 0.15) return 0.021 + (0.006 * share) / 0.15
  if (share < 0.55) return 0.027 + (0.006 * (share - 0.15)) / 0.4
  // The power keeps the brush full at first and thins it late: halfway, at 0.775, it is still
  // about 0.028, and 0.016 at the tip.
  return 0.033 - 0.017 * ((share - 0.55) / 0.45) ** 1.8
}

/**
 * The root cone begins ahead of the tail's base, within the pelvis, and ends at tail1. That joint
 * lies 0.106 along the tail, hence the radius for about a tenth.
 */
export function tail(tools: Sculptor, J: Joints, { tailBrush }: FoxParams): void {
  const radius = (share: number) => tailBrush * brush(share)
  tools.cone('tailroot', 'tail0', {
    from: [0, 0.342, -0.175],
    to: J.tail1,
    radii: [0.02, radius(0.1)],
    blend: 0.022,
  })
  tailCones(tools, J, {
    segments: TAIL_SEGMENTS,
    radius,
    rootBlend: 0.008,
    thinFrom: TAIL_SEGMENTS - 1,
  })
}
