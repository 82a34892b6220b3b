import { afterEach, expect, test, vi } from 'vitest'
import type { Stroke } from '#shared/call-games/drawing.ts'
import { floodFill } from './flood-fill.ts'
import { createPen, type Point } from './pen.ts'
import { StrokeDoc } from './stroke-doc.ts'
import type { ToolName } from './tools.ts'

afterEach(() => void vi.useRealTimers())

test('a document continues strokes by author and id, and owns its copies', () => {
  const doc = new StrokeDoc()
  const first = { u: '1', id: 'a', c: '#111111', w: 3, p: [0, 0] }
  doc.add(first)
  doc.add({ ...first, u: '2' })
  // An event may come twice.
  for (let times = 0; times < 2; times++) doc.add({ ...first, c: '#222222', p: [5, 5, 9, 5] })
  expect(doc.list()).toEqual([
    { ...first, p: [0, 0, 5, 5, 9, 5] },
    { ...first, u: '2' },
  ])
  expect(first.p).toEqual([0, 0])
  doc.clear('1')
  expect(doc.list()).toEqual([{ ...first, u: '2' }])
})

test('a whole drawing that comes again is painted again only where it differs', () => {
  const doc = new StrokeDoc()
  const strokes = ['a', 'b'].map((id) => ({ id, u: '1', c: '#111111', w: 3, p: [0, 0] }))
  doc.set(strokes)
  const [first, second] = doc.list()
  doc.set([strokes[0], { ...strokes[1], p: [0, 5] }])
  expect(doc.list()).toEqual([first, { ...second, p: [0, 5] }])
  expect(doc.list()[0]).toBe(first)
})

test('a whole drawing that comes late lacks nothing that was done meanwhile, and keeps nothing that was refused', async () => {
  const doc = new StrokeDoc()
  const stroke = (u: string, id: string, ...p: number[]) => ({ u, id, c: '#111111', w: 3, p })
  const whole = [stroke('1', 'a', 0, 0), stroke('1', 'b', 1, 1), stroke('2', 'c', 2, 2)]
  doc.set(whole)
  let settle = () => {}
  const known = new Promise<void>((done) => (settle = done))
  doc.apply({ t: 'draw', s: stroke('1', 'a', 5, 5) }, known)
  doc.apply({ t: 'draw', s: stroke('2', 'gone', 6, 6) }, known)
  doc.apply({ t: 'undo', id: 'b' }, known)
  doc.apply({ t: 'clear', u: '2' }, known)
  doc.apply({ t: 'draw', s: stroke('2', 'new', 7, 7) }, known)
  const newest = [stroke('1', 'a', 0, 0, 5, 5), stroke('2', 'new', 7, 7)]
  for (const late of [whole, newest]) {
    doc.set(late)
    expect(doc.list()).toEqual(newest)
  }
  const { u, ...piece } = stroke('3', 'refused', 8, 8)
  doc.send(
    u,
    piece,
    known.then(() => false),
  )
  doc.set(newest)
  expect(doc.size).toBe(3)
  settle()
  await new Promise((next) => setTimeout(next))
  expect(doc.list()).toEqual(newest)
  doc.set(whole)
  expect(doc.list()).toEqual(whole)
})

function penWith(t: ToolName) {
  vi.useFakeTimers()
  const doc = new StrokeDoc()
  const chunks: Stroke[] = []
  const done: string[] = []
  const pen = createPen({
    doc,
    me: '1',
    eraseAll: true,
    onChunk: (chunk) => chunks.push(chunk),
    onDone: (id) => done.push(id),
  })
  pen.down([10, 10], { c: '#111111', w: 7, t })
  return { pen, doc, chunks, done }
}
const zigzag = (count: number) => Array.from({ length: count }, (_, at): Point => [at % 2 ? 50 : 100, 10])

test.each<[ToolName, Point, Partial<Stroke> | null]>([
  ['pen', [11, 11], { w: 7, p: [10, 10] }],
  ['eraser', [20, 10], { w: 18, e: true, p: [10, 10, 20, 10] }],
  ['rect', [12, 12], null],
  ['oval', [13, 12], { w: 7, k: 'oval', p: [10, 10, 13, 12] }],
  ['fill', [90, 90], { w: 2, k: 'fill', p: [10, 10] }],
])('%s moved to %j sends %j', (tool, to, sent) => {
  const { pen, doc, chunks, done } = penWith(tool)
  pen.move([to])
  pen.up()
  expect(chunks).toEqual(sent ? [{ id: done[0], c: '#111111', ...sent }] : [])
  expect(doc.list().map(({ p }) => p)).toEqual(chunks.map(({ p }) => p))
  expect(done).toHaveLength(chunks.length)
})

test('a long line goes out whole, in pieces and strokes that the server takes', () => {
  const { pen, doc, chunks } = penWith('pen')
  pen.move(zigzag(6500))
  pen.up()
  expect(Math.max(...chunks.map(({ p }) => p.length))).toBe(800)
  expect(doc.list().map(({ p }) => p.length)).toEqual([12_000, 1004])
  expect(chunks.flatMap(({ p }) => p)).toEqual(doc.list().flatMap(({ p }) => p))
})

test('when drawing ends in mid-stroke, only what was sent stays', () => {
  const { pen, doc, chunks } = penWith('pen')
  pen.move(zigzag(1))
  vi.advanceTimersByTime(70)
  pen.move([[300, 300]])
  pen.drop()
  pen.move([[400, 400]])
  pen.up()
  vi.runAllTimers()
  expect(chunks.map(({ p }) => p)).toEqual([[10, 10, 100, 10]])
  expect(doc.list()[0].p).toEqual([10, 10, 100, 10])
})

test('a fill runs round corners, and reaches one pixel under its outline', () => {
  const rows = ['.##.##..', '.##.##..', '....##..']
  const data = Uint8ClampedArray.from(
    rows
      .join('')
      .split('')
      .flatMap((cell) => [0, 0, 0, cell === '#' ? 255 : 40]),
  )
  floodFill({ width: 8, height: 3, data }, -5, 0, '#ff8000')
  expect(data.filter((_, at) => at % 4 === 3 && data[at]).length).toBe(15)
  expect([...data.subarray(4 * 4, 6 * 4)]).toEqual([255, 128, 0, 255, 0, 0, 0, 0])
})
