// Each author has a layer, so that an eraser takes only its own author's ink. Painting thousands of strokes takes
// most of a second: the older ones stay painted on settled layers, and each frame adds only the newest to copies.
import { ART_CANVAS_H, ART_CANVAS_W, type StoredStroke } from '#shared/call-games/drawing.ts'
import { floodFill } from './flood-fill.ts'
import { paintStroke } from './paint-stroke.ts'

const FILL_W = 800
const FILL_H = 500
const FADED_OPACITY = 0.12
/** So many of the last strokes can be undone without painting everything again. */
const LOOSE_STROKES = 20
/** Each kept fill takes 3 MB, and a board may hold thousands: further ones are found anew when all is painted again. */
const KEPT_FILLS = 100
/** A stroke that grew is expected to grow again for so many pictures. */
const GROWING_PASSES = 240

type Layer = CanvasRenderingContext2D
/** By author, in the order in which they are stacked. */
type Layers = Map<string, Layer>

/** A stroke as the last picture had it. */
interface Painted {
  stroke: StoredStroke
  numbers: number
  /** Of a fill. It holds for as long as nothing before it changes. */
  fill?: { mask: HTMLCanvasElement; seam?: HTMLCanvasElement }
}

export interface BoardRenderCache {
  size: string
  painted: Painted[]
  /** The first `settledCount` strokes. */
  settled: Layers
  settledCount: number
  /** Copies of the settled layers that the last picture painted on. */
  loose: Layers
  /** In which pass a stroke grew last. */
  grewIn: WeakMap<StoredStroke, number>
  pass: number
  sample?: Layer
}

export const createRenderCache = (): BoardRenderCache => ({
  size: '',
  painted: [],
  settled: new Map(),
  settledCount: 0,
  loose: new Map(),
  grewIn: new WeakMap(),
  pass: 0,
})

export const createLayer = (
  width: number,
  height: number,
  settings?: CanvasRenderingContext2DSettings,
): Layer => Object.assign(document.createElement('canvas'), { width, height }).getContext('2d', settings)!

/** Draws the strokes. Between calls with one cache a stroke may get more points, but must not change otherwise. */
export function compositeBoard(
  canvas: HTMLCanvasElement,
  strokes: Iterable<StoredStroke>,
  cache: BoardRenderCache,
  faded?: ReadonlySet<string>,
): void {
  const { width, height } = canvas
  const size = `${width} ${height}`
  const unchanged = noteChanges(cache, [...strokes])
  if (size !== cache.size) Object.assign(cache, { size, loose: new Map() }, unsettled())
  else if (unchanged < cache.settledCount) Object.assign(cache, unsettled())
  const { painted, settled } = cache

  const settledLayer = (author: string) =>
    settled.get(author) ?? settled.set(author, createLayer(width, height)).get(author)!
  while (cache.settledCount < painted.length - LOOSE_STROKES) {
    const next = painted[cache.settledCount]
    if (cache.pass - (cache.grewIn.get(next.stroke) ?? -Infinity) < GROWING_PASSES) break
    paint(next, settled, settledLayer, cache)
    cache.settledCount++
    if (next.fill && painted.filter(({ fill }) => fill).length > KEPT_FILLS) next.fill = undefined
  }

  const stack = new Map(settled)
  const loose: Layers = new Map()
  function looseLayer(author: string): Layer {
    if (loose.has(author)) return loose.get(author)!
    const layer = cache.loose.get(author) ?? createLayer(width, height)
    layer.clearRect(0, 0, width, height)
    if (settled.has(author)) layer.drawImage(settled.get(author)!.canvas, 0, 0)
    loose.set(author, layer)
    stack.set(author, layer)
    return layer
  }
  for (const entry of painted.slice(cache.settledCount)) paint(entry, stack, looseLayer, cache)
  cache.loose = loose

  const context = canvas.getContext('2d')!
  context.clearRect(0, 0, width, height)
  for (const [author, layer] of stack) {
    context.globalAlpha = faded?.has(author) ? FADED_OPACITY : 1
    context.drawImage(layer.canvas, 0, 0)
  }
  context.globalAlpha = 1
}

const unsettled = () => ({ settled: new Map(), settledCount: 0 })

/** Brings `painted` up to date, and gives the number of strokes before the first that changed. */
function noteChanges(cache: BoardRenderCache, strokes: StoredStroke[]): number {
  const { painted, grewIn } = cache
  cache.pass++
  let unchanged = 0
  const isSame = (at: number) =>
    painted[at]?.stroke === strokes[at] && painted[at].numbers === strokes[at].p.length
  while (unchanged < strokes.length && isSame(unchanged)) unchanged++
  const before = painted.splice(unchanged)
  strokes.slice(unchanged).forEach((stroke, at) => {
    const was = before[at]
    // A shape that is being pulled is replaced at each move; a line gets more points.
    const grew = was?.stroke === stroke ? was.numbers !== stroke.p.length : isPulled(was?.stroke, stroke)
    if (grew) grewIn.set(stroke, cache.pass)
    painted.push({ stroke, numbers: stroke.p.length })
  })
  return unchanged
}

const isPulled = (was: StoredStroke | undefined, stroke: StoredStroke) =>
  was?.id === stroke.id && was.u === stroke.u && Boolean(stroke.k) && String(was.p) !== String(stroke.p)

function paint(
  entry: Painted,
  stack: Layers,
  layerOf: (author: string) => Layer,
  cache: BoardRenderCache,
): void {
  const { stroke } = entry
  if (stroke.p.length < 2) return
  const layer = layerOf(stroke.u)
  const { width, height } = layer.canvas
  if (stroke.k === 'fill') {
    if (!entry.fill) {
      const mask = fillMask(stroke, stack, cache)
      entry.fill = { mask, seam: width < ART_CANVAS_W ? widened(mask, FILL_W / width) : undefined }
    }
    layer.drawImage(entry.fill.mask, 0, 0, width, height)
    layer.globalCompositeOperation = 'destination-over'
    if (entry.fill.seam) layer.drawImage(entry.fill.seam, 0, 0, width, height)
    layer.globalCompositeOperation = 'source-over'
    return
  }
  const authors = stroke.e && stroke.a ? [...stack.keys()] : [stroke.u]
  for (const author of authors) paintStroke(layerOf(author), stroke, width / ART_CANVAS_W)
}

function fillMask({ p, c }: StoredStroke, stack: Layers, cache: BoardRenderCache): HTMLCanvasElement {
  const sample = (cache.sample ??= createLayer(FILL_W, FILL_H, { willReadFrequently: true }))
  sample.clearRect(0, 0, FILL_W, FILL_H)
  for (const layer of stack.values()) sample.drawImage(layer.canvas, 0, 0, FILL_W, FILL_H)
  const x = Math.round((p[0] / ART_CANVAS_W) * FILL_W)
  const y = Math.round((p[1] / ART_CANVAS_H) * FILL_H)
  const filled = floodFill(sample.getImageData(0, 0, FILL_W, FILL_H), x, y, c)
  const mask = createLayer(FILL_W, FILL_H)
  mask.putImageData(new ImageData(filled, FILL_W, FILL_H), 0, 0)
  return mask.canvas
}

/** On a small canvas an outline's soft edge is wider than the mask reaches: this goes under it, or the ground shows. */
function widened(mask: HTMLCanvasElement, reach: number): HTMLCanvasElement {
  const wider = createLayer(FILL_W, FILL_H)
  for (const shift of [-reach, reach]) {
    wider.drawImage(mask, shift, 0)
    wider.drawImage(mask, 0, shift)
  }
  return wider.canvas
}
