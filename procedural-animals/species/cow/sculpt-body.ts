/*
 * Builds trunk, neck, dewlap and tail from ellipsoids and cones, each tied to a bone and melted
 * into its surroundings by its `blend`. The beef and bull values widen, shift and soften the
 * shapes, so that one set of them covers different breeds and both sexes. Positions are metres in
 * the skeleton's space, with y up and z toward the head. Paired shapes are written for the left,
 * at positive x, and `bothSides` supplies the other one.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { clamp } from '../../core/scalar.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import type { Stature } from './stature.ts'

export function trunk(tools: Sculptor, { beef, trunk: wide }: Stature): void {
  const { ell } = tools
  const dairy = 1 - beef
  // The first solid of the whole cow, so it has nothing to blend with; later shapes grow out of
  // it.
  ell('ribcage', 'spine3', {
    at: [0, 1.04, 0.12],
    radii: [0.3 * wide, 0.4, 0.56],
    axis: [0, 0.04, 1],
    blend: 0,
  })
  ell('girth', 'chest', { at: [0, 1.02, 0.44], radii: [0.25 * wide, 0.33, 0.24], blend: 0.1 })
  ell('abdomen', 'spine2', {
    at: [0, 1, -0.22],
    radii: [0.33 * wide, 0.37, 0.36],
    axis: [0, 0.1, -1],
    blend: 0.12,
  })
  ell('belly', 'spine2', { at: [0, 0.84, -0.08], radii: [0.27 * wide, 0.2, 0.42], blend: 0.16 })
  ell('flank', 'spine1', { at: [0, 1.17, -0.45], radii: [0.28 * wide, 0.24, 0.24], blend: 0.12 })
  ell('withers', 'chest', {
    at: [0, 1.36, 0.4],
    radii: [0.085 + 0.03 * beef, 0.1, 0.24],
    axis: [0, -0.12, 1],
    blend: 0.1,
  })
  ell('back', 'spine3', { at: [0, 1.35, 0.04], radii: [0.17 + 0.05 * beef, 0.08, 0.42], blend: 0.12 })
  ell('loin', 'spine1', { at: [0, 1.38, -0.28], radii: [0.21 + 0.04 * beef, 0.07, 0.24], blend: 0.12 })
  ell('pelvis', 'pelvis', { at: [0, 1.25, -0.68], radii: [0.25 * wide, 0.2, 0.28], blend: 0.1 })
  ell('rump', 'pelvis', {
    at: [0, 1.38, -0.67],
    radii: [0.2 + 0.05 * beef, 0.08, 0.28],
    axis: [0, -0.06, 1],
    blend: 0.1,
  })
  bothSides(tools, (left) => {
    // Hip bones stand out on a dairy cow: at `dairy` 1 the sphere sits 0.012 higher and blends
    // over 0.07, while full beef softens it with a blend of 0.11.
    left.sphere('hook', 'pelvis', {
      at: [0.27, 1.37 + 0.012 * dairy, -0.46],
      radius: 0.055,
      blend: 0.07 + 0.04 * beef,
    })
    left.sphere('pin', 'pelvis', { at: [0.095, 1.34, -0.915], radius: 0.05, blend: 0.07 + 0.03 * beef })
    left.ell('quarter', 'pelvis', {
      at: [0.14, 1.2, -0.78],
      radii: [0.13 + 0.03 * beef, 0.2, 0.14 + 0.02 * beef],
      blend: 0.1,
    })
  })
  ell('tailhead', 'pelvis', { at: [0, 1.39, -0.86], radii: [0.06, 0.055, 0.08], blend: 0.06 })
  ell('brisket', 'chest', { at: [0, 0.83, 0.6], radii: [0.17 * wide, 0.17, 0.17], blend: 0.1 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.1, 0.86, 0.7], radii: [0.1, 0.15, 0.1], blend: 0.08 })
  })
}

export function neck({ ell, cone }: Sculptor, J: Joints, { bull, neck: wide }: Stature): void {
  // The neck bends at `neckMid`, so the first two ellipsoids lie along the lower stretch and the
  // third along the upper one.
  const lower = vSub(J.neckMid, J.neckBase)
  const upper = vSub(J.occiput, J.neckMid)
  ell('neck', 'neck1', {
    at: [0, 1.16 + 0.03 * bull, 0.64],
    radii: [0.2 * wide, 0.27 * (1 + 0.15 * bull), 0.24],
    axis: lower,
    up: [0, 1, -0.3],
    blend: 0.12,
  })
  ell('neck', 'neck1', {
    at: [0, 1.25, 0.84],
    radii: [0.14 * wide, 0.21 * (1 + 0.1 * bull), 0.2],
    axis: lower,
    up: [0, 1, -0.3],
    blend: 0.1,
  })
  ell('neck', 'neck2', {
    at: [0, 1.31, 1],
    radii: [0.11 * (1 + 0.15 * bull), 0.16, 0.14],
    axis: upper,
    up: [0, 1, -0.2],
    blend: 0.09,
  })
  ell('crest', 'neck1', {
    at: [0, 1.37 + 0.07 * bull, 0.72],
    radii: [0.08 + 0.12 * bull, 0.07 + 0.11 * bull, 0.3 + 0.04 * bull],
    axis: [0, 0.02, 1],
    blend: 0.1 + 0.04 * bull,
  })
  ell('crest', 'neck2', {
    at: [0, 1.41 + 0.02 * bull, 0.98],
    radii: [0.06 + 0.04 * bull, 0.05 + 0.03 * bull, 0.14],
    blend: 0.08,
  })
  // The radii do not shrink to zero with `bull`. Without this test a cow would still get a sliver
  // of 0.02 by 0.01 by 0.28.
  if (bull > 0) {
    ell('crest', 'chest', {
      at: [0, 1.37 + 0.03 * bull, 0.5],
      radii: [0.2 * bull + 0.02, 0.13 * bull + 0.01, 0.28],
      blend: 0.14,
    })
  }
  cone('throat', 'neck1', { from: [0, 1.02, 0.76], to: [0, 1.16, 0.98], radii: [0.09, 0.075], blend: 0.1 })
  cone('throat', 'neck2', {
    from: [0, 1.15, 0.98],
    to: HEAD.point(0, -0.16, -0.06),
    radii: [0.07, 0.06],
    blend: 0.08,
  })
}

// The fold of skin hangs along this line.
const DEWLAP_FRONT: Vec3 = [0, 0.99, 0.95]
const DEWLAP_BACK: Vec3 = [0, 0.76, 0.66]

/**
 * A larger fold is deeper and hangs lower: at size 1 its centre drops 0.04 below the line, and its
 * radii are 0.05, 0.15 and 0.2.
 */
