/*
 * Runs the shared species tests on the fox, and checks that both ways to strike hit exactly once
 * out of a run.
 */
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { testSpecies } from '../../../test/species/index.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import fox from './index.ts'

testSpecies(fox)

test.each([
  ['attack', 'bite-lunge'],
  ['pounce', 'pounce'],
])('a running fox strikes once when it is to %s', (action, style) => {
  const { engine, run, heard } = movingAnimal(fox, buildInThread(fox, { quality: 'crowd' }))
  engine.input.speed = 8
  run(2)
  void engine.play(action)
  run(5)
  // Comparing the whole list makes a second hit fail as well as a missing one.
  expect(heard.filter(({ type }) => type === 'attackHit')).toEqual([expect.objectContaining({ style })])
})
