import type { Point } from './geometry.ts'

// Where walkers arrive. These lie apart from their maps, so that an exit can name one without loading the map.

export const LAKE_SPAWN: Point = { x: 270, y: 1610 }
export const FARM_SPAWN: Point = { x: 800, y: 985 }
export const VILLAGE_SPAWN: Point = { x: 600, y: 800 }
export const VILLAGE_FROM_FARM: Point = { x: 452, y: 158 }
export const VILLAGE_FROM_CAVE: Point = { x: 930, y: 182 }
export const CAVE_SPAWN: Point = { x: 200, y: 236 }
