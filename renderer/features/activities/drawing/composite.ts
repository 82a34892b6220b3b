// Each author has a layer, so that an eraser takes only its own author's ink. Painting a full board takes seconds: what
// is finished stays painted, a frame adds only some of what is missing, and the last whole picture stays in sight.
import { ART_CANVAS_H, ART_CANVAS_W, type StoredStroke } from '#shared/call-games/drawing.ts'
import { floodFill } from './flood-fill.ts'
import { paintStroke } from './paint-stroke.ts'

const FILL_W = 800
const FILL_H = 500
const READABLE = { willReadFrequently: true }
const FADED_OPACITY = 0.12
/** A stroke that grew is expected to grow again for so many pictures. */
const GROWING_PASSES = 240
/** Each takes 1.6 MB; the others are found anew when they are painted again. */
const KEPT_FILLS = 12
const FRAME_MS = 10
/** A canvas notes strokes, and paints them at the end of the frame: they can't be timed, only weighed, by their numbers. */
const FRAME_WEIGHT = 10_000
const FILL_WEIGHT = 2000
const LEAST_WEIGHT = 20

type Layer = CanvasRenderingContext2D
/** By author, in the order in which they are stacked. */
type Layers = Map<string, Layer>

/** Layers with the first `count` strokes on them. */
interface Stack {
  layers: Layers
  count: number
}

/** The drawing at one size. */
interface Painting {
  width: number
  height: number
  settings?: CanvasRenderingContext2DSettings
  /** Strokes that nobody is expected to change any more. */
  settled: Stack
  /** Those and the later ones, on copies of the layers that they touch. */
  loose: Stack
  /** Copies that are free again. */
  spare: Layers
}

/** A stroke as it is painted. */
interface Painted {
  stroke: StoredStroke
  numbers: number
  /** Of a fill. It holds for as long as nothing before it changes. */
  fill?: Layer
}

export interface BoardRenderCache {
  painted: Painted[]
  /** So many of the first strokes may settle. */
  settling: number
  picture?: Painting
  /** Where fills are searched: small, and cheap to read. */
  sample: Painting
  /** For the moment: all its layers in one, then a mask's seam. */
  below: Layer
  /** Those whose masks are kept, the oldest first. */
  fills: Painted[]
  /** In which pass a stroke grew last. */
  grewIn: WeakMap<StoredStroke, number>
  pass: number
  /** What the last whole picture shows. */
  shown?: Painted[]
  /** That picture, while a newer one isn't finished. */
  held?: HTMLCanvasElement
}

/** What may still be painted now. */
export interface Effort {
  weight: number
  until: number
}
export const frameEffort = (): Effort => ({ weight: FRAME_WEIGHT, until: performance.now() + FRAME_MS })
const isSpent = ({ weight, until }: Effort) => weight <= 0 || performance.now() >= until

export const createLayer = (
  width: number,
  height: number,
  settings?: CanvasRenderingContext2DSettings,
): Layer => Object.assign(document.createElement('canvas'), { width, height }).getContext('2d', settings)!

const createPainting = (
  width: number,
  height: number,
  settings?: CanvasRenderingContext2DSettings,
): Painting => ({
  width,
  height,
  settings,
  settled: { layers: new Map(), count: 0 },
  loose: { layers: new Map(), count: 0 },
  spare: new Map(),
})

export const createRenderCache = (): BoardRenderCache => ({
  painted: [],
  settling: 0,
  sample: createPainting(FILL_W, FILL_H, READABLE),
  below: createLayer(FILL_W, FILL_H, READABLE),
  fills: [],
  grewIn: new WeakMap(),
  pass: 0,
})

/**
 * Draws the strokes; false when the effort didn't suffice and it wants to be called again. Between calls with one cache a
 * stroke may get more points, but must not change otherwise.
 */
