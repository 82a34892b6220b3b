/*
 * Checks the calculations behind the call view without rendering: tile sizes, the order of entries
 * and the zoom.
 */
import { expect, test } from 'vitest'
import type { CallTile } from '#core/call/store.ts'
import { fitTiles } from './fit-tiles.ts'
import { gridEntries } from './grid-entries.ts'
import { clampZoom, type StreamZoom, wheelZoom, ZOOM_IDENTITY } from './zoom.ts'

// Three tiles in 1000 x 600 have 976 x 576 inside the margins. Two columns give (976 - 10) / 2 =
// 483, more than one or three columns would.
test.each([
  [3, 1000, 600, '483x271'],
  [1, 1000, 600, '976x549'],
  [2, 400, 900, '376x211'],
  [0, 0, 0, '0x0'],
])('%i tiles in %i x %i are %s', (count, boxWidth, boxHeight, size) => {
  const { width, height } = fitTiles(count, boxWidth, boxHeight)
  expect(`${Math.max(0, width)}x${Math.max(0, height)}`).toBe(size)
})

test('activities stand first, then screens and cameras; who has no camera still has a place', () => {
  const tile = (identity: string, source: CallTile['source']): CallTile => ({
    key: `${identity}:${source}`,
    identity,
    source,
    local: false,
    watching: source === 'camera',
  })
  // Person 2 shares a screen without a camera and so appears twice, while the camera of person 1
  // replaces the avatar.
  const tiles = [tile('1', 'camera'), tile('2', 'screen')]
  expect(gridEntries(['board', 'karaoke'], tiles, ['1', '2', '3']).map(({ key }) => key)).toEqual([
    'karaoke',
    'board',
    '2:screen',
    '1:camera',
    '2:avatar',
    '3:avatar',
  ])
})

const turn = (zoom: StreamZoom, deltaY: number, x = 0.5, y = 0.5) => wheelZoom(zoom, deltaY, x, y)

test('the wheel magnifies up to six times and keeps the point under the pointer', () => {
  expect(turn(ZOOM_IDENTITY, 100)).toBe(ZOOM_IDENTITY)
  expect(turn(ZOOM_IDENTITY, -9999).s).toBe(6)
  // With the pointer in the far corner, that corner stays put only if the offset is 1 - s.
  const { s, x, y } = turn(ZOOM_IDENTITY, -400, 1, 1)
  expect([x, y]).toEqual([expect.closeTo(1 - s), expect.closeTo(1 - s)])
  expect(turn({ s: 1.1, x: -0.05, y: 0 }, 500)).toBe(ZOOM_IDENTITY)
})

test('no edge of the picture is ever dragged into the tile', () => {
  // At twice the size, offsets may run from 1 - 2 = -1 to 0.
  expect(clampZoom({ s: 2, x: -1.4, y: 0.3 })).toEqual({ s: 2, x: -1, y: 0 })
})
