/*
 * Builds the trunk, neck and tail out of ellipsoids and cones, each attached to a bone and blended
 * into its surroundings. Positions are in metres, with y up and z toward the head; the upper neck
 * borrows the head's millimetre frame so that it meets the skull. Long hair adds a ruff and
 * thickens the tail, but leaves the trunk as it is.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { HEAD } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { CatParams } from './variation.ts'

export function trunk(tools: Sculptor): void {
  const { ell } = tools
  // The shape on which the trunk is built, with no blend of its own. Those after it merge over 14
  // to 22 mm, which hides the joins.
  ell('ribcage', 'spine3', {
    at: [0, 0.169, 0.034],
    radii: [0.05, 0.056, 0.074],
    axis: [0, 0.1, -1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: [0, 0.146, 0.082],
    radii: [0.031, 0.035, 0.036],
    axis: [0, -0.35, 1],
    blend: 0.02,
  })
  ell('pectoral', 'chest', { at: [0, 0.152, 0.104], radii: [0.036, 0.032, 0.025], blend: 0.017 })
  ell('withers', 'chest', {
    at: [0, 0.212, 0.07],
    radii: [0.022, 0.02, 0.045],
    axis: [0, -0.08, 1],
    blend: 0.02,
  })
  ell('back', 'spine3', { at: [0, 0.213, -0.01], radii: [0.03, 0.02, 0.058], blend: 0.02 })
  ell('abdomen', 'spine2', {
    at: [0, 0.163, -0.058],
    radii: [0.049, 0.05, 0.07],
    axis: [0, 0.12, -1],
    blend: 0.022,
  })
  ell('loin', 'spine1', { at: [0, 0.209, -0.085], radii: [0.029, 0.02, 0.06], blend: 0.017 })
  ell('flank', 'spine1', { at: [0, 0.168, -0.11], radii: [0.042, 0.04, 0.045], blend: 0.017 })
  ell('pouch', 'spine1', {
    at: [0, 0.126, -0.098],
    radii: [0.027, 0.018, 0.042],
    axis: [0, 0.2, -1],
    blend: 0.022,
  })
  ell('pelvis', 'pelvis', { at: [0, 0.184, -0.15], radii: [0.041, 0.034, 0.045], blend: 0.02 })
  ell('croup', 'pelvis', { at: [0, 0.203, -0.146], radii: [0.026, 0.017, 0.042], blend: 0.014 })
  // Written for the left side only; the helper repeats it on the right.
  bothSides(tools, (left) => {
    left.ell('rump', 'pelvis', { at: [0.017, 0.168, -0.182], radii: [0.019, 0.029, 0.021], blend: 0.014 })
  })
}

export function neck({ ell, cone }: Sculptor, { longhair }: CatParams): void {
  cone('neck', 'neck1', {
    from: [0, 0.178, 0.096],
    to: [0, 0.208, 0.134],
    radii: [0.038, 0.031],
    blend: 0.02,
  })
  // Starts at the point and radius where the lower cone ends, so the neck has no step between its
  // two bones. Change both ends together.
  cone('neck', 'neck2', {
    from: [0, 0.208, 0.134],
    to: HEAD.point(0, -8, -30),
    radii: [0.031, 0.027],
    blend: 0.014,
  })
  ell('nape', 'neck1', {
    at: [0, 0.226, 0.122],
    radii: [0.022, 0.012, 0.04],
    axis: [0, 0.3, 1],
    blend: 0.014,
  })
  ell('throat', 'neck1', {
    at: [0, 0.172, 0.142],
    radii: [0.025, 0.026, 0.03],
    axis: [0, 0.8, 0.6],
    blend: 0.017,
  })
  ell('throat', 'neck2', { at: HEAD.point(0, -31, -22), radii: [0.021, 0.013, 0.023], blend: 0.01 })
  // Short-haired cats stop here; whatever is added below shows on longhairs only.
  if (!longhair) return
  ell('ruff', 'neck1', {
    at: [0, 0.172, 0.126],
    radii: [0.037, 0.036, 0.035],
    axis: [0, 0.6, 1],
    blend: 0.02,
  })
  ell('ruff', 'neck2', { at: HEAD.point(0, -30, -28), radii: [0.026, 0.017, 0.019], blend: 0.014 })
}

/** Of a short-haired tail, by the share of its length. */
function tailRadius(share: number): number {
  // The three pieces meet without a step: 12.2 mm at the root, 10.4 at share 0.15, 8 at 0.85 and
  // 5.9 at the tip. A change to one slope needs the next piece's start adjusted.
  if (share < 0.15) return 0.0122 - 0.012 * share
  if (share < 0.85) return 0.0104 - (0.0024 * (share - 0.15)) / 0.7
  return 0.008 - 0.014 * (share - 0.85)
}

export function tail(tools: Sculptor, J: Joints, { longhair }: CatParams): void {
  // Applied to every radius taken from the profile, so a long-haired tail keeps the same taper at
  // 1.25 times the thickness.
  const radius = (share: number) => (longhair ? 1.25 : 1) * tailRadius(share)
  // Leads from the pelvis into the tail. Its far end takes the profile's radius at share 0.08,
  // about 11.2 mm for short hair, while its near end is 16 mm for both coats.
  tools.cone('tailroot', 'tail0', {
    from: [0, 0.19, -0.158],
    to: J.tail1,
    radii: [0.016, radius(0.08)],
    blend: 0.013,
  })
  tailCones(tools, J, { segments: TAIL_SEGMENTS, radius, thinFrom: 7 })
}
