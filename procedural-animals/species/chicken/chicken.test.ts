import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { builtAnimal } from '../../../test/species/built.ts'
import { testSpecies } from '../../../test/species/index.ts'
import chicken from './index.ts'

testSpecies(chicken)

test.each([
  ['pecks', 'eat', { duration: 4 }],
  ['preens', 'idle', { behaviour: 'preen' }],
])('a hen %s with her head before her breast, not in it', (_does, action, options) => {
  const { data } = builtAnimal(chicken, { seed: 1, sex: 'female', age: 'adult' })
  const { engine, skeleton, run, joint, tip } = movingAnimal(chicken, data)
  const { pos, nrm, nV, skinIndex } = data
  const { chest } = skeleton.index
  const breast = Array.from({ length: nV }, (_, vertex) => vertex)
    .filter((vertex) => skinIndex[4 * vertex] === chest)
    .map((vertex) => ({
      at: new Vector3(...pos.slice(3 * vertex, 3 * vertex + 3)),
      normal: new Vector3(...nrm.slice(3 * vertex, 3 * vertex + 3)),
    }))
  let deepest = Infinity
  run(1)
  void engine.play(action, options)
  run(4, () => {
    const middle = joint('head').lerp(tip('head'), 0.5)
    middle.applyMatrix4(skeleton.bones[chest].matrixWorld.clone().invert()).applyMatrix4(skeleton.bind[chest])
    const nearest = breast.reduce((a, b) =>
      a.at.distanceToSquared(middle) < b.at.distanceToSquared(middle) ? a : b,
    )
    deepest = Math.min(deepest, middle.sub(nearest.at).dot(nearest.normal))
  })
  expect(deepest).toBeGreaterThan(0)
})
