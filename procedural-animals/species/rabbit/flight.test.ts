import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import rabbit from './index.ts'

const data = buildInThread(rabbit, { quality: 'crowd' })

test('a lying rabbit rises to flee, and a dead one stays where it fell', async () => {
  const { engine, runAwaiting } = movingAnimal(rabbit, data)
  void engine.play('lie')
  await runAwaiting(3)
  void engine.play('flee', { heading: 0, duration: 5, speed: 4 })
  await runAwaiting(0.2)
  expect(engine.state.speed).toBe(0)
  await runAwaiting(3)
  expect(engine.state.speed).toBeCloseTo(4 * Math.sqrt(data.params.size!))
  expect(engine.state.position.z).toBeGreaterThan(2)
  void engine.play('death')
  await runAwaiting(1.5)
  const fallen = engine.state.position.clone()
  await runAwaiting(1)
  expect(engine.state.position.distanceTo(fallen)).toBeLessThan(0.001)
})
