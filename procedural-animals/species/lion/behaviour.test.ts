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

test('left alone, a lion lies down, calls, sleeps and gets up; one that was laid down stays', () => {
  const acts = (laidDown: boolean) => {
    const { engine, run, heard } = movingAnimal(lion, data, { lod: 2, dt: 1 / 20 })
    if (laidDown) void engine.play('lie')
    run(400)
    return heard.flatMap((event) => (event.type === 'actionStart' ? [event.name] : []))
  }
  const rests = (names: string[]) => names.filter((name) => ['lie', 'sleep', 'stand'].includes(name))
  const alone = acts(false)
  expect(rests(alone).slice(0, 3)).toEqual(['lie', 'sleep', 'stand'])
  expect(alone.slice(alone.indexOf('lie'), alone.indexOf('sleep')).join()).toMatch(/roar|yawn/)
  expect(rests(acts(true))).toEqual(['lie'])
})
