import { expect, test } from 'vitest'
import { findThrone } from './house.ts'
import { clampMailbox } from './mailbox.ts'
import { placeItem } from './placement.ts'
import {
  normalizeRoomCamera,
  roomFurnitureCap,
  roomPanFraction,
  roomSize,
  roomSizePercent,
  roomViewport,
} from './room.ts'

test.each([
  [Number.NaN, 240, 150, 14, 100],
  [-1, 240, 150, 14, 100],
  [1.9, 288, 159.2, 18, 120],
  [7, 384, 177.6, 26, 160],
])('a room of level %d is %d by %d', (level, w, h, cap, percent) => {
  expect(roomSize(level)).toMatchObject({ w, h })
  expect([roomFurnitureCap(level), roomSizePercent(level)]).toEqual([cap, percent])
})

test.each<[Parameters<typeof placeItem>, ReturnType<typeof placeItem>]>([
  [['canto', 'cacto', 500, 10], { x: 218, y: 112, s: 1 }],
  [['canto', 'cacto', 500, 200, 1, 3], { x: 362, y: 175.6, s: 1 }],
  [['assento', 'sofa', 0, 200, 2], { x: 34.5, y: 148, s: 1.25 }],
  [['tapete', 'tapete-yoga', 500, 200, 1.25], { x: 179, y: 135.8, s: 1.25 }],
  [['parede', 'relogio', 500, 200, 0.849, 2], { x: 310, y: 80, s: 0.85 }],
  [['janela', 'janela', 0, 0, 1.25], { x: 35.8, y: 30.3, s: 1.25 }],
  [['mesa', 'mesinha', 100, 120, 0.3], { x: 100, y: 120, s: 0.6 }],
  [['mesa', 'mesinha', 100, 120, Number.NaN], { x: 100, y: 120, s: 1 }],
  [['teto', 'luzinhas', 100, 50, 0.7], { x: 100, y: 0, s: 1 }],
  [['piso', 'carpete', 100, 120], null],
])('%j is placed at %j', (wanted, placed) => expect(placeItem(...wanted)).toEqual(placed))

test('the mailbox stays on the floor, which grows with the room', () => {
  expect(clampMailbox(0, 200)).toEqual({ x: 22, y: 148 })
  expect(clampMailbox(400, 200, 3)).toEqual({ x: 362, y: 175.6 })
})

test('the camera zooms in on the floor, and a pan leads back to its fraction', () => {
  const camera = { z: 1, x: 0.25 }
  const view = roomViewport(0, camera)
  expect([view.x, view.y, view.w, view.h].map((value) => value.toFixed(2))).toEqual([
    '25.71',
    '64.29',
    '137.14',
    '85.71',
  ])
  expect(roomPanFraction(0, camera, view.x)).toBeCloseTo(0.25)
  expect(roomPanFraction(0, null, 30)).toBe(0.5)
  expect(normalizeRoomCamera({ z: 4, x: Number.NaN })).toEqual({ z: 1, x: 0.5, locked: false })
})

test('the pet sits on the throne placed last', () => {
  const placed = [{ item: 'trono-luxo' }, { item: 'trono-luxo' }, { item: 'trono' }]
  expect(findThrone({ placed })).toBe(placed[1])
})
