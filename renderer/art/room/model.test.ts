import { expect, test } from 'vitest'
import type { RoomSlot } from '#shared/pet/furniture/slots.ts'
import { floorQuadPath } from './floors/geometry.ts'
import { roomDrawOrder, roomItemTransform, roomViewBox } from './model.ts'

test.each([
  ['at its anchor', { x: 50, y: 146 }, undefined],
  ['moved', { x: 60.1, y: 140 }, 'translate(10.1 -6)'],
  ['too large', { x: 60, y: 140, s: 1.4 }, 'translate(60 140) scale(1.25) translate(-50 -146)'],
  ['that spans the room', { slot: 'teto', item: 'luzinhas', x: 60, y: 2 }, 'translate(0 2)'],
  ['of an unknown slot', { slot: 'varanda' as RoomSlot, x: 1, y: 1 }, undefined],
] as const)('the transform of a piece %s', (_, piece, transform) => {
  expect(roomItemTransform({ slot: 'assento', item: 'sofa', ...piece })).toBe(transform)
})

test('what stands on the floor is drawn over what hangs, each by its z', () => {
  const pieces = [
    { slot: 'canto', z: 1 },
    { slot: 'parede', z: 5 },
    { slot: 'tapete', z: 0 },
    { slot: 'janela', z: 2 },
  ] as const
  expect(roomDrawOrder(pieces).map(({ slot }) => slot)).toEqual(['janela', 'parede', 'tapete', 'canto'])
})

test('the camera crops a room, unless it is fitted', () => {
  const camera = { z: 1, x: 0.5 }
  expect(roomViewBox(0, camera)).toMatchObject({
    x: expect.closeTo(51.43),
    y: expect.closeTo(64.29),
    aspect: 'xMidYMax slice',
  })
  expect(roomViewBox(3, camera, true)).toEqual({ x: 0, y: 0, w: 384, h: 177.6, aspect: 'xMidYMid meet' })
})

test('the floor narrows towards the wall', () => {
  expect(floorQuadPath(0, 240, 0, 1)).toBe('M33.60 104.00L206.40 104.00L240.00 150.00L0.00 150.00Z')
})
