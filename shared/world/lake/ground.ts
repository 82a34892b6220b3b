import { lerp } from '#shared/numbers.ts'
import { LAKE_SPAWN } from '../arrivals.ts'
import {
  between,
  boundingBox,
  closestOnPolygon,
  inCornerRect,
  pointInPolygon,
  type Point,
} from '../geometry.ts'
import { smoothstep } from '../noise.ts'
import { LAKE_BOUNDS, LAKE_OBSTACLES, LAKE_PIERS, type LakePier } from './map.ts'
import { FISHING_SPOTS, type FishingSpot } from './spots.ts'

const BLOCKERS = [
  ...FISHING_SPOTS.flatMap(({ polys }) => polys),
  ...LAKE_OBSTACLES.map(({ poly }) => poly),
].map((poly) => ({ poly, box: boundingBox(poly) }))

export const pierAt = (point: Point): LakePier | undefined =>
  LAKE_PIERS.find(({ poly }) => pointInPolygon(point, poly))

export const onLakeFloor = (point: Point): boolean =>
  !!pierAt(point) ||
  (pointInPolygon(point, LAKE_BOUNDS) &&
    !BLOCKERS.some(({ poly, box }) => inCornerRect(point, box) && pointInPolygon(point, poly)))

const OUTLINES = [LAKE_BOUNDS, ...[...BLOCKERS, ...LAKE_PIERS].map(({ poly }) => poly)]

/** Tried from an outline, along the line from the point to it. */
const STEPS_ASIDE = [1.5, -1.5, 3, -3]

export function clampToLake(point: Point): Point {
  if (onLakeFloor(point)) return point
  let best = { at: LAKE_SPAWN, d: Infinity }
  for (const outline of OUTLINES) {
    const { at, d } = closestOnPolygon(point, outline)
    if (d >= best.d) continue
    const ashore = STEPS_ASIDE.map((step) => between(point, at, 1 + step / (d || 1))).find(onLakeFloor)
    if (ashore) best = { at: ashore, d }
  }
  return best.at
}

/** From 0 to 1; 0 outside the spot. */
export function spotDepth({ polys, depth }: FishingSpot, point: Point): number {
  const around = polys.filter((poly) => pointInPolygon(point, poly))
  if (!around.length) return 0
  const toShore = Math.min(...around.map((poly) => closestOnPolygon(point, poly).d))
  return lerp(depth.min ?? 0, depth.max, smoothstep(Math.min(1, toShore / Math.max(1, depth.ramp))))
}

/** Null on land, and on a pier. */
export function waterAt(point: Point): { spot: FishingSpot; depth: number } | null {
  if (pierAt(point)) return null
  const spot = FISHING_SPOTS.find(
    ({ box, polys }) => inCornerRect(point, box) && polys.some((poly) => pointInPolygon(point, poly)),
  )
  return spot ? { spot, depth: Math.round(spotDepth(spot, point) * 1000) / 1000 } : null
}

const SPOT_REACH = 30

/** The spot at which a pet standing here can fish. The later one wins a tie. */
export function spotNear(point: Point): FishingSpot | null {
  if (!onLakeFloor(point)) return null
  let nearest: FishingSpot | null = null
  let least = SPOT_REACH
  for (const spot of FISHING_SPOTS) {
    if (!inCornerRect(point, spot.box, SPOT_REACH)) continue
    for (const poly of spot.polys) {
      const away = pointInPolygon(point, poly) ? 0 : closestOnPolygon(point, poly).d
      if (away <= least) [nearest, least] = [spot, away]
    }
  }
  return nearest
}
