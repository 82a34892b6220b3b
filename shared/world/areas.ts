/*
 * Gathers the maps of all areas in one table and derives from it the map of a particular farm or
 * cave floor. The table's own entries for those two call their ground tests without a state.
 * `farmArea` and `caveArea` copy such an entry and put tests in its `free` that pass the state
 * along. Both remember the result by the state object, so asking again with the same object gives
 * the same map.
 */
import type { AreaId, AreaMap } from './area-map.ts'
import {
  CAVE_SPAWN,
  FARM_SPAWN,
  LAKE_SPAWN,
  VILLAGE_FROM_CAVE,
  VILLAGE_FROM_FARM,
  VILLAGE_SPAWN,
} from './arrivals.ts'
import { caveClamp, caveWalkable, type CaveView } from './cave/ground.ts'
import { CAVE_EXIT, CAVE_MAP_H, CAVE_MAP_W } from './cave/map.ts'
import { farmClamp, farmDoors, farmWalkable, type FarmLayout } from './farm/land/ground.ts'
import { FARM_EXIT, FARM_MAP_H, FARM_MAP_W } from './farm/land/map.ts'
import { FLAT_AREAS } from './flat-areas.ts'
import { clampToLake, onLakeFloor } from './lake/ground.ts'
import { LAKE_EXIT, LAKE_H, LAKE_W } from './lake/map.ts'
import {
  VILLAGE_MAP_H,
  VILLAGE_MAP_W,
  VILLAGE_TO_CAVE,
  VILLAGE_TO_FARM,
  VILLAGE_TO_FIELD,
  villageClamp,
  villageWalkable,
} from './village.ts'

/**
 * `AreaMap` requires these fields, but the floor test, the clamp and the path search all turn to
 * `free` first, so the empty lists are not searched.
 */
const NO_PIECES = { pieces: [], links: [] }

/**
 * An arrival should lie beyond the reach of the exits around it, or the walker would be sent on at
 * once. In the cave one arrives at y 236, 34 units from the exit at y 270, whose reach is 16.
 */
export const AREA_MAPS: Record<AreaId, AreaMap> = {
  ...FLAT_AREAS,
  lago: {
    ...NO_PIECES,
    name: 'Vale dos Lagos',
    size: { w: LAKE_W, h: LAKE_H },
    free: { onFloor: onLakeFloor, clamp: clampToLake },
    spawn: LAKE_SPAWN,
    exits: [{ to: 'campo', at: LAKE_EXIT, reach: 22, arrive: { x: 430, y: 240 }, sign: { x: 250, y: 1652 } }],
  },
  fazenda: {
    ...NO_PIECES,
    name: 'Sua fazenda',
    size: { w: FARM_MAP_W, h: FARM_MAP_H },
    free: { onFloor: (point) => farmWalkable(point), clamp: (point) => farmClamp(point) },
    spawn: FARM_SPAWN,
    exits: [{ to: 'vila', at: FARM_EXIT, reach: 24, arrive: VILLAGE_FROM_FARM, sign: { x: 800, y: 1082 } }],
  },
  vila: {
    ...NO_PIECES,
    name: 'Vila da Colheita',
    size: { w: VILLAGE_MAP_W, h: VILLAGE_MAP_H },
    free: { onFloor: villageWalkable, clamp: villageClamp },
    spawn: VILLAGE_SPAWN,
    exits: [
      { to: 'campo', at: VILLAGE_TO_FIELD, reach: 24, arrive: { x: 150, y: 222 } },
      { to: 'fazenda', at: VILLAGE_TO_FARM, reach: 24, arrive: FARM_SPAWN },
      { to: 'caverna', at: VILLAGE_TO_CAVE, reach: 24, arrive: CAVE_SPAWN },
    ],
  },
  caverna: {
    ...NO_PIECES,
    name: 'Caverna',
    size: { w: CAVE_MAP_W, h: CAVE_MAP_H },
    free: { onFloor: (point) => caveWalkable(point), clamp: (point) => caveClamp(point) },
    spawn: CAVE_SPAWN,
    exits: [{ to: 'vila', at: CAVE_EXIT, reach: 16, arrive: VILLAGE_FROM_CAVE }],
  },
}

/** Screens compare maps by identity, so a state gives the same map for as long as it lives. */
function oncePerState<State extends object>(make: (state: State) => AreaMap): (state: State) => AreaMap {
  // A map's functions hold on to their state, yet the weak key lets both be collected once nothing
  // else uses the state. A changed farm has to come as a new object: its doors are worked out
  // once, so a farm altered in place would keep the old ones.
  const made = new WeakMap<State, AreaMap>()
  return (state) => {
    const area = made.get(state) ?? make(state)
    made.set(state, area)
    return area
  }
}

/** One farm's map, with its debris, buildings and doors. */
export const farmArea = oncePerState((farm: FarmLayout) => ({
  ...AREA_MAPS.fazenda,
  doors: farmDoors(farm.builds),
  free: { onFloor: (point) => farmWalkable(point, farm), clamp: (point) => farmClamp(point, farm) },
}))

/** One floor's map, with the rocks that still stand. */
export const caveArea = oncePerState((cave: CaveView) => ({
  ...AREA_MAPS.caverna,
  free: { onFloor: (point) => caveWalkable(point, cave), clamp: (point) => caveClamp(point, cave) },
}))
