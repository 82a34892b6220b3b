import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { builtAnimal } from '../../../test/species/built.ts'
import { testSpecies } from '../../../test/species/index.ts'
import horse from './index.ts'
import { COATS } from './palette.ts'

testSpecies(horse, {
  variants: Object.keys(COATS),
  // A foal's long legs don't fit under it: where it lies uphill, its elbows press into the ground.
  sinks: 0.05,
})

test('a galloping horse stops before it kicks', () => {
  const { engine, heard, run } = movingAnimal(horse, builtAnimal(horse, { seed: 1 }).data)
  engine.input.speed = engine.gears.gallop
  run(4)
  void engine.play('attack')
  let speed = NaN
  run(6, () => {
    if (Number.isNaN(speed) && heard.some(({ type }) => type === 'attackHit')) speed = engine.state.speed
  })
  expect(speed).toBeLessThan(1)
  expect(heard.filter(({ type }) => type === 'attackHit')).toHaveLength(1)
})
