/*
 * Shapes the trunk, the neck, the tail and the marks of sex from blended ellipsoids, cones and
 * spheres. Each shape names the bone it belongs to, and its places are metres on the body unless a
 * head frame is asked for. Paired shapes are told once, for the left, and bothSides makes the
 * pair. In ell the third radius is the long one and lies along the axis. The shield widens the
 * forequarters and the neck, so males look heavier in front.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vLength, vLerp, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { tailCones } from '../../kit/tail-cones.ts'
import { HEAD } from './head.ts'
import { TAIL_SEGMENTS } from './skeleton.ts'
import type { BoarParams } from './variation.ts'

export function trunk(tools: Sculptor, { shield }: BoarParams): void {
  const { ell } = tools
  // A full shield of 1 makes the forequarter 0.15 × 1.12 = 0.168 in half-width. The factor is on
  // the width alone, so the back keeps its height.
  const wide = 1 + 0.12 * shield
  // This is the first shape in the model, as sculpt calls trunk before the rest, so it has nothing
  // to blend with.
  ell('forequarter', 'chest', {
    at: [0, 0.51, 0.11],
    radii: [0.15 * wide, 0.222, 0.25],
    axis: [0, 0.12, 1],
    blend: 0,
  })
  ell('barrel', 'spine3', {
    at: [0, 0.45, -0.03],
    radii: [0.155, 0.205, 0.25],
    axis: [0, 0.05, 1],
    blend: 0.06,
  })
  ell('abdomen', 'spine2', { at: [0, 0.44, -0.22], radii: [0.145, 0.17, 0.18], blend: 0.06 })
  ell('loin', 'spine1', { at: [0, 0.48, -0.3], radii: [0.115, 0.125, 0.13], blend: 0.06 })
  ell('withers', 'chest', {
    at: [0, 0.672, 0.1],
    radii: [0.08 * wide, 0.07, 0.2],
    axis: [0, 0.1, 1],
    blend: 0.07,
  })
  ell('back', 'spine3', {
    at: [0, 0.62, -0.08],
    radii: [0.095, 0.05, 0.2],
    axis: [0, 0.14, 1],
    blend: 0.07,
  })
  ell('back', 'spine1', {
    at: [0, 0.555, -0.3],
    radii: [0.088, 0.045, 0.15],
    axis: [0, 0.12, 1],
    blend: 0.07,
  })
  ell('pelvis', 'pelvis', { at: [0, 0.455, -0.42], radii: [0.102, 0.15, 0.14], blend: 0.05 })
  ell('croup', 'pelvis', {
    at: [0, 0.52, -0.42],
    radii: [0.085, 0.06, 0.14],
    axis: [0, -0.35, 1],
    blend: 0.05,
  })
  bothSides(tools, (left) => {
    left.ell('ham', 'pelvis', { at: [0.05, 0.43, -0.47], radii: [0.06, 0.11, 0.07], blend: 0.05 })
  })
  // variation gives either 0 or 0.55 to 1, so the plate is left out or has a half-width from
  // 0.0485 to 0.08. Without this test the constant 0.01 would still leave a thin plate on females
  // and the young.
  if (shield > 0.05) {
    bothSides(tools, (left) => {
      left.ell('shield', 'chest', {
        at: [0.085, 0.53, 0.1],
        radii: [0.07 * shield + 0.01, 0.15, 0.17],
        blend: 0.07,
      })
    })
  }
  ell('brisket', 'chest', { at: [0, 0.33, 0.19], radii: [0.085, 0.075, 0.1], blend: 0.05 })
  bothSides(tools, (left) => {
    left.ell('pectoral', 'chest', { at: [0.05, 0.32, 0.24], radii: [0.045, 0.06, 0.045], blend: 0.04 })
  })
}

/** Five teats on each side. */
export function femaleParts(tools: Sculptor): void {
  bothSides(tools, ({ sphere }) => {
    for (let row = 0; row < 5; row++) {
      // Rows 0 and 1 lie at z 0.02 and −0.055 and follow spine3; the other three, back to −0.28,
      // follow spine2.
      sphere('teat', row < 2 ? 'spine3' : 'spine2', {
        at: [0.035, 0.25 + 0.004 * row, 0.02 - 0.075 * row],
        radius: 0.007,
        blend: 0.01,
      })
    }
  })
}

export function maleParts({ ell }: Sculptor): void {
  ell('sheath', 'spine2', {
    at: [0, 0.255, -0.17],
    radii: [0.018, 0.02, 0.04],
    axis: [0, 0.3, 1],
    blend: 0.03,
  })
}

export function neck({ ell, cone, within }: Sculptor, { shield }: BoarParams): void {
  const wide = 1 + 0.12 * shield
  ell('neck', 'neck1', {
    at: [0, 0.49, 0.27],
    radii: [0.13 * wide, 0.17, 0.13],
    axis: [0, -0.25, 1],
    blend: 0.06,
  })
  ell('neck', 'neck2', {
    at: [0, 0.5, 0.36],
    radii: [0.105 * wide, 0.14, 0.1],
    axis: [0, -0.5, 1],
    blend: 0.06,
  })
  ell('crest', 'neck1', {
    at: [0, 0.625, 0.28],
    radii: [0.07 * wide, 0.06, 0.14],
    axis: [0, 0.2, 1],
    blend: 0.06,
  })
  cone('throat', 'neck1', { from: [0, 0.37, 0.2], to: [0, 0.37, 0.32], radii: [0.08, 0.075], blend: 0.05 })
  // It starts in body places and ends at one in the head's numbers, so the throat still meets the
  // head if HEAD is moved or pitched anew.
  cone('throat', 'neck2', {
    from: [0, 0.38, 0.33],
    to: HEAD.point(0, -0.12, -0.02),
    radii: [0.075, 0.065],
    blend: 0.05,
  })
  within({ frame: HEAD }).ell('throat', 'head', {
    at: [0, -0.115, -0.075],
    radii: [0.068, 0.07, 0.115],
    blend: 0.05,
  })
  ell('throat', 'neck1', {
    at: [0, 0.36, 0.36],
    radii: [0.085, 0.075, 0.1],
    axis: [0, -0.2, 1],
    blend: 0.05,
  })
}

export function tail(tools: Sculptor, J: Joints): void {
  tailCones(tools, J, {
    segments: TAIL_SEGMENTS,
    // The share runs along the tail: 0.016 thick at the root, 0.007 at the tip.
    radius: (share) => 0.016 - 0.009 * share,
    rootBlend: 0.018,
    thinFrom: 3,
  })
  // Its end is flat.
  for (const segment of [4, 5]) {
    // These are the last two of six segments, and the second needs the joint tail6. A change in
    // the number of tail pitches has to be carried over to this pair.
    const from = J[`tail${segment}`]
    const along = vSub(J[`tail${segment + 1}`], from)
    // The centre at 0.6 and a half-length of 0.62 take the tassel from just before its segment to
    // 0.22 of a length past it, so the two overlap and the last hangs over the tail's end. The up
    // vector is at right angles to the segment and has no x, which keeps the flat side facing
    // sideways: 0.009 across against 0.016 or 0.02.
    tools.ell('tassel', `tail${segment}`, {
      at: vLerp(from, J[`tail${segment + 1}`], 0.6),
      radii: [0.009, 0.016 + 0.004 * (segment - 4), 0.62 * vLength(along)],
      axis: along,
      up: [0, along[2], -along[1]],
      blend: 0.008,
      thin: true,
    })
  }
}
