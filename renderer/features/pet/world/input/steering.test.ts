import { expect, test } from 'vitest'
import { createSteering, type MoveOptions } from './steering.ts'

/** A floor of 200 × 200, with the walker in its middle. */
function steer(more: Partial<MoveOptions> = {}) {
  const said: string[] = []
  const me = { x: 100, y: 100, left: false, up: false, moving: true }
  const steering = createSteering()
  steering.follow({
    me: () => me,
    isFloor: ({ x, y }) => x >= 0 && x <= 200 && y >= 0 && y <= 200,
    move: ({ x, y }, run) => said.push(`${run ? 'run' : 'walk'} ${x} ${y}`),
    stop: () => said.push('stop'),
    ...more,
  })
  return { ...steering, me, heard: () => said.splice(0) }
}

test('opposite keys stop the walk, and letting one go resumes it', () => {
  const { press, release, letGo, heard } = steer()
  press('KeyA')
  press('KeyA')
  press('KeyD')
  release('KeyD')
  press('ArrowUp')
  letGo()
  expect(heard()).toEqual(['walk 0 100', 'stop', 'walk 0 100', 'walk 1 1', 'stop'])
})

test('Shift runs where one may', () => {
  const may = { run: false }
  const { press, setShift, heard } = steer({ canRun: () => may.run })
  setShift(true)
  press('KeyD')
  may.run = true
  setShift(false)
  setShift(true)
  expect(heard()).toEqual(['walk 200 100', 'run 200 100'])
})

test('up is away from the camera', () => {
  const { press, heard } = steer({ turn: () => Math.PI / 2 })
  press('KeyW')
  expect(heard()).toEqual(['walk 0 100'])
})

test('a held key walks on only when there is somewhere to go', () => {
  const { press, refresh, me, heard } = steer()
  press('KeyD')
  refresh()
  Object.assign(me, { x: 200, moving: false })
  refresh()
  expect(heard()).toEqual(['walk 200 100'])
  Object.assign(me, { y: 150 })
  refresh()
  expect(heard()).toEqual([])
  Object.assign(me, { x: 150, y: 50 })
  refresh()
  expect(heard()).toEqual(['walk 200 50'])
})
