import { canWalkLine } from '#shared/world/area-map.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { closestOnSegment, distance, type Point } from '#shared/world/geometry.ts'
import { idsOf } from '#shared/tables.ts'
import { roadDistance, VILLAGE_PLAZA, VILLAGE_ROADS, type VillageRoadId } from '#shared/world/village.ts'
import { VILLAGE_EXITS } from './places.ts'

const isFree = (from: Point, to: Point) => canWalkLine(AREA_MAPS.vila, from, to)

/** From the plaza's centre, well clear of the fountain. */
const DETOUR_R = 100

/** The point there in some direction from the centre. */
function beside(dx: number, dy: number): Point {
  const length = Math.hypot(dx, dy)
  return {
    x: VILLAGE_PLAZA.x + (dx / length) * DETOUR_R,
    y: VILLAGE_PLAZA.y + (dy / length) * DETOUR_R,
  }
}

/** Where to pass the fountain on the way from one point to the other; null where nothing is in the way. */
function plazaDetour(from: Point, to: Point): Point | null {
  if (isFree(from, to)) return null
  // On the side where the way already passes: aiming at its middle would lead into the fountain from afar.
  const nearest = closestOnSegment(VILLAGE_PLAZA, from, to)
  const [dx, dy] = [nearest.x - VILLAGE_PLAZA.x, nearest.y - VILLAGE_PLAZA.y]
  return Math.hypot(dx, dy) < 1 ? beside(from.y - to.y, to.x - from.x) : beside(dx, dy)
}

/** Who is as near to a road's middle, and off the plaza, is on that road. */
const ON_ROAD = 34
const OFF_PLAZA = VILLAGE_PLAZA.r - 10

function roadUnder(point: Point): VillageRoadId | undefined {
  if (distance(point, VILLAGE_PLAZA) <= OFF_PLAZA) return
  return idsOf(VILLAGE_ROADS).find((road) => roadDistance(point, road) < ON_ROAD)
}

/** The straight walks that lead from a point to a road's end. */
export function villageRoute(from: Point, road: VillageRoadId): Point[] {
  const here = roadUnder(from)
  const corners = [
    ...(here && here !== road ? [...VILLAGE_ROADS[here]].reverse() : []),
    ...VILLAGE_ROADS[road].slice(0, -1),
    VILLAGE_EXITS[road].at,
  ]
  const path = corners.flatMap((corner, at) => {
    const detour = plazaDetour(corners[at - 1] ?? from, corner)
    return detour ? [detour, corner] : [corner]
  })
  const first = path.findLastIndex((point) => isFree(from, point))
  if (first < 0 && distance(from, VILLAGE_PLAZA) < DETOUR_R / 2) {
    // Who leans on the fountain steps away from it first.
    const away = beside(from.x - VILLAGE_PLAZA.x, from.y - VILLAGE_PLAZA.y)
    return [away, ...villageRoute(away, road)]
  }
  return path.slice(Math.max(0, first))
}
