/*
 * Builds small skeletons from joints and bone rows and checks what is derived from them: the right
 * side, lengths and errors. The quadruped's rows and tail joints are checked directly, without
 * building a rig.
 */
import { expect, test } from 'vitest'
import { mirrorX, vScale } from '../vec.ts'
import { quadrupedBones, quadrupedLimbs, tailChainJoints } from './quadruped-rig.ts'
import { buildRig, mapRig, type BoneRow } from './rig.ts'

const joints = { chest: [0, 1, 0], shoulderL: [0.1, 0.9, 0], elbowL: [0.1, 0.5, 0] } as const
const arm: BoneRow = ['arm{S}', 'shoulder{S}', 'elbow{S}', 'chest', { group: 'F{S}' }]
const chest: BoneRow = ['chest', 'chest', 'shoulderL', null]

test('a skeleton gets its right side from its left', () => {
  const rig = buildRig({ joints, bones: [chest, arm], headOrigin: [0, 1, 1] })
  expect(rig.BONES.map(({ name, group, side }) => [name, group, side])).toEqual([
    ['chest', 'axial', null],
    ['armL', 'FL', 'L'],
    ['armR', 'FR', 'R'],
  ])
  expect(rig.BONE.armR).toMatchObject({ index: 2, parent: 'chest', head: mirrorX(joints.shoulderL) })
  expect(rig.BONE.armR.length).toBeCloseTo(0.4)

  const double = mapRig(rig, (point) => vScale(point, 2))
  // `mapRig` moves the joints and measures the bones again, so the length follows from 0.4 to 0.8
  // without being scaled itself.
  expect(double.BONE.armR.length).toBeCloseTo(0.8)
  expect(double.headOrigin).toEqual([0, 2, 2])
})

test.each<[string, BoneRow[]]>([
  ['bone armL: missing joint shoulderL', [arm]],
  ['bone chest: unknown parent hip', [['chest', 'chest', 'chest', 'hip']]],
])('says "%s"', (message, bones) => {
  // In the first case the parent `chest` has no row either, but joints are looked up while bones
  // are made, before parents are checked, so the joint is reported.
  expect(() => buildRig({ joints: { chest: joints.chest }, bones })).toThrow(message)
})

test('a quadruped has the bones that its legs name', () => {
  const rows = quadrupedBones()
  // Paired rows count twice, as `buildRig` would expand them.
  const names = rows.flatMap(([name]) =>
    name.includes('{S}') ? ['L', 'R'].map((side) => name.replace('{S}', side)) : [name],
  )
  expect(names).toHaveLength(39)
  const field = { tCore: 0.5, aCore: 0, aBody: 0 }
  for (const { bones, field: skin } of Object.values(quadrupedLimbs({ front: field, hind: field }))) {
    expect(names).toEqual(expect.arrayContaining([...bones, skin.top]))
  }
  expect(quadrupedBones({ tailSegs: 0, ears: false, jaw: false })).toHaveLength(17)
})

test('a tail points backward, down below 0 and up above', () => {
  const tail = tailChainJoints({ tailBase: [0, 1, -0.5] }, 'tailBase', [0, 90], [0.1, 0.2])
  expect(tail.tail1).toEqual([0, 1, -0.6])
  // The second segment runs 0.2 straight up from `tail1`, so y goes from 1 to 1.2 and z stays;
  // rounding drops floating-point residue.
  expect(tail.tail2.map((at) => Number(at.toFixed(9)))).toEqual([0, 1.2, -0.6])
})
