import { expect, test } from 'vitest'
import { builtAnimal } from '../../test/species/built.ts'
import { MATERIAL } from '../core/coat-kit.ts'
import dog from '../species/dog/index.ts'
import lion from '../species/lion/index.ts'

test.each([dog, lion])('a $id has bare pads under its paws', (animal) => {
  const { nV, nrm, tint, skinIndex, bones } = builtAnimal(animal, { seed: 1 }).data
  const under = Array.from({ length: nV }, (_, vertex) => vertex).filter(
    (vertex) => bones[skinIndex[4 * vertex]].name === 'fpawL' && nrm[3 * vertex + 1] < -0.8,
  )
  const bare = under.filter((vertex) => tint[4 * vertex + 3] !== MATERIAL.FUR)
  expect(bare.length / under.length).toBeGreaterThan(0.3)
})
