/*
 * Joins the cave to the rest of the world: it registers the area with its map and its rules for
 * coming and going, and opens a route for each action. The actions run through `play` on the
 * caller's own farm.
 */
import { caveArea } from '#shared/world/areas.ts'
import { CAVE_MIN_LEVEL } from '#shared/world/cave/map.ts'
import type { App } from '../../core/app.ts'
import { findFarm, play, wearsBoots } from '../farm/farms.ts'
import { levelOf } from '../farm/record.ts'
import { type Actions, mustHaveLevel } from '../farm/turn.ts'
import { worldAreas } from '../rooms.ts'
import { changeFloor, floorOf, goDown, lightTorch, takeCart } from './floors.ts'
import { hitRock } from './mining.ts'

const ACTIONS: Actions = { hit: hitRock, down: goDown, floor: takeCart, torch: lightTorch }

/** Everybody digs in their own. */
export function cave(app: App): void {
  worldAreas(app).set('caverna', {
    isPrivate: true,
    map(owner) {
      const farm = findFarm(app, owner)
      // The stored floor keeps its broken rocks as a list; the map gets them as a set.
      return caveArea({ ...farm.cave, broken: new Set(floorOf(farm).broken) })
    },
    canRun: (userId) => wearsBoots(app, userId),
    onArrive(userId) {
      const farm = findFarm(app, userId)
      // Comes first, so that a farmer of too low a level is given no floor.
      mustHaveLevel(levelOf(farm), CAVE_MIN_LEVEL)
      // Whoever only closed the window comes back to the same floor.
      if (!farm.cave.floor) changeFloor(farm, 1)
    },
    // Its torch has burnt until now.
    onLeave: (userId) => void findFarm(app, userId),
  })
  for (const [path, action] of Object.entries(ACTIONS))
    app.routes.post(`/cave/@me/${path}`, ({ me, body }) => play(app, me.id, action, body))
}
