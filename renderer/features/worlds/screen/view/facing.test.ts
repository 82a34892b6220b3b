import { expect, test } from 'vitest'
import { seenFacing } from './facing.ts'

const QUARTER = Math.PI / 2

test.each([
  ['goes up the map', 0, -50, 0, { left: false, up: true }],
  ['and is seen from its side after a quarter turn', 0, -50, QUARTER, { left: false, up: false }],
  ['or from the other', 0, -50, -QUARTER, { left: true, up: false }],
  ['comes nearer and keeps its side', 0, 50, 0, { left: true, up: false }],
])('a pet that %s', (_, tx, ty, yaw, seen) => {
  const state = { x: 0, y: 0, moving: true, left: false, up: false }
  expect(seenFacing({ tx, ty }, state, yaw, ty > 0)).toEqual(seen)
})
