/*
 * Checks distances to single shapes where the answer can be worked out by hand, then how lists of
 * shapes combine and which ones culling keeps.
 */
import { expect, test } from 'vitest'
import type { Vec3 } from '../vec.ts'
import { cull, dist, evalList, FAR, fieldGradient, SdfModel } from './sdf.ts'

const bone = 'head'
const x: Vec3 = [1, 0, 0]
const y: Vec3 = [0, 1, 0]
const z: Vec3 = [0, 0, 1]
const square = [
  [-0.1, -0.1],
  [0.1, -0.1],
  [0.1, 0.1],
  [-0.1, 0.1],
] as const
const fin = { o: [0, 0, 0], u: x, v: y, t: 0.02, poly: square, bone } as const
const model = new SdfModel()
const shapes = {
  egg: model.ell({ c: [0, 0, 0], r: [0.1, 0.2, 0.3], bone }),
  'egg on its side': model.ell({ c: [0, 0, 0], axis: x, r: [0.1, 0.2, 0.3], bone }),
  ball: model.sphere({ c: [0, 1, 0], rad: 0.1, bone }),
  cone: model.cone({ a: [0, 0, 0], b: [0, 0, 1], ra: 0.2, rb: 0.1, bone }),
  lens: model.lens({ c: [0, 0, 0], x, y, z, R: 0.1, d: 0.06, zMin: -0.01, zMax: 0.05, bone }),
  fin: model.fin(fin),
  'fin with idle extras': model.fin({ ...fin, grad: [0, 0], curve: [0, 0, 0, 0, 0, 0] }),
  'thickening fin': model.fin({ ...fin, grad: [0.1, 0] }),
  'bent fin': model.fin({ ...fin, curve: [0.05, 0, 0, 0, 0, 0] }),
}

// The egg's centre has no slope to divide by, so its smallest radius is used. The cone narrows by
// 0.1 over a length of 1, hence the root of 0.99, and its radius halfway is 0.15. At u = 0.05 the
// thickening fin's half thickness is 0.01 + 0.1 * 0.05 = 0.015.
test.each<[keyof typeof shapes, Vec3, number]>([
  ['egg', [0, 0, 0], -0.1],
  ['egg', [0, 0, 0.3], 0],
  ['egg on its side', [0.3, 0, 0], 0],
  ['egg on its side', [0, 0.2, 0], 0],
  ['ball', [0.2, 1, 0], 0.1],
  ['cone', [0, 0, -0.5], 0.3],
  ['cone', [0, 0, 1.5], 0.4],
  ['cone', [0.3, 0, 0.5], 0.3 * Math.sqrt(0.99) - 0.15],
  ['lens', [0, 0.04, 0], 0],
  ['lens', [0.08, 0, 0], 0],
  ['lens', [0, 0, 0.08], 0.03],
  ['fin', [0, 0, 0.03], 0.02],
  ['fin', [0.15, 0, 0], 0.05],
  ['fin', [0.05, 0, 0], -0.01],
  ['fin with idle extras', [0.15, 0, 0], 0.05],
  ['thickening fin', [0.05, 0, 0.015], 0],
  ['bent fin', [0, 0, 0.06], 0],
])('%s at %j is %f away', (name, point, distance) => {
  expect(dist(shapes[name], ...point)).toBeCloseTo(distance, 6)
})

test('shapes melt into or cut what stands before them', () => {
  const body = new SdfModel()
  const solid = body.sphere({ c: [0, 0, 0], rad: 0.1, k: 0, bone })
  const cut = body.sphere({ c: [0.1, 0, 0], rad: 0.05, k: 0, carve: true, bone })
  const twin = body.sphere({ c: [0, 0, 0], rad: 0.1, k: 0.04, bone })
  // The point is 0.01 inside the solid but 0.04 inside the cut, so it ends 0.04 outside. With the
  // cut first there is nothing to remove yet, and the solid stays whole.
  expect(evalList([solid, cut], 0.09, 0, 0)).toBeCloseTo(0.04)
  expect(evalList([cut, solid], 0.09, 0, 0)).toBeCloseTo(-0.01)
  // Both distances are 0, so the blend pushes the surface out by k / 4 = 0.01.
  expect(evalList([solid, twin], 0.1, 0, 0)).toBeCloseTo(-0.01)
  expect([evalList([], 0, 0, 0), evalList([cut], 0.1, 0, 0)]).toEqual([FAR, FAR])
  const [gx, gy, gz] = fieldGradient([solid], 0, 0.1, 0)
  expect([gx, gz]).toEqual([expect.closeTo(0), expect.closeTo(0)])
  expect(gy).toBeCloseTo(1, 4)
})

test('only near shapes are kept', () => {
  const body = new SdfModel()
  const near = body.sphere({ c: [0, 0, 0], rad: 0.1, bone })
  const far = body.sphere({ c: [1, 0, 0], rad: 0.1, bone })
  const farCut = body.sphere({ c: [1, 0, 0], rad: 0.05, carve: true, bone })
  // The margin is 2.2 * 0.02 + 0.5 * 0.02 = 0.054, plus the shape's own k of 0.02; the far ones
  // are 0.8 and 0.85 away.
  expect(cull([near, far, farCut], 0.1, 0, 0, 0.02, 0.02)).toEqual([near])
})
