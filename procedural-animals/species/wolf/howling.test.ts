/*
 * Runs a wolf through walking, standing and waiting, and tells a howl by how high the head points.
 */
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import wolf from './index.ts'

test('a wolf that is asked to howl does so once it stands, and by itself only much later', () => {
  const { engine, run, along } = movingAnimal(wolf, buildInThread(wolf, { quality: 'crowd' }))
  const highestIn = (seconds: number) => {
    let highest = -1
    run(seconds, () => (highest = Math.max(highest, along('head').y)))
    return highest
  }
  Object.assign(engine.input, { speed: 2.5, howl: true })
  // The request is already set but has to wait while the wolf moves.
  expect(highestIn(5)).toBeLessThan(0.3)
  engine.input.speed = 0
  expect(highestIn(8)).toBeGreaterThan(0.6)
  // Until it is over.
  run(5)
  // The next pause lasts 25 to 60 seconds, so these 15 stay quiet and the following 60 contain a
  // howl.
  expect(highestIn(15)).toBeLessThan(0.3)
  expect(highestIn(60)).toBeGreaterThan(0.6)
})
