import { expect, test } from 'vitest'
import { zoom } from './photo-viewer.tsx'

const START = { scale: 1, x: 0, y: 0 }
const middle = { x: 0, y: 0 }

test('zooming keeps the point under the pointer and ends where it began', () => {
  const closer = zoom(START, true, { x: 100, y: -40 })
  expect(closer).toEqual({ scale: 1.15, x: expect.closeTo(-15), y: expect.closeTo(6) })
  expect(zoom(closer, false, { x: 3, y: 3 })).toEqual(START)
  let far = START
  for (let notch = 0; notch < 40; notch++) far = zoom(far, true, middle)
  expect(far.scale).toBe(6)
})
