import { expect, test } from 'vitest'
import { anchorToPoint, positionAnchors } from '../geometry.ts'
import { inspectorPlace, sizeAfterGrip, sizeAfterWheel, snapAlong } from './arranging.ts'

const area = { x: 0, y: 0, width: 1920, height: 1080 }

test('anchors and points are each other’s inverse; a piece without room is centred', () => {
  const { x, y } = anchorToPoint(area, 200, 100, 1, 0.25)
  expect(positionAnchors(area, 200, 100, x, y)).toEqual({ ax: 1, ay: 0.25 })
  expect(positionAnchors(area, 1896, 100, 300, -50)).toEqual({ ax: 0.5, ay: 0 })
})

test.each([
  [869, 860, 960],
  [870, 870, null],
  [-400, 12, 12],
  [1700, 1708, 1908],
])('a piece dragged to %i stands at %i', (wanted, at, guide) => {
  expect(snapAlong(wanted, 200, 1920)).toEqual({ at, guide })
})

test('sizes go in steps and stay in range; the grip follows the side that was pulled further', () => {
  expect([sizeAfterWheel(1.95, -100), sizeAfterWheel(2, -100), sizeAfterWheel(0.6, 3)]).toEqual([2, 2, 0.6])
  expect(sizeAfterGrip(1, { w: 200, h: 100 }, 20, 52)).toBe(1.5)
  expect(sizeAfterGrip(1, { w: 200, h: 100 }, -900, -900)).toBe(0.6)
})

test('the options stand beside the piece, under the bar and inside the monitor', () => {
  const size = { w: 360, h: 400 }
  expect(inspectorPlace(area, { left: 12, right: 212, top: 12 }, size)).toEqual({ left: 226, top: 80 })
  expect(inspectorPlace(area, { left: 1708, right: 1908, top: 968 }, size)).toEqual({ left: 1334, top: 664 })
})
