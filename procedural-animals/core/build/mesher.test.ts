/*
 * Checks meshRegion on a ball of radius 0.1, whose exact surface is known: first as one mesh, then
 * with a finer patch, then with clipping and with a part that has no shapes.
 */
import { expect, test } from 'vitest'
import { SdfModel } from '../rig/sdf.ts'
import { meshRegion, type MeshRegion } from './mesher.ts'

const model = new SdfModel()
model.sphere({ c: [0, 0, 0], rad: 0.1, bone: 'head' })
const box: MeshRegion = { name: 'ball', bmin: [-0.12, -0.12, -0.12], bmax: [0.12, 0.12, 0.12], h: 0.01 }

test('a ball becomes a closed mesh on its surface', () => {
  const { positions, normals, indices, count, listIds, patch } = meshRegion(model, box)
  // The model holds a single shape, so its id 0 is the one id that may turn up.
  expect([listIds.flatMap((ids) => Array.from(ids)).every((id) => id === 0), patch]).toEqual([true, null])
  expect(indices).toBeInstanceOf(Uint16Array)
  // Euler: a closed surface without holes.
  expect(indices.length / 3).toBe(2 * count - 4)
  for (let at = 0; at < positions.length; at += 3) {
    const point = positions.subarray(at, at + 3)
    expect(Math.hypot(...point)).toBeCloseTo(0.1, 4)
    // On a ball around the origin the outward unit normal runs along the point itself, so their
    // product is the radius.
    expect(point.reduce((sum, along, axis) => sum + along * normals[at + axis], 0)).toBeCloseTo(0.1, 4)
  }
})

test('a patch puts a finer mesh in the place of the coarse one', () => {
  const patches = [{ c: [0, 0, 0.1], R: 0.04, B: 0.005, h: 0.004 }] as const
  const { positions, indices, count, patch, listIndex, listIds } = meshRegion(model, { ...box, patches })
  const reach = (flag: number) =>
    Array.from({ length: count }, (_, vertex) => vertex)
      .filter((vertex) => patch![vertex] === flag)
      .map((vertex) =>
        Math.hypot(positions[3 * vertex], positions[3 * vertex + 1], positions[3 * vertex + 2] - 0.1),
      )
  // The patch is clipped at R + B = 0.045 from its centre.
  expect(Math.max(...reach(1))).toBeLessThan(0.05)
  // The coarse mesh stops at R - B - h = 0.04 - 0.005 - 0.01 = 0.025; the test leaves one coarse
  // cell of tolerance.
  expect(Math.min(...reach(0))).toBeGreaterThan(0.015)
  // Holds only if the patch's indices were shifted behind the coarse vertices.
  expect(Math.max(...indices)).toBe(count - 1)
  expect(Math.max(...listIndex)).toBe(listIds.length - 1)
})

test('a region may be clipped away, but not without shapes', () => {
  expect(meshRegion(model, { ...box, clip: () => false }).count).toBe(0)
  expect(() => meshRegion(model, { ...box, part: 'jaw' })).toThrow('region ball: no primitives in part jaw')
})