export function compositeBoard(
  canvas: HTMLCanvasElement,
  strokes: Iterable<StoredStroke>,
  cache: BoardRenderCache,
  faded?: ReadonlySet<string>,
  effort: Effort = { weight: Infinity, until: Infinity },
): boolean {
  const { width, height } = canvas
  const unchanged = noteChanges(cache, [...strokes])
  if (cache.picture?.width !== width || cache.picture.height !== height)
    cache.picture = createPainting(width, height)
  const { picture, painted } = cache
  for (const painting of [picture, cache.sample]) rewind(painting, unchanged)
  cache.settling = Math.min(lastWithin(painted, FRAME_WEIGHT / 2), firstGrowing(cache, picture.settled.count))

  const isWhole = bring(cache, picture, painted.length, effort)
  if (!isWhole) holdPicture(canvas, cache)
  const context = canvas.getContext('2d')!
  context.clearRect(0, 0, width, height)
  if (cache.held && !isWhole) {
    context.drawImage(cache.held, 0, 0, width, height)
    paintNews(context, cache)
    return false
  }
  const { layers } = picture.loose.count < picture.settled.count ? picture.settled : picture.loose
  for (const [author, layer] of layers) {
    context.globalAlpha = faded?.has(author) ? FADED_OPACITY : 1
    context.drawImage(layer.canvas, 0, 0)
  }
  context.globalAlpha = 1
  if (isWhole) Object.assign(cache, { shown: painted, held: undefined })
  return isWhole
}

/** To be called before the canvas gets another size, which empties it. */
export function holdPicture(canvas: HTMLCanvasElement, cache: BoardRenderCache): void {
  if (!cache.shown || cache.held || !canvas.width) return
  const copy = createLayer(canvas.width, canvas.height)
  copy.drawImage(canvas, 0, 0)
  cache.held = copy.canvas
}

/** The picture stays; what it was painted from goes. */
export const forgetLayers = (cache: BoardRenderCache): void =>
  void Object.assign(cache, createRenderCache(), { picture: undefined })

/** What came after the held picture, as far as a frame can paint it: nobody should draw without seeing their line. */
function paintNews(context: Layer, { painted, shown = [] }: BoardRenderCache): void {
  const known = new Map(shown.map(({ stroke, numbers }) => [stroke, numbers]))
  const news = painted.filter(({ stroke, numbers }) => stroke.k !== 'fill' && known.get(stroke) !== numbers)
  for (const { stroke } of news.slice(lastWithin(news, FRAME_WEIGHT / 2)))
    paintStroke(context, stroke, context.canvas.width / ART_CANVAS_W)
}

/** Brings `painted` up to date, and gives the number of strokes before the first that changed. */
function noteChanges(cache: BoardRenderCache, strokes: StoredStroke[]): number {
  const { painted: before, grewIn } = cache
  cache.pass++
  let unchanged = 0
  const isSame = (at: number) =>
    before[at]?.stroke === strokes[at] && before[at].numbers === strokes[at].p.length
  while (unchanged < strokes.length && isSame(unchanged)) unchanged++
  if (unchanged === strokes.length && unchanged === before.length) return unchanged
  cache.painted = before.slice(0, unchanged)
  for (const stroke of strokes.slice(unchanged)) {
    const was = before[cache.painted.length]
    // A shape that is being pulled is replaced at each move; a line gets more points.
    const grew = was?.stroke === stroke ? was.numbers !== stroke.p.length : isPulled(was?.stroke, stroke)
    if (grew) grewIn.set(stroke, cache.pass)
    cache.painted.push({ stroke, numbers: stroke.p.length })
  }
  return unchanged
}

const isPulled = (was: StoredStroke | undefined, stroke: StoredStroke) =>
  was?.id === stroke.id && was.u === stroke.u && Boolean(stroke.k) && String(was.p) !== String(stroke.p)

const weightOf = ({ k, p }: StoredStroke) => (k === 'fill' ? FILL_WEIGHT : LEAST_WEIGHT + p.length)

/** Where the last strokes begin that weigh so much together, and at least one. */
function lastWithin(strokes: Painted[], weight: number): number {
  let at = strokes.length
  for (let sum = 0; at > 0 && sum < weight; at--) sum += weightOf(strokes[at - 1].stroke)
  return at
}

function firstGrowing({ painted, grewIn, pass }: BoardRenderCache, from: number): number {
  let at = from
  while (at < painted.length && pass - (grewIn.get(painted[at].stroke) ?? -Infinity) >= GROWING_PASSES) at++
  return at
}

