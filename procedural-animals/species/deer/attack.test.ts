/*
 * Plays one attack for two seconds on a standing deer of each sex and compares the hits heard: one
 * headbutt from the male, four hoof strikes from the female.
 */
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { builtAnimal } from '../../../test/species/built.ts'
import deer from './index.ts'

test.each([
  ['male', ['headbutt']],
  ['female', ['strike', 'strike', 'strike', 'strike']],
] as const)('a standing deer fights: %s', (sex, styles) => {
  const { engine, heard, run } = movingAnimal(deer, builtAnimal(deer, { seed: 5, sex }).data)
  void engine.play('attack')
  run(2)
  expect(heard.flatMap((event) => (event.type === 'attackHit' ? [event.style] : []))).toEqual(styles)
})
