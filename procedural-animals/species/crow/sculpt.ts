/*
 * Builds the crow's body as shapes that melt into each other, from the trunk out to neck, head,
 * legs and wings. It takes joints but no params, so crows of differing size and girth start from
 * this one body. The trunk is placed by fixed coordinates, while the limbs follow the joints.
 */
import type { Joints, RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import type { Vec3 } from '../../core/vec.ts'
import { sculptNeck } from '../../kit/bird-sculpt.ts'
import { bothSides, sculptor, type Sculptor } from '../../kit/sculptor.ts'
import { head } from './sculpt-head.ts'
import { legs, wings } from './sculpt-limbs.ts'

export function sculpt(model: SdfModel, { J }: RigRecord): void {
  const tools = sculptor(model)
  trunk(tools)
  neck(tools, J)
  head(tools, model)
  legs(tools, J)
  wings(tools, J)
}

/** The chest points 30 degrees up. */
const CHEST: Vec3 = [0, 0.5, 0.866]

function trunk(tools: Sculptor): void {
  const { ell } = tools
  // The first shape of the model, with nothing yet to melt into, hence blend 0.
  ell('breast', 'chest', { at: [0, 0.182, 0.048], radii: [0.044, 0.053, 0.07], axis: CHEST, blend: 0 })
  ell('mantle', 'chest', { at: [0, 0.2, 0], radii: [0.043, 0.038, 0.07], axis: CHEST, blend: 0.02 })
  ell('belly', 'pelvis', {
    at: [0, 0.14, -0.012],
    radii: [0.041, 0.036, 0.07],
    axis: [0, 0.35, 1],
    blend: 0.022,
  })
  ell('rump', 'pelvis', {
    at: [0, 0.163, -0.07],
    radii: [0.03, 0.03, 0.045],
    axis: [0, 0.3, 1],
    blend: 0.02,
  })
  ell('undertail', 'tail', {
    at: [0, 0.147, -0.108],
    radii: [0.019, 0.015, 0.055],
    // Up to the tail's feathers: sloping down with the belly, it would hang loose below them.
    axis: [0, -0.18, 1],
    blend: 0.016,
  })
  ell('uppertail', 'tail', {
    at: [0, 0.172, -0.096],
    radii: [0.019, 0.011, 0.032],
    axis: [0, 0.1, 1],
    blend: 0.012,
  })
  // Shapes off the middle are given for one side, at positive x, and bothSides sees to the other.
  bothSides(tools, (side) => {
    side.ell('flankfold', 'pelvis', {
      at: [0.026, 0.145, -0.02],
      radii: [0.02, 0.03, 0.06],
      blend: 0.02,
    })
    side.ell('sides', 'pelvis', {
      at: [0.03, 0.162, -0.012],
      radii: [0.017, 0.026, 0.066],
      axis: [0, 0.2, 1],
      blend: 0.02,
    })
    side.ell('scapular', 'chest', {
      at: [0.026, 0.211, 0.004],
      radii: [0.02, 0.014, 0.05],
      axis: CHEST,
      blend: 0.018,
    })
  })
}

function neck(tools: Sculptor, J: Joints): void {
  // The neck thins from 0.03 to 0.019 towards the head; throat and nape then fill out its front
  // and back. These two are fixed in space, so moving the neck's joints means moving them as well.
  sculptNeck(tools, J, { from: 0.03, to: 0.019, power: 0.8, blend: 0.02 })
  tools.ell('throat', 'neck1', {
    at: [0, 0.232, 0.087],
    radii: [0.021, 0.028, 0.027],
    axis: [0, 0.6, 1],
    blend: 0.021,
  })
  tools.ell('nape', 'neck2', { at: [0, 0.248, 0.04], radii: [0.0166, 0.02, 0.0204], blend: 0.022 })
}