/** Takes back what came after the first `count` strokes. */
function rewind(painting: Painting, count: number): void {
  if (painting.settled.count > count) painting.settled = { layers: new Map(), count: 0 }
  const { settled, loose, spare } = painting
  if (loose.count <= count && loose.count >= settled.count) return
  for (const [author, layer] of loose.layers)
    if (layer !== settled.layers.get(author)) spare.set(author, layer)
  painting.loose = { layers: new Map(settled.layers), count: settled.count }
}

/** Paints the first `count` strokes, no more and no less; false when the effort ends before. */
function bring(cache: BoardRenderCache, painting: Painting, count: number, effort: Effort): boolean {
  rewind(painting, count)
  const { settled } = painting
  while (settled.count < Math.min(count, cache.settling))
    if (isSpent(effort) || !paintNext(cache, painting, settled, effort)) return false
  rewind(painting, count)
  const { loose } = painting
  while (loose.count < count) if (isSpent(effort) || !paintNext(cache, painting, loose, effort)) return false
  return true
}

/** False when a fill could not be searched yet. */
function paintNext(cache: BoardRenderCache, painting: Painting, stack: Stack, effort: Effort): boolean {
  const entry = cache.painted[stack.count]
  const { stroke } = entry
  if (stroke.k === 'fill' && stroke.p.length >= 2) {
    const { sample } = cache
    if (!entry.fill && painting !== sample && !bring(cache, sample, stack.count, effort)) return false
    entry.fill ??= findFill(cache, entry, (painting === sample ? stack : sample.loose).layers)
    pour(layerOf(painting, stack, stroke.u), entry.fill, cache.below)
  } else if (stroke.p.length >= 2) {
    const authors = stroke.e && stroke.a ? [...stack.layers.keys()] : [stroke.u]
    for (const author of authors)
      paintStroke(layerOf(painting, stack, author), stroke, painting.width / ART_CANVAS_W)
  }
  effort.weight -= weightOf(stroke)
  stack.count++
  return true
}

/** The mask of a fill on top of these layers. The canvas of the oldest one is used again. */
function findFill({ fills, below }: BoardRenderCache, entry: Painted, layers: Layers): Layer {
  const { p, c } = entry.stroke
  below.clearRect(0, 0, FILL_W, FILL_H)
  for (const { canvas } of layers.values()) below.drawImage(canvas, 0, 0)
  const pixels = below.getImageData(0, 0, FILL_W, FILL_H)
  floodFill(pixels, Math.round((p[0] / ART_CANVAS_W) * FILL_W), Math.round((p[1] / ART_CANVAS_H) * FILL_H), c)

  const oldest = fills.length < KEPT_FILLS ? undefined : fills.shift()
  const mask = oldest?.fill ?? createLayer(FILL_W, FILL_H, READABLE)
  if (oldest) oldest.fill = undefined
  mask.putImageData(pixels, 0, 0)
  fills.push(entry)
  return mask
}

function pour(layer: Layer, { canvas: mask }: Layer, wider: Layer): void {
  const { width, height } = layer.canvas
  layer.drawImage(mask, 0, 0, width, height)
  if (width >= ART_CANVAS_W) return
  // On a small canvas an outline's soft edge is wider than the mask reaches: this goes under it, or the ground shows.
  const reach = FILL_W / width
  wider.clearRect(0, 0, FILL_W, FILL_H)
  for (const shift of [-reach, reach]) {
    wider.drawImage(mask, shift, 0)
    wider.drawImage(mask, 0, shift)
  }
  layer.globalCompositeOperation = 'destination-over'
  layer.drawImage(wider.canvas, 0, 0, width, height)
  layer.globalCompositeOperation = 'source-over'
}

function layerOf(painting: Painting, stack: Stack, author: string): Layer {
  const { width, height, settings, settled, spare } = painting
  const held = stack.layers.get(author)
  const below = stack === settled ? undefined : settled.layers.get(author)
  if (held && held !== below) return held
  const layer = spare.get(author) ?? createLayer(width, height, settings)
  spare.delete(author)
  layer.clearRect(0, 0, width, height)
  if (below) layer.drawImage(below.canvas, 0, 0)
  stack.layers.set(author, layer)
  return layer
}
