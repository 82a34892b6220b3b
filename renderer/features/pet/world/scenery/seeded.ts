import { path, type Point, polar, seriesPath } from '#art/kit/index.ts'
import { round1 } from '#shared/numbers.ts'

/** Numbers in [0, 1) that every picture of the world is laid out with: keep the order of the draws. */
export function parkMiller(seed: number): () => number {
  let state = Math.floor(seed * 9301 + 49297) % 2147483647
  if (state <= 0) state += 2147483646
  return () => {
    state = (state * 16807) % 2147483647
    return (state - 1) / 2147483646
  }
}

const written = ([x, y]: Point) => `${round1(x)} ${round1(y)}`

interface Petals {
  /** The flower's centre is at x = 0. */
  y: number
  /** How far from there the petals' centres are. */
  away: number
  rx: number
  ry: number
}

/** Five petals around a centre; the first points up. */
export function petalsPath({ y, away, rx, ry }: Petals): string {
  return seriesPath(5, (petal) => {
    const end = (distance: number) => polar(distance, 72 * petal - 90, 0, y)
    const [[x0, y0], [x1, y1]] = [end(away - ry), end(away + ry)]
    const arc = `A${rx} ${ry} ${72 * petal} 1 1`
    return path`M${x0} ${y0}${arc} ${x1} ${y1}${arc} ${x0} ${y0}`
  })
}

/** From `b` to `c`, as a smooth curve through all four would run. */
function segment(a: Point, b: Point, c: Point, d: Point): string {
  const first: Point = [b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6]
  const second: Point = [c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6]
  return `C${written(first)} ${written(second)} ${written(c)}`
}

export function closedCurvePath(points: readonly Point[]): string {
  const at = (index: number) => points[(index + points.length) % points.length]
  const segments = points.map((point, i) => segment(at(i - 1), point, at(i + 1), at(i + 2)))
  return `M${written(points[0])}${segments.join('')}Z`
}

export function openCurvePath(points: readonly Point[]): string {
  const at = (index: number) => points[Math.min(Math.max(index, 0), points.length - 1)]
  const segments = points.slice(1).map((point, i) => segment(at(i - 1), at(i), point, at(i + 2)))
  return `M${written(points[0])}${segments.join('')}`
}

/** A wobbly blob around (cx, cy). */
export function blobPath(
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  seed: number,
  jitter = 0.16,
  count = 9,
): string {
  const next = parkMiller(seed)
  return closedCurvePath(
    Array.from({ length: count }, (_, k) => {
      const angle = (k / count) * 2 * Math.PI + 0.3 * next()
      const scale = 1 - jitter + 2 * jitter * next()
      return [cx + Math.cos(angle) * rx * scale, cy + Math.sin(angle) * ry * scale] as const
    }),
  )
}

/** A wavy horizon. */
export function ridgePoints(
  x0: number,
  x1: number,
  y: number,
  amplitude: number,
  stepX: number,
  seed: number,
): Point[] {
  const next = parkMiller(seed)
  const height = () => y + (next() - 0.5) * 2 * amplitude
  const points: Point[] = []
  for (let x = x0; x < x1 - 0.3 * stepX; x += stepX) points.push([x, height()])
  return [...points, [x1, height()]]
}

/** The land under a horizon, down to `bottom`. */
export function ridgeFillPath(points: readonly Point[], bottom: number): string {
  const [first, last] = [points[0], points[points.length - 1]]
  return `${openCurvePath(points)}L${written([last[0], bottom])}L${written([first[0], bottom])}Z`
}
