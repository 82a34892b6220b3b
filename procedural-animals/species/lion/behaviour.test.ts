import { expect, test } from 'vitest'
import { movingAnimal } from '../../../test/animals.ts'
import { buildInThread } from '../../core/build/pipeline.ts'
import lion from './index.ts'

const data = buildInThread(lion, { quality: 'crowd' })

test.each([
  ['at rest', 0],
  ['in a gallop', 7],
])('a lion %s leaps, strikes once and can walk on', (_name, speed) => {
  const { engine, run, heard } = movingAnimal(lion, data)
  engine.input.speed = speed
  run(3)
  void engine.play('attack')
  run(7)
  expect(heard.filter(({ type }) => type === 'attackHit')).toEqual([
    expect.objectContaining({ style: 'pounce' }),
  ])
  engine.input.speed = engine.gears.walk
  run(3)
  expect(engine.state.speed).toBeCloseTo(engine.gears.walk, 1)
})

test('left alone, a lion lies down, sleeps and gets up; one that was laid down stays', () => {
  const rests = (laidDown: boolean) => {
    const { engine, run, heard } = movingAnimal(lion, data, { lod: 2, dt: 1 / 20 })
    if (laidDown) void engine.play('lie')
    run(400)
    return heard.flatMap((event) =>
      event.type === 'actionStart' && ['lie', 'sleep', 'stand'].includes(event.name) ? [event.name] : [],
    )
  }
  expect(rests(false).slice(0, 3)).toEqual(['lie', 'sleep', 'stand'])
  expect(rests(true)).toEqual(['lie'])
})
