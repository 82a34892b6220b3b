/*
 * Checks single warps point by point, then a composed warp on a mesh's positions and normals, and
 * last how composing treats missing and unknown warps.
 */
import { expect, test } from 'vitest'
import type { Vec3 } from '../vec.ts'
import { composeWarps, warpFunction, warpMesh, warpScaleAt, type Warp } from './warps.ts'

const legs: Warp = { type: 'legs', k: 1.2, top: 0.5 }
/**
 * Stretches about the middle: z = 1 lies 0.4 of stretched body beyond it, so it moves by 0.5 · 0.4
 * to 1.2.
 */
const length: Warp = { type: 'length', k: 1.5, z0: -0.4, z1: 0.4 }
/**
 * Works only above the belly: at y = 0.8 the height over `cy` grows from 0.2 to 0.3, while y = 0.2
 * stays put.
 */
const girth: Warp = { type: 'girth', k: 1.5, cy: 0.6, z0: -0.4, z1: 0.4 }
const head: Warp = { type: 'scaleAbout', k: 2, c: [0, 1, 1], r0: 0.1, r1: 0.2 }

test.each<[Warp, Vec3, Vec3]>([
  [{ type: 'scale', k: 2 }, [1, 2, 3], [2, 4, 6]],
  [legs, [0, 0.2, 1], [0, 0.24, 1]],
  [legs, [0, 1, 1], [0, 1.1, 1]],
  [length, [0, 1, 0], [0, 1, 0]],
  [length, [0, 1, 1], [0, 1, 1.2]],
  [length, [0, 1, -1], [0, 1, -1.2]],
  [head, [0, 1.1, 1], [0, 1.2, 1]],
  [head, [0, 1.2, 1], [0, 1.2, 1]],
  [girth, [0.1, 0.8, 0], [0.15, 0.9, 0]],
  [girth, [0.1, 0.2, 0], [0.1, 0.2, 0]],
  [girth, [0.1, 0.8, 1], [0.1, 0.8, 1]],
  [{ type: 'shift', a: [0, 0, 0], b: [0, 0, 1], d: [0, 1, 0] }, [0, 0, 2], [0, 1, 2]],
])('%j moves %j to %j', (warp, from, to) => {
  expect(warpFunction(warp)(from)).toEqual(to.map((at) => expect.closeTo(at, 9)))
})

test('a mesh keeps normals that stand on its surface', () => {
  const warp = composeWarps([null, { type: 'scale', k: 2 }, length])!
  // A slope of 45° in a body that becomes half as long again.
  const pos = Float32Array.of(0, 0.5, 0)
  const nrm = Float32Array.of(0, Math.SQRT1_2, Math.SQRT1_2)
  // Here the axes stretch by 2, 2 and 3; the cube root of 12 is their mean.
  expect(warpScaleAt(warp, [0, 0.5, 0])).toBeCloseTo(2 * Math.cbrt(1.5), 5)
  warpMesh(pos, nrm, warp)
  expect(Array.from(pos)).toEqual([0, 1, 0])
  // Moved like a point, the normal would lean the other way, with a ratio of 1.5.
  expect(nrm[2] / nrm[1]).toBeCloseTo(1 / 1.5, 4)
})

test('no warp is none, and an unknown one is an error', () => {
  expect([composeWarps(), composeWarps([]), composeWarps([null])]).toEqual([null, null, null])
  // Thrown while composing, before any point is moved.
  expect(() => composeWarps([{ type: 'twist' } as unknown as Warp])).toThrow('unknown warp twist')
})
