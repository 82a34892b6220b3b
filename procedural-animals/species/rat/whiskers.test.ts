/*
 * Plays 'drink' on a crowd-quality rat and follows the lowest height either side's whisker tip
 * reaches, which may dip below zero by less than 0.001.
 */
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import rat from './index.ts'

test('whiskers bend when the rat puts its nose to the ground', () => {
  const { engine, run, tip } = movingAnimal(rat, buildInThread(rat, { quality: 'crowd' }))
  void engine.play('drink')
  let lowest = Infinity
  run(4, () => (lowest = Math.min(lowest, tip('whiskerL').y, tip('whiskerR').y)))
  expect(lowest).toBeGreaterThan(-0.001)
})
