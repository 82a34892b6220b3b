import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { builtAnimal } from '../../../test/species/built.ts'
import { testSpecies } from '../../../test/species/index.ts'
import { DualQuatSkin } from '../../core/render/dual-quat.ts'
import sheep from './index.ts'

testSpecies(sheep, {
  // Lambs trot at almost four steps a second. In a crowd's coarse frames a foot then lifts up to a frame late, and its leg
  // is straight for that long.
  hockSlack: 0.1,
})

test('however long its neck is, it eats from the ground, not in it', () => {
  const warps = [{ type: 'shift', a: [0, 0.7, 0.32], b: [0, 1, 0.46], d: [0, 0.42, -0.06] }]
  const { data } = builtAnimal(sheep, { seed: 3, overrides: { warps } })
  const { engine, skeleton, run } = movingAnimal(sheep, data)
  void engine.play('eat')
  run(4)
  const skin = new DualQuatSkin(skeleton)
  const heights = Array.from({ length: data.nV }, (_, at) => skin.skinPoint(data, at, new Vector3()).y)
  expect(Math.min(...heights)).toBeGreaterThan(-0.03)
})
