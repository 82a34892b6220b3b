/*
 * Runs a whole cat, built once at crowd quality and shared by the tests, and checks what can be
 * observed from outside: the strikes it reports and where its whisker tips go.
 */
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import cat from './index.ts'

const data = buildInThread(cat, { quality: 'crowd' })

test.each([
  ['at rest', 0, 'pounce'],
  ['in a gallop', 7, 'bite-lunge'],
])('a cat %s strikes once', (_name, speed, style) => {
  const { engine, run, heard } = movingAnimal(cat, data)
  engine.input.speed = speed
  run(3)
  void engine.play('attack')
  run(4)
  // Comparing with a list of one makes a missing strike fail as well as a second one.
  expect(heard.filter(({ type }) => type === 'attackHit')).toEqual([expect.objectContaining({ style })])
})

test('its whiskers bend when it eats from the ground', () => {
  const { engine, run, tip } = movingAnimal(cat, data)
  void engine.play('eat')
  let lowest = Infinity
  run(4, () => (lowest = Math.min(lowest, tip('whiskerL').y, tip('whiskerR').y)))
  expect(lowest).toBeGreaterThan(-0.001)
})
