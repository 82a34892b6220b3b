/*
 * Builds the bear's torso, neck and tail from overlapping ellipsoids and tapered cones, each hung
 * on a named bone and melted into its neighbours by its blend width. The trunk and neck sit at
 * fixed places in metres and vary with girth and hump, while the tail runs between the rig's
 * joints and so follows their spacing. The trunk has to come first, because its ribcage is the
 * mass that the other shapes are blended onto.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { BearParams } from './variation.ts'

export function trunk(tools: Sculptor, { girth, hump }: BearParams): void {
  const { ell } = tools
  // Widens sideways radii, while heights and lengths keep their numbers: at a girth of 1 the
  // ribcage is 0.235 * 1.12 = 0.263 m from middle to side.
  const wide = 1.12 * girth
  ell('ribcage', 'spine3', {
    at: [0, 0.665, 0.06],
    radii: [0.235 * wide, 0.22, 0.32],
    axis: [0, 0.05, -1],
    blend: 0,
  })
  ell('brisket', 'chest', {
    at: [0, 0.58, 0.29],
    radii: [0.175 * wide, 0.17, 0.14],
    axis: [0, -0.3, 1],
    blend: 0.08,
  })
  ell('pectoral', 'chest', { at: [0, 0.645, 0.38], radii: [0.165 * wide, 0.15, 0.09], blend: 0.07 })
  ell('withers', 'chest', {
    at: [0, 0.84, 0.17],
    radii: [0.15 * wide, 0.09, 0.18],
    axis: [0, -0.1, 1],
    blend: 0.08,
  })
  // The height below has a fixed part of 0.035, so without this test a bear with a hump of 0 would
  // still carry a lump. A hump of 1 gives 0.065.
  if (hump > 0.05) {
    ell('hump', 'chest', {
      at: [0, 0.87, 0.225],
      radii: [0.13 * wide * (0.7 + 0.3 * hump), 0.03 * hump + 0.035, 0.24],
      axis: [0, 0.08, 1],
      blend: 0.07,
    })
  }
  ell('back', 'spine3', { at: [0, 0.82, -0.04], radii: [0.17 * wide, 0.08, 0.18], blend: 0.08 })
  ell('abdomen', 'spine2', {
    at: [0, 0.655, -0.14],
    radii: [0.195 * wide, 0.19, 0.22],
    axis: [0, 0.08, -1],
    blend: 0.08,
  })
  ell('belly', 'spine2', { at: [0, 0.475, -0.05], radii: [0.12 * wide, 0.09, 0.2], blend: 0.08 })
  ell('loin', 'spine1', { at: [0, 0.81, -0.21], radii: [0.17 * wide, 0.08, 0.15], blend: 0.07 })
  ell('flank', 'spine1', { at: [0, 0.665, -0.28], radii: [0.19 * wide, 0.17, 0.14], blend: 0.07 })
  ell('pelvis', 'pelvis', { at: [0, 0.73, -0.4], radii: [0.19 * wide, 0.155, 0.15], blend: 0.07 })
  ell('croup', 'pelvis', { at: [0, 0.82, -0.38], radii: [0.15 * wide, 0.07, 0.14], blend: 0.06 })
  ell('perineum', 'pelvis', { at: [0, 0.6, -0.45], radii: [0.07, 0.07, 0.13], blend: 0.06 })
  bothSides(tools, (left) =>
    left.ell('rump', 'pelvis', {
      at: [0.09 * wide, 0.7, -0.5],
      radii: [0.105 * wide, 0.14, 0.1],
      blend: 0.06,
    }),
  )
}

export function neck({ cone, ell }: Sculptor, { girth }: BearParams): void {
  cone('neck', 'neck1', {
    from: [0, 0.72, 0.32],
    to: [0, 0.775, 0.49],
    radii: [0.17 * girth, 0.135],
    blend: 0.08,
  })
  // Starts exactly where the first neck cone ends, so both points must move together. Girth is
  // absent here: it fades out along the neck, so that a stout bear's neck still fits its head.
  cone('neck', 'neck2', {
    from: [0, 0.775, 0.49],
    to: [0, 0.785, 0.58],
    radii: [0.125, 0.1],
    blend: 0.07,
  })
  ell('nape', 'neck1', {
    at: [0, 0.83, 0.37],
    radii: [0.11 * girth, 0.06, 0.13],
    axis: [0, 0.25, 1],
    blend: 0.07,
  })
  ell('throat', 'neck2', {
    at: [0, 0.67, 0.51],
    radii: [0.095, 0.09, 0.1],
    axis: [0, 0.6, 0.8],
    blend: 0.08,
  })
  ell('ruff', 'neck1', {
    at: [0, 0.7, 0.42],
    radii: [0.15 * girth, 0.14, 0.12],
    axis: [0, 0.4, 1],
    blend: 0.07,
  })
}

export function tail({ cone }: Sculptor, { tail0, tail1, tail2 }: Joints): void {
  // Starts from a fixed point in the rump instead of from the joint, which buries the tail's root
  // in the body.
  cone('tailroot', 'tail0', { from: [0, 0.77, -0.46], to: tail1, radii: [0.045, 0.035], blend: 0.04 })
  cone('tail', 'tail0', { from: tail0, to: tail1, radii: [0.035, 0.025], blend: 0.02 })
  cone('tail', 'tail1', { from: tail1, to: tail2, radii: [0.025, 0.015], blend: 0.02, thin: true })
}
