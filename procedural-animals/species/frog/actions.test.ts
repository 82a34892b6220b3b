/*
 * Plays the frog's actions on a moving skeleton and checks what comes out: events heard, the
 * throat's scale and where the frog ends up. The built animal is shared by the tests, but each
 * gets a fresh mover that has already run for a second.
 */
import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import frog from './index.ts'

const data = buildInThread(frog, { quality: 'crowd', sex: 'male' })
const sittingFrog = () => {
  const mover = movingAnimal(frog, data)
  mover.run(1)
  return mover
}

test('croaks as often as it is told, and fills its vocal sac', () => {
  const { engine, heard, skeleton, run } = sittingFrog()
  // The sac is filled by scaling the throat bone, so its height can be read from the world matrix.
  const depth = () => new Vector3().setFromMatrixScale(skeleton.byName.throat.matrixWorld).y
  void engine.play('croak', { notes: 3 })
  let fullest = 0
  run(4, () => (fullest = Math.max(fullest, depth())))
  expect(heard.filter(({ type }) => type === 'vocalize')).toHaveLength(3)
  expect(fullest).toBeGreaterThan(1.5)
  run(2)
  expect(depth()).toBeLessThan(1.2)
})

test('strikes once with its tongue, toward its target', () => {
  const { engine, heard, joint, run } = sittingFrog()
  const mouth = joint('tongue')
  const target = mouth.clone().add(new Vector3(0.03, -0.01, 0.06))
  void engine.play('attack', { target })
  run(1.2)
  const hits = heard.filter((event) => event.type === 'attackHit')
  expect(hits).toHaveLength(1)
  expect(hits[0].position.distanceTo(target)).toBeLessThan(mouth.distanceTo(target) / 2)
})

// A heading of 0 faces +z. The engine's own position vector is kept, so after the run it holds the
// landing place; the target is a separate vector.
test.each([
  ['hop', 0.25],
  ['jump', 0.9],
])('ends a %s where it was told to', (action, away) => {
  const { engine, run } = sittingFrog()
  const { position, heading } = engine.state
  const target = new Vector3(Math.sin(heading), 0, Math.cos(heading)).multiplyScalar(away).add(position)
  void engine.play(action, { target })
  run(2)
  expect(position.distanceTo(target)).toBeLessThan(0.02)
})
