/*
 * Lays down the trunk, neck and tail as overlapping ellipsoids and cones, each tied to the bone it
 * moves with. Trunk and neck stand at fixed places given through onBody, while the tail follows
 * the rig's joints, so a longer tail stretches its flesh too.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vCross, vLength, vLerp, vNormalize, vSub } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import { NECK, onBody, TAIL_SEGMENTS } from './skeleton.ts'
import type { RatParams } from './variation.ts'

export function trunk({ ell }: Sculptor, { sex }: RatParams): void {
  ell('ribcage', 'spine3', {
    at: onBody(0, 0.048, -0.006),
    radii: [0.0265, 0.022, 0.03128],
    axis: [0, 0.25, 1],
    blend: 0,
  })
  // onBody shifts only the centre, so the third radius, which runs along the body, carries the
  // 0.92 shortening itself: 0.0184 is 0.92 × 0.02.
  ell('brisket', 'chest', {
    at: onBody(0, 0.037, 0.02),
    radii: [0.018, 0.02, 0.0184],
    axis: [0, -0.4, 1],
    blend: 0.012,
  })
  ell('withers', 'chest', {
    at: onBody(0, 0.056, 0.006),
    radii: [0.019, 0.011, 0.02024],
    axis: [0, 0.3, 1],
    blend: 0.018,
  })
  ell('back', 'spine2', {
    at: onBody(0, 0.052, -0.037),
    radii: [0.029, 0.016, 0.0322],
    axis: [0, 0.15, 1],
    blend: 0.022,
  })
  ell('abdomen', 'spine2', {
    at: onBody(0, 0.045, -0.036),
    radii: [0.031, 0.021, 0.03404],
    blend: 0.022,
  })
  ell('loin', 'spine1', {
    at: onBody(0, 0.055, -0.054),
    radii: [0.029, 0.018, 0.02668],
    axis: [0, -0.5, 1],
    blend: 0.02,
  })
  ell('rump', 'pelvis', { at: onBody(0, 0.046, -0.067), radii: [0.028, 0.0195, 0.02484], blend: 0.02 })
  ell('rumpback', 'pelvis', { at: onBody(0, 0.045, -0.079), radii: [0.021, 0.017, 0.01656], blend: 0.012 })
  if (sex === 'male') {
    ell('scrotum', 'pelvis', { at: onBody(0, 0.03, -0.084), radii: [0.012, 0.012, 0.01012], blend: 0.008 })
  }
}

export function neck({ cone, ell }: Sculptor): void {
  cone('neck', 'neck1', {
    from: onBody(0, 0.047, 0.018),
    to: NECK.middle,
    radii: [0.019, 0.0155],
    blend: 0.012,
  })
  // Starts with the radius the first cone ends on, at the same point, so the neck has no step
  // there.
  cone('neck', 'neck2', {
    from: NECK.middle,
    to: HEAD.point(0, -0.001, -0.014),
    radii: [0.0155, 0.0135],
    blend: 0.01,
  })
  ell('throat', 'neck1', { at: onBody(0, 0.041, 0.037), radii: [0.014, 0.012, 0.01472], blend: 0.012 })
}

export function tail({ cone, ell }: Sculptor, J: Joints, { tailThick }: RatParams): void {
  // Dividing by 13.5, not by the 12 segments, keeps the base of the power above 0 at every joint.
  // With tailThick 1 it gives 0.0039 at joint 1 and 0.0010 at joint 11.
  const radius = (joint: number) => 0.0042 * (1 - joint / 13.5) ** 0.85 * tailThick
  cone('tailroot', 'tail0', {
    from: vLerp(J.tail0, J.tail1, -0.3),
    to: J.tail1,
    radii: [0.0062, radius(1)],
    blend: 0.008,
  })
  for (let i = 1; i < TAIL_SEGMENTS; i++) {
    const [from, to] = [J[`tail${i}`], J[`tail${i + 1}`]]
    const end = i === TAIL_SEGMENTS - 1 ? 0.0008 : radius(i + 1)
    cone('tail', `tail${i}`, { from, to, radii: [radius(i), end], blend: 0.0006 })
    // Keeps its end from breaking up on coarse meshes.
    const along = vSub(to, from)
    // A half length of 0.62 reaches 12% of the segment past each joint, so neighbouring cores
    // overlap.
    ell('tailcore', `tail${i}`, {
      at: vLerp(from, to, 0.5),
      radii: [0.6 * radius(i), 0.6 * radius(i), 0.62 * vLength(along)],
      axis: along,
      up: vNormalize(vCross(along, [1, 0, 0])),
      blend: 0.0006,
      thin: true,
    })
  }
}
