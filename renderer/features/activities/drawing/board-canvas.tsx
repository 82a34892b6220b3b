import { type PointerEvent, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { ART_CANVAS_H, ART_CANVAS_W } from '#shared/call-games/drawing.ts'
import { clamp } from '#shared/numbers.ts'
import {
  compositeBoard,
  createLayer,
  createRenderCache,
  type Effort,
  forgetLayers,
  frameEffort,
  holdPicture,
} from './composite.ts'
import { createPen, type PenOwner, type Point } from './pen.ts'
import type { StrokeDoc } from './stroke-doc.ts'
import { eraserWidth, type ToolStore, useBoardTool } from './tools.ts'
import './board-canvas.css'

const MAX_PIXEL_RATIO = 2
/** The eyedropper finds nothing where the ink is thinner than this, out of 255. */
const FAINTEST_INK = 30

export interface BoardCanvasProps extends PenOwner {
  canDraw?: boolean
  /** Authors whose ink shows only faintly. */
  faded?: ReadonlySet<string>
  className?: string
  tool?: ToolStore
  /** The drawing is finished: no layers are kept for it. */
  still?: boolean
}

/** A drawing, and the surface to draw on. It has no ground of its own, and is as wide as its box, at 16:10. */
export function BoardCanvas(props: BoardCanvasProps) {
  const { doc, canDraw = false, faded, className = '', tool: useTool = useBoardTool, still = false } = props
  const canvas = useRef<HTMLCanvasElement>(null)
  const marker = useRef<HTMLDivElement>(null)
  const tool = useTool()
  usePicture(canvas, doc, faded, still)

  const [pen] = useState(() => createPen(props))
  useLayoutEffect(() => pen.serve(props))
  useLayoutEffect(() => {
    if (!canDraw) pen.drop()
  }, [canDraw, pen])
  // Escape takes the stage away in mid-stroke.
  useEffect(() => pen.up, [pen])

  const press = useRef<PointerEvent>(null)
  const isOther = ({ isPrimary, pointerId }: PointerEvent) =>
    !isPrimary || (press.current !== null && press.current.pointerId !== pointerId)

  function onPointerDown(event: PointerEvent<HTMLElement>): void {
    if (!canDraw || event.button !== 0 || !event.isPrimary) return
    // The hand that holds the pen rests on the glass.
    if (event.pointerType === 'touch' && press.current?.pointerType === 'pen') return
    const point = pointIn(event.currentTarget.getBoundingClientRect(), event)
    if (tool.t === 'pick') return useTool.setState({ c: colorAt(canvas.current!, point) ?? tool.c, t: 'pen' })
    // Poured again where it lies already, as by a double click, the colour would only eat into the outlines.
    if (tool.t === 'fill' && colorAt(canvas.current!, point) === tool.c) return
    event.currentTarget.setPointerCapture(event.pointerId)
    press.current = event
    pen.down(point, tool)
  }

  function onPointerMove(event: PointerEvent<HTMLElement>): void {
    if (!canDraw || isOther(event)) return
    const box = event.currentTarget.getBoundingClientRect()
    marker.current?.style.setProperty(
      'translate',
      `${event.clientX - box.left}px ${event.clientY - box.top}px`,
    )
    const samples = event.nativeEvent.getCoalescedEvents?.() ?? []
    pen.move((samples.length ? samples : [event]).map((sample) => pointIn(box, sample)))
  }

  function onPointerUp(event: PointerEvent): void {
    if (isOther(event)) return
    press.current = null
    pen.up()
  }

  const isEraser = tool.t === 'eraser'
  const hasMarker = canDraw && (isEraser || tool.t === 'pen')
  const markerWidth = ((isEraser ? eraserWidth(tool.w) : tool.w) / ART_CANVAS_W) * 100
  return (
    <div
      className={`board-canvas ${className}`}
      data-pointer={hasMarker ? 'marker' : canDraw ? 'cross' : undefined}
      {...{ onPointerDown, onPointerMove, onPointerUp }}
      onPointerCancel={onPointerUp}
    >
      <canvas ref={canvas} role="img" aria-label="Desenho" />
      {hasMarker && (
        <div ref={marker} className="brush-marker">
          <i style={{ width: `${markerWidth}%`, background: isEraser ? undefined : tool.c }} />
        </div>
      )}
    </div>
  )
}

function pointIn(box: DOMRect, { clientX, clientY }: { clientX: number; clientY: number }): Point {
  return [
    clamp(Math.round(((clientX - box.left) / box.width) * ART_CANVAS_W), 0, ART_CANVAS_W),
    clamp(Math.round(((clientY - box.top) / box.height) * ART_CANVAS_H), 0, ART_CANVAS_H),
  ]
}

function colorAt(canvas: HTMLCanvasElement, [x, y]: Point): string | undefined {
  const pixel = (share: number, size: number) => Math.min(size - 1, Math.floor(share * size))
  // Chromium takes a canvas that is read itself again and again from the graphics card.
  const copy = createLayer(1, 1, { willReadFrequently: true })
  copy.drawImage(canvas, -pixel(x / ART_CANVAS_W, canvas.width), -pixel(y / ART_CANVAS_H, canvas.height))
  const { data } = copy.getImageData(0, 0, 1, 1)
  if (data[3] < FAINTEST_INK) return undefined
  return `#${[...data.subarray(0, 3)].map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}

let shared = { frame: 0, effort: frameEffort() }
/** All drawings in sight share it: an album shows a dozen. */
function effortIn(frame: number): Effort {
  if (frame !== shared.frame) shared = { frame, effort: frameEffort() }
  return shared.effort
}

/** Keeps the canvas as sharp as its box and as new as the document, with one picture a frame at most. */
function usePicture(
  canvas: RefObject<HTMLCanvasElement | null>,
  doc: StrokeDoc,
  faded: ReadonlySet<string> | undefined,
  still: boolean,
): void {
  const [cache] = useState(createRenderCache)
  useEffect(() => {
    const element = canvas.current!
    let frame = 0
    function draw(time: number): void {
      frame = 0
      if (!element.clientWidth) return
      const ratio = Math.min(MAX_PIXEL_RATIO, devicePixelRatio || 1)
      const width = Math.max(1, Math.round(element.clientWidth * ratio))
      const height = Math.max(1, Math.round(element.clientHeight * ratio))
      // Setting a size empties the canvas, also when it is the same.
      if (element.width !== width || element.height !== height) {
        holdPicture(element, cache)
        Object.assign(element, { width, height })
      }
      if (!compositeBoard(element, doc.all(), cache, faded, effortIn(time))) redraw()
      else if (still) forgetLayers(cache)
    }
    const redraw = () => void (frame ||= requestAnimationFrame(draw))
    // It also reports the first size.
    const sizes = new ResizeObserver(redraw)
    sizes.observe(element)
    const unsubscribe = doc.subscribe(redraw)
    // The graphics process has restarted, and left the layers as empty as the canvas.
    const restored = () => {
      forgetLayers(cache)
      cache.shown = cache.held = undefined
      redraw()
    }
    element.addEventListener('contextrestored', restored)
    return () => {
      element.removeEventListener('contextrestored', restored)
      unsubscribe()
      sizes.disconnect()
      cancelAnimationFrame(frame)
    }
  }, [canvas, doc, faded, still, cache])
}
