import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { builtAnimal } from '../../../test/species/built.ts'
import { testSpecies } from '../../../test/species/index.ts'
import pig from './index.ts'

testSpecies(pig, {
  // It roots in the soil with its mouth almost closed.
  gape: 0.05,
})

test('a pig squeals when it is hit, unless it is dead', () => {
  const { engine, run, heard } = movingAnimal(pig, builtAnimal(pig, { seed: 1 }).data)
  const squeals = () => heard.filter((event) => event.type === 'vocalize' && event.kind === 'squeal').length
  void engine.play('hit')
  run(1)
  expect(squeals()).toBe(1)
  void engine.play('death')
  run(3)
  void engine.play('hit')
  run(1)
  expect(squeals()).toBe(1)
})
