/*
 * Builds the flesh of trunk, neck and tail from ellipsoids and cones. Nearly every shape is placed
 * by a small offset from rig joints, so it moves with the skeleton's proportions, while the dog's
 * params stretch its radii. The functions return nothing; they add shapes to the Sculptor, each
 * tied to a named bone and given a blend width. Long hair adds extra shapes at neck and shoulders.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { lerp } from '../../core/scalar.ts'
import { vAdd, vLerp, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { headOf } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { DogParams } from './variation.ts'

/** Above this, long hair shows as flesh of its own around the neck. */
const RUFFED = 0.3

/**
 * A positive tuck draws the belly up: from 0 to 1 the abdomen's centre rises by 0.012 and its
 * radius shrinks by 0.008, so its underside climbs about 0.02.
 */
export function trunk(tools: Sculptor, J: Joints, { chestK, tuck, ruff }: DogParams): void {
  const { ell } = tools
  const { chestMid, thoraxRear, lumbarMid, lumbosacral, neckBase, scapTopL: scapTop, tailBase } = J
  // Puts a shape on the midline whatever the joint's own x, which matters for scapTopL, a joint of
  // one side.
  const by = (joint: Vec3, y: number, z: number): Vec3 => [0, joint[1] + y, joint[2] + z]
  // Only a negative tuck counts here; it lowers and deepens the flank.
  const hanging = Math.max(0, -tuck)
  // The first shape has no blend; the ones that follow in the trunk all have one.
  ell('ribcage', 'spine3', {
    at: [0, (chestMid[1] + thoraxRear[1]) / 2 - 0.077, lerp(chestMid[2], thoraxRear[2], 0.4)],
    radii: [0.077 * chestK, 0.128 * chestK, 0.165],
    axis: [0, 0.1, -1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: by(chestMid, -0.148, 0.07),
    radii: [0.048 * chestK, 0.062, 0.085],
    axis: [0, -0.35, 1],
    blend: 0.05,
  })
  ell('pectoral', 'chest', {
    at: by(neckBase, -0.095, 0.008),
    radii: [0.056 * chestK, 0.066, 0.052],
    blend: 0.045,
  })
  ell('withers', 'chest', {
    at: by(scapTop, 0.012, -0.045),
    radii: [0.044, 0.046, 0.105],
    axis: [0, -0.1, 1],
    blend: 0.05,
  })
  ell('back', 'spine3', { at: by(thoraxRear, 0.036, 0.01), radii: [0.055, 0.042, 0.13], blend: 0.05 })
  ell('abdomen', 'spine2', {
    at: by(lumbarMid, -0.048 + 0.012 * tuck, 0.035),
    radii: [0.06 * chestK, 0.06 - 0.008 * tuck, 0.13],
    axis: [0, 0.34 * Math.max(0, tuck), -1],
    blend: 0.055,
  })
  ell('loin', 'spine1', {
    at: by(vLerp(lumbarMid, lumbosacral, 0.4), 0.022, 0),
    radii: [0.05, 0.041, 0.115],
    blend: 0.045,
  })
  ell('flank', 'spine1', {
    at: by(lumbosacral, -0.05 - 0.01 * hanging, 0.02),
    radii: [0.053 * chestK, 0.053 + 0.012 * hanging, 0.075],
    blend: 0.045,
  })
  ell('pelvis', 'pelvis', { at: by(lumbosacral, -0.02, -0.058), radii: [0.058, 0.07, 0.09], blend: 0.05 })
  // Tilts with the set of the tail: a tail base 0.02 below the lumbosacral joint gives an axis of
  // -0.06 to -0.25, sloping down by about 13 degrees.
  ell('croup', 'pelvis', {
    at: by(lumbosacral, 0.02, -0.048),
    radii: [0.046, 0.034, 0.085],
    axis: [0, 3 * (tailBase[1] - lumbosacral[1]), -0.25],
    blend: 0.035,
  })
  bothSides(tools, (left) => {
    const at = vAdd(by(lumbosacral, -0.052, -0.118), [0.035, 0, 0])
    left.ell('rump', 'pelvis', { at, radii: [0.036, 0.058, 0.042], blend: 0.035 })
  })
  // The cape does not grow from nothing: just above the limit it already has 0.79 of its full
  // width, and at ruff 1 all of it.
  if (ruff <= RUFFED) return
  ell('cape', 'chest', {
    at: by(scapTop, 0.005, 0.04),
    radii: [0.06 * (0.7 + 0.3 * ruff), 0.055, 0.1],
    axis: [0, 0.25, 1],
    blend: 0.06,
  })
}

export function neck({ ell, cone }: Sculptor, J: Joints, params: DogParams): void {
  const { neckK, ruff } = params
  const { neckBase, neckMid, occiput } = J
  cone('neck', 'neck1', {
    from: vAdd(neckBase, [0, -0.02, -0.03]),
    to: neckMid,
    radii: [0.072 * neckK, 0.058 * neckK],
    blend: 0.05,
  })
  // Stops 55 percent of the way to the occiput. It begins at the joint where the first cone ends
  // with nearly the same radius, so the two should be changed together.
  cone('neck', 'neck2', {
    from: neckMid,
    to: vLerp(neckMid, occiput, 0.55),
    radii: [0.056 * neckK, 0.049 * neckK],
    blend: 0.04,
  })
  ell('nape', 'neck1', {
    at: vAdd(vLerp(neckMid, occiput, 0.3), [0, 0.046, -0.025]),
    radii: [0.042 * neckK, 0.034, 0.1],
    axis: [0, 0.55, 1],
    blend: 0.045,
  })
  // Its upper end is given in the head's frame, so the throat stays attached when the head's
  // proportions change.
  cone('throat', 'neck1', {
    from: headOf(params).point(0, -0.05, -0.03),
    to: vAdd(neckBase, [0, -0.085, 0.035]),
    radii: [0.034 * neckK, 0.05 * neckK],
    blend: 0.05,
  })
  if (ruff <= RUFFED) return
  const full = 0.7 + 0.3 * ruff
  ell('ruff', 'neck1', {
    at: vAdd(neckMid, [0, -0.03, -0.035]),
    radii: [0.058 * full * neckK, 0.052 * full, 0.07],
    axis: [0, 0.6, 1],
    blend: 0.05,
  })
}

/** Metres, by the share of the tail's length from root to tip. */
const TAILS: Readonly<Record<DogParams['tailType'], (share: number) => number>> = {
  // The three pieces meet at 0.028 and 0.032, so a change to one end needs the same change in its
  // neighbour. The last thins to 0.016 at the tip.
  brush(t) {
    if (t < 0.12) return 0.024 + (0.004 * t) / 0.12
    if (t < 0.45) return 0.028 + (0.004 * (t - 0.12)) / 0.33
    return 0.032 - 0.016 * ((t - 0.45) / 0.55) ** 1.6
  },
  // Goes from 0.034 at the root to 0.012 at the tip.
  otter: (t) => 0.034 - 0.022 * t ** 1.1,
  thin: (t) => 0.019 - 0.008 * t,
}

export function tail(tools: Sculptor, J: Joints, { tailType, tailBrush }: DogParams): void {
  const radius = (share: number) => tailBrush * TAILS[tailType](share)
  // Starts inside the croup, 30 percent of the way from the tail's base to the lumbosacral joint.
  // tailBrush thickens only its far end.
  tools.cone('tailroot', 'tail0', {
    from: vLerp(J.tailBase, J.lumbosacral, 0.3),
    to: J.tail1,
    radii: [tailType === 'thin' ? 0.024 : 0.03, radius(0.1)],
    blend: 0.035,
  })
  tailCones(tools, J, {
    segments: TAIL_SEGMENTS,
    radius,
    rootBlend: tailType === 'brush' ? 0.012 : 0.022,
    thinFrom: TAIL_SEGMENTS - 1,
  })
}
