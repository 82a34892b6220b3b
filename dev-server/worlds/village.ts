import { AREA_MAPS } from '#shared/world/areas.ts'
import type { App } from '../core/app.ts'
import { findFarm, wearsBoots } from './farm/farms.ts'
import { worldAreas } from './rooms.ts'

/** Its counters are actions of the farm. */
export function village(app: App): void {
  worldAreas(app).set('vila', {
    map: () => AREA_MAPS.vila,
    canRun: (userId) => wearsBoots(app, userId),
    onArrive(userId) {
      const { flags, cave } = findFarm(app, userId)
      flags.vila = true
      // Who goes down again begins at the top.
      cave.floor = 0
    },
  })
}
