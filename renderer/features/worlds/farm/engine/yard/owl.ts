import { FARM_EXIT, FARM_TRAIL, HOUSE_PATH, OWL_SPOT } from '#shared/world/farm/land/map.ts'
import type { OwlWay } from '../../../stage/scenery/owl.ts'

/** From his spot in the yard down the path, through the gate and away. */
export const OWL_WAY_OUT: OwlWay = {
  path: [OWL_SPOT, ...HOUSE_PATH.slice(0, -1).reverse(), FARM_TRAIL[1], FARM_TRAIL[2], FARM_EXIT],
  turn: -0.25,
  speed: 42,
  gait: { pace: 8, hop: 0.12, roll: 0.1 },
  shrinksInS: 0.6,
}
