import { inCornerRect, pointInPolygon, type Point, type Polygon } from '#shared/world/geometry.ts'
import { LAKE_PATHS } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { valueNoise } from '#shared/world/noise.ts'

// Asked for every vertex of the valley: so none of it makes an object, and boxes come before outlines.

/** How far a point is from a segment, and how far along it the nearest place lies, from 0 to 1. */
function alongSegment({ x, y }: Point, from: Point, to: Point): number {
  const dx = to.x - from.x
  const dy = to.y - from.y
  const along = ((x - from.x) * dx + (y - from.y) * dy) / (dx * dx + dy * dy || 1)
  return Math.min(1, Math.max(0, along))
}

const awayFrom = ({ x, y }: Point, from: Point, to: Point, along: number): number =>
  Math.hypot(from.x + (to.x - from.x) * along - x, from.y + (to.y - from.y) * along - y)

/** To the polygon's outline; below 0 inside it. */
export function signedDistance(point: Point, polygon: Polygon): number {
  let least = Infinity
  for (let i = 0; i < polygon.length; i++) {
    const from = polygon[i]
    const to = polygon[(i + 1) % polygon.length]
    least = Math.min(least, awayFrom(point, from, to, alongSegment(point, from, to)))
  }
  return pointInPolygon(point, polygon) ? -least : least
}

/** How far along a line its nearest place lies, from 0 to 1. */
export function polylineFraction(line: readonly Point[], point: Point): number {
  let length = 0
  let least = Infinity
  let nearest = 0
  for (let i = 1; i < line.length; i++) {
    const [from, to] = [line[i - 1], line[i]]
    const along = alongSegment(point, from, to)
    const away = awayFrom(point, from, to, along)
    const stretch = Math.hypot(to.x - from.x, to.y - from.y)
    if (away < least) [least, nearest] = [away, length + along * stretch]
    length += stretch
  }
  return nearest / length
}

const PATH_REACH = 30

const PATH_PIECES = LAKE_PATHS.flatMap(({ w, pts }) =>
  pts.slice(1).map((to, i) => {
    const from = pts[i]
    const box = {
      x0: Math.min(from.x, to.x),
      y0: Math.min(from.y, to.y),
      x1: Math.max(from.x, to.x),
      y1: Math.max(from.y, to.y),
    }
    return { from, to, box, half: w / 2 }
  }),
)

/** In halves of the path's uneven width: below 1 the point lies on a path. Infinite far from all of them. */
export function pathDistance(point: Point): number {
  let least = Infinity
  for (const { from, to, box, half } of PATH_PIECES) {
    if (!inCornerRect(point, box, half + PATH_REACH)) continue
    least = Math.min(least, awayFrom(point, from, to, alongSegment(point, from, to)) / half)
  }
  if (least === Infinity) return least
  return least / (1 + (valueNoise(0.05 * point.x, 0.05 * point.y) - 0.5) * 0.35)
}

const WATER_REACH = 120

/** 0 in water, infinite far from all of it. */
export function waterDistance(point: Point): number {
  let least = Infinity
  for (const { box, polys } of FISHING_SPOTS) {
    if (!inCornerRect(point, box, WATER_REACH)) continue
    for (const poly of polys) least = Math.min(least, Math.max(0, signedDistance(point, poly)))
  }
  return least
}
