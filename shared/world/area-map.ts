import {
  between,
  closestOnPolygon,
  distance,
  roundPoint,
  type Closest,
  type Point,
  type Polygon,
} from './geometry.ts'
import { FLOOR_STEP } from './walking.ts'

export const AREA_IDS = ['feira', 'campo', 'lago', 'fazenda', 'vila', 'caverna'] as const

export type AreaId = (typeof AREA_IDS)[number]

/** A walker that comes within `reach` of `at` is put at `arrive`. */
interface Passage {
  at: Point
  reach: number
  arrive: Point
}

export interface AreaExit extends Passage {
  to: AreaId
  sign?: Point
}

/** Leads to another place of the same area. */
export interface AreaDoor extends Passage {
  id: string
}

export interface AreaMap {
  name: string
  /** The floor, as convex polygons. */
  pieces: readonly Polygon[]
  /** At `at` one passes between the pieces of index `a` and `b`. */
  links: readonly { a: number; b: number; at: Point }[]
  /** For a pet that doesn't come through an exit. */
  spawn: Point
  exits: readonly AreaExit[]
  size?: { w: number; h: number }
  /** Takes the place of the pieces where pets walk freely. */
  free?: { onFloor: (point: Point) => boolean; clamp: (point: Point) => Point }
  doors?: readonly AreaDoor[]
}

const EPSILON = 1e-9

/** Inside or on an edge, whichever way the piece winds. */
function inPiece(point: Point, piece: Polygon): boolean {
  const sides = piece.map((from, i) => {
    const to = piece[(i + 1) % piece.length]
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x)
  })
  return sides.every((side) => side > -EPSILON) || sides.every((side) => side < EPSILON)
}

function nearestPiece({ pieces, spawn }: AreaMap, point: Point): Closest & { index: number } {
  let best = { index: 0, at: spawn, d: Infinity }
  for (const [index, piece] of pieces.entries()) {
    const closest = inPiece(point, piece) ? { at: point, d: 0 } : closestOnPolygon(point, piece)
    if (closest.d < best.d - EPSILON) best = { index, ...closest }
  }
  return best
}

export const onAreaFloor = (area: AreaMap, point: Point): boolean =>
  area.free ? area.free.onFloor(point) : area.pieces.some((piece) => inPiece(point, piece))

/** Rounding can leave the result up to a unit off the floor, so never refuse a walk for where it starts. */
export const clampToArea = (area: AreaMap, point: Point): Point =>
  roundPoint(area.free ? area.free.clamp(point) : nearestPiece(area, point).at)

/** The last point on the floor before the line leaves it; null when it never does. */
function lastBeforeObstacle(area: AreaMap, from: Point, to: Point): Point | null {
  const steps = Math.ceil(distance(from, to) / FLOOR_STEP)
  let last = from
  for (let i = 1; i <= steps; i++) {
    const next = between(from, to, i / steps)
    if (!onAreaFloor(area, next)) return last
    last = next
  }
  return null
}

export const canWalkLine = (area: AreaMap, from: Point, to: Point): boolean =>
  !lastBeforeObstacle(area, from, to)

export const walkableEnd = (area: AreaMap, from: Point, to: Point): Point =>
  roundPoint(lastBeforeObstacle(area, from, to) ?? to)

/** The links to pass from one point's piece to the other's; none within a piece, or where no way leads. */
export function areaPath(area: AreaMap, from: Point, to: Point): Point[] {
  if (area.free) return []
  // A map's loop also visits what is added meanwhile, which makes this a search by breadth.
  const ways = new Map<number, Point[]>([[nearestPiece(area, from).index, []]])
  for (const [piece, way] of ways) {
    for (const { a, b, at } of area.links) {
      const next = a === piece ? b : a
      if ((a === piece || b === piece) && !ways.has(next)) ways.set(next, [...way, at])
    }
  }
  return ways.get(nearestPiece(area, to).index) ?? []
}

/** Where a walk towards a wanted point ends, and what it passes. The page foresees with it what the server decides. */
export function planWalk(area: AreaMap, from: Point, wanted: Point): { target: Point; via: Point[] } {
  const target = clampToArea(area, wanted)
  if (area.free) return { target: walkableEnd(area, from, target), via: [] }
  return { target, via: canWalkLine(area, from, target) ? [] : areaPath(area, from, target) }
}
