/*
 * Models the torso as overlapping ellipsoids that blend into each other, and the ridges of the
 * back as chains of cones. The trunk starts without a blend and the other shapes join it, down to
 * a small carved hollow at the rear. `plump` widens the trunk, chest and belly sideways, and
 * leaves the rest as it is.
 */
import type { Sculptor } from '../../kit/sculptor.ts'
import { bothSides } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import type { FrogParams } from './variation.ts'

export function trunk({ ell }: Sculptor, { plump }: FrogParams): void {
  // The axis rises 0.22 for each unit forward, about 12 degrees.
  const sloping = { axis: [0, 0.22, 1] } as const
  ell('trunk', 'spine2', {
    at: [0, 0.0375, -0.012],
    radii: [0.032 * plump, 0.0205, 0.037],
    blend: 0,
    ...sloping,
  })
  ell('chest', 'chest', {
    at: [0, 0.041, 0.012],
    radii: [0.026 * plump, 0.0185, 0.02],
    blend: 0.012,
    ...sloping,
  })
  ell('shoulders', 'chest', { at: [0, 0.049, 0.015], radii: [0.024, 0.012, 0.016], blend: 0.012 })
  ell('belly', 'spine2', {
    at: [0, 0.027, -0.016],
    radii: [0.031 * plump, 0.0135, 0.03],
    axis: [0, 0.3, 1],
    blend: 0.014,
  })
  ell('hump', 'pelvis', { at: [0, 0.041, -0.033], radii: [0.022, 0.0165, 0.017], blend: 0.012 })
  ell('rump', 'pelvis', {
    at: [0, 0.027, -0.046],
    radii: [0.0175, 0.0155, 0.0135],
    axis: [0, 0.5, 1],
    blend: 0.012,
  })
  ell('vent', 'pelvis', {
    at: [0, 0.016, -0.059],
    radii: [0.004, 0.0022, 0.004],
    blend: 0.002,
    carve: true,
  })
}

/** Ridges along both sides of a common frog's back. */
export function backFolds(tools: Sculptor): void {
  const ridge = [
    { bone: 'head', from: HEAD.point(0.0125, 0.0005, -0.012) },
    { bone: 'chest', from: [0.0165, 0.059, 0.013] },
    { bone: 'spine3', from: [0.0175, 0.0565, -0.008] },
    { bone: 'spine2', from: [0.0165, 0.054, -0.026] },
  ] as const
  const end = [0.0135, 0.047, -0.042] as const
  bothSides(tools, ({ cone }) => {
    ridge.forEach(({ bone, from }, at) => {
      // Each piece ends where the next begins, and the last at `end`, so four entries give four
      // joined pieces.
      cone('dlfold', bone, { from, to: ridge[at + 1]?.from ?? end, radii: [0.0016, 0.0016], blend: 0.004 })
    })
  })
}
