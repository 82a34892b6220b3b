/*
 * Checks the bird's bone table, its limb descriptions and the placing of its neck joints. The bone
 * counts are exact, so adding or removing a default bone changes the expected numbers.
 */
import { expect, test } from 'vitest'
import { vLength, vSub, type Vec3 } from '../vec.ts'
import { birdBones, birdLimbs, layNeckJoints } from './bird-rig.ts'

const rowOf = (rows: ReturnType<typeof birdBones>, name: string) => rows.find(([bone]) => bone === name)!

test('a bird has the bones that its limbs name, and one for every flight feather', () => {
  const rows = birdBones()
  const names = rows.flatMap(([name]) =>
    name.includes('{S}') ? ['L', 'R'].map((side) => name.replace('{S}', side)) : [name],
  )
  // Nine rows are unpaired and 39 stand for a left and a right bone: 9 + 39 = 48 rows, 9 + 2 · 39
  // = 87 names.
  expect([rows.length, names.length, rows.at(-1)![0]]).toEqual([48, 87, 'rec6{S}'])
  for (const { bones, field } of Object.values(birdLimbs())) {
    expect(names).toEqual(expect.arrayContaining([...bones, field.top]))
  }
  // One overridden number must leave the other defaults in place.
  expect(birdLimbs({ wing: { tCore: 0.3 } }).wingR.field).toMatchObject({
    a: 'shoulderR',
    tCore: 0.3,
    midX: 0.01,
  })
})

test('the neck may have any number of bones', () => {
  const short = birdBones({ neckSegs: 1, jaw: false, primaries: 0, secondaries: 0, rectrices: 0 })
  // The slice holds the start joint, the end joint and the parent. A single neck bone spans from
  // `neckBase` to `occiput`.
  expect(rowOf(short, 'neck0').slice(1, 4)).toEqual(['neckBase', 'occiput', 'chest'])
  expect(rowOf(short, 'head')[3]).toBe('neck0')
  expect(short).toHaveLength(19)
  expect(rowOf(birdBones({ neckSegs: 3 }), 'neck2').slice(1, 4)).toEqual(['neck2', 'occiput', 'neck1'])
})

test('neck joints lie evenly on their curve', () => {
  // Made anew for each call, because `layNeckJoints` writes into the object it gets.
  const ends = () => ({ neckBase: [0, 0, 0] as Vec3, occiput: [0, 0.4, 0] as Vec3 })
  const straight = layNeckJoints(ends(), 4, [0, 1, 0], [0, 1, 0])
  expect([1, 2, 3].map((i) => straight[`neck${i}`][1])).toEqual(
    [0.1, 0.2, 0.3].map((y) => expect.closeTo(y, 5)),
  )

  const bent = layNeckJoints(ends(), 4, [0, 0.8, 0.6], [0, 1, 0])
  const steps = [bent.neckBase, bent.neck1, bent.neck2, bent.neck3, bent.occiput]
  const lengths = steps.slice(1).map((joint, i) => vLength(vSub(joint, steps[i])))
  expect(bent.neck1[2]).toBeGreaterThan(0.02)
  expect(Math.max(...lengths) / Math.min(...lengths)).toBeLessThan(1.02)
  // One segment has no inner joints, so nothing is added.
  expect(Object.keys(layNeckJoints(ends(), 1, [0, 1, 0], [0, 1, 0]))).toEqual(['neckBase', 'occiput'])
})
