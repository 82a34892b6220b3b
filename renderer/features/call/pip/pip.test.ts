import { expect, test } from 'vitest'
import type { CallTile } from '#core/call/store.ts'
import { chooseVideo, speakerOf } from './choose-video.ts'
import { clampPip } from './pip-box.ts'

const window = { width: 1280, height: 800 }
test.each([
  [
    { x: 100, y: 100, w: 1000 },
    { x: 100, y: 100, w: 760 },
  ],
  [
    { x: 0, y: -50, w: 100 },
    { x: 8, y: 8, w: 220 },
  ],
  [
    { x: 1200, y: 790, w: 320 },
    { x: 952, y: 612, w: 320 },
  ],
])('%j fits as %j', (box, inside) => expect(clampPip(box, window)).toEqual(inside))

const tile = (key: string, watching = true): CallTile => {
  const [identity, source] = key.split(':') as [string, CallTile['source']]
  return { key, identity, source, watching, local: identity === 'me' }
}
const cameras = ['me:camera', 'ana:camera', 'rui:camera'].map((key) => tile(key))

test.each([
  ['a watched screen before any camera', [...cameras, tile('rui:screen')], null, null, 'rui:screen'],
  ['no screen that is not watched', [...cameras, tile('rui:screen', false)], null, null, 'ana:camera'],
  ['who spoke last', cameras, null, 'rui', 'rui:camera'],
  ['what has the focus', cameras, 'ana:camera', 'rui', 'ana:camera'],
  ['oneself when alone', cameras.slice(0, 1), null, null, 'me:camera'],
  ['nothing without videos', [], null, null, undefined],
])('shows %s', (_, tiles, focus, speaker, key) => expect(chooseVideo(tiles, focus, speaker)?.key).toBe(key))

test('of those who speak, others come before oneself', () => {
  expect(speakerOf(cameras, { me: true, rui: true })).toBe('rui')
  expect(speakerOf(cameras, { me: true, bia: true })).toBe('me')
  expect(speakerOf(cameras, {})).toBe(null)
})
