import type { AreaDoor } from '../../area-map.ts'
import { FARM_SPAWN } from '../../arrivals.ts'
import { inCornerRect, spiralSearch, type CornerRect, type Point } from '../../geometry.ts'
import type { PlacedBuild } from './buildings.ts'
import { debrisAt } from './debris.ts'
import { buildBlocks, buildDoor } from './footprints.ts'
import {
  BARN_ARRIVE,
  BARN_EXIT,
  HOUSE_ARRIVE,
  HOUSE_EXIT,
  inBarn,
  inHouse,
  onBarnFloor,
  onHouseFloor,
} from './interiors.ts'
import {
  FARM_MAP_W,
  FARM_WALK_BOTTOM,
  farmFixtureAt,
  fieldNorm,
  HOUSE_DOOR,
  HOUSE_OUTSIDE,
  TRAIL_HALF_WIDTH,
  trailDistance,
} from './map.ts'

/** What decides where one can walk and build on a farm. */
export interface FarmLayout {
  /** The ids of the debris that is gone. */
  cleared: ReadonlySet<number>
  builds: readonly PlacedBuild[]
}

const WALK_BOUNDS: CornerRect = { x0: 0, y0: 0, x1: FARM_MAP_W, y1: FARM_WALK_BOTTOM }

/** As if no building stood. */
export function farmGroundWalkable(point: Point, cleared?: ReadonlySet<number>): boolean {
  if (inBarn(point)) return onBarnFloor(point)
  if (inHouse(point)) return onHouseFloor(point)
  return (
    inCornerRect(point, WALK_BOUNDS) &&
    (fieldNorm(point) <= 1 || trailDistance(point) <= TRAIL_HALF_WIDTH) &&
    !farmFixtureAt(point) &&
    !debrisAt(point, 3, cleared)
  )
}

/** Without a layout, on a farm as it begins. */
export const farmWalkable = (point: Point, farm?: FarmLayout): boolean =>
  farmGroundWalkable(point, farm?.cleared) && !farm?.builds.some((build) => buildBlocks(build, point))

export function farmClamp(point: Point, farm?: FarmLayout): Point {
  const fallback = inBarn(point) ? BARN_ARRIVE : inHouse(point) ? HOUSE_ARRIVE : FARM_SPAWN
  return spiralSearch(point, (tried) => farmWalkable(tried, farm), 240, fallback)
}

const door = (id: string, at: Point, arrive: Point): AreaDoor => ({ id, at, reach: 14, arrive })

export function farmDoors(builds: readonly PlacedBuild[]): AreaDoor[] {
  const doors = [door('casa', HOUSE_DOOR, HOUSE_ARRIVE), door('casa_sair', HOUSE_EXIT, HOUSE_OUTSIDE)]
  const barn = builds.find(({ k }) => k === 'celeiro')
  const barnDoor = barn && buildDoor(barn)
  if (barnDoor) doors.push(door('celeiro', barnDoor.at, BARN_ARRIVE), door('sair', BARN_EXIT, barnDoor.out))
  return doors
}
