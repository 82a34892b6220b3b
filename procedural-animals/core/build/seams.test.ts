/*
 * Checks the two steps of joining regions at a seam: finding the closest point on a triangle, and
 * passing the head's bone weights to body vertices close to it.
 */
import { expect, test } from 'vitest'
import type { CoatContext } from '../species.ts'
import type { Vec3 } from '../vec.ts'
import { blendSeamWeights, closestPointOnTriangle } from './seams.ts'

// One case for each place where the closest point can lie: the face, three corners and three
// edges. The last three numbers weigh corners a, b and c; for [1, 1, 0] the middle of bc is
// closest, hence 0, 0.5, 0.5.
test.each<[string, Vec3, number, Vec3]>([
  ['inside', [0.25, 0.5, 1], 1, [0.25, 0.25, 0.5]],
  ['corner a', [-1, -1, 0], Math.SQRT2, [1, 0, 0]],
  ['corner b', [2, 0, 0], 1, [0, 1, 0]],
  ['corner c', [0, 3, 0], 2, [0, 0, 1]],
  ['edge ab', [0.5, -1, 0], 1, [0.5, 0.5, 0]],
  ['edge ac', [-1, 0.25, 0], 1, [0.75, 0, 0.25]],
  ['edge bc', [1, 1, 0], Math.SQRT1_2, [0, 0.5, 0.5]],
])('a triangle is closest at its %s', (_where, point, distance, [u, v, w]) => {
  const closest = closestPointOnTriangle(point, [0, 0, 0], [1, 0, 0], [0, 1, 0])
  expect(closest).toEqual({
    d: expect.closeTo(distance),
    u: expect.closeTo(u),
    v: expect.closeTo(v),
    w: expect.closeTo(w),
  })
})

test('near the neck the body moves with the head', () => {
  const head = [0, 0, 0, 0.003, 0, 0, 0, 0.003, 0]
  // One vertex 1 mm above the head's triangle, one 5 mm above and one 16 mm below.
  const besides = [0.001, 0.001, 0.001, 0.001, 0.001, 0.005, 0.001, 0.001, -0.016]
  // Four slots for each vertex, with the weight in the first: the head's three vertices use bone
  // 7, the body's bone 3.
  const skinIndex = Uint16Array.from({ length: 24 }, (_, slot) => (slot % 4 ? 0 : slot < 12 ? 7 : 3))
  const skinWeight = Float32Array.from({ length: 24 }, (_, slot) => (slot % 4 ? 0 : 1))
  const context = {
    pos: Float32Array.of(...head, ...besides),
    index: Uint32Array.of(0, 1, 2),
    regionOf: Uint8Array.of(1, 1, 1, 0, 0, 0),
    regionNames: ['body', 'head'],
    weights: { skinIndex, skinWeight },
    nV: 6,
  } as unknown as CoatContext
  // Just the vertex at 1 mm changes: 5 mm exceeds the 4 mm given, and the third lies too far below
  // the head.
  expect(blendSeamWeights(context, (_x, _y, z) => z, 0.004)).toBe(1)
  expect(Array.from(skinIndex).filter((_, slot) => slot % 4 === 0)).toEqual([7, 7, 7, 7, 3, 3])
  expect(skinWeight[12]).toBeCloseTo(1)
  // Without a region called `head` there is nothing to blend with.
  expect(blendSeamWeights({ ...context, regionNames: ['body', 'jaw'] }, () => 0, 1)).toBe(0)
})
