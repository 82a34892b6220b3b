/*
 * Checks that skin weights at one place don't depend on how finely the mesh is divided there,
 * using a straight chain of three bones and two separate strips of vertices.
 */
import { expect, test } from 'vitest'
import { buildRig } from '../rig/rig.ts'
import type { Vec3 } from '../vec.ts'
import { computeSkinWeights } from './skin-weights.ts'

test('a coarse and a fine mesh move alike where they overlap', () => {
  const points = ['nose', 'occiput', 'neckBase', 'hips']
  const bones = ['head', 'neck', 'chest']
  // The joints lie at z = 3, 2, 1 and 0, so z = 1.1 falls on the neck, inside its blend with the
  // chest.
  const rig = buildRig({
    joints: Object.fromEntries(points.map((name, i): [string, Vec3] => [name, [0, 1, 3 - i]])),
    bones: bones.map((name, i) => [name, points[i], points[i + 1], null]),
    axial: { points, bones, blend: { 2: [-0.3, 0.3] } },
  })
  /** Strips along the neck; both have a vertex at z = 1.1. */
  const strips = [0.1, 0.5].map((step) => Array.from({ length: 1.5 / step }, (_, i) => 1.1 + (i - 1) * step))
  const along = strips.flat()
  // Flat triangles serve only to make successive vertices neighbours; the last of each strip is
  // skipped, so the strips stay unconnected.
  const triangles = along.flatMap((_, i) =>
    i === strips[0].length - 1 || i === along.length - 1 ? [] : [i, i + 1, i],
  )
  const { skinIndex, skinWeight } = computeSkinWeights(
    {
      pos: Float32Array.from(along.flatMap((z) => [0.1, 1, z])),
      index: Uint32Array.from(triangles),
      lists: along.map(() => []),
      nV: along.length,
      rigidBone: new Int16Array(along.length).fill(-1),
      fade: Float32Array.from(along, (z) => (Math.abs(z - 1.1) < 0.05 ? 0.5 : 1)),
    },
    rig,
  )
  const [fine, coarse] = [1, strips[0].length + 1].map((vertex) => {
    const slots = [0, 1, 2, 3].map((slot) => 4 * vertex + slot)
    return bones.map((_, bone) =>
      slots.reduce((sum, slot) => sum + (skinIndex[slot] === bone ? skinWeight[slot] : 0), 0),
    )
  })
  // Keeps the comparison from passing on empty weights.
  expect(fine[1]).toBeGreaterThan(0.5)
  expect(coarse).toEqual(fine.map((share) => expect.closeTo(share, 4)))
})
