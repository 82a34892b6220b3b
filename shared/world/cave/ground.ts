import { CAVE_SPAWN } from '../arrivals.ts'
import { inCornerRect, inDisc, spiralSearch, type Point } from '../geometry.ts'
import { CAVE_BOUNDS, CAVE_CART } from './map.ts'
import { caveFloorRocks } from './rocks.ts'

/** What decides where one can walk in the cave. */
export interface CaveView {
  /** 0 outside the cave. */
  floor: number
  /** The server's key of the day, which renews the layouts. */
  day: string
  broken: ReadonlySet<number>
}

/** What a walker keeps between itself and a rock or the cart. */
const ELBOW_ROOM = 3

export function caveWalkable(point: Point, cave?: CaveView): boolean {
  if (!inCornerRect(point, CAVE_BOUNDS) || inDisc(point, CAVE_CART, ELBOW_ROOM)) return false
  if (!cave || cave.floor < 1) return true
  const { rocks } = caveFloorRocks(cave.floor, cave.day)
  return !rocks.some((rock) => inDisc(point, rock, ELBOW_ROOM) && !cave.broken.has(rock.id))
}

export const caveClamp = (point: Point, cave?: CaveView): Point =>
  spiralSearch(point, (tried) => caveWalkable(tried, cave), 200, CAVE_SPAWN)
