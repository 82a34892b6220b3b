/*
 * Builds trunk, neck and tail from ellipsoids and cones that overlap and melt into each other by
 * their `blend`. Each shape names the bone it belongs to, and its first argument is the tag by
 * which other code can find it. Neck and tail are laid between joints and follow them, while the
 * trunk has fixed positions. `THROAT` is shared with the coat, whose white patch is placed from
 * it.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import { hindShift, TAIL_SEGMENTS } from './skeleton.ts'

export function trunk(tools: Sculptor): void {
  const { ell } = tools
  ell('ribcage', 'spine3', {
    at: [0, 0.665, 0.055],
    radii: [0.155, 0.195, 0.345],
    axis: [0, 0.05, 1],
    blend: 0,
  })
  ell('girth', 'chest', { at: [0, 0.64, 0.26], radii: [0.13, 0.165, 0.13], blend: 0.05 })
  ell('abdomen', 'spine2', {
    at: [0, 0.67, -0.19],
    radii: [0.16, 0.165, 0.25],
    axis: [0, 0.14, -1],
    blend: 0.06,
  })
  // Shapes of the hindquarters pass their z through `hindShift`, as do the edge of the white belly
  // and the end of the fawn's spots, so that the coat stays in line with the body.
  ell('flank', 'spine1', { at: [0, 0.73, hindShift(-0.29)], radii: [0.14, 0.125, 0.16], blend: 0.07 })
  ell('withers', 'chest', {
    at: [0, 0.86, 0.24],
    radii: [0.035, 0.055, 0.14],
    axis: [0, -0.2, 1],
    blend: 0.08,
  })
  ell('back', 'spine3', { at: [0, 0.845, -0.02], radii: [0.085, 0.045, 0.27], blend: 0.07 })
  ell('loin', 'spine1', { at: [0, 0.855, -0.25], radii: [0.095, 0.045, 0.2], blend: 0.07 })
  ell('pelvis', 'pelvis', { at: [0, 0.8, hindShift(-0.41)], radii: [0.138, 0.12, 0.15], blend: 0.05 })
  ell('croup', 'pelvis', {
    at: [0, 0.855, hindShift(-0.4)],
    radii: [0.095, 0.05, 0.16],
    axis: [0, -0.1, 1],
    blend: 0.06,
  })
  // Written for the left, where x is positive, and repeated on the right.
  bothSides(tools, (left) => {
    left.sphere('hippoint', 'pelvis', { at: [0.105, 0.835, -0.39], radius: 0.025, blend: 0.07 })
    left.ell('rump', 'pelvis', {
      at: [0.065, 0.77, hindShift(-0.5)],
      radii: [0.07, 0.11, 0.07],
      blend: 0.05,
    })
  })
  ell('brisket', 'chest', { at: [0, 0.575, 0.31], radii: [0.075, 0.085, 0.08], blend: 0.05 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.048, 0.585, 0.365], radii: [0.04, 0.06, 0.035], blend: 0.045 })
  })
}

/** Under the jaw. */
export const THROAT = HEAD.point(0, -0.068, -0.045)
const THROAT_ROOT: Vec3 = [0, 0.67, 0.36]

/** `swollen`: how much of a buck's neck it is, 0 to 1. */
export function neck({ ell, cone }: Sculptor, J: Joints, swollen: number): void {
  const { neckBase, neckMid, occiput } = J
  const lower = vSub(neckMid, neckBase)
  const upper = vSub(occiput, neckMid)
  const up: Vec3 = [0, 0.6, -1]
  // A fully swollen neck is 1.3 times as thick below, 1.2 times above: the lowest ellipsoid goes
  // from 0.07 to 0.091 to the side. Its third radius, along the neck, isn't scaled, so it gets no
  // longer.
  const thick = 1 + 0.3 * swollen
  const thickUpper = 1 + 0.2 * swollen
  ell('neck', 'neck1', {
    at: vAdd(vLerp(neckBase, neckMid, 0.15), [0, 0.012, -0.012]),
    radii: [0.07 * thick, 0.1 * thick, 0.1],
    axis: lower,
    up,
    blend: 0.06,
  })
  ell('neck', 'neck1', {
    at: vAdd(vLerp(neckBase, neckMid, 0.65), [0, -0.01, 0.005]),
    radii: [0.05 * thick, 0.085 * thick, 0.1],
    axis: lower,
    up,
    blend: 0.05,
  })
  ell('neck', 'neck2', {
    at: vAdd(vLerp(neckMid, occiput, 0.5), [0, -0.02, 0.01]),
    radii: [0.043 * thickUpper, 0.066 * thickUpper, 0.075],
    axis: upper,
    up,
    blend: 0.045,
  })
  // Swelling also lifts the crest, by up to 1 cm, to keep it from sinking into the thicker neck.
  ell('crest', 'neck1', {
    at: vAdd(vLerp(neckBase, neckMid, 0.55), [0, 0.03 + 0.01 * swollen, -0.04]),
    radii: [0.03 + 0.02 * swollen, 0.03 + 0.015 * swollen, 0.12],
    axis: lower,
    blend: 0.05,
  })
  cone('throat', 'neck1', {
    from: THROAT_ROOT,
    to: vLerp(THROAT_ROOT, THROAT, 0.55),
    radii: [0.04 * thick, 0.04 * thick],
    blend: 0.05,
  })
  // Starts a little before the lower cone ends, at 0.5 against 0.55 of the way, and equally thick,
  // so no gap opens between the two bones. Its end at the jaw stays at 0.032 however swollen the
  // neck is.
  cone('throat', 'neck2', {
    from: vLerp(THROAT_ROOT, THROAT, 0.5),
    to: THROAT,
    radii: [0.04 * thick, 0.032],
    blend: 0.045,
  })
}

/** A broad, flat paddle. */
export function tail({ orientedEll, cone }: Sculptor, J: Joints): void {
  // Needs one joint more than there are segments.
  for (let i = 0; i < TAIL_SEGMENTS; i++) {
    const along = i / TAIL_SEGMENTS
    const from = J[`tail${i}`]
    const to = J[`tail${i + 1}`]
    // Starts at 0.043, is widest at 0.048 about a quarter of the way down, and narrows to 0.03.
    // Without the `min` the sine would turn negative near the tip and make it thinner still.
    const width = 0.03 + 0.018 * Math.sin(Math.PI * Math.min(1, 0.25 + 0.95 * along))
    orientedEll('tail', `tail${i}`, {
      at: vLerp(from, to, 0.5),
      along: vSub(to, from),
      radii: [width, 0.034, 0.016 - 0.004 * along],
      blend: i ? 0.012 : 0.04,
      thin: true,
    })
  }
  // Reaches to the third joint, so the tail must have at least two segments.
  cone('tailroot', 'tail0', { from: J.tail0, to: J.tail2, radii: [0.03, 0.022], blend: 0.04 })
}
