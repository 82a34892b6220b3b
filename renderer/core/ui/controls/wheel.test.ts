import { expect, test } from 'vitest'
import { isWheelNotch } from './wheel.ts'

test.each([
  ['a mouse', 3, { deltaY: -100 }, 3],
  ['a mouse on a magnified display', 3, { deltaY: -40 }, 3],
  ['two fingers on a trackpad', 30, { deltaY: 5 }, 5],
  ['two fingers that move apart', 28, { deltaY: -2.5, ctrlKey: true }, 5],
  ['a sideways turn', 30, { deltaY: 0 }, 0],
])('%s: %i turns', (_, turns, event, notches) => {
  const turn = () => isWheelNotch({ ctrlKey: false, ...event })
  expect(Array.from({ length: turns }, turn).filter(Boolean)).toHaveLength(notches)
})
