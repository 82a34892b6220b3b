/*
 * Builds a three-ring whisker in two directions and checks its vertex count, its bone and the
 * winding of its triangles, for which the normals serve as the measure of outside.
 */
import { expect, test } from 'vitest'
import { vCross, vDot, vSub, type Vec3 } from '../core/vec.ts'
import { addWhisker, hornSurfaces, type HornVertex } from './tubes.ts'

// Straight up is parallel to the axis that `addWhisker` crosses with first, so this case takes its
// fallback axis.
test.each<[string, Vec3]>([
  ['sideways', [1, 0, 0]],
  ['straight up', [0, 1, 0]],
])('a whisker that grows %s shows its outside', (_name, along) => {
  const vertices: HornVertex[] = []
  const triangles: number[] = []
  const path = [0, 1, 2].map((at) => ({ at: [at * along[0], at * along[1], 0] as const, along }))
  addWhisker(vertices, triangles, { path, radii: [0.2, 0.1], colour: [1, 1, 1], bone: 4 })
  const { nV, index, skinIndex } = hornSurfaces(vertices, triangles, 0.7)
  // Three rings of three make 9 vertices, two gaps of three quads make 12 triangles.
  expect([nV, index.length / 3, skinIndex[4]]).toEqual([9, 12, 4])
  for (let at = 0; at < index.length; at += 3) {
    const [a, b, c] = Array.from(index.subarray(at, at + 3), (vertex) => vertices[vertex])
    const outward = vCross(vSub(b.point, a.point), vSub(c.point, a.point))
    expect(vDot(outward, a.normal)).toBeGreaterThan(0)
  }
})
