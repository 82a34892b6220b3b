/*
 * Checks the support measurements on tiny skins whose results can be worked out by hand. `skinOf`
 * hangs each vertex wholly on one bone and builds a real skeleton from it; the tests also rely on
 * results being cached per data object.
 */
import { expect, test } from 'vitest'
import type { AnimalData } from '../../animal-data.ts'
import { buildSkeleton } from '../../render/skeleton.ts'
import { bodySupport, headSupport, preenSpots, wingSupport } from './support.ts'

const BONES = ['pelvis', 'chest', 'head', 'humerusL', 'ulnaL', 'handL', 'humerusR', 'ulnaR', 'handR']

/** Vertices, each on one bone; hidden ones belong to a surface that has faded out. */
function skinOf(vertices: [bone: string, x: number, y: number, z: number, hidden?: boolean][]) {
  // All bones run from occiput to bill, so each bone's frame starts at (0, 2, 1).
  const joints = { synsacrum: [0, 1, 0], neckBase: [0, 1, 1], occiput: [0, 2, 1], bill: [0, 2, 2] } as const
  const bones = BONES.map((name) => ({
    name,
    headJ: 'occiput',
    tailJ: 'bill',
    parent: null,
    region: '',
    group: '',
  }))
  const data = {
    nV: vertices.length,
    joints,
    bones,
    pos: Float32Array.from(vertices.flatMap(([, x, y, z]) => [x, y, z])),
    nrm: Float32Array.from(vertices.flatMap(() => [0, 0, 1])),
    skinIndex: Uint16Array.from(vertices.flatMap(([bone]) => [BONES.indexOf(bone), 0, 0, 0])),
    skinWeight: Float32Array.from(vertices.flatMap(() => [1, 0, 0, 0])),
    coat: Float32Array.from(vertices.flatMap(([, , , , hidden]) => [0, 0, 0, hidden ? 0 : 1])),
  } as unknown as AnimalData
  return { data, skeleton: buildSkeleton(data) }
}

test('finds the skin on which a bird lies, of what can be seen', () => {
  const { data, skeleton } = skinOf([
    ['pelvis', 0, 0.5, 0],
    ['chest', 0, 0.4, 1],
    ['chest', 0, 0.1, 1, true],
    ['chest', 0, 0.7, 0.5],
    ['head', 0, 0, 1],
  ])
  const support = bodySupport(data, skeleton.index)!
  // The head's vertex doesn't count, nor does the hidden one at 0.1, so the belly is at 0.4.
  expect(support).toMatchObject({ n: 3, minY: expect.closeTo(0.4, 6), bones: [0, 1] })
  // The same data gives the cached result even with an empty index; a copy is measured anew and
  // lacks the bones.
  expect(bodySupport(data, {})).toBe(support)
  expect(bodySupport({ ...data }, {})).toBeNull()
})

test("keeps a wing's skin in its bones' own frames", () => {
  const { data, skeleton } = skinOf([
    ['ulnaL', 0, 2, 1.5],
    ['ulnaL', 0, 2, 1.9],
    ['ulnaL', 0, 2, 1.7],
  ])
  const [humerus, ulna] = wingSupport(data, skeleton)![0]
  expect(humerus.points).toEqual([])
  // Along the bone the points lie at 0.5, 0.9 and 0.7. The last is between the others and so never
  // the farthest, which leaves a centre of 0.7 and a radius of 0.2.
  expect([ulna.points.length, ulna.centre.y, ulna.radius]).toEqual([
    2,
    expect.closeTo(0.7, 6),
    expect.closeTo(0.2, 6),
  ])
})

test('finds the bill and the crown, which touch the ground as the head turns', () => {
  const { data, skeleton } = skinOf([
    ['head', 0, 2, 2],
    ['head', 0, 2.3, 1.2],
    ['head', 0, 2.15, 1.6],
    ['chest', 0, 0, 3],
  ])
  const support = headSupport(data, skeleton.index)!
  // The third head vertex is the midpoint of the first two and stays so in every pose. The bill's
  // tip is 1 from the occiput.
  expect([support.n, support.radius, [...support.headWeight]]).toEqual([2, 1, [1, 1]])
})

test('preens where the bill reaches, on either side', () => {
  const { data, skeleton } = skinOf([
    ['chest', 0.3, 1, 1],
    ['chest', -0.3, 1, 1],
    ['chest', 5, 1, 1],
  ])
  expect(preenSpots(data, skeleton.index, 1)!.map(({ place }) => place.x)).toEqual(
    [0.3, -0.3].map((x) => expect.closeTo(x, 6)),
  )
  // Needs a copy, since the cache would return the spots found with the longer reach.
  expect(preenSpots({ ...data }, skeleton.index, 0.1)).toBeNull()
})
