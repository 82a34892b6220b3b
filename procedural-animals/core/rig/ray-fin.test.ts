/*
 * Builds a five-ray fin, once upright and once hanging, and checks that a point in space can be
 * traced back to its place among the rays and that the solid follows their outline.
 */
import { expect, test } from 'vitest'
import { addRayFin, fanRays, locateOnFin } from './ray-fin.ts'
import { dist, SdfModel } from './sdf.ts'

test.each([
  ['upward', 1],
  ['downward', -1],
])('finds the rays of a fin that points %s', (_way, up) => {
  const rays = fanRays({ base0: [0, 0], base1: [-4, 0], n: 5, angle0: 90 * up, angle1: 90 * up, length: 2 })
  const prim = addRayFin(new SdfModel(), {
    rays,
    origin: [0, 1, 0],
    u: [0, 0, 1],
    v: [0, 1, 0],
    t: 0.2,
    sink: 0.5,
    notch: 0.5,
    bone: 'spine0',
    tag: 'fin',
  })
  const at = (z: number, along: number) => locateOnFin(prim.fin!, [0, 1 + up * 2 * along, z])
  expect(at(-2.25, 0.5)).toEqual({
    phase: expect.closeTo(2.25),
    along: expect.closeTo(0.5),
    dir: [0, expect.closeTo(up), expect.closeTo(0)],
  })
  expect([at(1, 0.5).phase, at(-9, 0.5).phase]).toEqual([0, 4])
  expect([at(-1, -1).along, at(-1, 3).along]).toEqual([0, 1.2])
  // Its base is sunk into the body, and its skin falls back between the rays.
  expect(dist(prim, 0, 1 - up * 0.4, -2)).toBeLessThan(0)
  expect(dist(prim, 0, 1 + up * 1.9, -2)).toBeLessThan(0)
  // Midway between two rays a notch of 0.5 drops the outline from 2 to 1, so 1.9 lies outside
  // there but inside at the ray itself.
  expect(dist(prim, 0, 1 + up * 1.9, -2.5)).toBeGreaterThan(0)
})
