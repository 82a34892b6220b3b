import { STROKE_LIMITS, type StoredStroke, type Stroke } from '#shared/call-games/drawing.ts'
import { makeStrokeId, type StrokeDoc } from './stroke-doc.ts'
import { eraserWidth, SHAPE_TOOLS, type Tool } from './tools.ts'

export type Point = [x: number, y: number]

export interface PenOwner {
  doc: StrokeDoc
  me: string
  eraseAll?: boolean
  /** A piece of a stroke, to be sent. */
  onChunk?: (chunk: Stroke) => void
  onDone?: (id: string) => void
}

interface Drawing {
  /** Without the points that came after its start. */
  stroke: StoredStroke
  /** Drawn here, but not handed over yet. */
  pending: number[]
  last: Point
  numbers: number
  /** A shape has been pulled open. */
  moved: boolean
}

const CHUNK_MS = 70
const POINT_SPACING = 3
const SMALLEST_SHAPE = 4
const { NUMS_PER_SEND, NUMS_PER_STROKE, WIDTH_MIN } = STROKE_LIMITS

const distance = (from: readonly number[], to: Point) => Math.abs(to[0] - from[0]) + Math.abs(to[1] - from[1])

/** Turns what a pointer does into strokes of a document, and hands them over in pieces while they grow. */
export function createPen(owner: PenOwner) {
  let drawing: Drawing | undefined
  let timer: ReturnType<typeof setInterval> | undefined

  function handOver({ id, c, w, e, k }: Stroke, points: number[]): void {
    for (let at = 0; at < points.length; at += NUMS_PER_SEND)
      owner.onChunk?.({
        id,
        c,
        w,
        ...(e && { e }),
        ...(k && { k }),
        p: points.slice(at, at + NUMS_PER_SEND),
      })
  }
  const flush = () => drawing && handOver(drawing.stroke, drawing.pending.splice(0))

  function begin(look: Omit<StoredStroke, 'id' | 'p'>, at: Point): void {
    const stroke = { ...look, id: makeStrokeId(), p: look.k ? [...at, ...at] : [...at] }
    drawing = { stroke, pending: look.k ? [] : [...at], last: at, numbers: 2, moved: false }
    owner.doc.add(stroke)
    if (!look.k) timer = setInterval(flush, CHUNK_MS)
  }

  function end(): Drawing | undefined {
    const ended = drawing
    drawing = undefined
    clearInterval(timer)
    return ended
  }

  function up(): void {
    const ended = end()
    if (!ended) return
    const { stroke, pending, last, moved } = ended
    if (stroke.k && !moved) return owner.doc.remove(stroke.u, stroke.id)
    handOver(stroke, stroke.k ? [stroke.p[0], stroke.p[1], ...last] : pending)
    owner.onDone?.(stroke.id)
  }

  function extend(point: Point): void {
    if (!drawing || distance(drawing.last, point) < POINT_SPACING) return
    if (drawing.numbers >= NUMS_PER_STROKE) {
      // The server would take no more of this stroke: the line goes on as a new one.
      const { stroke, last } = drawing
      up()
      begin(stroke, last)
    }
    drawing.pending.push(...point)
    drawing.last = point
    drawing.numbers += 2
    owner.doc.add({ ...drawing.stroke, p: point })
  }

  return {
    /** The owner's functions may be new at every redraw; the stroke goes on. */
    serve: (next: PenOwner): void => void (owner = next),
    up,
    down(at: Point, { c, w, t }: Tool): void {
      up()
      const { doc, me: u, eraseAll, onDone } = owner
      if (t === 'eraser') return begin({ u, c, w: eraserWidth(w), e: true, ...(eraseAll && { a: true }) }, at)
      if (t !== 'fill') return begin({ u, c, w, ...(SHAPE_TOOLS[t] && { k: SHAPE_TOOLS[t] }) }, at)
      const fill: StoredStroke = { u, id: makeStrokeId(), c, w: WIDTH_MIN, k: 'fill', p: at }
      doc.add(fill)
      handOver(fill, at)
      onDone?.(fill.id)
    },
    /** The pointer's way since the last call. */
    move(points: Point[]): void {
      if (!drawing?.stroke.k) return points.forEach(extend)
      const { stroke } = drawing
      drawing.last = points.at(-1) ?? drawing.last
      drawing.moved ||= distance(stroke.p, drawing.last) > SMALLEST_SHAPE
      owner.doc.replace({ ...stroke, p: [stroke.p[0], stroke.p[1], ...drawing.last] })
    },
    /** Drawing is no longer allowed: nothing more is handed over, and what the others never got goes here too. */
    drop(): void {
      const ended = end()
      const { doc, onChunk, onDone } = owner
      const shown = ended && doc.get(ended.stroke.u, ended.stroke.id)
      if (!shown) return
      const kept = shown.p.slice(0, Math.max(0, shown.p.length - (onChunk ? ended.pending.length : 0)))
      if (shown.k || !kept.length) return doc.remove(shown.u, shown.id)
      doc.replace({ ...shown, p: kept })
      onDone?.(shown.id)
    },
  }
}
