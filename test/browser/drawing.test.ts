import { afterAll, expect, test } from 'vitest'
import type * as Composite from '../../renderer/features/activities/drawing/composite.ts'
import type * as Strokes from '../../renderer/features/activities/drawing/stroke-doc.ts'
import { openModules } from './modules.ts'

const { run, close } = await openModules()
afterAll(close)
const MODULES: [string, string] = [
  'features/activities/drawing/composite.ts',
  'features/activities/drawing/stroke-doc.ts',
]

test('the picture that is kept in layers, or painted stroke by stroke, stays that of a fresh one', async () => {
  const differing = await run(MODULES, async (composite: typeof Composite, { StrokeDoc }: typeof Strokes) => {
    const doc = new StrokeDoc()
    const pictures = [Infinity, 1].map((weight) => ({
      weight,
      cache: composite.createRenderCache(),
      kept: composite.createLayer(320, 200).canvas,
    }))
    const line = (at: number) => ({
      u: `${at % 3}`,
      id: `${at}`,
      c: at % 2 ? '#ef4444' : '#0ea5e9',
      w: 26,
      e: at % 7 === 6,
      p: [(at * 137) % 1600, (at * 59) % 1000, (at * 311) % 1600, (at * 223) % 1000],
    })
    const addLines = (from: number) => Array.from({ length: 30 }, (_, at) => doc.add(line(from + at)))
    const changes = {
      lines: () => addLines(0),
      fill: () => doc.add({ ...line(100), k: 'fill', p: [800, 20] }),
      ownersEraser: () => doc.add({ ...line(101), e: true, a: true }),
      moreLines: () => addLines(30),
      oldStrokeGrows: () => doc.add({ ...line(1), p: [1500, 10] }),
      growsOn: () => doc.add({ ...line(1), p: [10, 900] }),
      oldStrokeMoves: () => doc.replace({ ...line(2), k: 'rect' }),
      undoNew: () => doc.remove('2', '59'),
      undoOld: () => doc.remove('0', '3'),
      resize: () => pictures.forEach(({ kept }) => Object.assign(kept, { width: 480, height: 300 })),
      clearOne: () => doc.clear('0'),
      clearAll: () => doc.clear(),
    }
    return Object.entries(changes).flatMap(([name, change]) => {
      change()
      return pictures.flatMap(({ weight, cache, kept }) => {
        const fresh = composite.createLayer(kept.width, kept.height).canvas
        while (!composite.compositeBoard(kept, doc.all(), cache, undefined, { weight, until: Infinity }));
        composite.compositeBoard(fresh, doc.all(), composite.createRenderCache())
        return kept.toDataURL() === fresh.toDataURL() ? [] : `${name} ${weight}`
      })
    })
  })
  expect(differing).toEqual([])
})

test("an eraser takes its author's ink, the owner's all that came before it; a fill stops at anybody's line", async () => {
  const seen = await run([MODULES[0]], async (composite: typeof Composite) => {
    const picture = composite.createLayer(1600, 1000)
    const dot = (u: string, x: number, more = {}) => ({
      u,
      id: `${x}`,
      c: '#ff0000',
      w: 40,
      p: [x, 100],
      ...more,
    })
    const strokes = [
      ...[100, 200, 300].map((x) => dot('1', x)),
      dot('1', 100, { e: true }),
      dot('2', 200, { e: true }),
      ...[300, 400].map((x) => dot('2', x, { e: true, a: true })),
      dot('1', 400),
      dot('1', 0, { k: 'rect', w: 7, p: [500, 50, 700, 200] }),
      dot('2', 600, { k: 'fill' }),
      dot('blocked', 900),
    ]
    composite.compositeBoard(picture.canvas, strokes, composite.createRenderCache(), new Set(['blocked']))
    const opacity = (x: number) => Math.round(picture.getImageData(x, 100, 1, 1).data[3] / 25.5) / 10
    return [100, 200, 300, 400, 600, 800, 900].map(opacity)
  })
  expect(seen).toEqual([0, 1, 0, 1, 1, 0, 0.1])
})
