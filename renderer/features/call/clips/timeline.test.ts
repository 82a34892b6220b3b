import { expect, test } from 'vitest'
import { fit, gridOf, stripOf } from './layout.ts'
import { clipStart, outdated, SECOND, soundLag, soundTime } from './timeline.ts'

/** A frame each second, every second one a key frame. */
const record = (seconds: number, firstKey = 0) =>
  Array.from({ length: seconds + 1 }, (_, at) => ({
    at: (at + 5) * SECOND,
    key: at >= firstKey && (at - firstKey) % 2 === 0,
  }))

test.each([
  ['a short recording begins at its start', record(10), 0, 0],
  ['a long one at the key frame before the last minute', record(71), 10, 6],
  ['a minute that begins with a key frame is a minute', record(70), 10, 6],
  ['one whose start is lost at its first key frame', record(10, 3), 3, 0],
  ['one without a key frame nowhere', record(10, 99), -1, 0],
  ['none nowhere', [], -1, 0],
])('%s', (_, frames, start, dropped) => {
  expect(clipStart(frames)).toBe(start)
  expect(outdated(frames)).toBe(dropped)
})

test('pieces of sound follow each other whatever jitter they are measured with', () => {
  const duration = 20_000
  let last = { at: 0, chunk: { duration } }
  const next = (measured: number) => (last = { at: soundTime(last, measured), chunk: { duration } }).at
  let before = 0
  for (let piece = 1; piece <= 3000; piece++) {
    // The sound's clock is slow by one in a thousand.
    const ideal = piece * duration * 1.001
    const at = next(ideal + (piece % 3 ? -30_000 : 30_000))
    expect(at).toBeGreaterThan(before)
    expect(Math.abs(at - ideal)).toBeLessThan(50_000)
    before = at
  }
  expect(next(before + 3 * SECOND)).toBe(before + 3 * SECOND)
})

test.each([
  ['on time', [0, 20, 40, 60], 0],
  ['held up, then caught up', [55, 56, 57, 60], 0],
  ['before a stall of its clock', [0, 520, 540, 560], 0],
  ['after a stall of its clock', [510, 520, 545, 560], 500],
  ['sooner than its place', [-200, -180, -160, -140], -200],
])('sound that arrives %s', (_, times, lag) => {
  const pieces = times.map((ms) => ({ arrived: SECOND + ms * 1000, duration: 20_000 }))
  expect(soundLag(pieces, SECOND)).toBe(lag * 1000)
})

test('seven people stand in three rows, the last one in the middle', () => {
  const boxes = gridOf(7)
  expect(new Set(boxes.map(({ y }) => Math.round(y))).size).toBe(3)
  expect(boxes[6].x + boxes[6].w / 2).toBeCloseTo(640)
  expect(boxes[2].x + boxes[2].w).toBeCloseTo(1270)
})

test.each([1, 5, 12])('%i people below a screen stand in the middle and within the strip', (count) => {
  const boxes = stripOf(count)
  const last = boxes[count - 1]
  expect((boxes[0].x + last.x + last.w) / 2).toBeCloseTo(640)
  expect(boxes[0].x).toBeGreaterThanOrEqual(8)
  expect(boxes[0].y).toBeGreaterThanOrEqual(578)
})

test('a picture is shown whole or fills its box', () => {
  const box = { x: 10, y: 0, w: 100, h: 100 }
  expect(fit(200, 100, box, 'contain')).toEqual({ x: 10, y: 25, w: 100, h: 50 })
  expect(fit(200, 100, box, 'cover')).toEqual({ x: -40, y: 0, w: 200, h: 100 })
})
