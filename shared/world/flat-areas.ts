import type { AreaId, AreaMap } from './area-map.ts'
import { FARM_SPAWN, LAKE_SPAWN } from './arrivals.ts'
import { points, rectangle } from './geometry.ts'

/** The two 2-D scenes, of 480 × 300. They lie apart from `AREA_MAPS`, which loads lake, farm, village and cave. */
export const FLAT_AREAS: Record<Extract<AreaId, 'feira' | 'campo'>, AreaMap> = {
  feira: {
    name: 'A Feira',
    pieces: [points([120, 150], [360, 150], [374, 292], [106, 292]), rectangle(218, 98, 262, 152)],
    links: [{ a: 0, b: 1, at: { x: 240, y: 151 } }],
    spawn: { x: 240, y: 262 },
    exits: [
      { to: 'campo', at: { x: 240, y: 100 }, reach: 18, arrive: { x: 240, y: 264 }, sign: { x: 240, y: 24 } },
    ],
  },
  campo: {
    name: 'Campo',
    pieces: [points([40, 198], [456, 198], [470, 292], [20, 292])],
    links: [],
    spawn: { x: 240, y: 278 },
    exits: [
      {
        to: 'feira',
        at: { x: 240, y: 290 },
        reach: 18,
        arrive: { x: 240, y: 124 },
        sign: { x: 180, y: 292 },
      },
      { to: 'lago', at: { x: 456, y: 226 }, reach: 20, arrive: LAKE_SPAWN, sign: { x: 418, y: 250 } },
      { to: 'fazenda', at: { x: 150, y: 199 }, reach: 18, arrive: FARM_SPAWN, sign: { x: 150, y: 202 } },
    ],
  },
}
