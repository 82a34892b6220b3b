/*
 * Checks the posed skin against plain matrix arithmetic, on a leg of two bones. The cases write
 * the bones' world matrices directly, let the skin read them, then compare one vertex's place with
 * the expected one. Nothing may recompute those matrices in between, or the pose is lost.
 */
import { Matrix4, Quaternion, Vector3 } from 'three'
import { describe, expect, test } from 'vitest'
import type { AnimalData } from '../animal-data.ts'
import { DualQuatSkin } from './dual-quat.ts'
import { buildSkeleton } from './skeleton.ts'

/** An upper and a lower leg, and one vertex for each case. */
function openLeg() {
  const skeleton = buildSkeleton({
    bones: [
      { name: 'upper', parent: null, headJ: 'hip', tailJ: 'knee', region: '', group: '' },
      { name: 'lower', parent: 'upper', headJ: 'knee', tailJ: 'foot', region: '', group: '' },
    ],
    joints: { hip: [0.1, 1, 0], knee: [0.1, 0.5, 0.1], foot: [0.1, 0, -0.1] },
  })
  // Each vertex has four bone slots. The first hangs wholly on `lower`, the second half on each
  // bone and 0.05 beside the knee.
  const data = {
    pos: Float32Array.of(0.15, 0.3, 0, 0.15, 0.5, 0.1),
    skinIndex: Uint16Array.of(1, 0, 0, 0, 1, 0, 0, 0),
    skinWeight: Float32Array.of(1, 0, 0, 0, 0.5, 0.5, 0, 0),
  } as Partial<AnimalData> as AnimalData
  return { skeleton, data, skin: new DualQuatSkin(skeleton) }
}

describe('a bone moves its skin as its matrix says', () => {
  const turned = new Quaternion().setFromAxisAngle(new Vector3(1, 0.2, 0).normalize(), 2.5)
  test.each([
    ['turned', new Vector3(1, 1, 1)],
    ['stretched along itself', new Vector3(1, 1.2, 1)],
    ['mirrored', new Vector3(-1, 1, 1)],
  ])('%s', (_name, scale) => {
    const { skeleton, data, skin } = openLeg()
    const lower = skeleton.byName.lower.matrixWorld
    lower.compose(new Vector3(0.3, 0.7, -0.2), turned, scale)
    skin.update()
    const expected = new Vector3(0.15, 0.3, 0).applyMatrix4(skeleton.inverses[1]).applyMatrix4(lower)
    expect(skin.skinPoint(data, 0, new Vector3()).distanceTo(expected)).toBeLessThan(1e-6)
  })
})

test('skin between two bones keeps its distance from the joint', () => {
  const { skeleton, data, skin } = openLeg()
  const knee = new Vector3(0.1, 0.5, 0.1)
  // Turns by 3 radians about the knee. Averaging the two bones' matrices would pull the vertex in
  // to 0.05 · cos 1.5 ≈ 0.0035 from the joint.
  const bend = new Matrix4()
    .makeTranslation(knee)
    .multiply(new Matrix4().makeRotationZ(3))
    .multiply(new Matrix4().makeTranslation(knee.clone().negate()))
  skeleton.byName.lower.matrixWorld.premultiply(bend)
  skin.update()
  expect(skin.skinPoint(data, 1, new Vector3()).distanceTo(knee)).toBeCloseTo(0.05, 6)
})

test('carrying the whole skin is like moving every bone', () => {
  const { skeleton, data, skin } = openLeg()
  const step = new Matrix4().makeRotationY(Math.PI / 2).setPosition(1, 0, 2)
  skin.carry(step)
  // Read before `update`, which builds the transforms anew from the bones and so drops what
  // `carry` did.
  const carried = skin.skinPoint(data, 1, new Vector3())
  for (const bone of skeleton.bones) bone.matrixWorld.premultiply(step)
  skin.update()
  expect(skin.skinPoint(data, 1, new Vector3()).distanceTo(carried)).toBeLessThan(1e-6)
})