export function dewlap({ ell }: Sculptor, size: number): void {
  if (size <= 0.02) return
  ell('dewlap', 'neck1', {
    at: vAdd(vLerp(DEWLAP_FRONT, DEWLAP_BACK, 0.55), [0, -0.04 * size, 0.02 * size]),
    radii: [0.035 + 0.015 * size, 0.07 + 0.08 * size, 0.2],
    axis: vSub(DEWLAP_BACK, DEWLAP_FRONT),
    up: [0, 1, 0.9],
    blend: 0.07,
  })
}

/** How many of its segments are bare tail; the switch hangs from the last two. */
const BARE_TAIL = 10

export function tail({ cone }: Sculptor, J: Joints, calf: boolean, switchLength: number): void {
  // Thins quickly at first, then slowly: 0.05 at the root, 0.030 halfway, 0.018 at the end.
  // Neighbouring cones ask for the same share where they meet, so their ends match.
  const radius = (share: number) => (0.05 - 0.032 * share ** 0.7) * (calf ? 0.9 : 1)
  for (let i = 0; i < BARE_TAIL; i++) {
    cone('tail', `tail${i}`, {
      from: J[`tail${i}`],
      to: J[`tail${i + 1}`],
      radii: [radius(i / BARE_TAIL), radius((i + 1) / BARE_TAIL)],
      blend: i ? 0.01 : 0.06,
    })
  }
  const hair = switchLength * (calf ? 0.4 : 1)
  const middle = vLerp(J.tail10, J.tail11, Math.min(1, hair))
  cone('switch', 'tail9', {
    from: vLerp(J.tail9, J.tail10, 0.3),
    to: J.tail10,
    radii: [0.022, 0.04],
    blend: 0.015,
  })
  cone('switch', 'tail10', {
    from: J.tail10,
    to: middle,
    radii: [0.042, 0.048 * Math.max(0.6, hair)],
    blend: 0.015,
  })
  // A calf's tuft stops here, partway down its segment: a `switchLength` of 0.8 to 1.1 shrinks to
  // between 0.32 and 0.44.
  if (hair <= 0.5) return
  // The clamp keeps a length of 1.1 from running past `tail12`, the last joint that the tail's
  // mesh box is measured from.
  cone('switch', 'tail11', {
    from: middle,
    to: vLerp(J.tail11, J.tail12, clamp(hair, 0, 1)),
    radii: [0.048, 0.012],
    blend: 0.015,
  })
}
