/*
 * Builds the wolf's trunk, neck and tail out of ellipsoids and cones, each tied to a bone and
 * blended with its neighbours. Places are in metres in the rig's rest pose, y up and z toward the
 * nose; only the tail takes some of its places from the joints. `ruff` widens the cape, the neck
 * and, through `ruffWidth`, the cheeks in the head's sculpt, while `tailBrush` thickens the tail.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { smoothstep } from '../../core/scalar.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { WolfParams } from './variation.ts'

export function trunk(tools: Sculptor, { ruff }: WolfParams): void {
  const { ell } = tools
  // The first shape that `sculpt` puts down, so there is nothing yet for it to blend into.
  ell('ribcage', 'spine3', {
    at: [0, 0.55, 0.14],
    radii: [0.101, 0.142, 0.2],
    axis: [0, 0.12, -1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: [0, 0.455, 0.29],
    radii: [0.056, 0.07, 0.1],
    axis: [0, -0.35, 1],
    blend: 0.06,
  })
  ell('pectoral', 'chest', { at: [0, 0.5, 0.405], radii: [0.066, 0.078, 0.06], blend: 0.05 })
  ell('withers', 'chest', {
    at: [0, 0.69, 0.26],
    radii: [0.052, 0.055, 0.13],
    axis: [0, -0.1, 1],
    blend: 0.06,
  })
  ell('back', 'spine3', { at: [0, 0.692, 0.03], radii: [0.066, 0.05, 0.16], blend: 0.06 })
  ell('abdomen', 'spine2', {
    at: [0, 0.585, -0.08],
    radii: [0.079, 0.087, 0.16],
    axis: [0, 0.33, -1],
    blend: 0.07,
  })
  ell('loin', 'spine1', { at: [0, 0.68, -0.14], radii: [0.06, 0.05, 0.14], blend: 0.05 })
  ell('flank', 'spine1', { at: [0, 0.59, -0.19], radii: [0.064, 0.064, 0.09], blend: 0.05 })
  ell('pelvis', 'pelvis', { at: [0, 0.625, -0.28], radii: [0.07, 0.085, 0.11], blend: 0.06 })
  ell('croup', 'pelvis', { at: [0, 0.675, -0.27], radii: [0.055, 0.04, 0.1], blend: 0.04 })
  bothSides(tools, (left) =>
    left.ell('rump', 'pelvis', { at: [0.042, 0.585, -0.355], radii: [0.042, 0.07, 0.05], blend: 0.04 }),
  )
  ell('cape', 'chest', {
    at: [0, 0.675, 0.31],
    radii: [0.09 * (0.8 + 0.2 * ruff), 0.075, 0.13],
    axis: [0, 0.25, 1],
    blend: 0.07,
  })
}

/** How much a ruff widens the neck and the cheeks. */
export const ruffWidth = ({ ruff }: WolfParams): number => 1.2 * (0.75 + 0.25 * ruff)

export function neck({ ell, cone }: Sculptor, params: WolfParams): void {
  const full = ruffWidth(params)
  cone('neck', 'neck1', {
    from: [0, 0.58, 0.37],
    to: [0, 0.685, 0.455],
    radii: [0.088, 0.07],
    blend: 0.06,
  })
  // Starts where the first cone ends and with the same radius, 0.07, so the neck has no step
  // between its two bones.
  cone('neck', 'neck2', {
    from: [0, 0.685, 0.455],
    to: [0, 0.765, 0.51],
    radii: [0.07, 0.058],
    blend: 0.04,
  })
  ell('nape', 'neck1', {
    at: [0, 0.745, 0.42],
    radii: [0.046, 0.034, 0.1],
    axis: [0, 0.5, 1],
    blend: 0.04,
  })
  ell('throat', 'neck2', {
    at: [0, 0.625, 0.5],
    radii: [0.048, 0.06, 0.07],
    axis: [0, 0.8, 0.6],
    blend: 0.05,
  })
  // `full` is 0.9 with a `ruff` of 0 and 1.2 with 1. It scales both ruffs across, while their
  // third radius, along the axis, stays.
  ell('ruff', 'neck1', {
    at: [0, 0.64, 0.43],
    radii: [0.082 * full, 0.088 * full, 0.095],
    axis: [0, 0.6, 1],
    blend: 0.06,
  })
  ell('ruff', 'neck2', {
    at: [0, 0.67, 0.505],
    radii: [0.062 * full, 0.055 * full, 0.05],
    axis: [0, 0.8, 1],
    blend: 0.05,
  })
}

/** Metres, by the share of the tail's length from root to tip. */
function tailRadius(share: number): number {
  if (share < 0.15) return 0.026 + (0.004 * share) / 0.15
  if (share < 0.55) return 0.03 + 0.026 * smoothstep(0.15, 0.55, share)
  // The three pieces meet at 0.03 and 0.056, so a change to one needs its neighbour changed too.
  // The exponent makes the tail narrow slowly at first, down to 0.013 at the tip.
  return 0.056 - 0.043 * ((share - 0.55) / 0.45) ** 1.6
}

export function tail(tools: Sculptor, J: Joints, { tailBrush }: WolfParams): void {
  const radius = (share: number) => tailBrush * tailRadius(share)
  // Starts inside the pelvis with a radius that `tailBrush` leaves alone, so thin and bushy tails
  // join the body alike.
  tools.cone('tailroot', 'tail0', {
    from: [0, 0.645, -0.285],
    to: J.tail1,
    radii: [0.032, radius(0.1)],
    blend: 0.04,
  })
  tailCones(tools, J, {
    segments: TAIL_SEGMENTS,
    radius,
    rootBlend: 0.012,
    thinFrom: TAIL_SEGMENTS - 1,
  })
}
