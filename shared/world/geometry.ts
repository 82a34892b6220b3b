import { clamp } from '#shared/numbers.ts'

// Everything is in map units, with y growing downwards.

export interface Point {
  x: number
  y: number
}

/** Its last point joins the first. */
export type Polygon = readonly Point[]

/** Given by its centre. */
export interface CentredRect extends Point {
  w: number
  h: number
}

export interface CornerRect {
  x0: number
  y0: number
  x1: number
  y1: number
}

export interface Ellipse extends Point {
  rx: number
  ry: number
}

export interface Disc extends Point {
  r: number
}

/** The nearest point of a line, and how far away it is. */
export interface Closest {
  at: Point
  d: number
}

export const points = (...pairs: [x: number, y: number][]): Point[] => pairs.map(([x, y]) => ({ x, y }))

export const rectangle = (x0: number, y0: number, x1: number, y1: number): Polygon =>
  points([x0, y0], [x1, y0], [x1, y1], [x0, y1])

export const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y)

export const roundPoint = ({ x, y }: Point): Point => ({ x: Math.round(x), y: Math.round(y) })

/** The point that lies a fraction of the way from one to the other. */
export const between = (from: Point, to: Point, fraction: number): Point => ({
  x: from.x + (to.x - from.x) * fraction,
  y: from.y + (to.y - from.y) * fraction,
})

export const inCentredRect = (point: Point, rect: CentredRect, margin = 0): boolean =>
  Math.abs(point.x - rect.x) <= rect.w / 2 + margin && Math.abs(point.y - rect.y) <= rect.h / 2 + margin

export const inCornerRect = ({ x, y }: Point, rect: CornerRect, margin = 0): boolean =>
  x >= rect.x0 - margin && x <= rect.x1 + margin && y >= rect.y0 - margin && y <= rect.y1 + margin

export const inEllipse = (point: Point, { x, y, rx, ry }: Ellipse, margin = 0): boolean =>
  Math.hypot((point.x - x) / (rx + margin), (point.y - y) / (ry + margin)) <= 1

export const inDisc = (point: Point, disc: Disc, margin = 0): boolean =>
  distance(point, disc) <= disc.r + margin

/** By the even-odd rule. */
export function pointInPolygon({ x, y }: Point, polygon: Polygon): boolean {
  let inside = false
  for (let i = 0, before = polygon.length - 1; i < polygon.length; before = i++) {
    const a = polygon[i]
    const b = polygon[before]
    if (a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x) inside = !inside
  }
  return inside
}

export function closestOnSegment(point: Point, from: Point, to: Point): Point {
  const dx = to.x - from.x
  const dy = to.y - from.y
  const along = ((point.x - from.x) * dx + (point.y - from.y) * dy) / (dx * dx + dy * dy || 1)
  return between(from, to, clamp(along, 0, 1))
}

function closestOnEdges(point: Point, corners: readonly Point[], edges: number): Closest {
  let best: Closest = { at: corners[0], d: Infinity }
  for (let i = 0; i < edges; i++) {
    const at = closestOnSegment(point, corners[i], corners[(i + 1) % corners.length])
    const d = distance(point, at)
    if (d < best.d) best = { at, d }
  }
  return best
}

/** On the outline, also for a point inside. The first edge wins a tie. */
export const closestOnPolygon = (point: Point, polygon: Polygon): Closest =>
  closestOnEdges(point, polygon, polygon.length)

export const polylineDistance = (point: Point, line: readonly Point[]): number =>
  closestOnEdges(point, line, line.length - 1).d

export function boundingBox(corners: readonly Point[]): CornerRect {
  const xs = corners.map(({ x }) => x)
  const ys = corners.map(({ y }) => y)
  return { x0: Math.min(...xs), y0: Math.min(...ys), x1: Math.max(...xs), y1: Math.max(...ys) }
}

const RING_STEP = 4

/** The point itself if it passes, else the first that does on ever wider rings around it. */
export function spiralSearch(
  centre: Point,
  passes: (point: Point) => boolean,
  limit: number,
  fallback: Point,
): Point {
  if (passes(centre)) return centre
  for (let radius = RING_STEP; radius <= limit; radius += RING_STEP) {
    const count = Math.max(12, Math.round(radius / 2))
    for (let i = 0; i < count; i++) {
      const angle = (i / count) * Math.PI * 2
      const point = { x: centre.x + Math.cos(angle) * radius, y: centre.y + Math.sin(angle) * radius }
      if (passes(point)) return point
    }
  }
  return fallback
}
