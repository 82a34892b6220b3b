import { expect, test } from 'vitest'
import { centredSquare, type Crop, dragCrop, type Grip, wholeOf } from './crop.ts'

const picture = { width: 1200, height: 800 }
const box = { x: 100, y: 100, w: 400, h: 400 }

test('a picture opens with the square in its middle', () => {
  expect(centredSquare(wholeOf(picture))).toEqual({ x: 200, y: 0, w: 800, h: 800 })
})

test.each<[string, Grip, number, number, boolean, Crop]>([
  ['move', 'move', 5000, -5000, false, { x: 800, y: 0, w: 400, h: 400 }],
  ['left edge too far', 'tl', 5000, 0, false, { x: 476, y: 100, w: 24, h: 400 }],
  ['right edge out of the picture', 'br', 5000, 5000, false, { x: 100, y: 100, w: 1100, h: 700 }],
  ['a square from its last corner', 'br', 100, 20, true, { x: 100, y: 100, w: 420, h: 420 }],
  ['a square from its first corner', 'tl', -100, -20, true, { x: 80, y: 80, w: 420, h: 420 }],
])('%s', (_, grip, dx, dy, square, result) => {
  expect(dragCrop(box, grip, dx, dy, picture, square)).toEqual(result)
})

test('a tiny picture is never cropped outside itself', () => {
  const tiny = { width: 10, height: 16 }
  expect(dragCrop(wholeOf(tiny), 'br', -9, 50, tiny)).toEqual(wholeOf(tiny))
})
